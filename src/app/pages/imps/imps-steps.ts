import { Injectable } from '@angular/core';
import type { TransferChannel } from '../../controls/transfer/transfer-entry';
import { TransferSteps } from '../../controls/transfer/transfer-steps';

interface ImpsWay {
  Tran_Mode: 'P2A' | 'IMPSR';
  /** Refuses more than the account holds; without it the bank does. */
  checksBalance?: boolean;
}

/** The steps of an IMPS payment to a saved payee, with the messages of these pages. */
@Injectable()
export class ImpsSteps extends TransferSteps {
  declare channel: TransferChannel & ImpsWay;

  use(way: ImpsWay): void {
    this.channel = { Tran_Flag: 'I', Charges_Flag: 'IMPS', payees: 'O', ...way };
  }

  override Callbak_Clear(): void {
    super.Callbak_Clear();
    this.step.set('FromAccountNumberDiv');
  }

  /** After a cancelled OTP the PIN can be typed again. */
  otpCancelled(): void {
    this.pin.set('');
  }

  protected override async ValidateData(): Promise<boolean> {
    const balance = this.channel.checksBalance ? await this.currentBalance() : undefined;
    const { Account_No, Bene_Account } = this.payment();
    return this.checks.pass([
      ['account', Number(Account_No) === 0, 'Select Debit Account Number.'],
      ['payee', Number(Bene_Account) === 0, 'Select Credit Account Number.'],
      ...this.amountChecks(balance),
      ...this.remarkChecks('Please enter remark'),
      ['remark', !this.remark().trim(), 'Enter Remark.'],
    ]);
  }
}

export const IMPS_STEPS = [ImpsSteps, { provide: TransferSteps, useExisting: ImpsSteps }];
