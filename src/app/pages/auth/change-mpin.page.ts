import { Component, inject } from '@angular/core';
import { LoginPin } from '../../controls/client-pin/login-pin';
import { PinStartComponent } from '../../controls/client-pin/pin-start.component';
import { askServerOtp } from '../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpPage, OtpResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { action } from '../../core/action';
import { Page } from '../../core/page';

/** Changes the login PIN after an OTP of the server itself; `ChangePasswordPage` has the bank send it. */
@Component({
  selector: 'page-change-mpin',
  imports: [OtpControlComponent, PinControlComponent, PinStartComponent],
  template: `
    <pin-start heading="Change Password" [help]="21" [number]="mobNo" (generate)="getOtpOfPassChange()" />
    <otp-control [page]="this" />
    <pin-control [page]="this" />
  `,
})
export class ChangeMpinPage extends Page implements OtpPage {
  private readonly loginPin = inject(LoginPin);
  private readonly loginInfo = this.userlogindata.loginInfo;
  protected readonly mobNo = String(this.loginInfo.LOGIN_USER_ID ?? '');

  protected readonly getOtpOfPassChange = action(async () => {
    if (!this.mobNo) return void this.alertCtrl.showToastBottom('Invalid Data.');
    const record = { beforeLgnOTP: false, MainDispMsg: 'Now Set Your PIN.', mobile: this.mobNo };
    await askServerOtp(this, this.apiService, 'L', record);
  });

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (!result.close) await this.loginPin.change(this, result.otp!);
  }
}
