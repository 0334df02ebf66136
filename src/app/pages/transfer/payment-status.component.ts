/*
 * Shows the outcome of a successful transfer as a modal that takes all its values from one input
 * and asks nothing of the bank. Both the close sign and the Done button end it with 'B', the
 * answer on which the transfer page starts over. The phone's back key is made to do nothing, so it
 * cannot end the modal without that answer.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { ModalPage } from '../../core/page';

export interface PaymentStatusParams {
  name: string;
  bankName: string;
  accountNo: string;
  /**
   * Printed behind the rupee sign as it comes, without grouping or rounding: '2500.00' reads
   * ₹2500.00.
   */
  amount: string;
  remark: string;
  /** It opens after nothing else. */
  isSuccess: true;
}

/** A transfer has been made: whom it went to and how much it was. */
@Component({
  selector: 'paymentStatus',
  imports: [IonButton, PageFrameComponent],
  template: `
    <page-frame noBack>
      <button pageBar class="close-sign" type="button" aria-label="Close" (click)="close('B')"></button>
      <section class="card receipt">
        <img src="assets/new/success.png" alt="" />
        <h1>Successfully Transfer</h1>
        <p>{{ sData().remark }}</p>
        <dl class="values">
          <div>
            <dt>Name:</dt>
            <dd>{{ sData().name }}</dd>
          </div>
          <div>
            <dt>Bank:</dt>
            <dd>{{ sData().bankName }}</dd>
          </div>
          <div>
            <dt>Account number:</dt>
            <dd>{{ sData().accountNo }}</dd>
          </div>
          <div class="total">
            <dt>Amount:</dt>
            <dd>₹{{ sData().amount }}</dd>
          </div>
        </dl>
      </section>
      <ion-button pageFooter (click)="close('B')">Done</ion-button>
    </page-frame>
  `,
  styles: `
    img {
      width: 88px;
      justify-self: center;
    }
    // With enlarged text a long word would be torn apart.
    @container (width < 16ch) {
      h1 {
        font-size: 17px;
      }
    }
  `,
})
export class PaymentStatusComponent extends ModalPage<'B'> {
  /**
   * The opener passes its values under this very name, sData, so the two must be renamed together.
   */
  readonly sData = input.required<PaymentStatusParams>();

  /** The page beneath still shows the finished transfer: only "Done" starts it anew. */
  override onBack(): void {}
}
