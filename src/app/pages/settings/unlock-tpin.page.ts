import { Component, inject } from '@angular/core';
import { masked, PinStartComponent } from '../../controls/client-pin/pin-start.component';
import { askBankOtp } from '../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpPage, OtpResult } from '../../controls/overlays/otp-record';
import { action } from '../../core/action';
import { clientIdentity } from '../../core/bank-identity';
import { Language } from '../../core/language';
import { LoadingService } from '../../core/loading.service';
import { Page } from '../../core/page';
import { checkDone } from '../../core/server/replies';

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
export class UnlockTpinPage extends Page implements OtpPage {
  private readonly language = inject(Language);
  private readonly client = clientIdentity(this.userlogindata);
  protected readonly mobileNo = masked(this.client.login_user_id);

  protected readonly getOtpOfForgetPass = action(async () => {
    const { Insti_Sub_Mst_Id, CORPORATE_FLAG, login_user_id } = this.client;
    if (!login_user_id)
      return void this.alertCtrl.showToastBottom(this.language.text('Error while getting mobile number'));
    const bank = this.userlogindata.selectedBankData;
    const wish = { Insti_Sub_Mst_Id, CORPORATE_FLAG, mobile: String(login_user_id), Flag: 'U', bank } as const;
    await askBankOtp(this, this.apiService, wish, { beforeLgnOTP: true, MainDispMsg: 'User unlock successfully.' });
  });

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (result.close) return;
    const request = { ...this.client, otp: result.otp!, Flag: 'T' } as const;
    checkDone(await this.apiService.askBeforeLogin('/auth/local/userUnlock', request, this));
    await this.alertCtrl.showToastBottom(this.language.text('Unlock TPIN Successfully'));
  }
}
