import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, untracked } from '@angular/core';
import { PageFrameComponent } from '../controls/page-frame/page-frame.component';
import { action } from '../core/action';
import { platform } from '../device/platform';
import { BankAccountDetailsPage } from '../pages/home/bank-account-details.page';
import type { Dashboard, Flow } from './flow';
import { singlePages } from './single-pages';
import { wholeFlows } from './whole-flows';

/** Where the chosen line is kept while another phone is loaded. */
const CHOSEN = 'workshop-flow';

/**
 * `?workshop`: the flows that no control opens. It is the dashboard with another screen, so the session holds what
 * the dashboard fetches, and a flow opens through the dashboard's own entry operation.
 */
@Component({
  selector: 'page-flows-bench',
  imports: [NgTemplateOutlet, PageFrameComponent],
  template: `
    <page-frame heading="Workshop" noBack>
      @if (isReady()) {
        <p>What no control of the application opens. Login PIN 112233, transaction PIN 445566.</p>
        @for (group of wholeFlows; track group.heading) {
          <h2 class="caption">{{ group.heading }}</h2>
          <div class="rows">
            @for (flow of group.flows; track flow.name) {
              <button type="button" class="whole" (click)="open(flow)">
                <img [src]="'assets/' + flow.picture" alt="" />
                <ng-container *ngTemplateOutlet="words; context: { flow }" />
              </button>
            }
          </div>
        }
        <details>
          <summary>Single pages that nothing opens</summary>
          <div class="rows">
            @for (flow of singlePages; track flow.name) {
              <button type="button" (click)="open(flow)">
                <ng-container *ngTemplateOutlet="words; context: { flow }" />
              </button>
            }
          </div>
        </details>
      }
    </page-frame>

    <ng-template #words let-flow="flow">
      <span>
        <b>{{ flow.name }}</b>
        <small>{{ flow.hint }}</small>
        @if (otherPhoneFor(flow); as phone) {
          <small>Changes to the phone “{{ phone }}”</small>
        }
      </span>
    </ng-template>
  `,
  styles: `
    .whole {
      display: flex;
      align-items: center;
      gap: 16px;

      img {
        flex: none;
        width: 40px;
        height: 40px;
        object-fit: contain;
      }
    }
    summary {
      padding-block: 14px;
      font-weight: 550;
      cursor: pointer;
    }
  `,
})
export class FlowsBench extends BankAccountDetailsPage {
  protected readonly wholeFlows = wholeFlows;
  protected readonly singlePages = singlePages;
  protected readonly isReady = computed(
    () => this.isLoad() && !this.getLoginTriger.running() && !this.getCategoryList.running(),
  );

  private readonly dashboard: Dashboard = {
    nav: this.nav,
    session: this.userlogindata,
    apiService: this.apiService,
    page: this,
    FundTransfer: () => this.FundTransfer(),
    gotoPage: (shortcut) => this.gotoPage(shortcut),
    showRecieve: (way) => this.showRecieve(way),
    showPage: (category) => this.showPage(category),
    morePage: () => this.morePage(),
    onBBChange: (code) => this.onBBChange(code),
    getPrePaidCatageryMethod: () => this.getPrePaidCatageryMethod(),
    getPrePaidGetSetMethod: (category) => this.getPrePaidGetSetMethod(category),
    openOtherApp: (name) => this.openOtherApp(name),
  };

  constructor() {
    super();
    effect(() => {
      if (this.isReady()) untracked(() => this.resume());
    });
  }

  protected readonly open = action(async (flow: Flow) => {
    const other = this.otherPhoneFor(flow);
    // What follows the hyphen names the bank, and stays.
    const phone = other ? platform.phoneName().replace(/^[^-]*/, other) : platform.phoneName();
    if ('beforeLogin' in flow) return reloadWith({ phone, workshop: 'before', page: flow.beforeLogin });
    if (!other) return void (await flow.open(this.dashboard));
    sessionStorage.setItem(CHOSEN, flow.name);
    reloadWith({ phone });
  });

  /** The phone that must be loaded first, when this one lacks the flow's data. A real phone is what it is. */
  protected otherPhoneFor({ phones }: Flow): string | undefined {
    const [whose] = platform.phoneName().split('-');
    return platform.isPhone() || phones?.includes(whose) ? undefined : phones?.[0];
  }

  /** Opens the flow for which this phone was loaded, once. */
  private resume(): void {
    const all = [...wholeFlows.flatMap(({ flows }) => flows), ...singlePages];
    const flow = all.find(({ name }) => name === sessionStorage.getItem(CHOSEN));
    sessionStorage.removeItem(CHOSEN);
    if (flow) void this.open(flow);
  }
}

/** Starts the application anew, with these words changed in its address. */
function reloadWith(flags: Record<string, string>): void {
  location.search = `${new URLSearchParams({ ...Object.fromEntries(new URLSearchParams(location.search)), ...flags })}`;
}
