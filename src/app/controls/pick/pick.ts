import { inject, Injectable } from '@angular/core';
import type {
  AccountRecord,
  BeneficiaryRecord,
  ChargeSlabRow,
  CodeMasterRecord,
  DepositPayoutRecord,
  GlCodeRecord,
  MccCodeRow,
  MmidAccountRow,
  SchemeRecord,
} from '#contract';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/format/language';
import { Navigation } from '../../core/navigation/navigation';
import { ParamsOf } from '../../core/navigation/page-map';
import { BankSearchResult, Branch } from './results';

/** Lets the customer choose one thing. Each call gives the chosen row, or nothing when he closed the list. */
@Injectable({ providedIn: 'root' })
export class Pick {
  private readonly nav = inject(Navigation);
  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);

  /** One of his accounts: to debit, a loan account, or one for cheque services. */
  account(AcType: 'FromAC' | 'LoanAc' | 'CHQAC' = 'FromAC'): Promise<AccountRecord | undefined> {
    return this.row({ AcType });
  }

  /** One of the accounts that the page has fetched itself; without any, one of the debit accounts. */
  accountAmong(accounts: readonly AccountRecord[]): Promise<AccountRecord | undefined> {
    return this.row({ AcType: 'FromAC', accounts });
  }

  /** An own account to credit, without the one that is debited. */
  ownAccount(f_ac?: string): Promise<AccountRecord | undefined> {
    return this.row({ AcType: 'ownToAC', f_ac });
  }

  /** An account that the merchant's QR code can credit. */
  qrAccount(): Promise<AccountRecord | undefined> {
    return this.row({ AcType: 'FromAC', newKeyword: 'QRAC' });
  }

  mmidAccount(): Promise<MmidAccountRow | undefined> {
    return this.row({ AcType: 'MMIDAC' });
  }

  /** A saved payee in this bank ("S") or at another one ("O"). */
  payee(benetype: 'S' | 'O'): Promise<BeneficiaryRecord | undefined> {
    return this.row({ AcType: 'ToAC', benetype });
  }

  merchantCode(): Promise<MccCodeRow | undefined> {
    return this.row({ isMcc: 'mcc' });
  }

  /** Shows what was paid to a merchant's address. */
  async vpaTransactions(VPA: string): Promise<void> {
    await this.row({ isMcc: 'VPA_Tran', VPA });
  }

  /** Shows a channel's charges and hours; with the channel's name also the notes on NEFT and RTGS. */
  async charges(chargesData: ChargeSlabRow[], className?: 'Neft' | 'Rtgs'): Promise<void> {
    await this.row({ chargesFlag: 'Y', chargesData, className });
  }

  /** The bank has no operation that lists past electricity payments, so this tells where they are found. */
  async electricityPayments(): Promise<void> {
    await this.row({ chargesFlag: 'Y' });
  }

  /** Shows what a deposit pays out when it is closed now, and gives the record with the typed `tpin`. */
  closeDeposit<Payout extends DepositPayoutRecord>(
    depoAccDetails: Payout,
  ): Promise<(Payout & { tpin: string }) | undefined> {
    return this.row({ depoAccDetails });
  }

  scheme(title: string, cursor1: SchemeRecord[]): Promise<SchemeRecord | undefined> {
    return this.schemeRow({ scheme: title, cursor1 });
  }

  codeMaster(title: string, rows: CodeMasterRecord[]): Promise<CodeMasterRecord | undefined> {
    return this.schemeRow({ scheme: title, Code_Master_cursor1: rows });
  }

  glCode(title: string, rows: GlCodeRecord[]): Promise<GlCodeRecord | undefined> {
    return this.schemeRow({ scheme: title, gl_code_cursor1: rows });
  }

  /** One entry of a short list that the page itself holds. Its names are English, the customer reads them translated. */
  async option<Option extends { name: string }>(
    page: 'bene' | 'enquiry',
    bankData: readonly Option[],
  ): Promise<Option | undefined> {
    const shown = bankData.map((option) => ({ ...option, name: this.language.text(option.name) }));
    const result = await this.nav.openModal('CommanSearchModelPage', { page, bankData: shown });
    return bankData[shown.indexOf(result?.ViewModalData as Option)];
  }

  /**
   * A day as "07/Sep/2026", from the phone's date dialog. `wheels` is for one that lies years away:
   * `await this.pick.day({ max: new Date(), wheels: true })` asks for a birth date.
   */
  day(days: ParamsOf<'DatePickerPage'> = {}): Promise<string | undefined> {
    return this.nav.openModal('DatePickerPage', days);
  }

  /** One entry of a master list of the server, for instance "DM~B", the proofs of a bank account. */
  search(keyword: string): Promise<BankSearchResult | undefined> {
    return this.nav.openModal('BankSearchModalPage', { input: keyword });
  }

  /**
   * A bank's branch with its IFSC, by way of bank, state and city. Whoever closes one of the four lists has chosen
   * nothing, so that a form never holds one bank with the IFSC of another.
   */
  async branch(): Promise<Branch | undefined> {
    const names: string[] = [];
    let IFSC = '';
    for (const [list, missing] of STEPS) {
      if (missing && !names.at(-1)) {
        await this.alertCtrl.showToastBottom(this.language.text(missing));
        return undefined;
      }
      const chosen = await this.search([list, ...names].join('~'));
      if (!chosen) return undefined;
      names.push(chosen.name);
      IFSC = chosen.IFSCCode;
    }
    const [BANK_NAME, STATE_NAME, CITY_NAME, BRANCH_NAME] = names;
    return { BANK_NAME, STATE_NAME, CITY_NAME, BRANCH_NAME, IFSC };
  }

  private async row<Row>(params: ParamsOf<'DropdownSearchModelPage'>): Promise<Row | undefined> {
    return (await this.nav.openModal('DropdownSearchModelPage', params))?.ViewModalData as Row | undefined;
  }

  private async schemeRow<Row>(params: ParamsOf<'DropdownSchemePage'>): Promise<Row | undefined> {
    return (await this.nav.openModal('DropdownSchemePage', params))?.ViewModalData as Row | undefined;
  }
}

/** The lists on the way to a branch, each with what the customer reads when the one before gave no name. */
const STEPS: [list: string, missing?: string][] = [
  ['BANK'],
  ['BANKSTATE', 'Select Bank First'],
  ['BANKCITY', 'Select State First'],
  ['BRANCH', 'Select City First'],
];
