import { Directive, inject, signal } from '@angular/core';
import type { AccountRecord, AcKeyword } from '#contract';
import { askPin } from '../../controls/overlays/ask-pin';
import { action } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { shownDate } from '../../core/format/dates';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { aside } from '../../core/server/api.service';
import { listOf } from '../../core/server/lists';
import { requireRecords, isRefused, requireSuccess } from '../../core/server/replies';
import { settings } from '../../core/settings';
import type {
  BbpsCategoryRecord,
  DashboardShortcut,
  PrepaidCategoryRecord,
} from '../../core/session/user-login-data.service';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';

/** An internet-banking user of the customer. */
interface InetUser {
  CORPORATE_FLAG: string;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  CUSTNAME: string;
}

/** By the letters with which a bank chooses them. */
const SHORTCUTS: Record<string, DashboardShortcut> = {
  S: { code: 'SP', name: 'Scan & Pay', img: 'assets/imgs/QRScan.png' },
  M: { code: 'IM', name: 'IMPS', img: 'assets/imgs/BankAccImages/IMPS.png' },
  B: { code: 'BP', name: 'Bill Pay', img: 'assets/imgs/BBPS.svg' },
  I: { code: 'IV', name: 'Investment', img: 'assets/imgs/BankAccImages/RTGS.png' },
  N: { code: 'NE', name: 'NEFT', img: 'assets/imgs/BankAccImages/NEFT.png' },
  R: { code: 'RT', name: 'RTGS', img: 'assets/imgs/BankAccImages/RTGS.png' },
};
const BANKS_WITH_SHORTCUTS = ['ZUNT', 'Q9'];

/** What the tour of the dashboard says, by the id of the element. */
const TOUR = {
  step1: 'This is the first step.',
  step2: 'Shortcut menus are here.',
  step3: 'All menus which are available',
};

/**
 * Ways out of the dashboard that have no control on its screen. They stand ready for the shortcuts, banners and
 * buttons that a bank may want there.
 */
@Directive()
export abstract class DashboardWays extends Page {
  protected readonly language = inject(Language);
  protected readonly loginInfo = this.userlogindata.loginInfo;
  protected readonly accountlist = signal<AccountRecord[]>([]);
  /** The addresses of the bank's own pictures. */
  protected readonly slideData = signal<string[]>([]);
  /** "Y" at a bank that sells recharges. */
  protected readonly PREPAID_FLAG: string = 'N';
  /** The key of the tile tapped last. */
  protected page?: string | null;

  /** Opens the page of a menu key. */
  protected abstract onClick(key: string | null | undefined): Promise<void>;

  /** Money that is dated by the bank's day moves only when the phone has the same date. */
  protected isWorkingDate(): boolean {
    if (shownDate(new Date()) === shownDate(this.loginInfo.WORKING_DATE)) return true;
    dialogs.alert('Bank Working Date OR Transaction Date is Mismatch Please Contact with Bank');
    return false;
  }

  protected readonly OperativeAcc = () => this.onClick('Transaction A/c');
  protected readonly DepositAcc = () => this.onClick('Deposite A/c');
  protected readonly LoanAcc = () => this.onClick('Loan A/c');
  protected readonly OtherAcc = () => this.onClick('Other A/c');
  protected readonly openComplaintPage = () => this.onClick('Complaints');
  protected readonly loanApplication = () => this.onClick('LoanApplicationPage');
  protected readonly ckycPage = () => this.onClick('Kyc');
  protected readonly msebElcticbillPage = () => this.onClick('electricBillPaymentPage');
  protected readonly Approval = () => this.nav.push('ApprovalPage');
  protected readonly ChequeBookReq = () => this.nav.push('RequestPage');
  protected readonly Enquiry = () => this.nav.push('EnquiryPage');
  protected readonly ATMCardDashboard = () => this.nav.push('MyCardPage');
  protected readonly actDetails = () => this.nav.push('NewaccountshowPage');
  protected readonly showSideMenuKavu = () => this.nav.push('SideMenuPage');
  protected readonly onFabChatBotClick = () => this.nav.push('ChatAppPage');

  protected async FundTransfer(): Promise<void> {
    if (this.isWorkingDate()) await this.nav.push('FundTransferPage', { accountlist: this.accountlist() });
  }

  /** The four shortcuts that the bank has chosen, made once a session. */
  protected makeShortcuts(): void {
    const letters = this.loginInfo.MOBILE_SHORT_ICON?.split(',') ?? [];
    if (!BANKS_WITH_SHORTCUTS.includes(this.apiService.BANKCODE) || letters.length !== 4) return;
    if (this.userlogindata.shortCutArray.length) return;
    this.userlogindata.shortCutArray = letters.flatMap((letter) => SHORTCUTS[letter] ?? []);
  }

  /** Opens a shortcut, by its code. */
  protected async gotoPage(code: string): Promise<void> {
    if (!this.isWorkingDate()) return;
    switch (code) {
      case 'SP':
        return this.nav.push('CompositeUpiPage', { directScan: 'Y' });
      case 'IM':
        return this.nav.push('CompositePayPage');
      case 'BP':
        return document.getElementById('billPay')?.scrollIntoView({ behavior: 'smooth' });
      case 'IV':
        return this.nav.push('FDRDAccountPage');
      case 'NE':
        return this.nav.push('NeftPage');
      case 'RT':
        return this.nav.push('RtgsPage');
    }
  }

  /** Points out one thing after the other, as far as they are on the screen. */
  protected async startIntro(): Promise<void> {
    for (const [id, text] of Object.entries(TOUR)) {
      const element = document.getElementById(id);
      if (!element) continue;
      element.scrollIntoView({ behavior: 'smooth' });
      await this.alertCtrl.presentAlert(text);
    }
  }

  /** The merchant's ways to collect money. */
  protected async showRecieve(way: number): Promise<void> {
    switch (way) {
      case 2:
        return this.nav.push('UpiTranPage');
      case 3:
        return this.nav.push('UpiQrPage');
      case 4:
        return this.nav.push('PaymentGatewayPage');
      case 5:
        return this.nav.push('FixedQrPage');
    }
  }

  /** Pays a bill of this kind, through the sponsor bank that the member bank has. */
  protected showPage(CategoryName: BbpsCategoryRecord): Promise<void> {
    return this.nav.push(this.billPages[0], { CategoryName });
  }

  /** The page that pays a bill, and the list of billers that it opens at once. */
  private get billPages() {
    switch (Number(this.loginInfo.BBPS_SET_MST_ID)) {
      case 1:
        return ['BillPaymentPage', 'ProviderModalPage'] as const;
      case 3:
        return ['YesBbpsPage', 'YesProviderModalPage'] as const;
      default:
        return ['DoreBbpsPage', 'DoreProviderModalPage'] as const;
    }
  }

  /** For a dashboard that shows some kinds of bills itself. */
  protected get limitbbpsCateories(): BbpsCategoryRecord[] {
    return this.userlogindata.doreBBPSCategoryList.slice(0, 7);
  }

  protected async morePage(): Promise<void> {
    void this.nav.prepare(...this.billPages);
    const choice = await this.nav.openModal('MoreCategoryPage');
    if (!choice) return;
    await (typeof choice.data === 'string' ? this.onBBChange(choice.data) : this.showPage(choice.data));
  }

  /** Reports on collections, and complaints about bill payments. */
  protected async onBBChange(code: string): Promise<void> {
    const isDore = Number(this.loginInfo.BBPS_SET_MST_ID) === 2;
    switch (code) {
      case 'TR':
        return this.nav.push('StateChartPage');
      case 'TD':
        return this.nav.push('StatementPage');
      case 'RC':
        return isDore
          ? this.nav.push('DoreRegisterComplaintPage', { data: '', typeComplaintId: '501' })
          : this.nav.push('YesRegisterComplaintPage');
      case 'CS':
        return this.nav.push(isDore ? 'DoreComplaintStatusPage' : 'YesComplaintStatusPage');
    }
  }

  /** The kinds of recharges, fetched once a session by a bank that sells them. */
  protected async getPrePaidCatageryMethod(): Promise<void> {
    const request = { ...this.rechargeRequest(), Method_Name: 'GETCAT' as const };
    const { data } = requireSuccess(await this.apiService.ask('/api/cyberplat/getPostData', request, aside(this)));
    this.userlogindata.prepaidCatList = listOf(data).map((row) => ({
      PRE_CAT_MST_ID: row.PRE_CAT_MST_ID,
      PRE_CAT_NAME: this.language.text(row.PRE_CAT_NAME),
      isMobile: row.PRE_CAT_NAME === 'Prepaid Mobile',
      PRE_CAT_CODE: row.PRE_CAT_CODE,
      PRE_LOGO: this.userlogindata.pictureOf(row.PRE_LOGO) ?? 'assets/imgs/bank.png',
      SVG_LOGO: row.SVG_LOGO ?? null,
    }));
  }

  /** Opens the recharge of a mobile phone, with the operators who offer it. */
  protected readonly getPrePaidGetSetMethod = action(async (getSetData: PrepaidCategoryRecord) => {
    if (!getSetData.isMobile) return this.alertCtrl.showToastBottom('coming soon');
    const { PRE_CAT_CODE, PRE_CAT_MST_ID: Pre_Cat_Mst_Id } = getSetData;
    const request = { ...this.rechargeRequest(), Method_Name: 'GETSET' as const, PRE_CAT_CODE, Pre_Cat_Mst_Id };
    const detail = requireSuccess(await this.apiService.ask('/api/cyberplat/getPostData', request, this));
    await this.nav.push('PrepaidPage', { detail, getSetData });
  });

  private rechargeRequest() {
    return { Request_From: 'MB' as const, Client_Mst_Id: this.loginInfo.CLIENT_MST_ID, Pre_Switch_Id: 1 };
  }

  protected async openOtherApp(name: string): Promise<void> {
    if (name === 'travelapp') await this.nav.push('HomeMainPage');
  }

  /** Fetches the accounts of one kind and opens them as a list. */
  protected readonly Get_AccountList = action(async (AcKeyword: AcKeyword) => {
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata, this.CBS), AcKeyword };
    const data = requireRecords(await this.apiService.ask('/api/quandimore/Get_Account', request, this));
    this.accountlist.set(data);
    await this.nav.push('OperativeAccPage', { data, pageName: this.page ?? undefined });
  });

  /** Lets the customer go on as another of his internet-banking users, after his PIN. */
  protected readonly getAccount = action(async (user: InetUser) => {
    const Login_Pass = await askPin(this, 'MPIN');
    if (!Login_Pass) return;
    const { CLIENT_MST_ID, LOGIN_USER_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG } = this.loginInfo;
    const { INET_CORP_ID, INET_USER_ID, CUSTNAME } = user;
    const request = {
      Client_Mst_Id: CLIENT_MST_ID,
      login_user_id: LOGIN_USER_ID,
      Login_Pass,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      CORPORATE_FLAG,
      Pass_Flag: 'P',
      Inet_Corp_Id: INET_CORP_ID,
      Inet_User_Id: INET_USER_ID,
      Inet_Corporate_Flag: user.CORPORATE_FLAG,
    };
    const reply = await this.apiService.ask('/api/quandimore/AuthorizeClient', request, this);
    if (isRefused(reply)) return void this.alertCtrl.showToastBottom(reply.msg);
    if (reply.Po_Responce !== 'Y') return void this.alertCtrl.showToastBottom('Invalid PIN.');
    const chosen = { INET_CORPORATE_FLAG: user.CORPORATE_FLAG, INET_CORP_ID, INET_USER_ID, CUSTNAME };
    Object.assign(this.userlogindata.selectedBankData!, chosen);
  });

  /** Asks which pictures the bank wants to show. */
  protected readonly GetFiles = action(async () => {
    const { LOGIN_USER_ID, BBPS_SET_MST_ID } = this.loginInfo;
    const request = {
      Request_From: 'MB' as const,
      Client_Mst_ID: LOGIN_USER_ID,
      login_user_id: LOGIN_USER_ID,
      Bbps_Set_Mst_Id: BBPS_SET_MST_ID,
      KEY: 'BANKSLIDE' as const,
    };
    const reply = await this.apiService.ask('/api/quandimore/GetFiles', request, this);
    if (isRefused(reply)) return void this.alertCtrl.showToastBottom(reply.message ?? reply.msg);
    const names = (reply.fileName ?? '').split(',').filter((name) => name.includes('.'));
    const folder = `${settings.serviceUrl}/assets/public/${this.apiService.BANKCODE}`;
    this.slideData.update((addresses) => [...addresses, ...names.map((name) => `${folder}/${name}`)]);
  });

  /** Where a picture leads stands in its file's name: "offer~P~app.id.png" or "offer~W~S~www.bank.example.png". */
  protected onClickSlideUrl(name: string): void {
    const [, kind, target = '', host = ''] = name.split('~');
    if (kind === undefined) return;
    const withoutEnding = (text: string) => text.slice(0, -4);
    if (kind.toUpperCase() === 'P') application.openAddress(`market://details?id=${withoutEnding(target)}`);
    else application.openAddress(`http${target.toUpperCase() === 'S' ? 's' : ''}://${withoutEnding(host)}`);
  }
}
