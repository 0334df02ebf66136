import { AfterViewInit, Component, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TermsConditionRow } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Page } from '../../core/page';
import { requireRecords } from '../../core/server/replies';

/** The one topic whose text is in the languages' files. */
const MANUAL = 734;

/** Help and terms: the bank's texts on one topic, or the user manual. */
@Component({
  selector: 'page-terms-conditions',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame>
      <span pageHeading>{{ TITLE() || ('Help' | translate) }}</span>
      @if (TITLE()) {
        <section class="card">
          <h2>{{ 'User Header' | translate }}</h2>
          <p>{{ 'user content' | translate }}</p>
        </section>
      }
      @for (row of Items(); track row) {
        <section class="card">
          <h2>{{ row.TERM_COND_HEADER }}</h2>
          <p>{{ row.TERM_COND_DETAIL }}</p>
        </section>
      }
    </page-frame>
  `,
  styles: `
    h2 {
      text-transform: uppercase;
    }
    p {
      white-space: pre-line;
    }
  `,
})
export class TermsConditionsPage extends Page implements AfterViewInit {
  /** The topic's number. */
  readonly TYPE = input<number | string>();
  readonly name = input<string>();
  readonly req = input<string>();

  /** Help must open before the phone is known. */
  readonly firstReq = true;
  protected readonly TITLE = signal('');
  protected readonly Items = signal<readonly TermsConditionRow[]>([]);

  protected readonly GetTC = action(async () => {
    const request = {
      Term_Cond_Type: this.TYPE(),
      client_mst_id: 0,
      request_from: 'MB',
      device_id: 'SID',
      login_user_id: 0,
      Client_Mst_Id: 0,
      Insti_Sub_Mst_Id: 0,
      CORPORATE_FLAG: 'I',
    };
    const reply = await this.apiService.askBeforeLogin('/api/quandimore/getTermscondition', request, this);
    this.Items.set(requireRecords(reply));
  });

  ngAfterViewInit(): void {
    if (Number(this.TYPE()) === MANUAL) this.TITLE.set('User Manual');
    else void this.GetTC();
  }
}
