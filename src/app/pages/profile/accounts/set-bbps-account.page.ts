import { Component, inject, input, signal } from '@angular/core';
import type { CustomerInfoRow, RegOtpProcessRequest } from '#contract';
import { askDate } from '../../../controls/date-picker/ask-date';
import { DateTimePickerControlComponent } from '../../../controls/date-picker/date-time-picker-control.component';
import type { PendingRegistration } from '../../../controls/debit/requests';
import { Check, formChecks } from '../../../controls/field/form-checks';
import { askOtp } from '../../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import type { RegistrationResult } from '../../../controls/overlays/otp-record';
import { action, saving } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import {
  addClientRequest,
  clientUpdateRequest,
  InetUser,
  inetUser,
  PLACEHOLDER_PROOFS,
} from '../../../core/requests/client';
import { BankError, CONTACT, nothingDone } from '../../../core/server/bank-error';
import { requireApproved, requireRecord, requireSuccess, unaccepted } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { FORM_PARTS } from '../form-parts';
import type { ChannelBankRecord } from './channel-bank';

type Field = 'customer' | 'account' | 'mobile' | 'DOB' | 'user';
type Link = RegOtpProcessRequest & PendingRegistration;

const checksOf = ({ Customer_ID, CBS_AcNo, Mobile_No, DOB }: RegOtpProcessRequest): Check<Field>[] => [
  ['customer', !Customer_ID, 'Enter Customer ID'],
  ['customer', /\D/.test(String(Customer_ID)), 'Enter Only Numbers in Customer ID'],
  ['account', !CBS_AcNo, 'Enter Account Number'],
  ['account', /\D/.test(CBS_AcNo), 'Enter Only Numbers in Account Number'],
  ['mobile', !Mobile_No, 'Enter Mobile Number'],
  ['mobile', Mobile_No.length !== 10, 'Enter Valid Mobile Number'],
  ['mobile', /\D/.test(Mobile_No), 'Enter 10 Digit Mobile Number'],
  ['DOB', !DOB, 'Enter Date of Birth'],
];

/** Links an account at a member bank to the client. It has nothing to do with bills, despite its name. */
@Component({
  selector: 'page-set-bbps-account',
  imports: [FORM_PARTS, DateTimePickerControlComponent, OtpControlComponent],
  templateUrl: './set-bbps-account.page.html',
})
export class SetBbpsAccountPage extends Page {
  readonly BankData = input.required<ChannelBankRecord>();

  private readonly language = inject(Language);
  private readonly loginInfo = this.userlogindata.loginInfo;
  protected readonly checks = formChecks<Field>();
  protected readonly isRoot = signal(false);

  protected readonly Customer_ID = signal('');
  protected readonly AC_NUMBER = signal('');
  protected readonly Mobile_Number = signal('');
  protected readonly DOB = signal('');

  /** The verified link of a customer who has an individual and a corporate user, until he has chosen one. */
  protected readonly undecided = signal<Link | undefined>(undefined);
  protected readonly inetcorpselectflag = signal<'0' | 'I' | 'C'>('0');
  protected readonly InetuserID = signal('');

  ionViewWillEnter(): void {
    void this.nav.canGoBack().then((can) => this.isRoot.set(!can));
  }

  override onBack(): void {
    const { approvalflag } = this.loginInfo;
    if (approvalflag === 'Y') super.onBack();
    else if (approvalflag === 'N')
      void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  protected async DateTimeCtrl1(): Promise<void> {
    const day = await askDate(this);
    if (!day) return;
    this.DOB.set(day);
    this.checks.clear();
  }

  protected Cleardata(): void {
    for (const field of [this.Customer_ID, this.AC_NUMBER, this.Mobile_Number, this.DOB]) field.set('');
    this.checks.clear();
  }

  protected readonly Save = action(async () => {
    const { approvalflag, CLIENT_MST_ID, LOGIN_USER_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG = 'I' } = this.loginInfo;
    const request: RegOtpProcessRequest = {
      Client_Mst_Id: approvalflag === 'Y' ? CLIENT_MST_ID : LOGIN_USER_ID,
      Bank_Reg_Mst_Id: this.BankData().BANK_REG_MST_ID,
      CBS_AcNo: this.AC_NUMBER(),
      Customer_ID: this.Customer_ID(),
      DOB: this.DOB(),
      Mobile_No: this.Mobile_Number(),
      login_user_id: LOGIN_USER_ID,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID ?? '',
      CORPORATE_FLAG,
      Corporate_Flag: CORPORATE_FLAG,
      Secret_Key: this.BankData().SECRET_KEY,
      url: this.BankData().URL,
      RRN_Number: '',
    };
    if (await this.checks.pass(checksOf(request))) await this.BankProcess(request);
  });

  private async BankProcess(request: RegOtpProcessRequest): Promise<void> {
    const row = requireApproved(
      requireSuccess(await this.apiService.ask('/api/quandimore/RegOTPProcess', request, this)),
    );
    if (!row) throw new BankError(CONTACT);
    await askOtp(this, {
      otpDetId: 0,
      otpExpDur: 10,
      beforeLgnOTP: true,
      MainDispMsg: 'User unlock successfully.',
      mobile: request.login_user_id,
      CORPORATE_FLAG: request.CORPORATE_FLAG,
      pFlag: 'C',
      pgO: { ...request, RRN_Number: row.RRN_NUMBER },
    });
  }

  async Callback_Clear(result: RegistrationResult<Link>): Promise<void> {
    if (result.close) return;
    const link = result.pgO!;
    if (link.OTP_Response?.CORPORATE_FLAG === 'B') this.undecided.set(link);
    else await this.getCustomerData(link, link.OTP_Response ?? {});
  }

  protected readonly SaveAccountdata = saving(async (link: Link) => {
    const [CORPORATE_FLAG, INET_USER_ID] = [this.inetcorpselectflag(), this.InetuserID()];
    if (!(await this.checks.pass([['user', !INET_USER_ID, 'Enter User ID']]))) return;
    // An individual's user id goes as both ids.
    const INET_CORP_ID = CORPORATE_FLAG === 'C' ? link.OTP_Response?.INET_CORP_ID : INET_USER_ID;
    await this.getCustomerData(link, { INET_CORP_ID, INET_USER_ID, CORPORATE_FLAG });
  });

  /** What is linked is what the OTP has confirmed, whatever the form holds by now. */
  private async getCustomerData(link: Link, user: InetUser): Promise<void> {
    const request = {
      Client_Mst_Id: link.Client_Mst_Id,
      Customer_ID: link.Customer_ID,
      login_user_id: link.login_user_id,
      Insti_Sub_Mst_Id: this.loginInfo.INSTI_SUB_MST_ID,
      CORPORATE_FLAG: link.CORPORATE_FLAG,
      Corporate_Flag: link.CORPORATE_FLAG,
      Bank_Reg_Mst_Id: link.Bank_Reg_Mst_Id,
      Secret_Key: link.Secret_Key,
      url: link.url,
      ...inetUser(user),
    };
    const reply = await this.apiService.ask('/api/quandimore/Customer_Info', request, this).catch(nothingDone);
    const row = requireRecord(reply);
    if (!row) throw new BankError(this.language.text('No Record Available'));
    await this.saveClient(row, link, user);
    this.Cleardata();
    void this.alertCtrl.showToastBottom('Bank Linked Success.');
    await this.nav.setRoot('FirstPage');
  }

  /** Makes the customer a client, or gives the client one more account. */
  private async saveClient(row: CustomerInfoRow, link: Link, user: InetUser): Promise<void> {
    const { login_user_id, Customer_ID, Bank_Reg_Mst_Id } = link;
    const customer = { login_user_id, Customer_ID, Bank_Reg_Mst_Id, accountNumber: link.CBS_AcNo, user };
    const typed = { Cbs_Customer_Mobno: link.Mobile_No };
    if (this.loginInfo.approvalflag === 'N') {
      const client = {
        ...customer,
        mobile_no: textOf(row.MOBILE_NO),
        enter_user_id: login_user_id,
        proofs: PLACEHOLDER_PROOFS,
      };
      const reply = await this.apiService.ask(
        '/auth/local/addClient',
        { ...addClientRequest(row, client), ...typed },
        this,
      );
      if (reply.status !== 'RNF') throw unaccepted(reply);
    } else {
      const client = { ...customer, mobile_no: row.MOBILE_NO ?? 0, Client_Mst_Id: this.loginInfo.CLIENT_MST_ID };
      const request = { ...clientUpdateRequest(row, client), ...typed };
      requireSuccess(await this.apiService.ask('/api/quandimore/Client_Update', request, this));
    }
  }
}
