import { Component, inject, signal, viewChild } from '@angular/core';
import type { IonInput } from '@ionic/angular/ion-input';
import type { StopPaymentOtpRequest } from '#contract';
import { Debits } from '../../controls/debit/debits';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import type { Check } from '../../controls/field/form-checks';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { AlphanumericControlDirective, NumberControlDirective } from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { action } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { isAboveZero, withPaise } from '../../core/format/money';
import { Language } from '../../core/format/language';
import { OUTSIDE_CBS } from '../../core/page';
import { reasonAmong } from '../../core/server/replies';
import { AccountFormPage, isMissing } from './account-form-page';
import { FORM_PARTS } from './form-parts';
import { CHEQUE_OPTIONS, phonePlaceholders } from './requests';

/** Stops the payment of a cheque. */
@Component({
  selector: 'page-StopPayReq',
  imports: [
    AlphanumericControlDirective,
    AmountFieldComponent,
    EnterNextInputDirective,
    FieldButtonComponent,
    FORM_PARTS,
    NumberControlDirective,
    OtpControlComponent,
    TpinFieldComponent,
  ],
  templateUrl: './stop-pay-req.page.html',
})
export class StopPayReqPage extends AccountFormPage {
  override readonly CBS = OUTSIDE_CBS;
  protected readonly accounts = 'CHQAC';
  private readonly debits = inject(Debits);
  private readonly language = inject(Language);
  private readonly inputInstrument = viewChild.required<IonInput>('inputInstrument');

  protected readonly InstrmtNo = signal('');
  protected readonly Date = signal('');
  protected readonly InstrmtAmt = signal('');
  protected readonly AlphaCode = signal('');
  protected readonly Numberofleave = signal('');
  protected readonly Payeename = signal('');
  protected readonly reason = signal('');
  protected readonly tpin = signal('');

  protected accountChanged(): void {
    this.focusSoon(() => this.inputInstrument().setFocus());
  }

  protected readonly DateMatPicker = action(async () => {
    const day = await this.pick.day();
    if (!day) return;
    this.Date.set(day);
    this.checks.clear();
  });

  protected ConverToAmmount(): void {
    this.InstrmtAmt.update((typed) => (typed === '0' ? typed : withPaise(typed)));
  }

  private readonly ValidateData = (): Check<string>[] => [
    ['account', isMissing(this.FromAccountNumber()), 'Select  Account Number.'],
    ['number', isMissing(this.InstrmtNo()), 'Enter Instrument No.'],
    ['date', !this.Date(), 'Enter Instrument Date'],
    ['amount', !isAboveZero(this.InstrmtAmt()), 'Enter Instrument Amount.'],
    ['payee', isMissing(this.Payeename()), 'Enter Payee Name.'],
    ['reason', isMissing(this.reason()), 'Enter Reason.'],
    ['tpin', this.tpin().length !== 6, 'Enter Valid 6 Digit TPIN.'],
  ];

  protected readonly submit = action(async () => {
    if (await this.confirmed(this.ValidateData)) await this.stopPayOTp();
  });

  private async stopPayOTp(): Promise<void> {
    const { LOGIN_USER_ID, CLIENT_MST_ID, INSTI_SUB_MST_ID } = this.userlogindata.loginInfo;
    const { CORPORATE_FLAG: _, ...identity } = bankIdentity(this.userlogindata);
    const request: StopPaymentOtpRequest = {
      Login_User_Id: LOGIN_USER_ID,
      login_user_id: LOGIN_USER_ID,
      ...identity,
      Secret_Key: identity.Secret_Key ?? '',
      Customer_ID: identity.Customer_ID ?? '',
      Inet_Corp_Id: identity.Inet_Corp_Id ?? '',
      Inet_User_Id: identity.Inet_User_Id ?? '',
      Inet_Corporate_Flag: identity.Inet_Corporate_Flag ?? '',
      Client_Mst_Id: CLIENT_MST_ID,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID ?? '',
      ...phonePlaceholders,
      New_Ac_Number: this.FromAccountNumber(),
      Cheque_No: this.InstrmtNo(),
      Payee_Name: this.Payeename(),
      Alpha_Code: this.AlphaCode(),
      No_Of_Leaves: this.Numberofleave(),
      Cheque_Amt: this.InstrmtAmt(),
      Cheque_Date: this.Date(),
      Reson: this.reason(),
      TPIN: this.tpin(),
    };
    const MainDispMsg = this.language.text('The payment of this cheque has been stopped.');
    await this.debits.start(this, '/api/quandimore/StopPay_OTP_Req', request, { ...CHEQUE_OPTIONS, MainDispMsg });
  }

  Callback_Clear(result: OtpResult): void {
    if (result.close) return;
    void this.alertCtrl.showToastBottom(reasonAmong(result.RESP?.RESPONSE_MESSAGE, result.MainDispMsg));
    this.Callbak_Clear();
  }

  protected Callbak_Clear(): void {
    const { InstrmtNo, Date, InstrmtAmt, AlphaCode, Numberofleave, Payeename, reason, tpin } = this;
    for (const field of [InstrmtNo, Date, InstrmtAmt, AlphaCode, Numberofleave, Payeename, reason, tpin]) field.set('');
    this.FromAccountDetails.set(undefined);
    this.checks.clear();
  }
}
