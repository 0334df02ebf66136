import { AfterViewInit, Component, computed, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type {
  AccountRecord,
  AcKeyword,
  BeneficiaryRecord,
  ChargeSlabRow,
  DepositPayoutRecord,
  MccCodeRequest,
  MccCodeRow,
  MmidAccountRow,
  VpaTransactionRow,
} from '#contract';
import { action } from '../../core/action';
import { bankIdentity, bankIdentityId } from '../../core/session/bank-identity';
import { ModalPage } from '../../core/page';
import { nextPayees } from '../../core/requests/payee';
import { requireRecords, requireTransactions } from '../../core/server/replies';
import { EmptyStateComponent } from '../empty-state/empty-state.component';
import { formChecks } from '../field/form-checks';
import { TpinFieldComponent } from '../field/tpin-field.component';
import { ChargesComponent } from './charges.component';
import { DepositPayoutComponent } from './deposit-payout.component';
import { Line, PickListComponent } from './pick-list.component';
import { ModalSelectionResult } from './results';

type Row = Partial<AccountRecord & BeneficiaryRecord & MccCodeRow & MmidAccountRow & VpaTransactionRow>;

interface Look {
  search?: string;
  lines: readonly Line<Row>[];
}

const ACCOUNTS: Look = {
  lines: [
    ['A/c Type', 'GL_NAME'],
    ['A/c.Number', 'ACCOUNT_NUMBER'],
    ['Name', 'ACCOUNT_NAME'],
  ],
};
const PAYEES: Look = {
  search: 'Search Beneficiary',
  lines: [
    ['Branch', 'BANK_BRANCH_NAME'],
    ['Nick Name', 'BENE_NICKNAME'],
    ['A/c.Number', 'BENE_ACCOUNT_NUMBER'],
    ['Name', 'BENE_NAME'],
  ],
};
const MCC: Look = {
  search: 'Search MCC',
  lines: [
    ['Code Group ID', 'CODE_GROUP_ID'],
    ['Code Description', 'CODE_DESCRIPTION'],
  ],
};
const VPA_TRANSACTIONS: Look = {
  search: 'Search VPA Transaction',
  lines: [
    ['Payer Name', 'PAYERNAME', 'optional'],
    ['Payer Amount', 'PAYERAMOUNT', 'optional'],
    ['Transaction Date', 'TRANSACTION_DATE'],
    ['Transaction Status', 'TXNSTATUS'],
    ['Transaction ID', 'TRANSACTION_ID'],
    ['REQ RES FLAG', 'REQ_RES_FLAG'],
  ],
};

const NO_RECORD = 'No Record Available';

/**
 * The list of accounts, payees or merchant codes to choose from. It also shows what was paid to a merchant's address,
 * the charges of a transfer, and what a deposit pays out, with the field for the PIN that closes it.
 */
@Component({
  selector: 'page-DropdownSearchModel',
  imports: [
    ChargesComponent,
    DepositPayoutComponent,
    EmptyStateComponent,
    IonButton,
    PickListComponent,
    TpinFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './dropdown-search-model.page.html',
})
export class DropdownSearchModelPage extends ModalPage<ModalSelectionResult> implements AfterViewInit {
  readonly AcType = input<'FromAC' | 'ownToAC' | 'ToAC' | 'MMIDAC' | 'LoanAc' | 'CHQAC'>();
  /** Goes before `AcType`. */
  readonly isMcc = input<'mcc' | 'VPA_Tran'>();
  /** Listed in place of those that `AcType` stands for, unless there are none. */
  readonly accounts = input<readonly AccountRecord[]>();
  /** The debit account, which "ownToAC" leaves out. */
  readonly f_ac = input<string>();
  /** "S": payees in this bank; otherwise those at other banks. */
  readonly benetype = input<string>();
  /** With "QRAC" the accounts for a QR code take the place of the debit accounts. */
  readonly newKeyword = input<string>();
  readonly VPA = input<string>();
  readonly depoAccDetails = input<DepositPayoutRecord & { tpin?: string }>();
  /** Without `chargesData`: where past electricity payments are found. */
  readonly chargesFlag = input<string>();
  readonly chargesData = input<readonly ChargeSlabRow[]>();
  /** The channel whose charges are shown, when the notes on NEFT and RTGS are to stand below them. */
  readonly className = input<string>();

  protected readonly Items = signal<readonly Row[]>([]);
  protected readonly typed = signal('');
  protected readonly tpin = signal('');
  protected readonly checks = formChecks<'tpin'>();

  protected readonly look = computed(() => {
    if (this.isMcc()) return this.isMcc() === 'mcc' ? MCC : VPA_TRANSACTIONS;
    return this.AcType() === 'ToAC' ? PAYEES : ACCOUNTS;
  });
  protected readonly title = computed(() => {
    if (this.depoAccDetails()) return 'Account Details';
    if (this.chargesData()) return 'Charges & Timing';
    if (this.isMcc()) return this.isMcc() === 'mcc' ? 'Select MCC Code' : 'VPA Transaction';
    return this.chargesFlag() ? 'Last Transactions' : 'Select Account';
  });
  /** Where the next page of payees begins, if there is one. */
  protected readonly getNEXT_FETCH_ID = computed(() =>
    this.AcType() === 'ToAC' ? nextPayees(this.Items()) : undefined,
  );

  protected readonly load = action(() => this.fetch());
  protected readonly next = action(() => this.Get_ToAccountDetails(this.getNEXT_FETCH_ID()));

  ngAfterViewInit(): void {
    void this.load();
  }

  async dismiss1(row?: object): Promise<void> {
    if (!row) return this.close();
    const deposit = this.depoAccDetails();
    if (deposit) {
      const tpin = this.tpin();
      const passed = await this.checks.pass([
        ['tpin', !tpin, 'Please  Enter Your TPIN'],
        ['tpin', tpin.length !== 6, 'Enter Valid 6 digit TPIN .'],
      ]);
      if (!passed) return;
      deposit.tpin = tpin;
    }
    this.close({ ViewModalData: row });
  }

  private async fetch(): Promise<void> {
    const given = this.accounts();
    if (given?.length) return this.Items.set(given);
    if (this.isMcc() === 'mcc') return this.get_MCC_Code_Data();
    if (this.isMcc() === 'VPA_Tran') return this.getVpaTransaction();
    switch (this.AcType()) {
      case 'ownToAC':
        return this.Get_AccountDetails('TOAC');
      case 'FromAC':
        if (this.newKeyword() === 'QRAC') return this.Get_AccountDetails('QRAC');
        // Asked for once a session: the pages' default debit account comes from here too.
        if (this.userlogindata.FRACAllDetails.length) return this.Items.set(this.userlogindata.FRACAllDetails);
        return this.Get_AccountDetails('FRAC');
      case 'ToAC':
        return this.Get_ToAccountDetails();
      case 'MMIDAC':
        return this.Get_MMIDAccountDetails('MMIDAC');
      case 'LoanAc':
        return this.Get_AccountDetails('LNAC');
      case 'CHQAC':
        return this.Get_AccountDetails('CHQAC');
    }
  }

  private async Get_AccountDetails(AcKeyword: AcKeyword): Promise<void> {
    const Account_No = AcKeyword === 'TOAC' ? this.f_ac() : '';
    const request = { ...bankIdentity(this.userlogindata, this.CBS), AcKeyword, Account_No };
    const rows = requireRecords(await this.apiService.ask('/api/quandimore/Get_Account', request, this));
    if (AcKeyword === 'FRAC' && rows.length) this.userlogindata.FRACAllDetails = rows;
    const others = AcKeyword === 'TOAC' ? rows.filter((row) => row.ACCOUNT_NUMBER !== this.f_ac()) : rows;
    await this.show(others);
    if (rows.length && !others.length) this.close(); // the debit account was the only one
  }

  private async Get_MMIDAccountDetails(AcKeyword: 'MMIDAC'): Promise<void> {
    const request = { ...bankIdentity(this.userlogindata, this.CBS), AcKeyword };
    await this.show(requireRecords(await this.apiService.ask('/api/quandimore/Get_MMIDAcc', request, this)));
  }

  private async Get_ToAccountDetails(after = 0): Promise<void> {
    const request = {
      ...bankIdentityId(this.userlogindata, this.CBS),
      Tran_Mode: 'ALL' as const,
      Bene_Type_Flag: this.benetype() || 'O',
      Bene_Confirm_Flag: `Y|${after}`,
    };
    const rows = requireRecords(await this.apiService.ask('/api/quandimore/Bene_List', request, this));
    if (rows.length) this.typed.set(''); // the new page is shown whole
    await this.show(rows);
  }

  private async get_MCC_Code_Data(): Promise<void> {
    const reply = await this.apiService.ask('/api/quandimore/Get_MCC_Code_Data', this.merchant(), this);
    this.Items.set(requireRecords(reply));
  }

  private async getVpaTransaction(): Promise<void> {
    const { url, ...merchant } = this.merchant();
    const request = { ...merchant, VPA: this.VPA(), url };
    const reply = await this.apiService.ask('/api/quandimore/VpaTransaction', request, this, { judgesItself: true });
    this.Items.set(requireTransactions(reply, 'TRANSACTION_ID'));
  }

  /** Who asks about merchants: the login itself, in either mode. */
  private merchant(): MccCodeRequest {
    const { loginInfo, selectedBankData } = this.userlogindata;
    return {
      Bank_Reg_Mst_Id: loginInfo.BANK_REG_MST_ID,
      Client_Mst_ID: loginInfo.CLIENT_MST_ID,
      Secret_Key: loginInfo.SECRET_KEY,
      Inet_Corp_Id: loginInfo.INET_CORP_ID,
      Inet_User_Id: loginInfo.INET_USER_ID,
      Inet_Corporate_Flag: loginInfo.INET_CORPORATE_FLAG,
      url: selectedBankData?.URL ?? '',
    };
  }

  /** Without rows the customer reads so, and what was shown before stays. */
  private async show(rows: readonly Row[]): Promise<void> {
    if (rows.length) this.Items.set(rows);
    else await this.alertCtrl.showToastBottom(NO_RECORD);
  }
}
