import { AfterViewInit, Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import type { DeviceCheckReply, DeviceClientRow, InetClientCheckRequest, InetUserRow } from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { LoadingIndicatorComponent } from '../../controls/overlays/loading-indicator.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { shownDate } from '../../core/format/dates';
import { whenIdle } from '../../core/timing/idle';
import { Language } from '../../core/format/language';
import { LocationService } from '../../core/shell/location.service';
import { Page } from '../../core/page';
import { BankError, messageOf } from '../../core/server/bank-error';
import { isRefused, requireNoError, requireRecords } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { SettingsProvider } from '../../core/shell/settings.provider';
import { BeforeLoginInfoRecord } from '../../core/session/user-login-data.service';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';
import { identity } from '../../device/identity';
import { network } from '../../device/network';
import { platform } from '../../device/platform';
import { storage } from '../../device/storage';
import { setBankLogo, setBankLook } from './bank-look';
import { Route, routeOf } from './routing';
import { WelcomeSlidesComponent } from './welcome-slides.component';

/** This one is expected of a phone that the bank does not know, and stays unsaid. */
const NOT_REGISTERED = 'Device Not Register....!!! Register Device First...!!!';

/** The start: asks the bank whose phone this is, and leads on to registration, activation or login. */
@Component({
  selector: 'page-first',
  imports: [
    EmptyStateComponent,
    IonButton,
    IonContent,
    LoadingIndicatorComponent,
    PageFrameComponent,
    TranslatePipe,
    WelcomeSlidesComponent,
  ],
  templateUrl: './first.page.html',
  styleUrl: './first.page.scss',
})
export class FirstPage extends Page implements AfterViewInit {
  private readonly location = inject(LocationService);
  private readonly Setting = inject(SettingsProvider);
  private readonly language = inject(Language);

  readonly VERSION_NUMBER = '15.07.19';
  readonly firstReq = true;
  protected readonly REGISTER_FLAG = signal<'R' | 'A' | false>(false);
  protected readonly ClientCheckList = signal(false);
  protected readonly ClientData = signal<InetUserRow[]>([]);
  /** The bank could not be asked, or its answer leads nowhere: the customer can try again. */
  protected readonly stuck = signal(false);
  /** Why, where the bank has said so. */
  protected readonly refusal = signal('');
  protected readonly userKinds = [
    { corporate: false, title: 'Individual User', id: (row: InetUserRow) => row.INET_USER_ID },
    { corporate: true, title: 'Corporate User', id: (row: InetUserRow) => row.INET_CORP_ID },
  ];

  private entered = false;
  private appVersion = '0.0.1';
  private appFlag: 'EX' | 'NW' = 'NW';
  private token = '';
  private pFlag = '';
  private CORPORATE_FLAG: 'I' | 'C' = 'I';

  constructor() {
    super();
    this.AppLanguageTrans();
  }

  /** The bank is asked while the page is still coming in: a slow phone takes a while over that. */
  ngAfterViewInit(): void {
    if (network.isOnline()) void this.begin();
    else void this.nav.push('InternetConnectionPage', { loginFlag: 'N' });
  }

  ionViewDidEnter(): void {
    if (this.entered && network.isOnline()) void this.begin();
    this.entered = true;
  }

  protected async begin(): Promise<void> {
    this.stuck.set(false);
    this.refusal.set('');
    if (!(await this.checkgps())) return;
    if (!(await this.getAppVersion())) return;
    await this.checkDevice();
    void this.nav.prepare('InternetConnectionPage'); // without network it could not be fetched
  }

  /** A deferred file that was lost is fetched again only by a new start. */
  protected reload(): void {
    location.reload();
  }

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  /** After an earlier device check the client's language is known. */
  private AppLanguageTrans(): void {
    this.language.use(this.userlogindata.beforeLoginInfo.CLIENT_LANGUAGE);
  }

  private async checkgps(): Promise<boolean> {
    const on = await this.location.gpsData();
    if (!on) void this.nav.setRoot('GpsLocationPage');
    return !!on && !this.life.destroyed;
  }

  private async getAppVersion(): Promise<boolean> {
    if (!platform.isAndroid()) return true;
    try {
      this.appVersion = await identity.appVersion();
      this.apiService.AppVersion = this.appVersion;
      return true;
    } catch (error) {
      console.error(error);
      this.stuck.set(true);
      return false;
    }
  }

  private async checkDevice(): Promise<void> {
    this.appFlag = (await this.isKnownInstall()) ? 'EX' : 'NW';
    const request = { flag: 'D', device_id: '', Device_Token: storage.get('devicetoken') } as const;
    try {
      const reply = await this.apiService.askBeforeLogin('/auth/local/CheckDeviceNew', request, this, {
        judgesItself: true,
      });
      this.setBankTheme();
      if (!isRefused(reply)) return await this.takeReply(requireNoError(reply));
      this.register({ ...reply });
      if (reply.msg !== NOT_REGISTERED) void this.alertCtrl.showToastBottom(reply.msg);
    } catch (error) {
      this.stuck.set(true);
      if (error instanceof BankError && error.answered) this.refusal.set(error.message);
      void this.alertCtrl.showToastBottom(messageOf(error));
    }
  }

  private async isKnownInstall(): Promise<boolean> {
    if (!platform.isAndroid() || settings.serviceUrl === settings.developmentUrls[0]) return true;
    // Fetched here, so that the database stays out of the first load.
    const record = import('../../core/session/install-record');
    return record.then(({ checkLoginDataAlreadyAvailable }) => checkLoginDataAlreadyAvailable()).catch(() => false);
  }

  private async takeReply(reply: DeviceCheckReply): Promise<void> {
    if (!this.checkPatchVersion(reply)) return;
    this.token = reply.token;
    await this.follow(routeOf(reply, this.appFlag === 'EX', this.apiService.BANKCODE));
  }

  /**
   * Offers an update, and refuses a phone whose date is wrong; false when the application ends here. A bank that names
   * no version or no day proves no phone wrong.
   */
  private checkPatchVersion(reply: DeviceCheckReply): boolean {
    const row = reply.cursor1?.[0];
    if (!row) return true;
    const exempt = this.appVersion === '0.0.1' || settings.serviceUrl === settings.developmentUrls[1];
    if (!exempt && row.PATCH_NO && row.PATCH_NO !== this.appVersion) {
      void this.nav.openModal('InfoPopUpPage', { navData: reply });
      return true;
    }
    const day = shownDate(row.WORKING_DATE);
    if (!day || day === shownDate(new Date())) return true;
    this.end('System date is incorrect! Please fix it before use.');
    return false;
  }

  private async follow(route: Route): Promise<void> {
    switch (route.to) {
      case 'close':
        return this.end(route.message);
      case 'wait':
        this.stuck.set(true);
        this.refusal.set(route.message ?? '');
        return route.message ? this.alertCtrl.showToastBottom(route.message) : undefined;
      case 'register':
        if (route.CORPORATE_FLAG) this.CORPORATE_FLAG = route.CORPORATE_FLAG;
        this.register(route.record);
        return this.setBankLogo();
      case 'login':
        this.logIn(route.row);
        void whenIdle().then(() => this.setBankLogo());
        return this.SKIP();
      case 'client':
        return this.SetClientData(route.row);
    }
  }

  private register(record: BeforeLoginInfoRecord): void {
    this.pFlag = 'R';
    this.userlogindata.beforeLoginInfo = record;
    this.REGISTER_FLAG.set('R');
    void this.nav.prepare('NewLoginPage');
  }

  private logIn(row: DeviceClientRow): void {
    this.pFlag = 'L';
    this.userlogindata.beforeLoginInfo = { ...row, token: this.token };
  }

  private async SetClientData(row: DeviceClientRow): Promise<void> {
    if (row.REGISTER_FLAG === 'N') {
      void this.alertCtrl.showToastBottom(this.language.text('Please Activate Your Account'));
      this.CORPORATE_FLAG = row.CORPORATE_FLAG;
      this.pFlag = 'A';
      this.REGISTER_FLAG.set('A');
      this.userlogindata.beforeLoginInfo = { ...row, token: this.token };
      return this.GO_ACTIVATE();
    }
    this.logIn(row);
    if (!row.VERSION_NO || row.VERSION_NO === this.VERSION_NUMBER) return this.SKIP();
    if (dialogs.confirm(this.language.text('New Version is available ,Please update'))) {
      application.openAddress(row.PLAY_STORE);
      return application.close();
    }
    return row.CHECK_FLAG === 'N' ? this.SKIP() : application.close();
  }

  /** Goes on to the login, by way of the internet-banking users that the client may have. */
  private async SKIP(): Promise<void> {
    const { CLIENT_MST_ID, LOGIN_USER_ID } = this.userlogindata.beforeLoginInfo;
    if (CLIENT_MST_ID && LOGIN_USER_ID && this.CBS === 'Y') return this.CheckUserFromCBS();
    return this.openLogin();
  }

  private async CheckUserFromCBS(): Promise<void> {
    const before = this.userlogindata.beforeLoginInfo as DeviceClientRow;
    const request: InetClientCheckRequest = {
      Bank_Reg_Mst_Id: before.BANK_REG_MST_ID,
      Client_Mst_ID: before.CLIENT_MST_ID!,
      Secret_Key: before.SECRET_KEY,
      Inet_Corp_Id: before.INET_CORP_ID ?? null,
      Inet_User_Id: before.INET_USER_ID ?? null,
      Inet_Corporate_Flag: before.INET_CORPORATE_FLAG ?? null,
      url: before.URL,
    };
    const reply = await this.apiService.askBeforeLogin('/api/quandimore/Inet_Client_Check', request, this);
    const users = requireRecords(reply);
    if (users.length === 1) return this.logInAs(users[0]);
    this.ClientData.set(users);
    this.ClientCheckList.set(users.length > 1);
    this.stuck.set(!users.length);
  }

  /** The customer has chosen one of the internet-banking users of this phone. */
  protected async getAccount(user: InetUserRow): Promise<void> {
    this.userlogindata.forgetUser();
    await this.logInAs(user, user.CUSTNAME);
    this.ClientCheckList.set(false);
  }

  private async logInAs({ CORPORATE_FLAG, INET_CORP_ID, INET_USER_ID }: InetUserRow, chosen?: string): Promise<void> {
    const user = { INET_CORPORATE_FLAG: CORPORATE_FLAG, INET_CORP_ID, INET_USER_ID };
    Object.assign(this.userlogindata.beforeLoginInfo, user);
    await this.openLogin(chosen);
  }

  private openLogin(CUSTNAME?: string): Promise<void> {
    application.hideSplash();
    return this.nav.setRoot('HomePage', { pFlag: this.pFlag, CUSTNAME });
  }

  private GO_ACTIVATE(): Promise<void> {
    return this.nav.setRoot('ActivatePage', { pFlag: this.pFlag, CORPORATE_FLAG: this.CORPORATE_FLAG });
  }

  /** Chooses the kind of user for an activation. */
  UserTypeData(flag: 'I' | 'C'): void {
    this.CORPORATE_FLAG = flag;
    if (this.pFlag === 'R') void this.GO_ACTIVATE();
  }

  GO_REGISTER(): Promise<void> {
    return this.nav.setRoot('RegisterPage', { pFlag: this.pFlag });
  }

  Activate_Inet_User(): Promise<void> {
    return this.nav.setRoot('NewVerifyPage', { flag: this.CORPORATE_FLAG, REG_ACT: 'A', from: 'first' });
  }

  protected goToLoginPage(): void {
    void this.nav.push('NewLoginPage');
  }

  /** Who is both a person and a company ("B") stands among the persons. */
  protected usersOf(corporate: boolean): InetUserRow[] {
    return this.ClientData().filter((user) => (user.CORPORATE_FLAG === 'C') === corporate);
  }

  private setBankLogo(): void {
    const logo = this.userlogindata.pictureOf(this.userlogindata.beforeLoginInfo.BANK_LOGO);
    if (logo) setBankLogo(logo);
  }

  private setBankTheme(): void {
    setBankLook();
    this.Setting.setActiveTheme('bank-theme');
  }

  private end(message: string): void {
    dialogs.alert(message);
    application.close();
  }
}
