import { AfterViewInit, Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { action } from '../../core/action';
import { pause } from '../../core/timing/pause';
import { bankValues, requestBankOtp } from '../../core/requests/bank-otp';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { requireSuccess } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { googleAccount } from '../../device/google-account';
import { platform } from '../../device/platform';
import { sim, SimCard } from '../../device/sim';
import { sms } from '../../device/sms';
import { storage } from '../../device/storage';
import { BusyButtonComponent } from './busy-button.component';
import { registerOtpRequest, withoutCountry } from './registration-requests';

/** The start of a registration: the customer's mobile number, by his SIM card or typed. */
@Component({
  selector: 'page-new-login',
  imports: [BusyButtonComponent, FormsModule, IonCheckbox, IonContent, IonInput, NumberControlDirective, TranslatePipe],
  templateUrl: './new-login.page.html',
  styleUrl: './new-login.page.scss',
})
export class NewLoginPage extends Page implements AfterViewInit {
  private readonly language = inject(Language);

  /** "no": which SIM card; "ok": the mobile number. */
  protected readonly isNonAbove = signal<'no' | 'ok' | undefined>(undefined);
  protected readonly mobileNumbersArray = signal<SimCard[]>([]);
  protected readonly selected = signal(0);
  protected readonly boMobile = signal('');
  protected readonly Name = signal('');
  protected readonly Email = signal('');
  protected readonly termCondition = signal(false);
  protected readonly isBtnShow = signal(false);

  ngAfterViewInit(): void {
    void this.getMobileNumber();
    void this.getAppHash();
  }

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  private async getMobileNumber(): Promise<void> {
    const cards = await sim.list().catch(() => []);
    this.mobileNumbersArray.set(cards);
    this.isNonAbove.set(cards.length ? 'no' : 'ok');
  }

  /** With the hash every request says by which mark the phone knows our texts. */
  private async getAppHash(): Promise<void> {
    await pause(2000);
    if (!platform.isAndroid()) return;
    await sms.appHash().then(
      (hash) => storage.set('hashKey', hash),
      (error) => console.warn(error),
    );
  }

  protected readonly simContinue = action(async () => {
    const { number } = this.mobileNumbersArray()[this.selected()];
    if (number) this.boMobile.set(withoutCountry(number));
    await pause(2000);
    this.isNonAbove.set('ok');
    this.isBtnShow.set(true);
  });

  /** Optional: fills in name and address. Who leaves the choice reads nothing. */
  protected readonly openGmail = action(async () => {
    const account = await googleAccount.choose(settings.googleClientId).catch(() => undefined);
    if (!account) return;
    this.Name.set(account.name);
    this.Email.set(account.email);
  });

  protected otpController(number: string | number | null): void {
    this.isBtnShow.set(String(number ?? '').length === 10);
  }

  protected readonly goToNextPage2 = action(async () => {
    const boMobile = this.boMobile(); // once: the field stays open while the bank answers
    if (!boMobile) return void this.alertCtrl.presentAlert('Please enter valid mobile number');
    this.keepSelection();
    const flag = await this.checkNewApi(boMobile);
    await pause(200); // the bank's server expects a moment between the requests of one registration
    if (flag !== 'N') {
      await this.otpForRegister(boMobile);
      await pause(300);
    }
    const wish = { mobile: boMobile, Insti_Sub_Mst_Id: 0, Flag: flag === 'Y' ? 'MR' : 'S' } as const;
    const otp = await requestBankOtp(this.apiService, wish, this);
    if (otp) await this.nav.push('NewVerifyPage', { pageData: { boMobile, flag, ...otp } });
  });

  /** For the install record, which the last step of the registration writes. */
  private keepSelection(): void {
    if (!this.mobileNumbersArray().length) return;
    storage.set('selectedSimSlot', String(this.selected()));
    storage.set('selectedName', this.Name());
    storage.set('selectedEmail', this.Email());
    storage.set('selectedMobile', this.boMobile());
  }

  /** Whether the number belongs to a client: "Y", "N", or nothing when the bank does not say. */
  private async checkNewApi(mobile: string): Promise<string | undefined> {
    const { beforeLoginInfo } = this.userlogindata;
    const reply = await this.apiService.askBeforeLogin(
      '/api/quandimore/Client_Exist',
      {
        ...bankValues(beforeLoginInfo),
        Client_Mst_ID: beforeLoginInfo.CLIENT_MST_ID,
        Mobile_Number: mobile,
        App_Mode: this.apiService.BANKCODE,
        url: beforeLoginInfo.URL,
      },
      this,
    );
    return String(requireSuccess(reply).result ?? '').split('-')[1];
  }

  private async otpForRegister(mobile: string): Promise<void> {
    const Device_Token = this.userlogindata.beforeLoginInfo.token;
    const request = registerOtpRequest(mobile, { Device_Token });
    requireSuccess(await this.apiService.askBeforeLogin('/auth/local/otpForRegister', request, this));
  }
}
