import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { SelectedBankRecord } from '#contract';
import { ModalPage } from '../../../core/page';

/** The member bank, a UPI address or "paymentgateway". After a tap beside the panel both fields are unset. */
export interface PayOptionResult {
  data?: SelectedBankRecord | string;
  flag?: 'bank' | 'upi' | 'pg';
}

/** A panel over the page with the ways to pay a bill. No page opens it. */
@Component({
  selector: 'page-pay-option-modal',
  imports: [IonButton, TranslatePipe],
  template: `
    <div class="overlay-layer">
      <button type="button" class="beside" tabindex="-1" aria-hidden="true" (click)="dismiss()"></button>
      <section class="message-box" role="dialog" aria-modal="true" aria-labelledby="pay-option-title">
        <h2 id="pay-option-title">{{ 'Select Your Payment Option' | translate }}</h2>
        @if (BankList && BankList.BBPS_FLAG === 'Y') {
          <h3 class="caption">{{ 'Bank List' | translate }}</h3>
          <div class="rows menu">
            <button type="button" (click)="dismiss(BankList, 'bank')">
              <img class="row-logo" [src]="logo" alt="" />{{ BankList.BANK_NAME }}
            </button>
          </div>
        }
        @if (upiUser) {
          <h3 class="caption">UPI</h3>
          <div class="rows menu">
            @for (account of upiUser; track $index) {
              <button type="button" (click)="dismiss(account.vpa, 'upi')">{{ account.vpa }}</button>
            }
          </div>
        }
        <h3 class="caption">{{ 'Payment Gateway' | translate }}</h3>
        <ion-button (click)="dismiss('paymentgateway', 'pg')">{{ 'Payment Gateway' | translate }}</ion-button>
      </section>
    </div>
  `,
  styles: `
    .beside {
      position: absolute;
      inset: 0;
    }
    .message-box {
      position: relative;
      padding-top: 24px;
    }
    .rows {
      margin-inline: -20px;
    }
  `,
})
export class PayOptionModalPage extends ModalPage<PayOptionResult> {
  static override readonly overPage = true;

  protected readonly BankList = this.userlogindata.selectedBankData;
  protected readonly logo = this.userlogindata.pictureOf(this.BankList?.BANK_LOGO) ?? 'assets/imgs/bank.png';
  protected readonly upiUser = this.userlogindata.UpiAccountInfo;

  protected dismiss(data?: PayOptionResult['data'], flag?: PayOptionResult['flag']): void {
    this.close({ data, flag });
  }
}
