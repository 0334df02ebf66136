import { afterRenderEffect, Component, computed, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { CustomerInfoRow } from '#contract';
import { BackArrowComponent } from '../../controls/back-arrow/back-arrow.component';
import { DigitBoxesComponent } from '../../controls/digit-boxes/digit-boxes.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { Countdown } from '../../controls/overlays/countdown';
import { Pick } from '../../controls/pick/pick';
import { action, saving } from '../../core/action';
import { pause } from '../../core/timing/pause';
import { bankValues, requestBankOtp } from '../../core/requests/bank-otp';
import { addClientRequest, inetUser, InetUser } from '../../core/requests/client';
import { GlobalObjService } from '../../core/session/global-obj.service';
import { Page } from '../../core/page';
import { nothingDone, savingFailure } from '../../core/server/bank-error';
import { refusalAmong, requireApproved, requireFirstRow, requireSuccess } from '../../core/server/replies';
import type { SimUserRecord } from '../../core/session/user-login-data.service';
import { dialogs } from '../../device/dialogs';
import { sms } from '../../device/sms';
import { storage } from '../../device/storage';
import { Activation } from './activation';
import { BusyButtonComponent } from './busy-button.component';
import type { NewDeviceState } from './new-device-state';
import { deactivateRequest, registerOtpRequest, saveRegisterRequest, signUpRequest } from './registration-requests';

/**
 * Binds a new phone to its customer, in four steps: the OTP for the mobile number, a new PIN, account number and birth
 * date, and the OTP with which the bank confirms them.
 */
@Component({
  selector: 'page-new-verify',
  imports: [
    BackArrowComponent,
    BusyButtonComponent,
    DigitBoxesComponent,
    FieldButtonComponent,
    FormsModule,
    IonContent,
    IonInput,
    NumberControlDirective,
    TranslatePipe,
  ],
  templateUrl: './new-verify.page.html',
  styleUrl: './new-verify.page.scss',
})
export class NewVerifyPage extends Page implements OnInit {
  private readonly activation = inject(Activation);
  private readonly globalObj = inject(GlobalObjService);
  private readonly pick = inject(Pick);

  readonly pageData = input<NewDeviceState>();
  /** "first": straight to the account step, for a phone whose number the bank knows. */
  readonly from = input<string>();
  readonly flag = input<string>();
  readonly REG_ACT = input<string>();
  readonly Pflag = input<string>();

  /** From the sign-up on, requests go without the token of the device check. */
  firstReq = false;

  /** The step shown, 1 to 4. */
  protected readonly page = signal(1);
  protected readonly otp = signal('');
  protected readonly mPin = signal('');
  protected readonly cmPin = signal('');
  protected readonly accountNumber = signal('');
  protected readonly DOB = signal('');
  protected readonly rotp = signal('');
  protected readonly countdown = new Countdown();

  protected readonly readsSms = computed(() => this.pageData()?.SMS_AUTOREAD_FLAG === 'Y' && sms.canRead());
  /** The number being registered. */
  protected readonly mobile = computed(() =>
    this.from() ? String(this.userlogindata.beforeLoginInfo.LOGIN_USER_ID ?? '') : (this.pageData()?.boMobile ?? ''),
  );
  protected readonly knownClient = computed(() => !!this.userlogindata.beforeLoginInfo.CLIENT_MST_ID);

  // What the customer has confirmed, step by step. The fields stay open while the bank answers: they are read once.
  private verifiedOtp = '';
  private Mpin = '';
  private account?: Account;

  /** One request at a time, counted from the tap. */
  private readonly request = action((work: () => Promise<void>) => work());
  private readonly save = saving((work: () => Promise<void>) => work());
  protected readonly isLoading = this.request.running;

  private readonly entered = signal(false);
  private readonly boxes = viewChild(DigitBoxesComponent);

  constructor() {
    super();
    // Each step with digits can be typed into at once.
    afterRenderEffect(() => this.entered() && !this.readsSms() && this.boxes()?.focus());
  }

  ionViewDidEnter(): void {
    this.entered.set(true);
  }

  ngOnInit(): void {
    if (this.from() === 'first') this.page.set(3);
    const state = this.pageData();
    if (!state) return;
    this.countdown.start(state.OTP_ExpDur);
    if (!this.readsSms()) return;
    this.fillIn(nextOtp());
    this.life.onDestroy(() => sms.stop());
  }

  /** The arrow on the page. The phone's back key waits only for a saving. */
  protected pagePop(): void {
    if (!this.isLoading()) void this.nav.pop();
  }

  // Step 1: the mobile number

  protected _validateOTP(): void {
    if (this.otp().length < 6) return void this.alertCtrl.presentAlert(' Please Enter Proper OTP!');
    void this.requestWithSms(() => this.veriFyOtp());
  }

  private async veriFyOtp(): Promise<void> {
    const { beforeLoginInfo } = this.userlogindata;
    const otp = this.otp();
    const request = {
      otp,
      Otp: otp,
      OTP_Det_ID: this.pageData()?.Po_Otp_Det_ID,
      beforeLoginInfo,
      Client_Mst_Id: beforeLoginInfo.CLIENT_MST_ID ?? 0,
      Insti_Sub_Mst_Id: beforeLoginInfo.INSTI_SUB_MST_ID ?? 0,
    };
    await this.apiService.askBeforeLogin('/auth/local/CheckOTP', request, this);
    this.verifiedOtp = otp;
    this.page.set(2);
  }

  protected resendOtp(): void {
    void this.requestWithSms(async () => {
      const state = this.pageData()!;
      this.firstReq = false;
      const check = registerOtpRequest(state.boMobile, { Device_Token: this.userlogindata.beforeLoginInfo.token });
      requireSuccess(await this.apiService.askBeforeLogin('/auth/local/otpForRegister', check, this));
      const wish = { mobile: state.boMobile, Insti_Sub_Mst_Id: 0, Flag: 'MR' } as const;
      const otp = await requestBankOtp(this.apiService, wish, this);
      if (!otp) return;
      state.OTP_ExpDur = otp.OTP_ExpDur;
      state.Po_Otp_Det_ID = otp.Po_Otp_Det_ID;
      this.countdown.start(otp.OTP_ExpDur);
      if (!this.readsSms()) this.boxes()?.focus(); // the button that was tapped goes away
    });
  }

  // Step 2: the PIN

  protected confirmPInAndSavee(): void {
    const [pin, again] = [this.mPin(), this.cmPin()];
    if (pin.length < 6 || again.length < 6) return void this.alertCtrl.presentAlert(' Please Enter Proper  MPIN!');
    if (pin !== again) return void this.alertCtrl.presentAlert('MPIN do not match!');
    void this.request(async () => {
      this.Mpin = pin;
      // A client whom the bank knows gets the new PIN together with the phone, at the end.
      if (this.pageData()?.flag === 'Y') this.page.set(3);
      else await this.save(() => this.signUp());
    });
  }

  private async signUp(): Promise<void> {
    await pause(200);
    this.firstReq = true;
    requireSuccess(await this.apiService.askBeforeLogin('/auth/local/signUp', signUpRequest(this.verified()), this));
    this.page.set(3);
  }

  /** The number that was proven in step 1, with its PIN. */
  private verified() {
    const { boMobile, OTP_ExpDur } = this.pageData()!;
    return { mobile: boMobile, otp: this.verifiedOtp, Mpin: this.Mpin, OTPExpDur: OTP_ExpDur };
  }

  // Step 3: the account

  protected async selectDate(): Promise<void> {
    const day = await this.pick.day({ max: new Date(), wheels: true });
    if (day) this.DOB.set(day);
  }

  protected continueRegister(): void {
    if (!this.accountNumber()) return void this.alertCtrl.presentAlert('Please enter account number');
    if (!this.DOB()) return void this.alertCtrl.presentAlert('Please select date of birth!');
    void this.requestWithSms(async () => {
      const request = this.registration();
      const reply = await this.apiService.askBeforeLogin('/api/quandimore/RegOTPProcess', { ...request }, this);
      const row = requireApproved(requireSuccess(reply));
      if (!row) return;
      this.account = { ...request, RRN_Number: row.RRN_NUMBER, Customer_ID: row.CBS_CUSTOMER_ID };
      this.page.set(4);
    });
  }

  /** The account that is to be registered. The bank's answer brings the customer's id and its own reference. */
  private registration() {
    return {
      Client_Mst_Id: 0,
      CBS_AcNo: this.accountNumber(),
      Customer_ID: 0 as number | string,
      DOB: this.DOB(),
      RRN_Number: '',
      Mobile_No: this.mobile(),
      login_user_id: this.mobile(),
      Insti_Sub_Mst_Id: 0,
      ...bankValues(this.userlogindata.beforeLoginInfo),
    };
  }

  /** Frees the phone for another number. */
  protected Deactivate(): void {
    if (this.isLoading() || !dialogs.confirm('Do you want to change Mobile Number ?')) return;
    const request = deactivateRequest(this.userlogindata.beforeLoginInfo.LOGIN_USER_ID, { Insti_Sub_Mst_Id: 0 });
    void this.request(() => this.save(() => this.activation.free(request, this)));
  }

  // Step 4: the bank's confirmation

  protected _validateRegisterOTP(): void {
    if (this.rotp().length < 6) return void this.alertCtrl.presentAlert(' Please Enter Proper OTP!');
    void this.requestWithSms(() => this.save(() => this.registerProcess()));
  }

  private async registerProcess(): Promise<void> {
    const account = this.account!;
    const request = { ...account, OTP: this.rotp() };
    const reply = await this.apiService.askBeforeLogin('/api/quandimore/Bank_Registration_Process', request, this);
    const user = requireApproved(reply);
    if (!user) throw refusalAmong(!reply.cursor1?.length && reply.msg); // beside a row it may sound like a success
    await pause(200);
    if (this.pageData()?.flag === 'Y' && !this.from()) await this.createAcnt();
    else await this.SignUp_data(user, account);
  }

  /** The bank knows this client: it notes his new phone and PIN. A request that fails ends the registration. */
  private async createAcnt(): Promise<void> {
    this.firstReq = true;
    const request = saveRegisterRequest({
      ...this.verified(),
      OTP_Det_ID: this.pageData()!.Po_Otp_Det_ID,
      KeyFlag: 'Y',
      Device_Token: this.userlogindata.beforeLoginInfo.token,
    });
    try {
      requireSuccess(await this.apiService.askBeforeLogin('/auth/local/SaveRegister', request, this));
    } catch (error) {
      void this.alertCtrl.presentAlert(savingFailure(error));
      return this.nav.setRoot('FirstPage');
    }
    await this.finish({
      name: kept('selectedName'),
      mobile: kept('selectedMobile'),
      email: kept('selectedEmail'),
      slot: kept('selectedSimSlot'),
    });
  }

  private async getCustomerInfo(user: InetUser, Customer_ID: number | string): Promise<CustomerInfoRow> {
    const request = {
      Client_Mst_Id: 0,
      Customer_ID,
      login_user_id: this.mobile(),
      Insti_Sub_Mst_Id: 0,
      ...bankValues(this.userlogindata.beforeLoginInfo),
      ...inetUser(user.CORPORATE_FLAG === 'B' ? { ...user, INET_CORP_ID: user.INET_USER_ID } : user),
    };
    const reply = await this.apiService
      .askBeforeLogin('/api/quandimore/Customer_Info', request, this)
      .catch(nothingDone);
    return requireFirstRow(reply);
  }

  /** A new client, made from what the bank knows about its customer. */
  private async SignUp_data(user: InetUser, { CBS_AcNo, Customer_ID }: Account): Promise<void> {
    const row = await this.getCustomerInfo(user, Customer_ID);
    await pause(200);
    const mobile = this.mobile();
    const request = addClientRequest(row, {
      login_user_id: mobile,
      mobile_no: mobile,
      enter_user_id: mobile,
      accountNumber: CBS_AcNo,
      Customer_ID,
      Bank_Reg_Mst_Id: bankValues(this.userlogindata.beforeLoginInfo).Bank_Reg_Mst_Id,
      user,
      proofs: ['dsfdsdf', 'sdfsfdsdf', 'sdffsdfsdf', 'sadsadasdd'],
    });
    requireSuccess(await this.apiService.askBeforeLogin('/auth/local/addClient', request, this));
    const customer = {
      name: row.CLIENT_NAME ?? '',
      mobile: row.MOBILE_NO ?? '',
      email: row.EMAIL_ID ?? '',
      slot: kept('selectedSimSlot'),
    };
    this.userlogindata.userSelectedData = customer;
    await this.finish(customer);
  }

  /** Notes on the phone that it is registered, congratulates, and starts anew: the bank knows this phone now. */
  private async finish({ name, mobile, email, slot }: SimUserRecord): Promise<void> {
    this.globalObj.addLoginData(name, mobile, email, slot).catch(() => undefined); // no phone, no record
    await this.nav.openModal('RegsiterPopUpPage');
    await this.nav.setRoot('FirstPage');
  }

  // The OTP from the SMS

  /** The phone listens before it asks: the text is often faster than the reply. */
  private async requestWithSms(work: () => Promise<void>): Promise<void> {
    if (this.isLoading()) return;
    const otp = this.readsSms() ? nextOtp() : undefined;
    await this.request(work);
    if (otp) this.fillIn(otp);
  }

  /** Fills the OTP into the boxes of the step shown, and checks it. */
  private fillIn(otp: Promise<string>): void {
    const step = { 1: this.otp, 4: this.rotp }[this.page()];
    if (!step) return sms.stop();
    void otp.then((digits) => {
      if (this.life.destroyed) return;
      step.set(digits);
      if (step === this.otp) this._validateOTP();
      else this._validateRegisterOTP();
    }, console.warn);
  }
}

type Account = ReturnType<NewVerifyPage['registration']>;

/** What the customer chose on the page before. */
const kept = (key: string): string => storage.get(key) ?? '';

/** The first six digits of the next text that has as many. A new watch ends the one before. */
async function nextOtp(): Promise<string> {
  return /\d{6}/.exec(await sms.watch())?.[0] ?? nextOtp();
}
