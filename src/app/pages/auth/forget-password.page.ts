import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { askNewPin } from '../../controls/overlays/ask-pin';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Language } from '../../core/format/language';
import { CustomerCheckComponent } from './customer-check.component';
import { CustomerCheckPage } from './customer-check-page';

/** A new login PIN for a customer who has forgotten his. */
@Component({
  selector: 'page-forget-password',
  imports: [
    CustomerCheckComponent,
    IonButton,
    OtpControlComponent,
    PageFrameComponent,
    PinControlComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame heading="Forgot Password" help="17" arrow="pop">
      <customer-check [latestBirth]="today" />
      <div pageFooter class="buttons">
        <ion-button fill="outline" (click)="Cleardata()">{{ 'Clear' | translate }}</ion-button>
        <ion-button (click)="ValidationData()">{{ 'Generate OTP' | translate }}</ion-button>
      </div>
    </page-frame>
    <otp-control [page]="this" />
    <pin-control [page]="this" />
  `,
})
export class ForgetPasswordPage extends CustomerCheckPage {
  protected readonly Flag = 'FL';
  protected readonly MainDispMsg = 'Now Set Your PIN.';
  private readonly language = inject(Language);

  override onBack(): void {
    void this.nav.setRoot('FirstPage');
  }

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (result.close) return;
    this.Cleardata();
    const MPIN = await askNewPin(this, 'MPIN');
    if (MPIN) await this.saveData(result.otp!, MPIN);
  }

  private async saveData(otp: string, MPIN: string): Promise<void> {
    const request = {
      otp,
      new_password: MPIN,
      slt_password: '',
      tran_password: '',
      slt_tran_pass: '',
      flag: 'FL',
      ...this.identity,
    } as const;
    await this.apiService.askBeforeLogin('/auth/local/ForgetPassword', request, this);
    void this.alertCtrl.showToastBottom(this.language.text('Your Password changed successfully'));
    await this.nav.setRoot('FirstPage');
  }
}
