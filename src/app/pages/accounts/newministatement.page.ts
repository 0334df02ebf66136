import { Component, computed, input } from '@angular/core';
import type { AccountRecord, DetailsKeyword, SelectedBankRecord } from '#contract';
import { StatementBase } from './statement-base';
import { statementPageParts } from './statement-base.parts';

/** The recent transactions of an account from the account list, and its statement for a range of days. */
@Component({
  selector: 'page-newministatement',
  imports: [...statementPageParts],
  templateUrl: './statement.page.html',
  styleUrl: './statement.page.scss',
})
export class NewministatementPage extends StatementBase {
  readonly AccountDetails = input.required<AccountRecord>();
  readonly opkeyword = input<DetailsKeyword>();
  readonly BankDataArray = input<SelectedBankRecord>();

  protected readonly account = this.AccountDetails;
  protected override readonly bank = this.BankDataArray;

  private readonly tittelname = computed(() => (this.isTabSelected1() ? 'Mini Statement' : 'Account Statement'));
  protected readonly heading = this.tittelname;

  /** Each tap asks again, so that what was just paid shows. */
  protected override transition1(): void {
    super.transition1();
    void this.GetMiniStatement();
  }
}
