import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { TranOtpRequest } from '#contract';
import { Debits } from '../controls/debit/debits';
import { Plan } from '../controls/debit/settlement';
import { Gateway } from '../controls/gateway/gateway';
import { OtpControlComponent } from '../controls/overlays/otp-control.component';
import { AuthorisedDebit, SettledResult } from '../controls/overlays/otp-record';
import { PageFrameComponent } from '../controls/page-frame/page-frame.component';
import { Pick } from '../controls/pick/pick';
import { tranOtpRequest } from '../controls/transfer/requests';
import { Transfers } from '../controls/transfer/transfers';
import { saving } from '../core/action';
import { Page } from '../core/page';
import { pause } from '../core/timing/pause';
import { BankError, CONTACT } from '../core/server/bank-error';
import { requireApproved } from '../core/server/replies';

const AMOUNT = '100.00';

/** Tries what follows a debit or a card payment. The bank is the stand-in; the provider is played here. */
@Component({
  selector: 'page-settlement-bench',
  imports: [IonButton, OtpControlComponent, PageFrameComponent],
  template: `
    <page-frame heading="Workshop">
      <ion-button (click)="debit()">Debit for a provider who refuses</ion-button>
      <ion-button (click)="payByCard()">Pay by card</ion-button>
      <p role="log">{{ ending() }}</p>
    </page-frame>
    <otp-control [page]="this" />
  `,
})
export class SettlementBench extends Page {
  private readonly debits = inject(Debits);
  private readonly gateway = inject(Gateway);
  private readonly pick = inject(Pick);
  private readonly transfers = inject(Transfers);
  protected readonly ending = signal('');

  protected readonly debit = saving(async () => {
    const [from] = await this.transfers.debitAccounts(this);
    const payee = await this.pick.payee('O');
    if (!payee) return;
    const request = tranOtpRequest(this.userlogindata, this.CBS, {
      Tran_Mode: 'IMPSR',
      Account_No: from.ACCOUNT_NUMBER,
      Bene_Account: payee.BENE_ACCOUNT_NUMBER,
      Tran_Amount: AMOUNT,
      Tran_Remark: 'Workshop',
      TPIN: '445566',
    });
    const plan = (debit: AuthorisedDebit<TranOtpRequest>) => this.refusedPlan(debit);
    await this.debits.start(this, '/api/quandimore/GetTranOTPRequest', request, { plan });
  });

  private refusedPlan({ pgO, RESP }: AuthorisedDebit<TranOtpRequest>): Plan {
    return {
      reference: RESP.CBSTRNREFNO ?? '',
      ask: async () => {
        await pause(1000);
        throw new BankError('The provider has refused.');
      },
      reverse: async (caller, { reason }) => {
        const request = { ...pgO, TPIN: undefined, Declined_Remark: '', Response_Code: '01', Response_Message: reason };
        const reply = await this.apiService.ask('/api/quandimore/TranRevRequest', request, caller);
        if (!requireApproved(reply)) throw new BankError(CONTACT);
      },
      reversedText: 'The amount has been returned.',
    };
  }

  Callback_Clear(result: SettledResult<TranOtpRequest, unknown>): void {
    this.ending.set(result.close ? 'cancelled' : `${result.ending.ended}: ${result.ending.text}`);
  }

  protected readonly payByCard = saving(async () => {
    this.ending.set('');
    const reference = await this.gateway.referenceNo(this);
    const { eURL } = await this.apiService.ask('/api/axisbbps/EncryptRequest', cardOrder(reference), this);
    const plan = { reference, ask: async () => undefined };
    const outcome = await this.gateway.pay(this, {
      purpose: reference,
      address: `/gateway/pay?${eURL}`,
      reference,
      plan,
    });
    this.ending.set(outcome.ended === 'settled' ? outcome.ending.text : outcome.ended);
  });
}

const cardOrder = (reference: string) => ({
  ENCRYPTEDKEY: 'workshop',
  MERCHANT_ID: 'workshop',
  USER_LOGIN_CODE: 'workshop',
  USER_LOGIN_PASSWORD: 'workshop',
  TRANSACTION_AMOUNT: AMOUNT,
  PG_KEYWORD: 'WORKSHOP',
  REQ_CLIENT_TRAN_REF_NO: reference,
  ORDER_DETAILS: 'OrderCode~Workshop',
  PAYER_DETAILS: '',
  TRANSACTION_DATE: '',
  TRANSACTION_TIME: '',
  ORIGINAL_URL: '',
  RETURN_URL: '',
});
