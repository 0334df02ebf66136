/*
 * Leads a transfer through its steps and sends it to the bank in two calls. The steps component
 * reports the entered PIN, upon which the payment is registered and an OTP asked for; it then
 * reports the OTP, upon which the payment is authorised. TransferSteps holds the accounts, amount,
 * remark and OTP between these calls, and otpSuccessObject carries the registered request from the
 * first to the second. A success opens the payment status, and closing that starts the page anew.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { TranOtpRequest } from '#contract';
import { Authorisation } from '../../controls/debit/authorisation';
import { Debits } from '../../controls/debit/debits';
import { authorizeRequest } from '../../controls/debit/requests';
import { tranOtpRequest } from '../../controls/transfer/requests';
import { TransferChannel } from '../../controls/transfer/transfer-entry';
import { TransferSteps } from '../../controls/transfer/transfer-steps';
import { TransferStepsComponent } from '../../controls/transfer/transfer-steps.component';
import { action, saving } from '../../core/action';
import { Page } from '../../core/page';

type TransferType = 'RTGS' | 'NEFT' | 'IMPS' | 'OWN' | 'OTHER';

/**
 * The Record type makes the compiler demand a channel for each TransferType, so a new type cannot
 * be added without one.
 */
const CHANNELS: Record<TransferType, TransferChannel> = {
  RTGS: { Tran_Mode: 'FUND_RTGS', Tran_Flag: 'R', Charges_Flag: 'RTGS', payees: 'O', notes: 'Rtgs' },
  NEFT: { Tran_Mode: 'FUND_NEFT', Tran_Flag: 'N', Charges_Flag: 'NEFT', payees: 'O', notes: 'Rtgs' },
  IMPS: { Tran_Mode: 'FUND_IMPS', Tran_Flag: 'I', Charges_Flag: 'IMPS', payees: 'O' },
  OWN: { Tran_Mode: 'FUND_OWN', Tran_Flag: 'O', Charges_Flag: 'OWN', payees: 'own' },
  OTHER: { Tran_Mode: 'FUND_OTHER', Tran_Flag: 'T', Charges_Flag: 'OTHER', payees: 'S' },
};

/** The transfer page of the bank's menu: accounts, amount, review, transaction PIN and OTP, one after the other. */
@Component({
  selector: 'page-TestBankTransfer',
  imports: [IonButton, TransferStepsComponent, TranslatePipe],
  template: `
    <transfer-steps
      [heading]="Type() + ' ' + ('Transfer' | translate)"
      [busy]="submitApiAfterEnteredMPIN.running() || letsGo.running()"
      (tpin)="submitApiAfterEnteredMPIN()"
      (otp)="letsGo()"
    >
      @if (Type() === 'OTHER') {
        <ion-button class="short" fill="outline" (click)="quickPay()">{{ 'Quick Pay' | translate }}</ion-button>
      }
    </transfer-steps>
  `,
  providers: [TransferSteps],
})
export class TestBankTransferPage extends Page implements OnInit {
  readonly Type = input.required<TransferType>();

  private readonly authorisation = inject(Authorisation);
  private readonly debits = inject(Debits);
  private readonly steps = inject(TransferSteps);
  /** The transfer whose PIN the bank has accepted. */
  private otpSuccessObject?: TranOtpRequest;

  /**
   * Type is a required input and cannot be read in the constructor, so the channel is chosen here.
   */
  ngOnInit(): void {
    void this.nav.prepare('PaymentStatusComponent'); // it must open even if the network goes after the debit
    this.steps.open(CHANNELS[this.Type()]);
  }

  protected quickPay(): void {
    // Fixed values are enough, since the button is shown for the type OTHER alone.
    void this.nav.push('QuickPayPage', { KEY: 'OTHER', prePagebankFlag: 'Other' });
  }

  /**
   * The request is stored only after the bank has taken it. If the call fails, the two lines after
   * it are skipped and no OTP is asked for. Storing the request also means that the OTP authorises
   * the payment as it was sent, not one rebuilt from the steps.
   */
  protected readonly submitApiAfterEnteredMPIN = action(async () => {
    const request = tranOtpRequest(this.userlogindata, this.CBS, this.steps.payment());
    await this.steps.emptyingPin(this.debits.request(this, '/api/quandimore/GetTranOTPRequest', request));
    this.otpSuccessObject = request;
    this.steps.askForOtp();
  });

  protected readonly letsGo = saving(async () => {
    const { loginInfo } = this.userlogindata;
    // Client_Mst_Id is taken out and sent under the spelling Client_Mst_ID, so the request does
    // not hold both. The stored request exists by now, because the OTP step opens after it is set.
    const { Client_Mst_Id, ...request } = authorizeRequest(this.otpSuccessObject!, loginInfo, this.steps.otp());
    const outcome = await this.authorisation.authorise(
      { ...request, Client_Mst_ID: Client_Mst_Id, Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID },
      this,
      { success: 'Successfully Transfer' },
    );
    if (!outcome) return;
    if (outcome.ended !== 'done') {
      // A refusal that comes with a row, such as code 05, leaves the digits in the boxes. An
      // unknown ending or an answer without a row empties them.
      if (outcome.ended === 'unknown' || !outcome.row) this.steps.otp.set('');
      return this.alertCtrl.showToastBottom(outcome.message);
    }
    // The modal needs a text for the bank, so a payee without a bank name gets an empty one.
    const { ToBankName = '', ToAccountNumber, bene_Name } = this.steps.payee()!;
    const closed = await this.nav.openModal('PaymentStatusComponent', {
      sData: {
        name: bene_Name,
        bankName: ToBankName,
        accountNo: ToAccountNumber,
        amount: this.steps.amount(),
        remark: this.steps.remark(),
        isSuccess: true,
      },
    });
    // The steps are reset only after the modal has closed, because its values are read from them
    // when it opens.
    if (closed === 'B') this.steps.startAgain();
  });
}
