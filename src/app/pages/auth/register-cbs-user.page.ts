import { Component, inject, input, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CustomerInfoRow, Path, ReplyOf, RequestOf } from '#contract';
import type { PendingRegistration } from '../../controls/debit/requests';
import { askOtp } from '../../controls/overlays/ask-otp';
import { askNewPin } from '../../controls/overlays/ask-pin';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpProcessRecord, RegistrationResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action, saving } from '../../core/action';
import { bankValues } from '../../core/requests/bank-otp';
import {
  addClientRequest,
  BankCustomer,
  clientUpdateRequest,
  PLACEHOLDER_PROOFS,
  InetUser,
  personalInetUser,
} from '../../core/requests/client';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { nothingDone } from '../../core/server/bank-error';
import { refusal, requireApproved, requireRecord, requireSuccess } from '../../core/server/replies';
import { dialogs } from '../../device/dialogs';
import { Activation } from './activation';
import { CustomerCheckComponent } from './customer-check.component';
import { deactivateRequest, registerOtpRequest, saveRegisterRequest } from './registration-requests';

interface InetClientRow {
  CUSTNAME: string;
  INET_CORP_ID: string;
  INET_CORPORATE_FLAG: string;
}

/**
 * Links one more account of the bank to this phone. It has two more uses: with `REG_ACT` "A" it registers the phone's
 * first account, and after login it links one to the client who is logged in.
 */
@Component({
  selector: 'page-RegisterCBSUser',
  imports: [
    CustomerCheckComponent,
    IonButton,
    OtpControlComponent,
    PageFrameComponent,
    PinControlComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame heading="Confirm Bank Account Details" arrow="pop">
      @if (ListAcc()) {
        <div class="rows">
          @for (user of clientList(); track $index) {
            <button type="button" (click)="getAccount(user)">
              <dl class="lines">
                <dt>{{ 'A/C Name' | translate }} :</dt>
                <dd>{{ user.CUSTNAME }}</dd>
                <dt>{{ 'A/C Number' | translate }}:</dt>
                <dd>{{ user.INET_CORP_ID }}</dd>
              </dl>
            </button>
          }
        </div>
      }
      <customer-check [whole]="!!CLIENT_FLAG" [(Mobile_Number)]="Mobile_Number" />
      @if (!CLIENT_FLAG) {
        <button type="button" class="link" (click)="Deactivate()">{{ 'Change Mobile Number' | translate }}</button>
      }
      <div pageFooter class="buttons">
        <ion-button fill="outline" (click)="Cleardata()">{{ 'Clear' | translate }}</ion-button>
        <ion-button (click)="ValidationData()">{{ 'Generate OTP' | translate }}</ion-button>
      </div>
    </page-frame>
    <otp-control [page]="this" />
    <pin-control [page]="this" />
  `,
})
export class RegisterCBSUserPage extends Page {
  /** "LINKACC" */
  readonly Pflag = input<string>();
  readonly REG_ACT = input<string>();

  private readonly activation = inject(Activation);
  private readonly language = inject(Language);
  private readonly client = this.userlogindata.beforeLoginInfo;
  private readonly bank = bankValues(this.client);
  private readonly form = viewChild.required(CustomerCheckComponent);

  /** The request that saves goes without the token of the device check. */
  firstReq = false;
  /** Internet-banking users of whom the customer chooses the one to activate. */
  readonly clientList = signal<InetClientRow[]>([]);
  readonly ListAcc = signal(false);
  /** The OTP that was right, for an activation. */
  private verified?: OtpProcessRecord;

  protected readonly CLIENT_FLAG = this.client.CLIENT_MST_ID;
  protected readonly Mobile_Number = signal(String(this.client.LOGIN_USER_ID ?? ''));
  private Customer_ID: number | string = 0;

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  protected Cleardata(): void {
    this.form().clear();
  }

  protected readonly ValidationData = action(async () => {
    const form = this.form();
    if (!(await form.isComplete())) return;
    const mobile = this.Mobile_Number();
    const pgO = {
      Client_Mst_Id: mobile,
      CBS_AcNo: form.AC_NUMBER(),
      Customer_ID: form.customerId,
      DOB: form.DOB(),
      Mobile_No: mobile,
      login_user_id: mobile,
      Insti_Sub_Mst_Id: '',
      CORPORATE_FLAG: 'I',
      Corporate_Flag: 'I',
      ...this.bank,
      RRN_Number: '',
    };
    const row = requireApproved(requireSuccess(await this.send('/api/quandimore/RegOTPProcess', pgO)));
    if (!row) return;
    pgO.RRN_Number = row.RRN_NUMBER;
    this.Customer_ID = row.CBS_CUSTOMER_ID;
    await askOtp(this, {
      otpDetId: 0,
      otpExpDur: 10,
      beforeLgnOTP: true,
      MainDispMsg: '.',
      mobile,
      CORPORATE_FLAG: 'I',
      pFlag: 'CBSREG',
      pgO,
    });
  });

  async Callback_Clear(result: RegistrationResult<PendingRegistration>): Promise<void> {
    if (result.close) return;
    if (result.callfrom === 'A') {
      this.verified = result;
      return this.CreatePin();
    }
    if (this.Pflag() === 'LINKACC') return this.nav.setRoot('FirstPage');
    await this.getCustomerData(result.pgO?.OTP_Response ?? {});
  }

  /** What the bank knows about its customer makes a new client, or adds to the one whom this phone has. */
  private async getCustomerData(user: InetUser): Promise<void> {
    const request = {
      Client_Mst_Id: this.client.CLIENT_MST_ID ?? '',
      Customer_ID: this.Customer_ID,
      login_user_id: '',
      CORPORATE_FLAG: 'I',
      Corporate_Flag: 'I',
      ...this.bank,
      ...personalInetUser(user),
    };
    const row = requireRecord(await this.send('/api/quandimore/Customer_Info', request).catch(nothingDone));
    const accountNumber = this.form().AC_NUMBER();
    this.Cleardata();
    if (!row) return;
    const { LOGIN_USER_ID } = this.client;
    const details = {
      login_user_id: LOGIN_USER_ID,
      mobile_no: LOGIN_USER_ID,
      accountNumber,
      Customer_ID: this.Customer_ID,
      Bank_Reg_Mst_Id: this.bank.Bank_Reg_Mst_Id,
      user,
    };
    await (this.client.CLIENT_MST_ID == null ? this.SignUp_data(row, details) : this.LinkBankAcc(row, details));
  }

  private async SignUp_data(row: CustomerInfoRow, details: BankCustomer): Promise<void> {
    const enter_user_id = this.userlogindata.loginInfo.LOGIN_USER_ID;
    const request = addClientRequest(row, { ...details, enter_user_id, proofs: PLACEHOLDER_PROOFS });
    const reply = await this.send('/auth/local/addClient', request);
    if (reply.status !== 'RNF') throw refusal(reply);
    await this.end('Registration Done Successfully');
  }

  private async LinkBankAcc(row: CustomerInfoRow, details: BankCustomer): Promise<void> {
    const request = clientUpdateRequest(row, { ...details, Client_Mst_Id: this.client.CLIENT_MST_ID });
    requireSuccess(await this.send('/api/quandimore/Client_Update', request));
    this.userlogindata.loginInfo = { ...this.userlogindata.loginInfo, kyc_Check: false };
    await this.end(this.REG_ACT() === 'A' ? 'Registered successfully.' : 'Bank Linked Success.');
  }

  private async end(message: string): Promise<void> {
    void this.alertCtrl.showToastBottom(message);
    await this.nav.setRoot('FirstPage');
  }

  // The activation of a user from the list: an OTP, then a new PIN

  protected readonly getAccount = action(async (user: InetClientRow) => {
    this.ListAcc.set(false);
    const mobile = this.Mobile_Number();
    const { INET_CORPORATE_FLAG: CORPORATE_FLAG } = user;
    const details = { mpin_slt: undefined, Mpin_Slt: '', Device_Token: this.client.token, CORPORATE_FLAG } as const;
    const request = registerOtpRequest(mobile, details);
    const reply = requireSuccess(await this.apiService.askBeforeLogin('/auth/local/otpForRegister', request, this));
    await askOtp(this, {
      otpDetId: reply.Pi_OTP_Det_ID ?? 0,
      otpExpDur: reply.po_OTPExpDur ?? 0,
      beforeLgnOTP: true,
      MainDispMsg: '.',
      callfrom: 'A',
      mobile,
      CORPORATE_FLAG,
    });
  });

  /** The bank takes a new PIN only after the OTP. */
  async CreatePin(): Promise<void> {
    const Mpin = await askNewPin(this, 'MPIN');
    if (!Mpin) return;
    this.firstReq = true;
    const { otp = '', Otp_Det_ID: OTP_Det_ID, otpExpDur: OTPExpDur } = this.verified ?? {};
    const known = { mobile: this.Mobile_Number(), otp, OTP_Det_ID, OTPExpDur, CORPORATE_FLAG: 'I' };
    await this.activation.save(saveRegisterRequest({ ...known, Mpin }), this);
  }

  private send<P extends Path>(path: P, request: RequestOf<P>): Promise<ReplyOf<P>> {
    const before = this.Pflag() === 'LINKACC' || this.REG_ACT() === 'A';
    return before ? this.apiService.askBeforeLogin(path, request, this) : this.apiService.ask(path, request, this);
  }

  /** Frees the phone for another number. */
  protected readonly Deactivate = saving(async () => {
    if (!dialogs.confirm('Do you want to change Mobile Number ?')) return;
    await this.activation.free(deactivateRequest(this.client.LOGIN_USER_ID, { CORPORATE_FLAG: 'I' }), this);
  });
}
