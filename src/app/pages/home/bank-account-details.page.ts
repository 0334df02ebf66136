import { afterRenderEffect, Component, effect, ElementRef, inject, signal, untracked, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, BankMenuRecord } from '#contract';
import { PinControlComponent } from '../../controls/overlays/pin-control.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { bankIdentity, bankIdentityId, selectedBankOf } from '../../core/session/bank-identity';
import { whenIdle } from '../../core/timing/idle';
import { LoadingService } from '../../core/loading.service';
import { Stacks } from '../../core/navigation/navigation';
import type { Opening } from '../../core/navigation/page-map';
import { ANSWER_LIMIT, aside } from '../../core/server/api.service';
import { messageOf } from '../../core/server/bank-error';
import {
  isApproved,
  isRefused,
  noneIfSaidSo,
  NoSuccess,
  refusalAmong,
  requireRecords,
  saysNoRecord,
} from '../../core/server/replies';
import { network } from '../../device/network';
import { statusBar } from '../../device/status-bar';
import { AccountCardComponent } from './account-card.component';
import { DashboardWays } from './dashboard-ways';
import { type BankMenuGroup, dashboardKeys, groupsOf, pageOf } from './menu';
import { MenuCardComponent } from './menu-card.component';
import { MouseSwipeDirective } from './mouse-swipe.directive';
import { Preparing } from './preparing';
import { Reading } from './reading';

/** The dashboard: accounts, balances and the bank's menu. */
@Component({
  selector: 'page-bank-account-details',
  imports: [
    AccountCardComponent,
    MenuCardComponent,
    MouseSwipeDirective,
    PageFrameComponent,
    PinControlComponent,
    TranslatePipe,
  ],
  // It stays beneath every other page, and none of them is to wait for its answers.
  providers: [LoadingService],
  templateUrl: './bank-account-details.page.html',
  styleUrl: './bank-account-details.page.scss',
})
export class BankAccountDetailsPage extends DashboardWays {
  /** Other pages can be left while the bank is silent. From this one, back leads only out of the application. */
  readonly timeout = ANSWER_LIMIT;
  protected readonly accountImage = this.userlogindata.clientPicture;
  protected readonly isLoad = signal<boolean | undefined>(undefined);
  protected readonly isShow = signal(true);
  protected readonly newMenus = signal<BankMenuGroup[]>([]);
  protected readonly slide = signal(0);
  private readonly slider = viewChild<ElementRef<HTMLElement>>('slider');
  private readonly preparing = new Preparing();
  private readonly stacks = inject(Stacks);
  private listArray: BankMenuRecord[] = [];
  /** What the customer waits for, having tapped what stands on it. */
  private waitsFor?: Reading;

  constructor() {
    super();
    if (this.loginInfo.token) void this.getuserData();
    const standing = afterRenderEffect(() => {
      if (!this.isLoad() || !this.newMenus().length) return;
      standing.destroy();
      void this.preparePages(this.newMenus().flatMap(({ menus }) => menus));
    });
    // A payment may outlast its page, and give the money back while the customer looks at his balance here.
    let seen = this.userlogindata.debitCount;
    effect(() => {
      const { debitCount } = this.userlogindata;
      if (debitCount === seen) return;
      seen = debitCount;
      this.Get_AccountLists.isDue = true;
      if (this.isInFront()) untracked(() => void this.Get_AccountLists.renew());
    });
  }

  /** The likeliest taps first: the account card's, then a form's fields, then the tiles in their order. */
  private async preparePages(tiles: BankMenuRecord[]): Promise<void> {
    await this.preparing.load(['AccountStatementsDetailsPage', 'SubMenuPage']);
    await this.preparing.drawFields();
    await this.preparing.load(tiles.flatMap(({ PAGE_NAME }) => pageOf(dashboardKeys, PAGE_NAME)?.[0] ?? []));
    await this.preparing.load(['NewAccountDetailsPage', 'BankSideMenuPage']);
  }

  ionViewWillEnter(): void {
    // Refused, or empty: without a menu there is no way on.
    if (!this.listIcons.running()) this.listIcons.isDue ||= !this.newMenus().length;
    const { Get_AccountLists, Get_BankProfileDetail, getLoginTriger, getCategoryList, listIcons } = this;
    for (const reading of [Get_AccountLists, Get_BankProfileDetail, getLoginTriger, getCategoryList, listIcons])
      if (reading.isDue) void reading.renew();
  }

  override onBack(): void {
    void this.alertCtrl.presentConfirm(this.language.text('Do you want to Exit..?'));
  }

  /** Everything is asked for at once, and each answer fills its own part of the page. */
  private readonly getuserData = action(() => {
    const { CLIENT_LANGUAGE, MOBILE_BANK_TRAN_FLAG, BBPS_FLAG } = this.loginInfo;
    this.language.use(CLIENT_LANGUAGE);
    this.userlogindata.selectedBankData = selectedBankOf(this.loginInfo);
    void this.Get_BankProfileDetail.start();
    void this.listIcons.start();
    statusBar.setColor('#000000');
    void this.getLoginTriger.start();
    void this.Get_AccountLists.start();
    if (MOBILE_BANK_TRAN_FLAG !== 'V' && this.userlogindata.beforeLoginInfo.TPIN_SET_FLAG !== 'Y')
      void this.nav.push('SetTransactionPinPage');
    this.makeShortcuts();
    if (BBPS_FLAG !== 'Y') return;
    if (!this.userlogindata.doreBBPSCategoryList.length) void this.getCategoryList.start();
    if (this.PREPAID_FLAG === 'Y' && !this.userlogindata.prepaidCatList.length)
      void this.getPrePaidCatageryMethod().catch(() => undefined);
  });

  private isInFront(): boolean {
    return this.stacks.isActive(this.pageElement);
  }

  /** Without network its own page is coming: an alert would lie above it, about a page that has gone. */
  private readonly tell = (error: unknown) => {
    if (network.isOnline()) void this.alertCtrl.showToastBottom(messageOf(error));
  };

  /** Told only on this page: above a payment it would be taken for the payment's. */
  private readonly tellHere = (error: unknown) => {
    if (this.isInFront()) this.tell(error);
  };

  /** For a page that stands on a reading: waits for it, repeats it if it was in vain, and tells whether to go on. */
  private async answered(reading: Reading, inVain = reading.isDue): Promise<boolean> {
    this.waitsFor = reading;
    if (reading.running() || inVain) await reading.start().finally(this.loadingService.cover());
    this.waitsFor = undefined;
    return !reading.isDue && this.isInFront();
  }

  /** A failure is not told: the customer misses nothing on this page. */
  private readonly Get_BankProfileDetail = new Reading(async () => {
    const { CORPORATE_FLAG: _, ...identity } = bankIdentityId(this.userlogindata, this.CBS);
    const request = { ...identity, Source: '', Device_Id: '', Insti_Sub_Mst_Id: '' };
    const [profile] = requireRecords(await this.apiService.ask('/api/quandimore/Profile_Info', request, aside(this)));
    if (profile) this.userlogindata.userProfData = profile;
  });

  /**
   * Whether the customer collects money as a merchant, and under which UPI addresses: `logTriData` stays unset until the
   * bank has named them, or has said that there are none.
   */
  protected readonly getLoginTriger = new Reading(
    async () => {
      const login = this.loginInfo;
      if (!login.CLIENT_MST_ID) return;
      Object.assign(login, { showQr: false, logTriData: undefined });
      const { Customer_ID: _, ...identity } = bankIdentity(this.userlogindata, this.CBS);
      const request = { ...identity, login_user_id: login.LOGIN_USER_ID };
      const addresses = await this.apiService
        .askBeforeLogin('/api/quandimore/Get_LoginTriger', request, aside(this), { judgesItself: true })
        .then(requireRecords)
        .catch(noneIfSaidSo);
      const [first] = addresses;
      if (isApproved(first)) Object.assign(login, { showQr: true, logTriVPA: first!.VPA, logTriData: addresses });
      else if (!first || saysNoRecord(first.RESPONSE_MESSAGE)) login.logTriData = [];
    },
    (error) => {
      // Most customers are no merchants, and banks say so in many ways: "No VPA linked", "Not registered for UPI". It
      // matters only to one who waits for his code.
      const isSilent = !(error instanceof NoSuccess) && messageOf(error).includes('No');
      if (!isSilent || this.waitsFor === this.getLoginTriger) this.tellHere(error);
    },
  );

  protected readonly getCategoryList = new Reading(async () => {
    const { CLIENT_MST_ID: Client_Mst_ID, BBPS_SET_MST_ID: Bbps_Set_Mst_Id } = this.loginInfo;
    const request = { Request_From: 'MB' as const, Client_Mst_ID, Bbps_Set_Mst_Id };
    const reply = await this.apiService.ask('/api/quandimore/Get_Bbps_Category', request, aside(this));
    if (isRefused(reply)) throw refusalAmong(reply.message, reply.msg);
    this.userlogindata.doreBBPSCategoryList = reply.cursor1.map((row) => ({
      CATEGORY_KEYWORD: row.CATEGORY_KEYWORD,
      CATEGORY_LOGO: this.userlogindata.pictureOf(row.CATEGORY_LOGO) ?? 'assets/imgs/bank.png',
      CAT_MST_ID: row.CAT_MST_ID,
      CATEGORY_NAME: row.CATEGORY_NAME ?? '',
      SVG_LOGO: row.SVG_LOGO ?? null,
    }));
  }, this.tellHere);

  private readonly listIcons = new Reading(async () => {
    const { Bank_Reg_Mst_Id, Client_Mst_ID: _, ...identity } = bankIdentity(this.userlogindata, this.CBS);
    const request = { Bank_Mst_ID: Bank_Reg_Mst_Id, request_from: 'MB' as const, ...identity };
    const reply = await this.apiService.ask('/api/quandimore/GetBankMenu', request, this);
    this.listArray = reply.cursor1 ?? [];
    await whenIdle(); // the accounts come right behind it, and are shown first
    this.newMenus.set(groupsOf(this.listArray));
    if (isRefused(reply)) void this.alertCtrl.showToastBottom(reply.msg);
  }, this.tell);

  private readonly Get_AccountLists = new Reading(async () => {
    this.isLoad.set(false);
    this.accountlist.set([]); // if the reading fails, the old balances must not come back
    this.slide.set(0);
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata, this.CBS), AcKeyword: 'ALLAC' as const };
    let read = false;
    try {
      const reply = await this.apiService.ask('/api/quandimore/Get_Account', request, this);
      if (isRefused(reply)) return;
      this.accountlist.set(reply.cursor1);
      read = true;
    } finally {
      this.Get_AccountLists.isDue ||= !read; // also when refused: he comes here to see his balance
      this.isLoad.set(true);
    }
  }, this.tell);

  protected override async morePage(): Promise<void> {
    const { doreBBPSCategoryList } = this.userlogindata;
    // Without bills there are still the complaints.
    const hasBills = this.loginInfo.BBPS_FLAG === 'Y';
    if (!hasBills || (await this.answered(this.getCategoryList, !doreBBPSCategoryList.length))) await super.morePage();
  }

  protected showHide(n: number | string): void {
    this.isShow.set(Number(n) !== 1);
  }

  protected onSlideChanged(): void {
    const slider = this.slider()?.nativeElement;
    const [first, second] = [...(slider?.children ?? [])] as HTMLElement[];
    if (!slider || !first || !second) return;
    this.slide.set(Math.round(slider.scrollLeft / (second.offsetLeft - first.offsetLeft)));
  }

  protected readonly goToPreviousSlide = () => this.goToSlide(this.slide() - 1);
  protected readonly goToNextSlide = () => this.goToSlide(this.slide() + 1);

  /** Shows one account after the other. */
  protected changeWillSlide(): void {
    const timer = setInterval(() => this.goToSlide((this.slide() + 1) % this.accountlist().length), 3000);
    this.life.onDestroy(() => clearInterval(timer));
  }

  private goToSlide(index: number): void {
    const card = this.slider()?.nativeElement.children[index];
    card?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'start' });
  }

  protected showSideMenu(): void {
    void this.nav.push('BankSideMenuPage');
  }

  protected statement(account: AccountRecord): void {
    void this.nav.push('AccountStatementsDetailsPage', { actDetails: account, acttype: account.ACTYPE_NAME });
  }

  protected gotoaccountDetails(account: AccountRecord): void {
    void this.nav.push('NewAccountDetailsPage', {
      AccountDetails: account,
      BankDataArray: this.userlogindata.selectedBankData,
    });
  }

  static getPageReference(key: string | null | undefined): Opening | undefined {
    return pageOf(dashboardKeys, key);
  }

  protected async openSubMenuPage(row: BankMenuRecord): Promise<void> {
    if (row.CHILD_FLAG !== 'TRUE') return this.onClick((this.page = row.PAGE_NAME));
    if (row.PAGE_NAME === 'Investment' && !this.isWorkingDate()) return;
    await this.nav.push('SubMenuPage', { SelectDetail: row, MainArray: this.listArray });
  }

  protected async onClick(key: string | null | undefined): Promise<void> {
    const page = BankAccountDetailsPage.getPageReference(key);
    if (page?.[0] === 'QRPage') {
      const { VPA, VPA_MAINTAIN_BY_FLAG, logTriData } = this.loginInfo;
      // The code of a "V" merchant needs no more than the login record.
      const needsAddresses = VPA && VPA_MAINTAIN_BY_FLAG !== 'V';
      if (needsAddresses && !(await this.answered(this.getLoginTriger, !logTriData))) return;
    }
    if (page) await this.nav.open(page);
  }
}
