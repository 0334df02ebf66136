/*
 * Sets up the shared form for a transfer within the bank, with the channel as its only member.
 * Each opened page has its own TransferForm, so nothing typed in one is carried into the next.
 */
import { Component } from '@angular/core';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { FormChannel, TransferForm } from './transfer-form';
import { TransferFormComponent } from './transfer-form.component';
import { FORM, TransferFormPage } from './transfer-form-page';

/** Sends money to a payee at this bank. */
@Component({
  selector: 'page-Other',
  imports: [OtpControlComponent, TransferFormComponent],
  template: FORM,
  providers: [TransferForm],
})
export class OtherPage extends TransferFormPage {
  /**
   * The message reports a finished transfer, whereas those of NEFT and RTGS speak of one under
   * process.
   */
  protected readonly channel: FormChannel = {
    heading: 'Other A/c Transaction',
    Tran_Mode: 'FUND_OTHER',
    Tran_Flag: 'T',
    Charges_Flag: 'OTHER',
    payees: 'S',
    accounts: ['Debit', 'Credit'],
    quickPay: { KEY: 'OTHER', prePagebankFlag: 'Other' },
    MainDispMsg: 'Amount Transfer successfully.',
    pageName: 'Other',
  };
}
