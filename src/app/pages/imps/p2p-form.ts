import { inject, Injectable, signal } from '@angular/core';
import type { MmidAccountRow } from '#contract';
import { MoneyEntry } from '../../controls/transfer/money-entry';
import type { Payment } from '../../controls/transfer/requests';
import type { CallingPage } from '../../core/server/api.service';
import { MmidAccounts } from './mmid-accounts';

/** A payment to a mobile number and its MMID, from an account that has an MMID itself. */
@Injectable()
export class P2pForm extends MoneyEntry<MmidAccountRow, 'mobno' | 'mmidvalue'> {
  private readonly mmidAccounts = inject(MmidAccounts);
  readonly mobno = signal('');
  readonly mmidvalue = signal('');

  protected readAccounts(caller: CallingPage): Promise<MmidAccountRow[]> {
    return this.mmidAccounts.withMmid(caller);
  }

  protected pickAccount(): Promise<MmidAccountRow | undefined> {
    return this.pick.mmidAccount();
  }

  payment(): Payment {
    return {
      Tran_Mode: 'P2P',
      Account_No: this.account()?.ACCOUNT_NUMBER ?? '',
      Bene_Account: this.mobno(),
      Tran_Amount: this.amount(),
      Tran_Remark: this.remark(),
      Bene_ID: this.mmidvalue(),
      TPIN: this.pin(),
    };
  }

  ValidateData(): Promise<boolean> {
    return this.checks.pass([
      ['account', Number(this.payment().Account_No) === 0, 'Select Debit Account Number.'],
      ['mobno', this.mobno().length !== 10, 'Enter Mobile Number.'],
      ['mmidvalue', Number(this.mmidvalue()) === 0, 'Enter MMID.'],
      ...this.moneyChecks(),
      ...this.pinChecks('Enter your TPIN.'),
    ]);
  }

  Callbak_Clear(): void {
    this.empty();
    this.mobno.set('');
    this.mmidvalue.set('');
  }
}
