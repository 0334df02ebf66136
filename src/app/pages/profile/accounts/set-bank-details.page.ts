import { Component, computed, inject, input, signal } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@ionic/angular/ion-icon';
import { add, checkmark, checkmarkCircle, createOutline, searchOutline, trashOutline } from 'ionicons/icons';
import type { ClientBankDetailsRequest, ClientBankDocRow, ClientBankRecord } from '#contract';
import { formChecks } from '../../../controls/field/form-checks';
import { askServerOtp } from '../../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../../controls/overlays/otp-record';
import { Pick } from '../../../controls/pick/pick';
import type { Branch } from '../../../controls/pick/results';
import { action, latest } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { OUTSIDE_CBS, Page } from '../../../core/page';
import { isRefusal } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { ignoreNoSuccess, noneIfSaidSo, requireRecords, requireSuccess } from '../../../core/server/replies';
import { dialogs } from '../../../device/dialogs';
import { prof3 } from '../built-in-pictures';
import { FORM_PARTS } from '../form-parts';
import { Pictures } from '../pictures';
import { ProofRowComponent } from '../proof-row.component';
import {
  AccountField,
  AccountInHand,
  accountOf,
  checksOf,
  detailsRequest,
  isMemberBank,
  lacksDetails,
  newAccount,
} from './account-in-hand';
import { BranchTrailComponent } from './branch-trail.component';
import { isOtherBank } from './channel-bank';

const CARDS = [
  { title: 'Kavu Linked Bank', member: true },
  { title: 'Other Bank', member: false },
];

/** The client's bank accounts: their list, one of them, the form that adds or updates one, and its IFSC search. */
@Component({
  selector: 'page-setBankDetails',
  imports: [FORM_PARTS, BranchTrailComponent, IonCheckbox, IonIcon, OtpControlComponent, ProofRowComponent],
  templateUrl: './set-bank-details.page.html',
  styleUrl: './set-bank-details.page.scss',
})
export class SetBankDetailsPage extends Page {
  /** Passed by the profile pages, and not used. */
  readonly back = input<string>();

  override readonly CBS = OUTSIDE_CBS;

  private readonly language = inject(Language);
  private readonly pick = inject(Pick);
  private readonly pictures = inject(Pictures);
  private readonly loginInfo = this.userlogindata.loginInfo;

  protected readonly icons = { add, checkmark, checkmarkCircle, createOutline, searchOutline, trashOutline };
  protected readonly checks = formChecks<AccountField>();
  protected readonly view = signal<'list' | 'account' | 'form'>('list');
  /** The result of the IFSC search, shown in place of the form until it is set or dropped. */
  protected readonly found = signal<Branch | undefined>(undefined);
  /** The second before the list comes back, in which the view takes no taps. */
  protected readonly leaving = signal(false);

  private readonly bankAcData = signal<ClientBankRecord[]>([]);
  protected readonly cards = computed(() => {
    const listed = this.bankAcData().filter(({ DEFAULT_FLAG }) => DEFAULT_FLAG === 'Y' || DEFAULT_FLAG === 'N');
    return CARDS.map((card) => ({
      ...card,
      rows: listed.filter((row) => isMemberBank(row.BANK_REG_MST_ID) === card.member),
    })).filter(({ rows }) => rows.length);
  });

  protected readonly account = signal(newAccount());
  protected readonly OpFlag = signal<'N' | 'M'>('N');
  protected readonly mayChange = this.loginInfo.KYC_FLAG === 'N';
  protected readonly atOtherBank = computed(() => !isMemberBank(this.account().SelectedBANK_REG_MST_ID));
  /** What the customer has asked for, while its OTP is out. */
  private pending?: ClientBankDetailsRequest;

  private readonly getList = action(async () => {
    await this.GetUpdateBankData(detailsRequest(this.loginInfo, 'V', newAccount()));
  });

  constructor() {
    super();
    void this.getList();
  }

  /** Returns the list, if the reply has one. */
  private async GetUpdateBankData(request: ClientBankDetailsRequest): Promise<ClientBankRecord[] | undefined> {
    const { data } = requireSuccess(await this.apiService.ask('/api/quandimore/ClientBankDetails', request, this));
    const list = listOf(data);
    if (list.length) this.bankAcData.set(list);
    return data ? list : undefined;
  }

  // One account

  protected SelectAc(row: ClientBankRecord): void {
    this.account.set(accountOf(row));
    this.view.set('account');
    if (lacksDetails(this.account())) void this.getrecord(this.account());
  }

  private readonly getrecord = latest({
    ask: (asked: AccountInHand) => this.detailsOf(asked).catch(ignoreNoSuccess),
    stillWanted: (asked) => asked === this.account(),
    take: (rows) => this.takeDetails(rows),
  });

  private detailsOf({ CLIENT_BANK_MST_ID }: AccountInHand): Promise<ClientBankDocRow[] | undefined> {
    const request = { Client_Mst_Id: this.loginInfo.CLIENT_MST_ID, Client_Bank_Mst_Id: CLIENT_BANK_MST_ID };
    const answer = this.apiService.ask('/api/quandimore/Get_Client_Doc_Details', request, this);
    return answer.then(requireRecords).catch(noneIfSaidSo);
  }

  private takeDetails(rows: ClientBankDocRow[] | undefined): void {
    if (!rows) return;
    const [row] = rows;
    if (!row) return this.change({ detailed: true });
    const { CLIENT_BANK_MST_ID: id } = this.account();
    const listed = this.bankAcData().find(({ CLIENT_BANK_MST_ID }) => CLIENT_BANK_MST_ID === id);
    // A column that comes empty here must not take the account's number or its primary mark.
    const filled = Object.fromEntries(Object.entries(row).filter(([, value]) => value != null && value !== ''));
    this.account.set({ ...accountOf({ ...row, ...listed, ...filled }, this.pictures.stored(row)), detailed: true });
  }

  /** The request updates the whole account, so the stored proof goes along. After a lost answer it would be wiped. */
  protected readonly SetPrimary = action(async () => {
    const chosen = this.account();
    if (lacksDetails(chosen)) {
      const rows = await this.detailsOf(chosen).catch((error: unknown) => {
        if (!isRefusal(error)) throw error;
        return undefined;
      });
      if (this.account() === chosen) this.takeDetails(rows);
    }
    const account = this.account();
    const stillShown = this.view() === 'account' && account.CLIENT_BANK_MST_ID === chosen.CLIENT_BANK_MST_ID;
    if (stillShown && !this.leaving()) await this.getOtp('M', { ...account, DEFAULT_FLAG: 'Y' });
  });

  protected Delete(): void {
    void this.getOtp('D', this.account());
  }

  protected Update(): void {
    this.showForm('M');
    void this.getrecord(this.account());
  }

  protected Back(): void {
    if (this.leaving()) return;
    this.leaving.set(true);
    const timer = setTimeout(() => {
      this.account.set(newAccount());
      this.view.set('list');
      this.leaving.set(false);
    }, 1000);
    if (!this.life.destroyed) this.life.onDestroy(() => clearTimeout(timer));
  }

  // The form

  protected readonly AddNew = action(async () => {
    const reply = await this.apiService.ask(
      '/api/quandimore/Get_KAVUBANK',
      { Device_Id: 'sid', request_from: 'MB' },
      this,
    );
    const BankList = requireRecords(reply).map((row) => ({
      ...row,
      BANK_LOGO: this.userlogindata.pictureOf(row.BANK_LOGO) ?? '',
    }));
    const onlyOne = BankList.length === 1;
    const BankData = onlyOne
      ? BankList[0]
      : (await this.nav.openModal('BanklistModalPage', { BankList }))?.ViewModalData;
    if (!BankData) return;
    if (onlyOne || isOtherBank(BankData)) {
      this.account.set(newAccount());
      this.showForm('N');
    }
    if (!isOtherBank(BankData)) await this.nav.push('SetBbpsAccountPage', { BankData });
  });

  private showForm(OpFlag: 'N' | 'M'): void {
    this.OpFlag.set(OpFlag);
    this.checks.clear();
    this.view.set('form');
  }

  protected change(change: Partial<AccountInHand>): void {
    this.account.update((account) => ({ ...account, ...change }));
  }

  protected readonly tapIFSC = action(async () => {
    this.found.set((await this.pick.branch()) ?? this.found());
  });

  protected SubmitSearch({ IFSC, BANK_NAME, BRANCH_NAME }: Branch): void {
    this.endSearch({ IFSC_CODE: IFSC, branch: { bank_name: BANK_NAME, branch_name: BRANCH_NAME } });
  }

  protected BackToSearch(): void {
    this.endSearch({ IFSC_CODE: '', branch: undefined });
  }

  private endSearch(change: Partial<AccountInHand>): void {
    this.change(change);
    this.checks.clear();
    this.found.set(undefined);
  }

  protected readonly chooseProof = action(async () => {
    const kind = await this.pick.search('DM~B');
    if (!kind) return;
    this.change({ proof: { id: kind.key, name: kind.name, picture: prof3 } });
    this.checks.clear();
  });

  protected readonly changePicture = action(async () => {
    const { proof } = this.account();
    if (proof.id === undefined) return this.say('Select Bank Proof First');
    const picture = await this.pictures.ask({ removable: false });
    if (!picture || this.account().proof.id !== proof.id) return;
    this.change({ proof: { ...proof, picture } });
    this.checks.clear();
  });

  protected readonly Save = action(async () => {
    const held = this.account();
    const account = { ...held, IFSC_CODE: held.IFSC_CODE.toUpperCase(), SelectedBANK_REG_MST_ID: 0 };
    if (await this.checks.pass(checksOf(account, this.OpFlag()))) await this.getOtp(this.OpFlag(), account);
  });

  // Confirming and sending a change

  private readonly getOtp = action(async (pFlag: 'N' | 'M' | 'D', account: AccountInHand) => {
    this.pending = detailsRequest(this.loginInfo, pFlag, account);
    const record = { beforeLgnOTP: true, MainDispMsg: 'User unlock successfully.', pFlag };
    await askServerOtp(this, this.apiService, 'BA', record);
  });

  async Callback_Clear(result: OtpResult): Promise<void> {
    const request = this.pending;
    this.pending = undefined;
    if (result.close || !request) return this.Back();

    const list = await this.GetUpdateBankData(request).catch((error: unknown) => {
      if (isRefusal(error)) throw error;
      // The change may have been made: only the bank's list can tell which account now receives the money.
      this.bankAcData.set([]);
      void this.GetUpdateBankData(detailsRequest(this.loginInfo, 'V', newAccount())).catch(() => undefined);
      this.Back();
      throw error;
    });
    if (!list && request.Opflag === 'D') {
      dialogs.alert(this.language.text('Bank Account Deleted successfully,Please Login Again.'));
      await this.nav.setRoot('FirstPage');
      return;
    }
    if (list) this.say('Saved successfully');
    else this.say(request.Opflag === 'N' ? 'Bank Account Added successfully' : 'Bank Account Updated successfully');
    if (!list?.length) {
      this.bankAcData.set([]); // if the new list is lost, the old one must not stand for it
      void this.getList();
    }
    this.Back();
  }

  private say(text: string): void {
    void this.alertCtrl.showToastBottom(this.language.text(text));
  }
}
