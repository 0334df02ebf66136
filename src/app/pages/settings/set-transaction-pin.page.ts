import { Component } from '@angular/core';
import { PinStartComponent } from '../../controls/client-pin/pin-start.component';
import { askNewPin } from '../../controls/overlays/ask-pin';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { action } from '../../core/action';
import { LoadingService } from '../../core/loading.service';
import { TransactionPinPage } from './transaction-pin-page';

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
export class SetTransactionPinPage extends TransactionPinPage {
  protected readonly getOtpOfTPIN = action(() =>
    this.askOtp(
      'C',
      { beforeLgnOTP: false, MainDispMsg: 'Now Set Your PIN.' },
      this.language.text('Error while getting Mobile number'),
    ),
  );

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (result.close) return;
    const MPIN = await askNewPin(this, 'TPIN');
    if (MPIN) await this.saveData(result.otp!, MPIN);
  }

  private async saveData(otp: string, Tpin: string): Promise<void> {
    const request = { ...this.client, otp, Tpin, Tpin_Slt: '' } as const;
    await this.apiService.ask('/auth/local/Set_TPin', request, this);
    // The dashboard asks for a PIN as long as this says that there is none.
    this.userlogindata.beforeLoginInfo = { ...this.userlogindata.beforeLoginInfo, TPIN_SET_FLAG: 'Y' };
    void this.alertCtrl.showToastBottom(this.language.text('Your transaction PIN has been set successfully'));
    await this.nav.setRoot('BankAccountDetailsPage');
  }
}
