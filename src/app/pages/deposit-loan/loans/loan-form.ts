import { signal } from '@angular/core';
import type { LoanApplicationFields } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { paiseOf } from '../../../core/format/money';

/** A guarantor who has agreed with his OTP. */
export interface GuarantorEntry {
  custId: number | string;
  designation: string;
  gname: string;
}

/** The fields that must be filled, in the order of the checks, with what the customer reads when one is not. */
const MISSING = {
  custId: 'Please select customer id',
  officename: 'Please enter office name',
  designation: 'Please enter destination',
  grossSal: 'Please enter gross salary',
  deductSal: 'Please enter deduct salary',
  netSal: 'Please enter net salary',
  glCodeName: 'Please select GL Code',
  loanAplyamt: 'Please enter loan amount',
  loanPurspos: 'Please select loan purpose',
} as const;
const AMOUNTS: readonly string[] = ['grossSal', 'deductSal', 'loanAplyamt'];

export type LoanField = keyof typeof MISSING | 'guarantors' | 'wname' | 'w1name';

/** The rupees of a typed amount, without its paise; nothing for what is no number. */
function wholeRupees(typed: string): number | undefined {
  const paise = paiseOf(typed);
  return paise === undefined ? undefined : Number(paise / 100n);
}

/** What the customer has entered for a loan. */
export class LoanApplicationForm {
  readonly custId = signal('');
  readonly officename = signal('');
  readonly designation = signal('');
  readonly grossSal = signal('');
  readonly deductSal = signal('');
  readonly netSal = signal('');
  readonly glCode = signal<number | string>('');
  readonly glCodeName = signal('');
  readonly loanAplyamt = signal('');
  readonly loanPurspos = signal('');
  readonly guarantorList = signal<readonly GuarantorEntry[]>([]);
  readonly wname = signal('');
  readonly w1name = signal('');

  /** Empty unless both salaries are there, and fit. */
  workOutNetSalary(): void {
    const [gross, deduct] = [wholeRupees(this.grossSal()), wholeRupees(this.deductSal())];
    const fit = gross !== undefined && deduct !== undefined && gross >= deduct;
    this.netSal.set(fit ? (gross - deduct).toFixed(2) : '');
  }

  /** Works out the net salary. Where the two salaries do not fit, it empties what is wrong and gives the reason. */
  changeDeductSal(): string | undefined {
    this.workOutNetSalary();
    if (this.netSal() || wholeRupees(this.deductSal()) === undefined) return undefined;
    this.deductSal.set('');
    if (wholeRupees(this.grossSal()) === undefined) return MISSING.grossSal;
    this.grossSal.set('');
    return 'Gross Salary should be greater than deduct salary';
  }

  checks(): Check<LoanField>[] {
    const isEmpty = (field: keyof typeof MISSING) =>
      AMOUNTS.includes(field) ? wholeRupees(this[field]()) === undefined : !this[field]();
    const fields = Object.keys(MISSING) as (keyof typeof MISSING)[];
    const guarantors = this.guarantorList().length;
    return [
      ...fields.map((field): Check<LoanField> => [field, isEmpty(field), MISSING[field]]),
      ['guarantors', guarantors === 0, 'Please enter guarantor information'],
      ['guarantors', guarantors < 2, 'Please add atleast two guarantor'],
      ['wname', !this.wname(), 'Please enter witness one name'],
      ['w1name', !this.w1name(), 'Please enter witness two name'],
    ];
  }

  /** The application as the bank gets it, once the checks have passed. */
  fields(): LoanApplicationFields {
    const [first, second] = this.guarantorList();
    return {
      Customer_Id: this.custId(),
      Glcode: this.glCode(),
      Cust_Designation: this.designation(),
      Gross_Salary: wholeRupees(this.grossSal())!,
      Deduct_Salary: wholeRupees(this.deductSal())!,
      Net_Salary: this.netSal(),
      Ln_Apply_Amount: wholeRupees(this.loanAplyamt())!,
      Loan_Purpose: this.loanPurspos(),
      Guar1_Cust_Id: first.custId,
      Guar1_Designation: first.designation,
      Guar2_Cust_Id: second.custId,
      Guar2_Designation: second.designation,
      Witness_1_Name: this.wname(),
      Witness_2_Name: this.w1name(),
      Recom_By_Director: '',
      Loc_Description: '',
    };
  }

  /** The customer's id and office stay for the next application. */
  clear(): void {
    const { designation, grossSal, deductSal, netSal, glCodeName, loanAplyamt, loanPurspos, wname, w1name } = this;
    for (const field of [designation, grossSal, deductSal, netSal, glCodeName, loanAplyamt, loanPurspos, wname, w1name])
      field.set('');
    this.guarantorList.set([]);
  }
}
