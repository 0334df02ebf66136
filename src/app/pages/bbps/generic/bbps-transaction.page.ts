import { Component, computed, inject, input, linkedSignal, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsCustomerParam, BbpsDebitRequest, BbpsId, BbpsPaymentReply, BbpsPaymentRequest } from '#contract';
import { Ending, Settlement } from '../../../controls/debit/settlement';
import { AccordionListComponent } from '../../../controls/folding/accordion-list.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { saving } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { AmountPipe } from '../../../core/format/money';
import { Page } from '../../../core/page';
import type { CallingPage } from '../../../core/server/api.service';
import { sentences } from '../../../core/server/bank-error';
import { hasWarning } from '../../../core/warning';
import { BankBannerComponent } from '../shared/bank-banner.component';
import { BbpsHeadingComponent } from '../shared/bbps-heading.component';
import { rupeesOfPaise } from '../shared/paise';
import type { Ask } from '../shared/requests';
import { BbpsTransactionParams, paymentPlan, PaymentRefusal } from './payment';

const DETAILS = [
  ['Name of the customer', 'customerName'],
  ['Name of Biller', 'billerName'],
  ['Mobile number', 'customerMobile'],
  ['Transaction ID', 'transactionRefId'],
  ['Transaction Date', 'transactionDateTime'],
  ['Payment Mode', 'paymentMode'],
  ['Bill Number', 'billNumber'],
  ['Customer Convenience Fee', 'ccf'],
  ['cou Ccf ', 'couCcf'],
  ['Bill Date', 'billDate'],
  ['clientRefId', 'clientRefId'],
] as const;

/** How a bill payment has ended. Opened with a request in place of an ending, it first posts that request. */
@Component({
  selector: 'page-bbps-transaction',
  imports: [
    AccordionListComponent,
    AmountPipe,
    BankBannerComponent,
    BbpsHeadingComponent,
    IonButton,
    PageFrameComponent,
    StatusMarkComponent,
    TranslatePipe,
  ],
  templateUrl: './bbps-transaction.page.html',
  styles: `
    .receipt > img,
    .details > img {
      justify-self: center;
      max-width: 100%;
    }
    .receipt > img {
      width: 200px;
    }
    accordion-list {
      margin: 0 -20px -20px;
      border-radius: 0 0 9px 9px;
      overflow: hidden;
    }
    .details {
      display: grid;
      gap: 16px;
      padding: 16px;
      text-align: start;
    }
  `,
})
export class BbpsTransactionPage extends Page implements OnInit {
  readonly ending = input<Ending<BbpsPaymentReply>>();
  readonly Banklogo = input<string>();
  readonly PayBill = input<BbpsPaymentRequest>();
  readonly PayBillPayOnly = input<BbpsPaymentRequest>();
  readonly CBSBillPaymentData = input<BbpsDebitRequest>();
  readonly Category_ID = input<BbpsId>();
  readonly input_obj = input<readonly BbpsCustomerParam[]>();
  readonly BBPS_LINK_ID = input<BbpsId>();
  readonly subagentmstid = input<BbpsId>();
  readonly Bbps_Tran_Req_Id = input<BbpsId>();
  /** The choice of a payment mode hands these on; they change nothing here. */
  readonly paymentMode = input<string>();
  readonly frompage = input<string>();

  private readonly settlement = inject(Settlement);
  private readonly language = inject(Language);

  private readonly outcome = linkedSignal(() => this.ending());
  protected readonly details = DETAILS;
  protected readonly BillerData = computed(() => {
    const ending = this.outcome();
    return ending?.ended === 'paid' ? ending.paid : undefined;
  });
  protected readonly Amount = computed(() => rupeesOfPaise(this.BillerData()?.amount));
  protected readonly failure = computed(() => {
    const ending = this.outcome();
    if (!ending || ending.ended === 'paid') return undefined;
    const lines = ending.error instanceof PaymentRefusal ? ending.error.lines : [ending.reason];
    const reversalFailure = ending.reversalFailure === ending.reason ? '' : ending.reversalFailure;
    const notice = sentences(reversalFailure, ending.sentence);
    return { ended: ending.ended, lines, notice, warns: hasWarning(notice) };
  });

  ngOnInit(): void {
    if (this.ending()) this.tell();
    else if (this.PayBillPayOnly() ?? this.PayBill()) void this.post();
  }

  private readonly post = saving(async () => {
    const payment: BbpsTransactionParams = {
      PayBill: this.PayBill(),
      PayBillPayOnly: this.PayBillPayOnly(),
      CBSBillPaymentData: this.CBSBillPaymentData(),
      Category_ID: this.Category_ID(),
      input_obj: this.input_obj(),
      BBPS_LINK_ID: this.BBPS_LINK_ID(),
      subagentmstid: this.subagentmstid(),
      Bbps_Tran_Req_Id: this.Bbps_Tran_Req_Id(),
    };
    const askAs =
      (caller: CallingPage): Ask =>
      (path, request) =>
        this.apiService.ask(path, request, caller);
    const ending = await this.settlement.run(
      this,
      paymentPlan(askAs, this.userlogindata.loginInfo, () => payment),
    );
    const nothingDebited = ending.ended === 'debited' && !payment.CBSBillPaymentData;
    this.outcome.set(nothingDebited ? { ...ending, sentence: '', text: ending.reason } : ending);
    this.tell();
  });

  /** The biller's own refusal stands only on the card. */
  private tell(): void {
    const ending = this.outcome()!;
    if (ending.ended === 'paid') void this.alertCtrl.showToastBottom(this.language.text('Transaction Successfull'));
    else if (!(ending.error instanceof PaymentRefusal)) void this.alertCtrl.showToastBottom(ending.text);
  }

  protected GotoHome(): Promise<void> {
    return this.nav.setRoot('BankAccountDetailsPage');
  }

  override onBack(): void {
    void this.GotoHome();
  }
}
