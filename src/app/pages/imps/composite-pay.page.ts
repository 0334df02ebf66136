/*
 * Offers two ways to pay by IMPS through the sponsor bank and carries out the first itself. Quick
 * pay leaves for another page, while a saved payee swaps the choice for the transfer steps on this
 * one. Those steps keep their state in ImpsSteps, and their tpin event starts the debit together
 * with a plan that builds the sponsor's order from the bank's answer. The outcome comes back
 * through Callback_Clear, which shows it or hands a cancellation to the steps.
 */
import { Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TranOtpRequest } from '#contract';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { DebitResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { tranOtpRequest } from '../../controls/transfer/requests';
import { TransferStepsComponent } from '../../controls/transfer/transfer-steps.component';
import { action } from '../../core/action';
import { CompositePayExchange } from './composite-exchange';
import { impsOrder } from './composite-orders';
import { IMPS_STEPS, ImpsSteps } from './imps-steps';
import { PayingPage, TRANSFERRED } from './paying-page';

/** These let their customers pay only saved payees this way. */
const BANKS_WITHOUT_QUICK_PAY = ['BREXLO'];

/** IMPS through the sponsor bank: the choice between a saved payee and quick pay, then the steps for the first. */
@Component({
  selector: 'page-CompositePay',
  imports: [BankLogoComponent, OtpControlComponent, PageFrameComponent, TransferStepsComponent, TranslatePipe],
  template: `
    @if (showBenBox()) {
      <page-frame heading="Composite Pay">
        <bank-logo />
        <div class="pictures">
          <button type="button" (click)="selectBeneType('existBene')">
            <img src="assets/imgs/bene.png" alt="" />{{ 'With Beneficiary' | translate }}
          </button>
          <button type="button" (click)="selectBeneType('quickPay')">
            <img src="assets/imgs/quickPay.svg" alt="" />{{ 'Quick Pay' | translate }}
            <small class="soft">{{ 'A/c and IFSC' | translate }}</small>
          </button>
        </div>
      </page-frame>
    } @else {
      <transfer-steps [heading]="'Composite Pay' | translate" [busy]="getTranOTPReq.running()" (tpin)="getTranOTPReq()">
        <bank-logo />
      </transfer-steps>
    }
    <otp-control [page]="this" />
  `,
  styles: `
    button {
      display: grid;
      align-content: start;
    }
  `,
  providers: IMPS_STEPS,
})
export class CompositePayPage extends PayingPage {
  private readonly exchange = inject(CompositePayExchange);
  private readonly steps = inject(ImpsSteps);
  protected readonly showBenBox = signal(true);

  constructor() {
    super();
    // Without checksBalance, unlike ImpsEntryPage: an amount of 901 from an account holding 900
    // gets through to the confirmation here.
    this.steps.use({ Tran_Mode: 'IMPSR' });
  }

  ionViewWillEnter(): void {
    // Ionic calls this whenever the page is entered again, so coming back from quick pay offers
    // the choice anew. A bank in the list goes straight to the steps, which are cleared at the
    // same time.
    if (BANKS_WITHOUT_QUICK_PAY.includes(this.apiService.BANKCODE)) this.selectBeneType('existBene');
    else this.showBenBox.set(true);
  }

  protected selectBeneType(kind: 'existBene' | 'quickPay'): void {
    if (kind === 'quickPay')
      return void this.nav.push('QuickPayPage', { KEY: 'IMPSR', prePagebankFlag: 'compositePay' });
    this.showBenBox.set(false);
    this.steps.Callbak_Clear();
  }

  protected readonly getTranOTPReq = action(() => {
    const { loginInfo } = this.userlogindata;
    // Taken once and used twice, in the request and later in the order. The plan runs after the
    // bank has answered, and reading the signals again then could give the order another amount
    // than the debit. Without a payee the IFSC is an empty string.
    const ordered = { BeneIFSC: this.steps.payee()?.ToAccountIFSC ?? '', amount: this.steps.amount() };
    // Spread last, so these two values replace fields of the same name in the general request.
    const request = { ...tranOtpRequest(this.userlogindata, this.CBS, this.steps.payment(), 'empty'), ...ordered };
    return this.steps.emptyingPin(
      this.debits.start(this, '/api/quandimore/GetTranOTPRequest', request, {
        MainDispMsg: TRANSFERRED,
        // The account number comes from the request that was debited, the reference from the row
        // in the answer.
        plan: ({ pgO, RESP }) =>
          this.exchange.plan(
            pgO.Tran_Mode,
            RESP,
            impsOrder({ BeneAccNo: pgO.Bene_Account, ...ordered }, RESP, loginInfo),
          ),
      }),
    );
  });

  async Callback_Clear(result: DebitResult<TranOtpRequest>): Promise<void> {
    if (result.close) return this.steps.otpCancelled();
    // Both are read before the steps are cleared, because the result page still needs them
    // afterwards.
    const parties = { fromAccDetails: this.steps.account(), toAccDetails: this.steps.payee()?.row };
    this.steps.Callbak_Clear();
    await this.presentTransactionModal('openModal', result, { ...parties, pageName: 'comPay' });
  }
}
