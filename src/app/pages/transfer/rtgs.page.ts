/*
 * Sets up the shared transfer form for RTGS. Template and behaviour are inherited, and a
 * TransferForm of its own comes with each opened page. Beside the channel it overrides one more
 * field of the base class, which the NEFT, own and other account pages leave alone.
 */
import { Component } from '@angular/core';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { FormChannel, TransferForm } from './transfer-form';
import { TransferFormComponent } from './transfer-form.component';
import { FORM, TransferFormPage } from './transfer-form-page';

/** Sends large amounts to a payee at another bank by RTGS. */
@Component({
  selector: 'page-Rtgs',
  imports: [OtpControlComponent, TransferFormComponent],
  template: FORM,
  providers: [TransferForm],
})
export class RtgsPage extends TransferFormPage {
  /**
   * Being readonly, the field has the literal type 'absent' and not just string.
   */
  protected override readonly gaps = 'absent';
  /**
   * Unlike the NEFT channel, this one does not set anyMsg.
   */
  protected readonly channel: FormChannel = {
    heading: 'RTGS Transaction',
    Tran_Mode: 'FUND_RTGS',
    Tran_Flag: 'R',
    Charges_Flag: 'RTGS',
    payees: 'O',
    notes: 'Rtgs',
    accounts: ['From', 'To'],
    checksBalance: true,
    quickPay: { KEY: 'RTGS', prePagebankFlag: 'Rtgs' },
    MainDispMsg: 'Your transaction is under process. After completion, UTR will be sent by SMS.',
    pageName: 'Rtgs',
  };
}
