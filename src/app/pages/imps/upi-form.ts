import { computed, Injectable, signal } from '@angular/core';
import type { AccountRecord } from '#contract';
import { AccountEntry } from '../../controls/transfer/money-entry';
import { paiseOf } from '../../core/format/money';
import { settings } from '../../core/settings';
import type { CallingPage } from '../../core/server/api.service';
import type { QuickPayment } from './requests';
import type { UpiPayUri } from './upi-text';

const MOST_PAISE = 100_000_00n;

/** A payment to a UPI address. */
@Injectable()
export class UpiForm extends AccountEntry<'txtVPA'> {
  readonly txtVPA = signal('');
  /** The field holds a scanned address. */
  readonly isReadOnly = signal(false);
  /** This page names the customer, not the account. */
  readonly shownAccount = computed(() => {
    const account = this.account();
    return account && { ...account, ACCOUNT_NAME: account.CUSTOMER_NAME ?? account.ACCOUNT_NAME };
  });

  protected override readAccounts(caller: CallingPage, source?: 'cached'): Promise<AccountRecord[]> {
    return this.transfers.debitAccounts(caller, source, 'FRAC');
  }

  /** Replaces all but the account. */
  fill({ address, amount, remark }: UpiPayUri = { address: '', amount: '', remark: '' }): void {
    this.txtVPA.set(address);
    this.isReadOnly.set(!!address);
    // A scanned amount has passed no filter. Parts of a paisa can't be paid: then the customer types the amount himself.
    this.amount.set(amount.replace(/^(\d*\.\d\d)0+$/, '$1').replace(/^\d*\.\d{3,}$/, ''));
    this.remark.set(remark);
    this.pin.set('');
    this.checks.clear();
  }

  payment(): QuickPayment {
    return {
      Tran_Mode: 'UPIR',
      Account_No: this.account()?.ACCOUNT_NUMBER ?? '',
      Tran_Amount: this.amount(),
      Tran_Remark: this.remark(),
      Bene_Account: settings.upiPlaceholderAccount,
      Bene_Nickname: this.txtVPA().trim(), // keyboards put a blank behind a word that they complete
      Bene_TransCode: 'NEFT',
      TPIN: this.pin(),
    };
  }

  ValidateData(): Promise<boolean> {
    return this.checks.pass([
      ['account', !this.account()?.ACCOUNT_NUMBER, 'Please select from account number'],
      ['txtVPA', !this.txtVPA().trim(), 'Please enter VPA.'],
      ...this.amountChecks(undefined, 'Please enter Amount.'),
      // The text is sent as it stands.
      ['amount', !/^[\d.]+$/.test(this.amount()), 'Amount Must Be Greater Than Zero.'],
      ['amount', (paiseOf(this.amount()) ?? 0n) > MOST_PAISE, 'Amount not exceed  100000'],
      ...this.remarkChecks('Please enter Remark.'),
      ...this.pinChecks('Please enter TPIN.'),
    ]);
  }

  Callbak_Clear(): void {
    this.fill();
    this.empty();
  }
}
