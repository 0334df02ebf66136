import { Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import { closeCircleOutline, documentTextOutline, ellipsisVertical, shareSocialOutline } from 'ionicons/icons';
import type { AccountRecord, AcKeyword, GuaranteeListRequest, GuaranteeRow } from '#contract';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { Language } from '../../core/format/language';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { noneIfSaidSo, requireRecords } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { share } from '../../device/share';
import { detailsKeyword } from './account-records';
import { BalancesCardComponent } from './balances-card.component';
import { sharedText } from './shared-account';

/** "A": the open accounts. "C": deposits that have been closed. */
type AccStatus = 'A' | 'C';

/** A group of accounts, each with a list of what can be done with it. Of deposits it shows the closed ones too. */
@Component({
  selector: 'page-OperativeAcc',
  imports: [
    AmountPipe,
    BalancesCardComponent,
    BankLogoComponent,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './operative-acc.page.html',
  styleUrl: './operative-acc.page.scss',
})
export class OperativeAccPage extends Page {
  /** The open accounts. */
  readonly data = input<AccountRecord[]>([]);
  /** The menu's key of this group. */
  readonly pageName = input<string>();
  readonly opkeyword = input<AcKeyword>();

  private readonly language = inject(Language);
  protected readonly icons = { ellipsisVertical, shareSocialOutline };
  protected readonly BankArrayDetails = this.userlogindata.selectedBankData;
  protected readonly accStatus = signal<AccStatus>('A');
  protected readonly closeACItems = signal<AccountRecord[]>([]);
  protected readonly gurantorList = signal<GuaranteeRow[]>([]);

  protected readonly showSegment = computed(() => /^Deposite? A\/c$/.test(this.pageName() ?? ''));
  protected readonly canShare = computed(() => /^(Transaction|Loan) A\/c$/.test(this.pageName() ?? ''));

  protected onChangeAccStatus(status: AccStatus): void {
    if (status === this.accStatus()) return;
    this.accStatus.set(status);
    if (status === 'C') void this.Close_Account_Request('FDDEPOAC');
  }

  protected readonly Close_Account_Request = action(async (AcKeyword: AcKeyword) => {
    const { CORPORATE_FLAG: _, ...identity } = bankIdentity(this.userlogindata, this.CBS);
    const request = { Request_From: 'MB' as const, ...identity, AcKeyword };
    const answer = this.apiService.ask('/api/quandimore/Close_Account_Request', request, this);
    this.closeACItems.set(await answer.then(requireRecords).catch(noneIfSaidSo));
  });

  protected readonly gotoPage = action(async (account: AccountRecord) => {
    const icon = documentTextOutline;
    const open = await this.alertCtrl.choose(this.language.text('Banking'), [
      { text: this.language.text('Account Details'), icon, value: () => this.gotoaccountDetails(account) },
      { text: this.language.text('Mini Statement'), icon, value: () => this.gotoMiniStatement(account) },
      { text: this.language.text('Account Statement'), icon, value: () => this.gotoAcccStatement(account) },
      { text: this.language.text('Cancel'), icon: closeCircleOutline },
    ]);
    await open?.();
  });

  private gotoaccountDetails(account: AccountRecord): Promise<void> {
    return this.nav.push('AccountDetailsPage', { ...this.forAccount(account), prewPageName: this.pageName() });
  }

  private gotoMiniStatement(account: AccountRecord): Promise<void> {
    return this.nav.push('MiniStatementPage', this.forAccount(account));
  }

  private gotoAcccStatement(account: AccountRecord): Promise<void> {
    return this.nav.push('AccountStatementPage', this.forAccount(account));
  }

  private forAccount(AccountDetails: AccountRecord) {
    return { AccountDetails, opkeyword: detailsKeyword(this.opkeyword()), BankDataArray: this.BankArrayDetails };
  }

  protected readonly shareDetails = action(async (account: AccountRecord) => {
    const { RTGS_SUB_MEM_CODE } = this.userlogindata.loginInfo;
    const text = sharedText({
      bank: this.BankArrayDetails?.BANK_NAME,
      number: textOf(RTGS_SUB_MEM_CODE) + textOf(account.ACCOUNT_NUMBER),
      rtgsNumber: account.OLD_ACCOUNT_NUMBER,
      name: account.ACCOUNT_NAME,
      branch: account.BRANCH_NAME,
      ifsc: account.IFSC_CODE,
    });
    await share.text(text).catch(() => undefined);
  });

  /** Asks for what the customer guarantees. */
  protected readonly infoGrar = action(async () => {
    const { loginInfo } = this.userlogindata;
    const request: GuaranteeListRequest = {
      REQKEYWORD: 'GETDCTLIST',
      Keyword: `GUARINFO~${loginInfo.CBS_CUSTOMER_ID}`,
      Bank_Reg_Mst_Id: loginInfo.BANK_REG_MST_ID,
      Client_Mst_ID: loginInfo.CLIENT_MST_ID,
      Inet_Corp_Id: loginInfo.INET_CORP_ID,
      Inet_User_Id: loginInfo.INET_USER_ID,
      Inet_Corporate_Flag: loginInfo.CORPORATE_FLAG,
      Secret_Key: loginInfo.SECRET_KEY,
      url: loginInfo.WEBSITE_URL,
    };
    this.gurantorList.set([]);
    const answer = this.apiService.ask('/api/quandimore/GetDCTList', request, this);
    this.gurantorList.set(await answer.then(requireRecords).catch(noneIfSaidSo));
    if (!this.gurantorList().length) await this.alertCtrl.presentAlert('No Record Found.');
  });

  /** No button of the page asks for help. */
  protected readonly Help = () => this.nav.push('TermsConditionsPage', { TYPE: 40 });
}
