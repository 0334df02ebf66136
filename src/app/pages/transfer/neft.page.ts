/*
 * Sets up the shared transfer form for NEFT. The template is FORM and the behaviour comes from
 * TransferFormPage, so this class supplies nothing but the channel. TransferForm is provided on
 * the component, which gives each opened page a form state of its own.
 */
import { Component } from '@angular/core';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { FormChannel, TransferForm } from './transfer-form';
import { TransferFormComponent } from './transfer-form.component';
import { FORM, TransferFormPage } from './transfer-form-page';

/** Sends money to a payee at another bank by NEFT. */
@Component({
  selector: 'page-Neft',
  imports: [OtpControlComponent, TransferFormComponent],
  template: FORM,
  providers: [TransferForm],
})
export class NeftPage extends TransferFormPage {
  /**
   * The three codes FUND_NEFT, N and NEFT also stand in CHANNELS of the step-by-step transfer
   * page, which a change here does not reach.
   */
  protected readonly channel: FormChannel = {
    heading: 'NEFT Transaction',
    Tran_Mode: 'FUND_NEFT',
    Tran_Flag: 'N',
    Charges_Flag: 'NEFT',
    payees: 'O',
    notes: 'Neft',
    accounts: ['From', 'To'],
    checksBalance: true,
    anyMsg: true,
    quickPay: { KEY: 'NEFT', prePagebankFlag: 'Neft' },
    MainDispMsg: 'Your transaction is under process. After completion, UTR will be sent by SMS.',
    pageName: 'Neft',
  };
}
