import { Component, inject, input, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { ApiResponse, PgCollectionRequest, PgSaveRequestRecord, PgSettingsRecord } from '#contract';
import { CollectionFieldsComponent } from '../../controls/collection/collection-fields.component';
import {
  amountChecks,
  type BillAmounts,
  type CollectionEntry,
  CollectionForm,
  isWrongGstNumber,
  isWrongName,
} from '../../controls/collection/collection-form';
import { Gateway, gatewayAddress, gatewayIdentity } from '../../controls/gateway/gateway';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action, saving } from '../../core/action';
import { Hold } from '../../core/hold';
import { OUTSIDE_CBS, Page } from '../../core/page';
import { ApiErrorCode, BankError, isRefusal, nothingDone } from '../../core/server/bank-error';
import { refusal, requireRecord } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { paymentBrowser } from '../../device/payment-browser';
import { callbackRows, judgeAddress, type PgCallbackRow } from './callback-page';

/** This operation writes its success in exactly this case. */
function requireExactSuccess<R extends ApiResponse>(reply: R): R {
  if (reply.msg && reply.msg !== 'Success') throw refusal(reply);
  return reply;
}

/** A merchant collects an amount on the pages of a card gateway. */
@Component({
  selector: 'page-payment-gateway',
  imports: [CollectionFieldsComponent, IonButton, PageFrameComponent, TranslatePipe],
  providers: [CollectionForm],
  template: `
    <page-frame heading="PaymentGateway" band="N" help="5" arrow="pop">
      <section class="card">
        <collection-fields optionalBill amountLength="9" />
      </section>
      <small>{{ 'Payment may take upto next 3 working days to reflect in payee Bank A/c.' | translate }}.</small>
      <ion-button pageFooter fill="outline" (click)="form.clear()">{{ 'Clear' | translate }}</ion-button>
      <ion-button pageFooter (click)="GenerateRequest()">{{ 'Pay' | translate }}</ion-button>
    </page-frame>
  `,
})
export class PaymentGatewayPage extends Page implements OnInit {
  /** A bill gives its amount, and nothing more: this page does not pay it. */
  readonly PayBill = input<BillAmounts>();
  readonly PayBillPayOnly = input<BillAmounts>();
  readonly paymentMode = input<string>();
  readonly frompage = input<string>();

  override readonly CBS = OUTSIDE_CBS;
  protected readonly form = inject(CollectionForm);
  private readonly gateway = inject(Gateway);
  private readonly hold = inject(Hold);
  /** Missing until the bank has answered, and empty when it has none for this merchant. */
  private pgSettings?: Partial<PgSettingsRecord>;
  /** The last result table. The payer and the merchant read it on the gateway's own page. */
  protected paymentgatewayResponse?: PgCallbackRow[];

  ngOnInit(): void {
    this.form.takeBill(this.PayBill(), this.PayBillPayOnly());
    void this.Get_PaymentSettings();
  }

  override onBack(): void {
    if (this.frompage() === undefined) void this.nav.setRoot('BankAccountDetailsPage');
    else if (this.frompage() === 'BBPS_BillPayment') super.onBack();
  }

  private readonly Get_PaymentSettings = action(async () => void (await this.merchantSettings()));

  private async merchantSettings(): Promise<Partial<PgSettingsRecord>> {
    const request = { opKeyword: 'GETPAYSETMST' as const, ...gatewayIdentity(this.userlogindata) };
    const ask = () => this.apiService.ask('/api/quandimore/PaymentSettings', request, this).then(requireRecord);
    return (this.pgSettings ??=
      (await ask().catch((error: unknown) => {
        if (isRefusal(error)) this.pgSettings = {}; // "Pay" then goes on without them
        throw error;
      })) ?? {});
  }

  protected readonly GenerateRequest = saving(async () => {
    const entry = this.form.entry();
    const isComplete = await this.form.checks.pass([
      ...amountChecks(entry.AMOUNT),
      ['BILLNUMBER', entry.BILLNUMBER.length > 15, 'Bill Number not exceed more than 15 Charecter'],
      ['customer_name', isWrongName(entry.customer_name), 'Invalid Customer Name'],
      ['remark', entry.remark.length > 50, 'Remark not exceed more than 50 Charecter'],
      ['gst_number', isWrongGstNumber(entry.gst_number), 'Invalid GST number Format. ex:(11XXXXX1111X1Z1)'],
    ]);
    if (!isComplete) return;
    // Nobody can pay before the gateway is open, so a lost answer needs no warning.
    const refno = await this.Get_ReferenceNo(entry).catch(nothingDone);
    await this.hold.until(this.collect(refno));
  });

  /** A new reference, with the gateway's request saved under it. */
  private async Get_ReferenceNo(entry: CollectionEntry): Promise<string> {
    await this.merchantSettings(); // asks again when they were lost at first
    const refno = await this.gateway.referenceNo(this);
    await this.Save_PGRequest(entry, refno, await this.Process(entry, refno));
    return refno;
  }

  /** Has the server encrypt the gateway's request. */
  private async Process({ AMOUNT }: CollectionEntry, refno: string): Promise<{ oURl?: string; Encryurl?: string }> {
    const { ENCRY_KEY, MERCHANT_ID, SUB_MERCHANT_ID, RETURN_URL } = await this.merchantSettings();
    const request: PgCollectionRequest = {
      ENCRYPTEDKEY: ENCRY_KEY,
      MERCHANT_ID,
      SUB_MERCHANT_ID,
      REFERENCE_NO: refno,
      TRANSACTION_AMOUNT: AMOUNT,
      MOBILE_NO: '',
      AMOUNT_1: 0,
      AMOUNT_2: 0,
      AMOUNT_3: 0,
      AMOUNT_4: 0,
      PAYMENT_MODE: 9,
      RETURN_URL,
      ...gatewayIdentity(this.userlogindata),
    };
    // Whatever its `msg` says, only an encrypted request lets the payment go on.
    const { d } = await this.apiService.ask('/api/quandimore/RequestResponse', request, this, { judgesItself: true });
    try {
      const { oURl, Encryurl } = JSON.parse(d ?? '');
      return { oURl, Encryurl };
    } catch {
      throw new BankError(ApiErrorCode['PE']);
    }
  }

  private async Save_PGRequest(
    entry: CollectionEntry,
    refno: string,
    { oURl, Encryurl }: { oURl?: string; Encryurl?: string },
  ): Promise<void> {
    const { MERCHANT_ID, SUB_MERCHANT_ID, RETURN_URL } = await this.merchantSettings();
    const { login_user_id: _, ...identity } = gatewayIdentity(this.userlogindata);
    const request: PgSaveRequestRecord = {
      opKeyword: 'PAYGATEREQ',
      pay_gate_req_id: 0,
      client_mst_id: identity.Client_Mst_Id,
      eazypay_merchant_id: MERCHANT_ID,
      reference_no: refno,
      sub_merchant_id: SUB_MERCHANT_ID,
      tran_amount: entry.AMOUNT,
      amount_1: 0,
      amount_2: 0,
      amount_3: 0,
      amount_4: 0,
      return_url: RETURN_URL,
      before_encry: oURl,
      after_encry: Encryurl,
      bill_number: entry.BILLNUMBER,
      customer_name: entry.customer_name,
      gst_number: entry.gst_number,
      ...identity,
    };
    requireExactSuccess(await this.apiService.ask('/api/quandimore/SaveRequest', request, this));
  }

  /** Shows the gateway until it is closed, by whomever. */
  private async collect(refno: string): Promise<void> {
    const host = gatewayAddress(settings.callbackHost);
    const { RETURN_URL } = await this.merchantSettings();
    const browser = paymentBrowser.open(`${host}/CBURL/Redirect.aspx?Method=REDIRECTURL&PGURL=${refno}`);
    const read = async () =>
      (this.paymentgatewayResponse = callbackRows(await browser.markup()) ?? this.paymentgatewayResponse);
    const next = (address: string) => judgeAddress(address, [host, RETURN_URL]);
    browser.reached.subscribe((address) => next(address) === 'close' && browser.close());
    browser.loaded.subscribe((address) => {
      if (next(address) === 'read') read().catch(() => undefined); // nothing depends on the rows
    });
    await browser.closed;
    this.form.clear();
  }
}
