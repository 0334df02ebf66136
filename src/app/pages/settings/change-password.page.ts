import { Component, inject } from '@angular/core';
import { LoginPin } from '../../controls/client-pin/login-pin';
import { masked, PinStartComponent } from '../../controls/client-pin/pin-start.component';
import { askBankOtp } from '../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpPage, OtpResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { action } from '../../core/action';
import { clientIdentity } from '../../core/session/bank-identity';
import { Page } from '../../core/page';

/** A new login PIN for a customer who knows his old one. */
@Component({
  selector: 'page-change-password',
  imports: [OtpControlComponent, PinControlComponent, PinStartComponent],
  template: `
    <pin-start heading="Change Password" [number]="mobileNo" (generate)="getOtpOfPassChange()" />
    <otp-control [page]="this" />
    <pin-control [page]="this" />
  `,
})
export class ChangePasswordPage extends Page implements OtpPage {
  private readonly loginPin = inject(LoginPin);
  protected readonly mobileNo = masked(this.userlogindata.beforeLoginInfo.LOGIN_USER_ID);

  protected readonly getOtpOfPassChange = action(async () => {
    const client = clientIdentity(this.userlogindata);
    const wish = { ...client, mobile: String(client.login_user_id), Flag: 'L' } as const;
    await askBankOtp(this, this.apiService, wish, { beforeLgnOTP: false, MainDispMsg: 'Now Set Your PIN.' });
  });

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (!result.close) await this.loginPin.change(this, result.otp!);
  }
}
