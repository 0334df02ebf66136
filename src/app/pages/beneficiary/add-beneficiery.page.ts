import { AfterViewInit, Component, computed, ElementRef, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { OwnBankAccountRow } from '#contract';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { Check, formChecks } from '../../controls/field/form-checks';
import { type Leaving, LeavingDirective } from '../../controls/field/leaving.directive';
import { ProblemDirective } from '../../controls/field/problem.directive';
import {
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  NumberControlDirective,
  UpperCaseDirective,
} from '../../controls/input-filters/input-filters';
import { FocusNextDirective } from '../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { FoundBranch, isMobileNumber, NO_SUCH_IFSC, PayeeLookUps } from '../../controls/transfer/payee-look-ups';
import { action, saving } from '../../core/action';
import { paiseOf, withPaise } from '../../core/format/money';
import { requireRecord, requireRecords } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { isOwnBank } from './own-bank';
import { PayeePage } from './payee-page';
import { Relation, RELATIONS } from './relations';
import { HeldPayee, holderOf } from './requests';

type Field = 'mobileNo' | 'accountNo' | 'name' | 'nickName' | 'IFSC' | 'relation' | 'TransferLimit' | 'tpin';

const NO_ACCOUNT = 'Please enter valid account number or mobile number.';
const NO_BRANCH = { IFSC: '', BANK_NAME: '', BRANCH_NAME: '', BRANCH_ADDRESS: '' };

/**
 * A new payee. What the bank has said about an account or an IFSC counts only as long as that very number stands in
 * its field, so a payee never gets another one's name or bank.
 */
@Component({
  selector: 'page-AddBeneficiery',
  imports: [
    AlphabaticControlDirective,
    AlphanumericControlDirective,
    AmountFieldComponent,
    FieldButtonComponent,
    FocusNextDirective,
    FormsModule,
    IonButton,
    IonInput,
    LeavingDirective,
    NumberControlDirective,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
    UpperCaseDirective,
  ],
  templateUrl: './add-beneficiery.page.html',
  styleUrl: './add-beneficiery.page.scss',
})
export class AddBeneficieryPage extends PayeePage implements AfterViewInit {
  /** The menu's caption, which decides between a payee at this bank and one elsewhere. */
  readonly benePageName = input<string>();

  private readonly pick = inject(Pick);
  private readonly lookUps = inject(PayeeLookUps);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  protected readonly checks = formChecks<Field>();
  protected readonly own = computed(() => isOwnBank(this.benePageName()));

  protected readonly mobileNo = signal('');
  protected readonly accountNo = signal('');
  protected readonly typedName = signal('');
  protected readonly nickName = signal('');
  protected readonly IFSC = signal('');
  protected readonly relation = signal<Relation | undefined>(undefined);
  protected readonly TransferLimit = signal('');

  private readonly foundHolder = signal<OwnBankAccountRow | undefined>(undefined);
  private readonly foundBranch = signal<FoundBranch | undefined>(undefined);
  /** Whose account of this bank the typed number is. */
  private readonly holder = computed(() => {
    const found = this.foundHolder();
    return found?.ACCOUNT_NO === this.accountNo() ? found : undefined;
  });
  protected readonly beneneficiaryName = computed(() =>
    this.own() ? (this.holder()?.ACCOUNT_NAME ?? '') : this.typedName(),
  );
  /** The branch of the typed IFSC; all empty once the code has changed. */
  protected readonly branch = computed(() => {
    const found = this.foundBranch();
    return found && (found.IFSC === this.IFSC().toUpperCase() ? found : NO_BRANCH);
  });

  /** The account that was chosen from those of a mobile number. */
  private chosen?: { mobile: string; account: string };

  ngAfterViewInit(): void {
    this.focus('mobileNo');
  }

  /** An account that was found by the earlier number goes with it. */
  protected changeMobile(mobile: string): void {
    this.mobileNo.set(mobile);
    if (!this.chosen || this.chosen.mobile === mobile) return;
    if (this.chosen.account === this.accountNo()) this.accountNo.set('');
    if (this.chosen.account === this.foundHolder()?.ACCOUNT_NO) this.foundHolder.set(undefined);
    this.chosen = undefined;
  }

  protected mobileLeft({ goingOn }: Leaving): void {
    if (goingOn || isMobileNumber(this.mobileNo())) void this.Get_Mobile_Accounts();
  }

  /** Whose accounts the mobile number stands for; for a payee elsewhere it is only checked. */
  protected readonly Get_Mobile_Accounts = action(async () => {
    if (!(await this.checks.pass([this.mobileCheck()])) || !this.own()) return;
    const reply = await this.lookUps.accountsOf(this, this.mobileNo);
    if (!reply) return;
    const row = await this.nav.openModal('BenificaryModelPage', { userId: requireRecords(reply) });
    if (!row) return;
    this.take(row);
    this.chosen = { mobile: this.mobileNo(), account: this.accountNo() };
    this.focus('TransferLimit');
  });

  /** Whose account the typed number is. */
  protected readonly getDetailFromAcc = action(async () => {
    const asked = this.accountNo();
    const request = holderOf(this.userlogindata, this.CBS, asked);
    const row = requireRecord(await this.apiService.ask('/api/quandimore/getDetailFromAcc', request, this));
    if (row && asked === this.accountNo()) this.take(row);
  });

  protected readonly getContact = action(async () => {
    this.changeMobile('');
    this.mobileNo.set(await this.lookUps.contactNumber());
    if (this.mobileNo().length === 10) await this.Get_Mobile_Accounts();
  });

  protected readonly ifscValidation = action(() => this.checkIfsc());

  protected readonly SearchBenelist = action(async () => {
    this.relation.set((await this.pick.option('bene', RELATIONS)) ?? this.relation());
    this.checks.clear();
  });

  protected readonly submit = saving(async () => {
    if (this.Get_Mobile_Accounts.running() || this.getDetailFromAcc.running()) return; // its answer may change the payee
    // Keys may still be typed while the bank is asked for the branch.
    const [payee, terms, tpin] = [this.payee(), this.checksOfTerms(), this.tpin()];
    if (!(await this.checks.pass(this.checksOfPayee()))) return;
    if (!this.own() && !(await this.isBranchConfirmed())) return;
    if (!(await this.checks.pass(terms))) return;
    const saved = await this.save('N', payee, undefined, tpin).catch((error: Error) => {
      if (error.message === 'Beneficiary Already Present..!!') this.Callbak_Clear();
      throw error;
    });
    if (saved) await this.nav.pop();
  });

  protected Callbak_Clear(): void {
    for (const field of [this.mobileNo, this.accountNo, this.typedName, this.nickName, this.IFSC, this.TransferLimit])
      field.set('');
    this.tpin.set('');
    this.relation.set(undefined);
    this.foundHolder.set(undefined);
    this.foundBranch.set(NO_BRANCH);
    this.checks.clear();
    this.focus('mobileNo');
  }

  /** "5000" becomes "5000.00"; what is no number stays as it is, and is refused later. */
  protected ConverToDecimal(): void {
    this.TransferLimit.update(withPaise);
  }

  protected onlycharacter(text: string): void {
    if (/[^A-Za-z0-9, ]./.test(text))
      void this.alertCtrl.showToastBottom(this.language.text(' special character not allow'));
  }

  private take(row: OwnBankAccountRow): void {
    const ACCOUNT_NO = textOf(row.ACCOUNT_NO);
    this.foundHolder.set({ ...row, ACCOUNT_NO });
    this.accountNo.set(ACCOUNT_NO);
    this.checks.clear();
  }

  private async checkIfsc(): Promise<void> {
    const IFSC = this.IFSC().trim().toUpperCase();
    if (!(await this.checks.pass([['IFSC', !IFSC, 'Please Enter IFSC Code']]))) return;
    this.IFSC.set(IFSC);
    if (IFSC.length > 10) return this.GetIFSCDetails(IFSC);
    this.foundBranch.set(undefined);
    await this.checks.pass([['IFSC', true, 'Please Enter Valid IFSC Code']]);
  }

  private async GetIFSCDetails(IFSC: string): Promise<void> {
    const branch = await this.lookUps.branchOf(this, IFSC);
    if (IFSC !== this.IFSC()) return;
    this.foundBranch.set(branch);
    if (branch) return;
    this.IFSC.set('');
    await this.checks.pass([['IFSC', true, NO_SUCH_IFSC]]);
  }

  /** Asks for the branch once more. It counts only when the customer has had it before him already. */
  private async isBranchConfirmed(): Promise<boolean> {
    const seen = this.branch();
    await this.checkIfsc();
    const now = this.branch();
    if (seen?.BANK_NAME && now?.BANK_NAME === seen.BANK_NAME && now.BRANCH_NAME === seen.BRANCH_NAME) return true;
    this.element.querySelector('.branch')?.scrollIntoView({ block: 'center', behavior: 'smooth' });
    return false;
  }

  private payee(): HeldPayee {
    const branch = this.branch();
    const holder = this.holder();
    const common = {
      BENE_ACCOUNT_NUMBER: this.accountNo(),
      BENE_NAME: this.beneneficiaryName(),
      BENE_NICKNAME: this.nickName(),
      BENE_MOBNO: this.mobileNo(),
      BENE_RELATION: this.relation()?.ID,
      MAX_TRAN_LIMIT: this.TransferLimit(),
    };
    if (this.own())
      return {
        ...common,
        BENE_TYPE_FLAG: 'S',
        BENE_ADDRESS: holder?.ADDRESS,
        BENE_PINCODE: holder?.PINCODE,
        BANK_BRANCH_NAME: holder?.BRANCHNAME,
      };
    return {
      ...common,
      BENE_TYPE_FLAG: 'O',
      IFSC_CODE: this.IFSC().toUpperCase(),
      BANK_NAME: branch?.BANK_NAME,
      BANK_BRANCH_NAME: branch?.BRANCH_NAME,
      Branch_Location: branch?.BRANCH_ADDRESS,
    };
  }

  private mobileCheck(): Check<Field> {
    return ['mobileNo', !isMobileNumber(this.mobileNo()), 'Enter 10 Digit Mobile Number.'];
  }

  /** Who is paid. */
  private checksOfPayee(): Check<Field>[] {
    const elsewhere = !this.own();
    const { length } = this.IFSC();
    return [
      this.mobileCheck(),
      ['accountNo', !elsewhere && !this.beneneficiaryName(), NO_ACCOUNT],
      ['name', !this.beneneficiaryName(), 'Please enter beneneficiary name'],
      ['nickName', !this.nickName(), 'Please enter nick name'],
      ['IFSC', elsewhere && length <= 10, 'Please enter IFSC Code'],
      ['IFSC', elsewhere && length !== 11, 'Please enter valid IFSC Code'],
    ];
  }

  private checksOfTerms(): Check<Field>[] {
    const tpin = this.tpin();
    return [
      ['relation', !this.relation(), 'Please select relation'],
      ['TransferLimit', !paiseOf(this.TransferLimit()), 'Please enter transfer limit.'],
      ['tpin', !tpin, 'Please enter your TPIN'],
      ['tpin', tpin.length !== 6, 'Please enter valid 6 digit TPIN .'],
      ['accountNo', !this.accountNo(), 'Enter Beneficiary Account No.'],
    ];
  }

  /** A second after the page or a list has moved, unless the customer is in a field or in another list by then. */
  private focus(field: Field): void {
    const timer = setTimeout(() => {
      if (document.activeElement?.closest('input, textarea, ion-modal, ion-alert')) return;
      const named = `ion-input[name=${field}], amount-field[name=${field}] ion-input`;
      void this.element.querySelector<HTMLIonInputElement>(named)?.setFocus();
    }, 1000);
    this.life.onDestroy(() => clearTimeout(timer));
  }
}
