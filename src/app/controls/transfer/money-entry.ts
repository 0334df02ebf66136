import { DestroyRef, ElementRef, inject, signal } from '@angular/core';
import type { AccountRecord } from '#contract';
import { action } from '../../core/action';
import { renewAfterDebits } from '../../core/session/balances';
import { LoadingService } from '../../core/loading.service';
import { isAboveZero, isCovered } from '../../core/format/money';
import { ApiService, aside, CallingPage } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { RowRefusal } from '../debit/verification';
import type { ShownAccount } from '../field/account-field.component';
import { Check, formChecks } from '../field/form-checks';
import { Pick } from '../pick/pick';
import { ConverToDecimal, isPlain } from './amounts';
import { Transfers } from './transfers';

export type MoneyField = 'account' | 'amount' | 'remark' | 'tpin';

/**
 * The payer's side of every transfer: the account to debit, amount, remark and transaction PIN. A subclass adds the
 * payee, and names his fields in `Field`.
 */
export abstract class MoneyEntry<Account extends ShownAccount, Field extends string> {
  protected readonly transfers = inject(Transfers);
  protected readonly userlogindata = inject(UserLoginDataService);
  protected readonly pick = inject(Pick);
  protected readonly page: HTMLElement = inject(ElementRef).nativeElement;
  protected readonly caller: CallingPage = {
    loadingService: inject(LoadingService),
    CBS: inject(ApiService).CBS,
    life: inject(DestroyRef),
  };

  /** The account to debit. */
  readonly account = signal<Account | undefined>(undefined);
  readonly amount = signal('');
  readonly remark = signal('');
  readonly pin = signal('');
  readonly checks = formChecks<MoneyField | Field>();

  /** The accounts that may be debited, once the bank has named them. The first one is the default. */
  protected readonly accounts = signal<readonly Account[] | undefined>(undefined);

  constructor() {
    renewAfterDebits({ list: this.accounts, chosen: this.account }, () =>
      this.readAccounts(aside(this.caller), 'cached'),
    );
  }

  /** "cached" takes those that the session has read since the last debit. */
  protected abstract readAccounts(caller: CallingPage, source?: 'cached'): Promise<Account[]>;
  protected abstract pickAccount(): Promise<Account | undefined>;

  /** The first account is only a default: one that the customer has chosen stays, and gets its new balance. */
  readonly Get_AccountDetails = action((source?: 'cached') => this.readBalance(source));

  private async readBalance(source?: 'cached'): Promise<void> {
    const rows = await this.readAccounts(this.caller, source);
    this.accounts.set(rows);
    this.account.update((chosen) =>
      chosen ? (rows.find((row) => row.ACCOUNT_NUMBER === chosen.ACCOUNT_NUMBER) ?? chosen) : rows[0],
    );
  }

  /** The balance to check an amount against. One that was lost after a debit is asked for again, which may throw. */
  protected async currentBalance(): Promise<number | string | undefined> {
    if (this.account()?.AVAIL_BAL === '') await this.readBalance('cached');
    return this.account()?.AVAIL_BAL;
  }

  readonly fromAccountDetail = action(async () => {
    const chosen = await this.pickAccount();
    if (!chosen) return;
    this.checks.clear();
    this.account.set(chosen);
    this.accounts.update((known) => known ?? [chosen]);
  });

  ConverToDecimal(): void {
    this.amount.update(ConverToDecimal);
  }

  /** Waits for the request with the PIN. When it fails the PIN is emptied, unless a row of the bank has declined it. */
  async emptyingPin(request: Promise<unknown>): Promise<void> {
    try {
      await request;
    } catch (error) {
      if (!(error instanceof RowRefusal)) this.pin.set('');
      throw error;
    }
  }

  /** Empties all of it, the account too. */
  protected empty(): void {
    for (const text of [this.amount, this.remark, this.pin]) text.set('');
    this.account.set(undefined);
    this.checks.clear();
  }

  /** `balance` is left out where the bank alone decides whether there is enough. */
  protected amountChecks(balance?: number | string, missing = 'Enter Amount.'): Check<MoneyField>[] {
    const amount = this.amount();
    return [
      ['amount', !amount.trim(), missing],
      ['amount', !isAboveZero(amount), 'Amount Must Be Greater Than Zero.'],
      ['amount', !isCovered(amount, balance), 'Insufficient Balance for Transfer.'],
    ];
  }

  protected remarkChecks(missing = 'Enter Remark.'): Check<MoneyField>[] {
    return [
      ['remark', !this.remark(), missing],
      ['remark', !isPlain(this.remark()), 'Special characters not allowed.'],
    ];
  }

  protected moneyChecks(balance?: number | string): Check<MoneyField>[] {
    return [...this.amountChecks(balance), ...this.remarkChecks()];
  }

  protected pinChecks(missing: string): Check<MoneyField>[] {
    return [
      ['tpin', !this.pin(), missing],
      ['tpin', this.pin().length !== 6, 'Enter Your 6 digit TPIN .'],
    ];
  }
}

/** The same where any account may be debited that can pay at all. */
export abstract class AccountEntry<Field extends string> extends MoneyEntry<AccountRecord, Field> {
  protected readAccounts(caller: CallingPage, source?: 'cached'): Promise<AccountRecord[]> {
    return this.transfers.debitAccounts(caller, source);
  }

  protected pickAccount(): Promise<AccountRecord | undefined> {
    return this.pick.account();
  }
}
