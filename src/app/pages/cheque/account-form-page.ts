import { computed, Directive, inject, signal } from '@angular/core';
import type { AccountRecord } from '#contract';
import { delayedFocus } from '../../controls/field/focus-soon';
import { type Check, formChecks } from '../../controls/field/form-checks';
import { Pick } from '../../controls/pick/pick';
import { Transfers } from '../../controls/transfer/transfers';
import { action } from '../../core/action';
import { translated } from '../../core/format/language';
import { bankIdentity } from '../../core/session/bank-identity';
import { Page } from '../../core/page';
import { noneIfSaidSo, rowsOrReason } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';

/** Absent, empty, blanks only, or zero in any form. */
export const isMissing = (value: unknown): boolean => Number(textOf(value)) === 0;

/** A form that begins with one of the customer's accounts. */
@Directive()
export abstract class AccountFormPage extends Page {
  protected readonly pick = inject(Pick);
  private readonly transfers = inject(Transfers);
  protected readonly checks = formChecks<string>();
  protected readonly focusSoon = delayedFocus();
  protected readonly FromAccountDetails = signal<AccountRecord | undefined>(undefined);
  protected readonly FromAccountNumber = computed(() => textOf(this.FromAccountDetails()?.ACCOUNT_NUMBER));

  /** Accounts with cheques, or all that may be debited. */
  protected abstract readonly accounts: 'CHQAC' | 'FromAC';

  /** The form has another account now, and must drop what belonged to the earlier one. */
  protected abstract accountChanged(): void;

  ionViewWillEnter(): void {
    if (!this.FromAccountDetails()) void this.Get_AccountDetails();
  }

  /** Takes the first account, unless the customer has chosen one meanwhile. */
  protected readonly Get_AccountDetails = action(async () => {
    const [first] = await (this.accounts === 'CHQAC' ? this.chequeAccounts() : this.debitAccounts());
    if (first && !this.FromAccountDetails()) this.commanParams(first);
  });

  protected readonly fromAccounChange = action(async () => {
    const account = await this.pick.account(this.accounts);
    if (account) this.commanParams(account);
  });

  private commanParams(account: AccountRecord): void {
    const before = this.FromAccountNumber();
    this.FromAccountDetails.set(account);
    this.checks.clear();
    if (this.FromAccountNumber() !== before) this.accountChanged();
  }

  private async chequeAccounts(): Promise<AccountRecord[]> {
    const request = { ...bankIdentity(this.userlogindata), AcKeyword: 'CHQAC' as const };
    return this.apiService.ask('/api/quandimore/Get_Account', request, this).then(rowsOrReason).catch(noneIfSaidSo);
  }

  private async debitAccounts(): Promise<AccountRecord[]> {
    const known = this.userlogindata.FRACAllDetails;
    return known.length ? known : this.transfers.debitAccounts(this);
  }

  /** Checks the form, asks the customer, and checks again: a late reply may have changed the form under the question. */
  protected async confirmed(checks: () => Check<string>[]): Promise<boolean> {
    return (
      (await this.checks.pass(checks())) &&
      (await this.alertCtrl.ask(translated('Do You Want To Procced ?'), { title: translated('Confirm') })) &&
      this.checks.pass(checks())
    );
  }
}
