import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { LoginInfoRecord, LoginReply, LoginRequest } from '#contract';
import { PinDotsComponent } from '../../controls/keypad/pin-dots.component';
import { PinKeypadComponent } from '../../controls/keypad/pin-keypad.component';
import { LoadingIndicatorComponent } from '../../controls/overlays/loading-indicator.component';
import { action } from '../../core/action';
import { whenIdle } from '../../core/timing/idle';
import { Language } from '../../core/format/language';
import { LoadingService } from '../../core/loading.service';
import { Page } from '../../core/page';
import { messageOf } from '../../core/server/bank-error';
import { isRefused, isSuccess, NoSuccess, refusal, requireNoRefusal } from '../../core/server/replies';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';

/** The login: the sixth digit of the PIN asks the bank, and a right one opens the dashboard. */
@Component({
  selector: 'page-home',
  imports: [LoadingIndicatorComponent, PinDotsComponent, PinKeypadComponent, TranslatePipe],
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
  providers: [LoadingService],
})
export class HomePage extends Page {
  readonly pFlag = input<string>();
  /** Whom the customer has chosen, where the phone has several users. */
  readonly CUSTNAME = input<string>();
  readonly firstReq = false;

  private readonly language = inject(Language);
  protected readonly beforeLoginInfo = this.userlogindata.beforeLoginInfo;

  protected readonly bank = this.apiService.BANKCODE;
  protected readonly accountImage = 'assets/imgs/icon.png';
  protected readonly VER = '0.0.1';
  protected readonly LOGIN_NAME = computed(() => this.CUSTNAME() || nameOf(this.beforeLoginInfo));
  protected readonly LogBtnDisp = computed(() => (this.pFlag() === 'R' ? 'None' : 'Disp'));
  /** The keypad takes digits: time for what stands below it. */
  protected readonly isReady = signal(false);
  protected readonly pin = signal('');
  protected readonly hidepindata = signal(true);
  protected readonly chkTerm = signal(true);

  constructor() {
    super();
    this.language.use(this.beforeLoginInfo.CLIENT_LANGUAGE);
    void whenIdle().then(() => this.isReady.set(true));
  }

  ionViewDidEnter(): void {
    void this.nav.prepare('BankAccountDetailsPage');
    void whenIdle().then(() => document.fonts.load("1em 'Anek Latin'", '₹')); // the sign has a file of its own
  }

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  protected getKey(digit: string): void {
    if (this.pin().length === 6 || this.go.running()) return;
    this.pin.update((pin) => pin + digit);
    if (this.pin().length === 6) void this.go();
  }

  protected clear(): void {
    this.pin.set('');
    this.userlogindata.HideLoader();
  }

  protected showPin(): void {
    if (!this.pin()) return;
    this.hidepindata.set(false);
    setTimeout(() => this.hidepindata.set(true), 2000);
  }

  protected readonly go = action(async () => {
    if (!this.chkTerm()) return this.refuse(this.language.text(' Please accept Terms & Conditions'));
    this.userlogindata.showloader();
    try {
      const reply = await this.apiService.askBeforeLogin('/auth/local/GetLSALT', this.loginRequest(), this);
      // A bank that says nothing beside the approval has let him in.
      if (isSuccess(reply) || (!isRefused(reply) && reply.po_approvalflag)) await this.follow(reply);
      else if (reply.msg?.includes('User Already Login..!!')) await this.forceLogout();
      else this.refuse(refusal(reply).message);
    } catch (error) {
      const text = messageOf(error);
      // A reply that refuses in `Po_Error` or in a row may have either form.
      const told = error instanceof NoSuccess ? 'User Already Login' : 'User Already Login...!!!!';
      if (text.includes(told)) await this.forceLogout();
      else this.refuse(text);
    } finally {
      this.userlogindata.HideLoader();
    }
  });

  private loginRequest(): LoginRequest {
    const { CLIENT_MST_ID, LOGIN_USER_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG, ...user } = this.beforeLoginInfo;
    const chosen = user.INET_CORPORATE_FLAG != null;
    return {
      Client_Mst_Id: CLIENT_MST_ID ?? 0,
      login_user_id: LOGIN_USER_ID ?? '',
      login_pass: this.pin(),
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      CORPORATE_FLAG: CORPORATE_FLAG ?? 'I',
      Pass_Flag: 'P',
      Inet_Corp_Id: chosen ? (user.INET_CORP_ID ?? null) : null,
      Inet_User_Id: chosen ? (user.INET_USER_ID ?? null) : null,
      Inet_Corporate_Flag: chosen ? (user.INET_CORPORATE_FLAG ?? null) : null,
    };
  }

  /** What the bank makes of a right PIN. */
  private async follow(reply: LoginReply): Promise<void> {
    const { po_approvalflag, token, CLIENT_REQ_DET_ID } = reply;
    if (po_approvalflag === 'P') return this.refuse(this.language.text('Thanks Record is pending for approval'));
    if (!['Y', 'N', 'R'].includes(po_approvalflag ?? '')) return;

    const row = requireNoRefusal(reply.cursor2?.[0]);
    if (!row) return void this.alertCtrl.showToastBottom('Error Occured, please try again.');
    const record: LoginInfoRecord = { ...row, token, approvalflag: po_approvalflag, kyc_Check: true };
    switch (po_approvalflag) {
      case 'Y':
        this.userlogindata.loginInfo = { ...record, fPrintFlag: 'N', fingureEnableDevice: 'N' };
        return this.nav.setRoot('BankAccountDetailsPage');
      case 'N':
        this.userlogindata.loginInfo = { ...record, fPrintFlag: 'N' };
        void this.alertCtrl.showToastBottom(this.language.text('Something went wrong please try again letter!'));
        return this.nav.setRoot('FirstPage');
      case 'R':
        this.userlogindata.HideLoader();
        dialogs.alert(`Application is rejected , Reason :- ${row.REJECT_REASON ?? ''}`);
        this.userlogindata.loginInfo = { ...record, CLIENT_REQ_DET_ID };
    }
  }

  /** Somebody is logged in as this client on another device: the customer may end that login. */
  private async forceLogout(): Promise<void> {
    this.userlogindata.HideLoader();
    const question = 'User Already Login from some other device. You want to forcefully logout ?';
    if (!dialogs.confirm(this.language.text(question))) return;
    const { LOGIN_USER_ID, CLIENT_MST_ID } = this.beforeLoginInfo;
    const request = {
      request_from: 'MB',
      login_user_id: LOGIN_USER_ID ?? '',
      Insti_Sub_Mst_Id: CLIENT_MST_ID ?? 0,
    } as const;
    const ended = this.apiService.askBeforeLogin('/auth/local/UserLogout', request, this);
    this.refuse(await ended.then(({ msg }) => msg).catch(messageOf));
  }

  /** Says why, if the bank has, and lets the customer type anew. */
  private refuse(text: string | undefined): void {
    if (text) void this.alertCtrl.showToastBottom(text);
    this.clear();
  }

  protected forgetPass(): void {
    void this.nav.push('ForgetPasswordPage');
  }

  protected unlockPass(): void {
    void this.nav.push('UserUnlockPage');
  }

  protected LinkNewUser(): void {
    void this.nav.push('RegisterCBSUserPage', { Pflag: 'LINKACC' });
  }

  protected T_C(): void {
    this.open(this.beforeLoginInfo.TERM_AND_CONDN_URL);
  }

  protected PrivacyPolicy1(): void {
    this.open(this.beforeLoginInfo.PRIYACY_POLICY_URL);
  }

  private open(address: string | undefined): void {
    if (address) application.openAddress(address);
  }
}

/** A client without a name is greeted with the mobile number. */
function nameOf({ CLIENT_NAME, LOGIN_USER_ID }: { CLIENT_NAME?: string | null; LOGIN_USER_ID?: number | string }) {
  return CLIENT_NAME == null || CLIENT_NAME === '-' ? LOGIN_USER_ID : CLIENT_NAME;
}
