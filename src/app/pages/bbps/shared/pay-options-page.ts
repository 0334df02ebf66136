import { Directive, input, OnInit, signal } from '@angular/core';
import type { BbpsPaymentRequest } from '#contract';
import { messageOf } from '../../../core/server/bank-error';
import { requireRecords } from '../../../core/server/replies';
import type { PayOption, PayOptionBankRow } from './pay-options.component';
import { PickerPage } from './picker-page';

/** How a bill's payment request reaches the page that carries it out. */
export interface BbpsPaymentParams {
  PayBill?: BbpsPaymentRequest;
  PayBillPayOnly?: BbpsPaymentRequest;
  paymentMode: 'UPI Pay' | 'Payment Gateway' | 'Cash';
  frompage: 'BBPS_PaymentModel';
}

/** Lists the ways to pay a bill and closes with the chosen one. */
@Directive()
export abstract class PayOptionsPage extends PickerPage<PayOption> implements OnInit {
  readonly PayBillPayOnly = input<BbpsPaymentRequest>();
  readonly PayBill = input<BbpsPaymentRequest>();

  protected readonly banklogo = this.userlogindata.pictureOf(this.userlogindata.loginInfo.BANKFULLLOGO) ?? '';
  protected readonly BankList = signal<PayOptionBankRow[]>([]);

  ngOnInit(): void {
    this.Get_BankList().catch((error) => this.alertCtrl.presentToast(messageOf(error)));
  }

  private async Get_BankList(): Promise<void> {
    const Client_Mst_ID = this.userlogindata.loginInfo.CLIENT_MST_ID;
    const reply = await this.apiService.ask('/api/quandimore/Get_KAVUCLIENTBANK', { Client_Mst_ID }, this);
    this.BankList.set(
      requireRecords(reply).map(({ BANK_NAME, BANK_LOGO, BANK_REG_MST_ID, CBS_CUSTOMER_ID }) => ({
        BANK_NAME,
        BANK_LOGO: this.userlogindata.pictureOf(BANK_LOGO) ?? '',
        BANK_REG_MST_ID,
        CBS_CUSTOMER_ID,
      })),
    );
  }

  /** Opens the page that takes the payment by UPI ("U") or through the gateway ("P"). No control calls it. */
  protected async OpenPaymentPage(code: string): Promise<void> {
    if (code === 'U') for (const params of this.payments('UPI Pay')) await this.nav.push('UpiTranPage', { ...params });
    if (code === 'P')
      for (const params of this.payments('Payment Gateway')) await this.nav.push('PaymentGatewayPage', { ...params });
  }

  /** One for each request that this page was given. */
  protected payments(paymentMode: BbpsPaymentParams['paymentMode']): BbpsPaymentParams[] {
    return (['PayBillPayOnly', 'PayBill'] as const)
      .filter((key) => this[key]())
      .map((key) => ({ [key]: this[key](), paymentMode, frompage: 'BBPS_PaymentModel' }));
  }
}
