import { computed, inject, Injectable, signal } from '@angular/core';
import type { Check } from '../../controls/field/form-checks';
import { AccountEntry } from '../../controls/transfer/money-entry';
import { FoundBranch, isMobileNumber, NO_SUCH_IFSC, PayeeLookUps } from '../../controls/transfer/payee-look-ups';
import { latest } from '../../core/action';
import { Navigation } from '../../core/navigation/navigation';
import { aside } from '../../core/server/api.service';
import { isRefused } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';

/** "leftIfsc" marks no field: a marked field takes the focus back, and the customer could never leave it. */
type Field = 'mobile' | 'holder' | 'number' | 'nickname' | 'ifsc' | 'leftIfsc';

/**
 * A payment to somebody who is no saved payee. What the bank has said about a mobile number or an IFSC counts only as
 * long as that very number stands in its field.
 */
@Injectable()
export class QuickPayForm extends AccountEntry<Field> {
  private readonly lookUps = inject(PayeeLookUps);
  private readonly nav = inject(Navigation);

  /** The payee's account is at this bank. */
  readonly ownBank = signal(false);
  readonly Bene_Mobile = signal('');
  readonly accountHolder = signal('');
  readonly Bene_AccountNumber = signal('');
  readonly Bene_Nickname = signal('');
  readonly ifsc = signal('');

  private readonly found = signal<FoundBranch | undefined>(undefined);
  readonly branch = computed(() => (this.found()?.IFSC === this.ifsc().toUpperCase() ? this.found() : undefined));
  /** The IFSC that the bank is being asked about. */
  private asking?: string;
  /** What the mobile number's look-up has filled in. */
  private filled?: { number: string; holder: string };

  changeMobile(mobile: string): void {
    if (mobile === this.Bene_Mobile()) return;
    this.Bene_Mobile.set(mobile);
    if (this.filled?.number === this.Bene_AccountNumber()) this.Bene_AccountNumber.set('');
    this.dropHolder();
  }

  /** Another number is another person's account. */
  changeNumber(number: string): void {
    if (number === this.Bene_AccountNumber()) return;
    this.Bene_AccountNumber.set(number);
    this.dropHolder();
  }

  /** Drops the name that the bank has filled in. One that the customer has typed stays. */
  private dropHolder(): void {
    if (this.filled?.holder === this.accountHolder()) this.accountHolder.set('');
    this.filled = undefined;
  }

  /** Whose accounts the mobile number stands for; for a payee elsewhere it is only checked. */
  async lookUpMobile(): Promise<void> {
    const mobile = this.Bene_Mobile();
    const valid = await this.checks.pass([['mobile', !isMobileNumber(mobile), 'Enter 10 Digit Mobile Number.']]);
    if (!valid || !this.ownBank()) return;
    const reply = await this.lookUps.accountsOf(this.caller, this.Bene_Mobile);
    if (!reply || isRefused(reply)) return;
    const row = await this.nav.openModal('BenificaryModelPage', { userId: reply.cursor1 });
    if (!row) return;
    this.filled = { number: textOf(row.ACCOUNT_NO), holder: textOf(row.ACCOUNT_NAME) };
    this.Bene_AccountNumber.set(this.filled.number);
    this.accountHolder.set(this.filled.holder);
  }

  /** Takes the number of a contact; returns whether it can be looked up. */
  async takeContact(): Promise<boolean> {
    this.changeMobile('');
    this.changeMobile(await this.lookUps.contactNumber());
    return this.Bene_Mobile().length === 10;
  }

  /** Whether the IFSC has the form of one. If so it is looked up, but the answer is not waited for. */
  ifscValidation(field: 'ifsc' | 'leftIfsc' = 'ifsc'): Promise<boolean> {
    const code = this.ifsc().toUpperCase();
    const checks: Check<Field>[] = [
      [field, !code.trim(), 'Please Enter IFSC Code'],
      [field, /[^A-Z0-9]/.test(code), ' IFSC Number invalid.'],
      [field, code.length <= 10, 'Please Enter Valid IFSC Code'],
    ];
    const wrong = checks.some(([, failed]) => failed);
    this.ifsc.set(wrong ? '' : code);
    if (!wrong && code !== this.asking) void this.GetIFSCDetails(code);
    return this.checks.pass(checks);
  }

  private readonly GetIFSCDetails = latest({
    ask: (code: string) => {
      this.asking = code;
      // The customer may already have confirmed the branch on the screen, as at Submit: whatever comes now changes nothing.
      const seen = this.branch();
      const keep = () => seen;
      const asked = seen
        ? this.lookUps.branchOf(aside(this.caller), code).then(keep, keep)
        : this.lookUps.branchOf(this.caller, code);
      return asked.finally(() => {
        if (this.asking === code) this.asking = undefined;
      });
    },
    stillWanted: (code) => code === this.ifsc(),
    take: (branch) => {
      this.found.set(branch);
      if (branch) return;
      this.ifsc.set('');
      void this.checks.pass([['leftIfsc', true, NO_SUCH_IFSC]]);
    },
  });

  async ValidateData(): Promise<boolean> {
    const named = await this.checks.pass([
      ['account', !this.account()?.ACCOUNT_NUMBER, 'Select From Account Number.'],
      ['mobile', !!this.Bene_Mobile() && !isMobileNumber(this.Bene_Mobile()), 'Enter 10 Digit Mobile Number.'],
      ['holder', !this.accountHolder().trim(), 'Select Account Holder Name.'],
      ['number', /^[0\s]*$/.test(this.Bene_AccountNumber()), 'Enter Bene Account Number.'],
      ['nickname', !this.Bene_Nickname().trim(), 'Enter Bene Account Name.'],
    ]);
    if (!named) return false;
    // The customer must have seen the bank and branch of this very code.
    const seen = this.branch();
    if (!this.ownBank() && !((await this.ifscValidation()) && seen)) return false;
    return this.checks.pass([...this.moneyChecks(), ...this.pinChecks('Enter Tpin.')]);
  }

  payment() {
    const branch = this.branch();
    return {
      Account_No: this.account()?.ACCOUNT_NUMBER ?? '',
      Tran_Amount: this.amount(),
      Tran_Remark: this.remark(),
      Bene_Name: this.accountHolder(),
      Bene_Account: this.Bene_AccountNumber(),
      Bene_Nickname: this.Bene_Nickname(),
      Bene_Mobile: this.Bene_Mobile(),
      Bene_IFSC: branch?.IFSC ?? '',
      Bank_Name: branch?.BANK_NAME ?? '',
      Branch_Name: branch?.BRANCH_NAME ?? '',
      TPIN: this.pin(),
    };
  }

  Callbak_Clear(): void {
    this.empty();
    for (const text of [this.Bene_Mobile, this.accountHolder, this.Bene_AccountNumber, this.Bene_Nickname, this.ifsc])
      text.set('');
    this.found.set(undefined);
    this.filled = undefined;
  }
}
