import { Component, inject } from '@angular/core';
import { masked, PinStartComponent } from '../../controls/client-pin/pin-start.component';
import { askBankOtp } from '../../controls/overlays/ask-otp';
import { askNewPin } from '../../controls/overlays/ask-pin';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpPage, OtpResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { action } from '../../core/action';
import { clientIdentity } from '../../core/bank-identity';
import { Language } from '../../core/language';
import { LoadingService } from '../../core/loading.service';
import { Page } from '../../core/page';
import { checkDone } from '../../core/server/replies';

/** The transaction PIN, without which nobody can pay. Whoever has none is brought here after the login. */
@Component({
  selector: 'page-set-transaction-pin',
  imports: [OtpControlComponent, PinControlComponent, PinStartComponent],
  template: `
    <pin-start heading="Set Transaction PIN" [number]="mobileNo" (generate)="getOtpOfTPIN()" />
    <otp-control [page]="this" />
    <pin-control [page]="this" />
  `,
  providers: [LoadingService],
})
export class SetTransactionPinPage extends Page implements OtpPage {
  private readonly language = inject(Language);
  private readonly client = clientIdentity(this.userlogindata);
  protected readonly mobileNo = masked(this.client.login_user_id);

  protected readonly getOtpOfTPIN = action(async () => {
    const { Insti_Sub_Mst_Id, CORPORATE_FLAG, login_user_id } = this.client;
    if (!login_user_id)
      return void this.alertCtrl.showToastBottom(this.language.text('Error while getting Mobile number'));
    const bank = this.userlogindata.selectedBankData;
    const wish = { Insti_Sub_Mst_Id, CORPORATE_FLAG, mobile: String(login_user_id), Flag: 'C', bank } as const;
    await askBankOtp(this, this.apiService, wish, { beforeLgnOTP: false, MainDispMsg: 'Now Set Your PIN.' });
  });

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (result.close) return;
    const MPIN = await askNewPin(this, 'TPIN');
    if (MPIN) await this.saveData(result.otp!, MPIN);
  }

  private async saveData(otp: string, Tpin: string): Promise<void> {
    const request = { ...this.client, otp, Tpin, Tpin_Slt: '' } as const;
    checkDone(await this.apiService.ask('/auth/local/Set_TPin', request, this));
    // The dashboard asks for a PIN as long as this says that there is none.
    this.userlogindata.beforeLoginInfo = { ...this.userlogindata.beforeLoginInfo, TPIN_SET_FLAG: 'Y' };
    void this.alertCtrl.showToastBottom(this.language.text('Your transaction PIN has been set successfully'));
    await this.nav.setRoot('BankAccountDetailsPage');
  }
}
