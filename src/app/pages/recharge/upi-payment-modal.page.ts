import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalPage } from '../../core/page';

const SHOWN_FOR = 5000;

/** What a UPI app has answered to a payment. It closes by itself. */
@Component({
  selector: 'page-upi-payment-modal',
  imports: [IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="page-body">
        <div class="fill">
          <img src="assets/imgs/Upi-kavu.png" alt="" />
          <h1>{{ 'Kavu Business' | translate }}</h1>
          <p>
            {{ 'Upi Status' | translate }} : <b>{{ upiStatus() }}</b>
          </p>
          <p>
            {{ 'Upi Status Code' | translate }} : <b>{{ upiStatusCode() }}</b>
          </p>
          <p>
            {{ 'Upi Approval Ref No' | translate }} : <b>{{ upiApprovalRefNo() }}</b>
          </p>
          <p>
            {{ 'Upi Txn Id' | translate }} : <b>{{ upiTxnId() }}</b>
          </p>
        </div>
      </div>
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: var(--accent);
      --color: var(--on-accent);
    }
    .fill {
      justify-items: center;
      gap: 12px;
    }
    img {
      height: 88px;
    }
    b {
      overflow-wrap: anywhere;
    }
  `,
})
export class UpiPaymentModalPage extends ModalPage {
  static override readonly overRoot = true; // the payment goes on beneath it, up to its receipt

  readonly upiStatus = input<string>();
  readonly upiStatusCode = input<string>();
  readonly upiApprovalRefNo = input<string>();
  readonly upiTxnId = input<string>();

  ionViewDidEnter(): void {
    const timer = setTimeout(() => this.close(), SHOWN_FOR);
    this.life.onDestroy(() => clearTimeout(timer));
  }
}
