import { Directive, viewChild } from '@angular/core';
import type { BankOtpFlag } from '#contract';
import { askBankOtp } from '../../controls/overlays/ask-otp';
import { OtpPage, OtpResult } from '../../controls/overlays/otp-record';
import { action } from '../../core/action';
import { phoneIdentity } from '../../core/session/bank-identity';
import { bankValues } from '../../core/requests/bank-otp';
import { Page } from '../../core/page';
import { CustomerCheckComponent } from './customer-check.component';

/** A page for a customer who can not log in: the bank compares his data and sends an OTP, then it trusts him. */
@Directive()
export abstract class CustomerCheckPage extends Page implements OtpPage {
  protected readonly today = new Date();
  protected readonly form = viewChild.required(CustomerCheckComponent);
  /** Who asks: the client whose phone this is, whatever is typed. */
  protected readonly identity = phoneIdentity(this.userlogindata);

  protected abstract readonly Flag: BankOtpFlag;
  protected abstract readonly MainDispMsg: string;
  abstract Callback_Clear(result: OtpResult): Promise<void>;

  ionViewDidEnter(): void {
    if (this.form().asksCustomerId) setTimeout(() => this.form().focus(), 500);
  }

  protected readonly ValidationData = action(async () => {
    if (!(await this.form().isComplete())) return;
    const mobile = this.form().Mobile_Number();
    await this.verifyData();
    await this.getBankOTP(mobile);
  });

  private async verifyData(): Promise<void> {
    const { customerId, AC_NUMBER, Mobile_Number, DOB } = this.form();
    const { Bank_Reg_Mst_Id, Secret_Key, url } = bankValues(this.userlogindata.beforeLoginInfo);
    const request = {
      Request_From: 'MB',
      Bank_Reg_Mst_Id,
      Client_Mst_ID: this.identity.Client_Mst_Id,
      Secret_Key,
      Customer_ID: customerId,
      New_Ac_Number: AC_NUMBER(),
      Mobile_Number: Mobile_Number(),
      Date_Of_Birth: DOB(),
      url,
    } as const;
    await this.apiService.askBeforeLogin('/api/quandimore/Verify_Customer_Data', request, this);
  }

  /** The OTP goes to the number typed, which the bank has just compared with the registered one. */
  private async getBankOTP(mobile: string): Promise<void> {
    const record = { beforeLgnOTP: true, MainDispMsg: this.MainDispMsg, mobile: this.identity.login_user_id };
    await askBankOtp(this, this.apiService, { ...this.identity, mobile, Flag: this.Flag }, record);
  }

  protected Cleardata(): void {
    this.form().clear();
    this.form().Mobile_Number.set('');
  }
}
