import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ClientBankRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { BankBannerComponent } from './bank-banner.component';
import { BbpsHeadingComponent } from './bbps-heading.component';

export type PayOptionBankRow = Pick<ClientBankRow, 'BANK_NAME' | 'BANK_REG_MST_ID' | 'CBS_CUSTOMER_ID'> & {
  BANK_LOGO: string;
};
/** A linked bank, Aadhaar pay ("A") or the payment gateway ("P"). */
export type PayOption = PayOptionBankRow | 'A' | 'P';

/** The screen on which the customer chooses how to pay a bill. */
@Component({
  selector: 'pay-options',
  imports: [BankBannerComponent, BbpsHeadingComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame noBack [band]="band()">
      <bbps-heading pageHeading>{{ 'Select Payment Option to Pay' | translate }}</bbps-heading>
      <bank-banner [logo]="logo()" />
      <h2 class="caption">{{ 'Select option to Pay' | translate }}</h2>
      <div class="rows menu">
        @for (bank of banks(); track $index) {
          <button type="button" (click)="chosen.emit(bank)">
            <img class="row-logo" [src]="bank.BANK_LOGO || 'assets/imgs/bank.png'" alt="" />{{ bank.BANK_NAME }}
          </button>
        }
      </div>
      <h2 class="caption">{{ others() ?? ('Other Options to Pay' | translate) }}</h2>
      <div class="rows menu">
        <button type="button" (click)="chosen.emit('A')">
          <img src="assets/imgs/Aadhaar.png" alt="" />{{ 'Aadhar Pay' | translate }}
        </button>
        <button type="button" (click)="chosen.emit('P')">
          <img src="assets/imgs/payment gateway.png" alt="" />{{ 'Payment Gateway' | translate }}
        </button>
      </div>
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .rows.menu img {
      width: 40px;
      height: 40px;
      object-fit: contain;
    }
  `,
})
export class PayOptionsComponent {
  readonly banks = input.required<readonly PayOptionBankRow[]>();
  readonly logo = input<string>();
  readonly band = input.required<string>();
  /** In place of the translated caption above Aadhaar pay and the gateway. */
  readonly others = input<string>();
  readonly chosen = output<PayOption>();
}
