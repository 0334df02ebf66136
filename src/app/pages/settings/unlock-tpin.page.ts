import { Component } from '@angular/core';
import { PinStartComponent } from '../../controls/client-pin/pin-start.component';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpResult } from '../../controls/overlays/otp-record';
import { action } from '../../core/action';
import { LoadingService } from '../../core/loading.service';
import { TransactionPinPage } from './transaction-pin-page';

/** Unlocks the transaction PIN after wrong tries. The OTP and the unlocking go the way before login. */
@Component({
  selector: 'page-unlock-tpin',
  imports: [OtpControlComponent, PinStartComponent],
  template: `
    <pin-start heading="Unlock Tpin" [number]="mobileNo" (generate)="getOtpOfForgetPass()" />
    <otp-control [page]="this" />
  `,
  providers: [LoadingService],
})
export class UnlockTpinPage extends TransactionPinPage {
  protected readonly getOtpOfForgetPass = action(() =>
    this.askOtp(
      'U',
      { beforeLgnOTP: true, MainDispMsg: 'User unlock successfully.' },
      this.language.text('Error while getting mobile number'),
    ),
  );

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (result.close) return;
    const request = { ...this.client, otp: result.otp!, Flag: 'T' } as const;
    await this.apiService.askBeforeLogin('/auth/local/userUnlock', request, this);
    await this.alertCtrl.showToastBottom(this.language.text('Unlock TPIN Successfully'));
  }
}
