import { Directive, signal } from '@angular/core';
import type { AccountRecord, AcKeyword, StatementLineRecord } from '#contract';
import { action } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { Page } from '../../core/page';
import { requireRows } from '../../core/server/replies';
import { miniStatementOf, recentEntries } from './statement-requests';

/** A page that can ask for the customer's accounts of one kind, and for the recent transactions of the first one. */
@Directive()
export abstract class AccountsPage extends Page {
  /** Unset until the bank has answered. */
  protected readonly accountlist = signal<AccountRecord[] | undefined>(undefined);
  protected readonly Items = signal<StatementLineRecord[]>([]);

  /** The first account becomes the one that the customer has in hand. */
  protected async Get_AccountList(AcKeyword: AcKeyword | undefined): Promise<void> {
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata, this.CBS), AcKeyword };
    const accounts = requireRows(await this.apiService.ask('/api/quandimore/Get_Account', request, this));
    this.accountlist.set(accounts);
    this.userlogindata.bankData = accounts[0];
  }

  protected readonly GetMiniStatement = action(async () => {
    const account = this.accountlist()?.[0];
    if (!account) return;
    const request = miniStatementOf(this.userlogindata, account);
    this.Items.set(recentEntries(await this.apiService.ask('/api/quandimore/Get_MiniStatement', request, this)));
  });
}
