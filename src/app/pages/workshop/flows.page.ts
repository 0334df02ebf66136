import { Component } from '@angular/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { platform } from '../../device/platform';
import { BankAccountDetailsPage } from '../home/bank-account-details.page';
import type { Dashboard, Flow } from './flow';
import { flows } from './flows';

/**
 * `?workshop`: the flows that no control opens. It is the dashboard with another screen, so the session holds what
 * the dashboard fetches, and a flow opens through the dashboard's own entry operation.
 */
@Component({
  selector: 'page-flows-bench',
  imports: [PageFrameComponent],
  template: `
    <page-frame heading="Workshop" noBack>
      @if (isLoad() && !getLoginTriger.running()) {
        <div class="rows">
          @for (flow of flows; track flow.name) {
            <button type="button" [attr.aria-label]="flow.name" (click)="open(flow)">
              <b>{{ flow.name }}</b>
              @if (flow.phone) {
                <br /><small>with &amp;phone={{ flow.phone }} in the address</small>
              }
            </button>
          }
        </div>
      }
    </page-frame>
  `,
})
export class FlowsBench extends BankAccountDetailsPage {
  protected readonly flows = [...flows].sort((a, b) => a.name.localeCompare(b.name));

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

  protected readonly open = action(async (flow: Flow) => {
    if ('open' in flow) await flow.open(this.dashboard);
    else
      location.search = `${new URLSearchParams({ phone: platform.phoneName(), workshop: 'before', page: flow.beforeLogin })}`;
  });
}
