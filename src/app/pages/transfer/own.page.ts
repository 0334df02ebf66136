/*
 * Sets up the shared form for a transfer in which both sides are accounts of the customer. It
 * provides a LoadingService of its own beside TransferForm, and its channel offers no quick pay.
 */
import { Component } from '@angular/core';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { LoadingService } from '../../core/loading.service';
import { FormChannel, TransferForm } from './transfer-form';
import { TransferFormComponent } from './transfer-form.component';
import { FORM, TransferFormPage } from './transfer-form-page';

/** Moves money between the customer's own accounts. */
@Component({
  selector: 'page-Own',
  imports: [OtpControlComponent, TransferFormComponent],
  template: FORM,
  providers: [LoadingService, TransferForm],
})
export class OwnPage extends TransferFormPage {
  /**
   * The receipt compares pageName with 'Own' to read the credited side from account fields instead
   * of payee fields.
   */
  protected readonly channel: FormChannel = {
    heading: 'Own A/c Transaction',
    Tran_Mode: 'FUND_OWN',
    Tran_Flag: 'O',
    Charges_Flag: 'OWN',
    payees: 'own',
    accounts: ['Debit', 'Credit'],
    MainDispMsg: 'Amount Transfer successfully.',
    pageName: 'Own',
  };
}
