import { Component, computed, input } from '@angular/core';
import type { AccountRecord } from '#contract';
import { askDate } from '../../controls/date-picker/ask-date';
import { platform } from '../../device/platform';
import { StatementBase } from './statement-base';
import { statementPageParts } from './statement-base.parts';
import type { StatementAccount } from './statement-requests';

/** The statement of the account on the dashboard's card: balances, recent transactions, and a range of days. */
@Component({
  selector: 'accountStatementsDetails',
  imports: [...statementPageParts],
  templateUrl: './statement.page.html',
  styleUrl: './statement.page.scss',
})
export class AccountStatementsDetailsPage extends StatementBase {
  readonly actDetails = input<AccountRecord>();
  readonly acttype = input<string>();

  protected override readonly ofDashboard = true;
  protected readonly accountDetails = computed<StatementAccount>(
    () => this.actDetails() ?? { ACCOUNT_NUMBER: 'NA', AVAIL_BAL: 0 },
  );
  protected readonly account = this.accountDetails;
  protected readonly heading = computed(() => this.accountDetails().ACTYPE_NAME);

  protected override askDay(value?: string): Promise<string | undefined> {
    return platform.isAndroid() ? super.askDay(value) : askDate(this);
  }
}
