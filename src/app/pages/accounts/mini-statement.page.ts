import { Component, input, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, DetailsKeyword, SelectedBankRecord, StatementLineRecord } from '#contract';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { DayPipe } from '../../core/format/dates';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { isShown } from './statement-lines.component';
import { miniStatementOf, recentEntries } from './statement-requests';

/** The recent transactions of an account from the older account list, with the balance after each. */
@Component({
  selector: 'page-ministatement',
  imports: [AmountPipe, BankLogoComponent, DayPipe, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Mini Statement">
      <bank-logo />
      <section class="card">
        <div>
          <b>{{ AccountDetails().ACCOUNT_NAME }}</b>
          <p>{{ AccountDetails().ACCOUNT_NUMBER }}</p>
        </div>
      </section>
      <ul class="rows">
        @for (line of Items(); track $index) {
          <li class="entry">
            <img src="assets/imgs/icon.png" alt="" />
            <b>{{ line.PARTICULAR }}</b>
            <small>
              {{ line.TRAN_DATE | day: 'dd/MM/yyyy' }}<br />
              <strong>{{ 'Balance' | translate }}:{{ line.LINE_BALANCE | amount }} {{ line.DR_CR }}</strong>
            </small>
            <div>
              @if (isShown(line.CR_AMOUNT)) {
                <p class="credit">{{ line.CR_AMOUNT | amount }}</p>
              }
              @if (isShown(line.DR_AMOUNT)) {
                <p class="debit">{{ line.DR_AMOUNT | amount }}</p>
              }
            </div>
          </li>
        }
      </ul>
    </page-frame>
  `,
})
export class MiniStatementPage extends Page implements OnInit {
  readonly AccountDetails = input.required<AccountRecord>();
  readonly BankDataArray = input<SelectedBankRecord>();
  readonly opkeyword = input<DetailsKeyword>();

  protected readonly Items = signal<StatementLineRecord[]>([]);
  protected readonly isShown = isShown;

  ngOnInit(): void {
    void this.GetMiniStatement();
  }

  private readonly GetMiniStatement = action(async () => {
    const request = miniStatementOf(this.userlogindata, this.AccountDetails(), this.BankDataArray());
    const answer = this.apiService.ask('/api/quandimore/Get_MiniStatement', request, this, { judgesItself: true });
    this.Items.set(recentEntries(await answer));
  });

  /** No button of the page asks for help. */
  protected readonly Help = () => this.nav.push('TermsConditionsPage', { TYPE: 43 });
}
