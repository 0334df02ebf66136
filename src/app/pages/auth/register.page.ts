import { Component, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { askNewPin } from '../../controls/overlays/ask-pin';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action, saving } from '../../core/action';
import type { SentOtp } from '../../core/requests/bank-otp';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { messageOf, savingFailure } from '../../core/server/bank-error';
import { requireSuccess } from '../../core/server/replies';
import { dialogs } from '../../device/dialogs';
import { sim } from '../../device/sim';
import { storage } from '../../device/storage';
import { Activation } from './activation';
import { NumberVerifiedComponent } from './number-verified.component';
import { keyCheckRequest, signUpRequest, withoutCountry } from './registration-requests';
import { SmsNoticeComponent } from './sms-notice.component';

/** Signs a phone up with an OTP for its number and a new PIN. */
@Component({
  selector: 'page-register',
  imports: [
    FormsModule,
    IonButton,
    IonCheckbox,
    IonInput,
    IonSelect,
    IonSelectOption,
    NumberControlDirective,
    NumberVerifiedComponent,
    OtpControlComponent,
    PageFrameComponent,
    PinControlComponent,
    SmsNoticeComponent,
    TranslatePipe,
  ],
  templateUrl: './register.page.html',
})
export class RegisterPage extends Page {
  /** "R": register. */
  readonly pFlag = input<string>();
  /** The sign-up goes without the token of the device check. */
  firstReq = false;

  private readonly activation = inject(Activation);
  private readonly language = inject(Language);
  protected readonly mobilenumber = signal('');
  protected readonly chkTerm = signal(true);
  /** "N": number, "Y": number verified, "P": PIN. */
  protected readonly VERIFYFLAG = signal<'N' | 'Y' | 'P'>('N');
  private sent?: SentOtp;
  private otp = '';

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  /** The bank itself says what is wrong with a number. */
  protected readonly registerSignUp = action(async () => {
    const mobile = this.mobilenumber();
    const wish = { mobile, Insti_Sub_Mst_Id: '', CORPORATE_FLAG: 'I', Flag: 'S' } as const;
    this.sent = (await this.activation.sendOtp(wish, 'R', this)) ?? this.sent;
  });

  Callback_Clear(result: OtpResult): void {
    if (result.close) return;
    this.otp = result.otp ?? '';
    this.VERIFYFLAG.set('Y');
  }

  protected readonly CreatePin = action(async () => {
    this.VERIFYFLAG.set('P');
    const TPIN = await askNewPin(this, 'MPIN');
    if (TPIN) await this.save_SignUpData(TPIN);
  });

  private readonly save_SignUpData = saving(async (Mpin: string) => {
    this.firstReq = true;
    const { otp, sent } = this;
    const request = signUpRequest({ mobile: this.mobilenumber(), otp, Mpin, OTPExpDur: sent?.OTP_ExpDur });
    await this.apiService
      .askBeforeLogin('/auth/local/signUp', request, this)
      .then(requireSuccess)
      .catch((error) => void this.alertCtrl.showToastBottom(savingFailure(error)));
    await this.nav.setRoot('FirstPage');
  });

  protected registerUserClose(): void {
    void this.nav.setRoot('FirstPage');
  }

  // No control of the page leads to these.

  /** Fills in the phone's own number, where the phone knows it. */
  async getMobileNo(): Promise<void> {
    try {
      const number = await sim.ownNumber();
      if (number) this.mobilenumber.set(withoutCountry(number));
    } catch (error) {
      dialogs.alert((error as Error).message);
    }
  }

  /** Shows the bank a corporate user's key; an individual has an empty one. */
  async validateSecretKey(): Promise<void> {
    const office = {
      OTP_Det_ID: this.sent?.Po_Otp_Det_ID,
      Insti_Sub_Mst_Id: '',
      Device_Token: storage.get('devicetoken'),
    };
    await this.apiService
      .askBeforeLogin('/auth/local/CheckOTP', keyCheckRequest('', office), this)
      .catch((error) => this.alertCtrl.showToastBottom(messageOf(error)));
  }

  Help(): void {
    void this.nav.push('TermsConditionsPage', { TYPE: 18 });
  }

  PrivacyPolicy(): void {
    void this.nav.push('TermsConditionsPage', { TYPE: 1, name: 'Register' });
  }
}
