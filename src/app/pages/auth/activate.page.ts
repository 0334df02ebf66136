import { Component, inject, input, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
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
import { requireSuccess } from '../../core/server/replies';
import { storage } from '../../device/storage';
import { Activation } from './activation';
import { NumberVerifiedComponent } from './number-verified.component';
import { keyCheckRequest, registerOtpRequest, saveRegisterRequest } from './registration-requests';
import { SmsNoticeComponent } from './sms-notice.component';

/** What the customer has typed. */
interface Form {
  office: string;
  mobile: string;
  accepted: boolean;
}
type Checks = [passes: (form: Form) => boolean, message: string][];

const TEN_LONG: Checks[number] = [({ mobile }) => mobile.length === 10, 'Instruction - Enter 10 digit Mobile Number'];
const TERMS: Checks[number] = [({ accepted }) => accepted, 'Instruction - Please accept Terms & Conditions'];
const MOBILE = 'Instruction - Enter Registered Mobile Number';

const ACTIVATION: Checks = [
  TEN_LONG,
  [({ mobile }) => /\d{10}$/.test(mobile), ' Enter Valid digit Mobile Number'],
  TERMS,
];
const KEY: Checks = [
  [({ office }) => office !== '', 'Instruction - Enter Institution Code'],
  [({ mobile }) => mobile !== '', MOBILE],
  TEN_LONG,
  TERMS,
];

/**
 * Lets a client whom the bank has already noted use this phone: an OTP for his number, then a new PIN. The user of a
 * company first enters the key that the bank has given to his office.
 */
@Component({
  selector: 'page-activate',
  imports: [
    FormsModule,
    IonButton,
    IonCheckbox,
    IonInput,
    NumberControlDirective,
    NumberVerifiedComponent,
    OtpControlComponent,
    PageFrameComponent,
    PinControlComponent,
    SmsNoticeComponent,
    TranslatePipe,
  ],
  templateUrl: './activate.page.html',
  styleUrl: './activate.page.scss',
})
export class ActivatePage extends Page implements OnInit {
  private readonly activation = inject(Activation);
  private readonly language = inject(Language);

  /** "A": activate, "R": register. */
  readonly pFlag = input<string>();
  readonly CORPORATE_FLAG = input<string>();

  /** The request that saves goes without the token of the device check. */
  firstReq = false;

  protected readonly corporate = signal(false);
  protected readonly ActivateBtnDisp = signal<'None' | 'Disp'>('None');
  protected readonly RegBtnDisp = signal<'None' | 'Disp'>('None');
  /** Whether the office's key has been issued. */
  protected readonly SECRET_KEY_FLAG = signal(false);
  /** "Y" once the OTP was right. */
  protected readonly ACTIVATEVERIFYFLAG = signal<'N' | 'Y'>('N');

  protected readonly office = signal('');
  protected readonly mobile = signal('');
  protected readonly SECRET_KEY = signal('');
  protected readonly chkTerm = signal(true);

  private CLIENT_MST_ID: number | string = 0;
  private device_token: string | null = null;
  /** The bank's id of the office's key. */
  private keyId: number | string = 0;
  /** A right key counts once: after a cancelled OTP the bank would refuse it. */
  private keyAccepted = false;
  private sent?: SentOtp;
  private verified?: { otp?: string; Otp_Det_ID?: number | string };

  ngOnInit(): void {
    const { beforeLoginInfo } = this.userlogindata;
    this.device_token = storage.get('devicetoken');
    this.corporate.set(this.CORPORATE_FLAG() === 'C');
    if (this.pFlag() === 'A') {
      this.corporate.set(beforeLoginInfo.CORPORATE_FLAG === 'C');
      this.device_token = beforeLoginInfo.token ?? null;
      this.CLIENT_MST_ID = beforeLoginInfo.CLIENT_MST_ID ?? 0;
    }
    if (this.pFlag() === 'R') this.RegBtnDisp.set('Disp');
    if (['A', 'R'].includes(this.pFlag() ?? '')) this.ActivateBtnDisp.set('Disp');
  }

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to Exit..?'));
  }

  /** One request at a time, whichever button it belongs to. Meanwhile the fields keep what it was sent with. */
  protected readonly request = action((work: () => Promise<void>) => work());

  protected Activate(): void {
    if (!this.mobile()) return void this.alertCtrl.showToastBottom(MOBILE);
    if (this.passes(ACTIVATION)) void this.request(() => this.sendOtp());
  }

  protected GenerateKey(): void {
    if (!this.passes(KEY)) return;
    void this.request(async () => {
      this.SECRET_KEY_FLAG.set(false);
      const request = registerOtpRequest(this.mobile(), { ...this.identity(), dob: undefined, KeyFlag: 'Y' });
      const reply = requireSuccess(await this.apiService.askBeforeLogin('/auth/local/otpForRegister', request, this));
      this.keyId = reply.Pi_OTP_Det_ID ?? 0;
      this.SECRET_KEY_FLAG.set(true);
    });
  }

  protected validateSecretKey(): void {
    void this.request(async () => {
      if (!this.keyAccepted) await this.checkKey();
      if (this.passes(ACTIVATION)) await this.sendOtp();
    });
  }

  private async checkKey(): Promise<void> {
    const { Insti_Sub_Mst_Id, Device_Token, CORPORATE_FLAG } = this.identity();
    const office = { OTP_Det_ID: this.keyId, Insti_Sub_Mst_Id, Device_Token, CORPORATE_FLAG };
    const request = keyCheckRequest(this.SECRET_KEY(), office);
    await this.apiService.askBeforeLogin('/auth/local/CheckOTP', request, this);
    this.keyAccepted = true;
  }

  private passes(checks: Checks): boolean {
    const form = { office: this.office(), mobile: this.mobile(), accepted: this.chkTerm() };
    const message = checks.find(([passes]) => !passes(form))?.[1];
    if (message) void this.alertCtrl.showToastBottom(this.language.text(message));
    return !message;
  }

  private identity() {
    return {
      Insti_Sub_Mst_Id: this.office(),
      Client_Mst_Id: this.CLIENT_MST_ID,
      Device_Token: this.device_token,
      CORPORATE_FLAG: this.corporate() ? 'C' : 'I',
    };
  }

  private async sendOtp(): Promise<void> {
    const mobile = this.mobile();
    const { Insti_Sub_Mst_Id, CORPORATE_FLAG } = this.identity();
    try {
      const request = registerOtpRequest(mobile, this.identity());
      requireSuccess(await this.apiService.askBeforeLogin('/auth/local/otpForRegister', request, this));
    } catch (error) {
      this.RegBtnDisp.set('None');
      throw error;
    }
    const wish = { mobile, Insti_Sub_Mst_Id, CORPORATE_FLAG, Flag: 'MR' } as const;
    this.sent = (await this.activation.sendOtp(wish, 'A', this)) ?? this.sent;
  }

  Callback_Clear(result: OtpResult): void {
    if (result.close) return;
    this.verified = result;
    this.ACTIVATEVERIFYFLAG.set('Y');
  }

  protected CreatePin(): void {
    void this.request(async () => {
      const TPIN = await askNewPin(this, 'MPIN');
      if (TPIN) await this.saveData(TPIN);
    });
  }

  private readonly saveData = saving((Mpin: string) => {
    this.firstReq = true;
    const request = saveRegisterRequest({
      mobile: this.mobile(),
      ...this.identity(),
      otp: this.verified?.otp ?? '',
      OTP_Det_ID: this.verified?.Otp_Det_ID,
      Mpin,
      OTPExpDur: this.sent?.OTP_ExpDur,
    });
    return this.activation.save(request, this);
  });

  protected ActivateClose(): void {
    void this.nav.setRoot('FirstPage');
  }
}
