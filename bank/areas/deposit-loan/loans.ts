/*
 * Lists the loan schemes and quotes the repayment of a loan month by month. All three operations
 * draw on the one table of schemes, whose `type` refers to a GL_CODE in `loanTypes`. A quote takes
 * the rate and the longest period from its scheme and leaves the plan itself to `instalments`.
 */
import type { GlCodeRecord, LoanEmiRow, SchemeRecord } from '#contract';
import { amountOf, textOf } from '../../core/fields.ts';
import { instalmentOf, monthlyInterest } from '../../core/loans.ts';
import { balanceText, type Paise } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { countOf } from './period.ts';

export const loanTypes: GlCodeRecord[] = [
  { GL_CODE: 21, GL_NAME: 'Housing Loan' },
  { GL_CODE: 22, GL_NAME: 'Vehicle Loan' },
  { GL_CODE: 23, GL_NAME: 'Personal Loan' },
];

/** The rate is percent a year, `months` the longest period. */
const schemes = [
  { id: 211, type: 21, name: 'Housing Loan', rate: 8.9, months: 360 },
  { id: 212, type: 21, name: 'Home Improvement Loan', rate: 9.5, months: 180 },
  { id: 221, type: 22, name: 'Car Loan', rate: 10, months: 84 },
  { id: 222, type: 22, name: 'Two Wheeler Loan', rate: 11, months: 48 },
  { id: 231, type: 23, name: 'Salary Loan', rate: 12.5, months: 60 },
];

const schemeRow = ({ id, name }: (typeof schemes)[number]): SchemeRecord => ({ SCHEME_ID: id, SCHEME_NAME: name });

export function loans(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_Scheme_Details', (request) =>
    textOf(request, 'Flag') === 'LN' ? rows(schemes.map(schemeRow)) : malformed('Flag is unknown.'),
  );

  operations.on('/api/quandimore/GetSchmeListForAcPpen', (request) => {
    // Compared as text, since that is how the field is read. A code without schemes gives an empty
    // list, not a refusal.
    const code = textOf(request, 'GL_Code');
    return rows(schemes.filter(({ type }) => String(type) === code).map(schemeRow));
  });

  operations.on('/api/quandimore/Get_Loan_Enquiry', (request) => {
    const id = textOf(request, 'Scheme_ID');
    const scheme = schemes.find((one) => String(one.id) === id) ?? refuse('There is no such scheme.');
    const months = countOf(request, 'Period_In_Months');
    // The longest period itself is allowed: a car loan may run for 84 months, but not 85.
    if (months > scheme.months) refuse(`This loan runs for ${scheme.months} months at most.`);
    return rows(instalments(amountOf(request, 'Amount'), scheme.rate, months));
  });
}

/** Equal instalments on the reducing balance. The last one takes up what the rounding has left. */
function instalments(amount: Paise, rate: number, months: number): LoanEmiRow[] {
  // For 100,000 rupees at 10 percent over 12 months this is 8,791.59. About 833 of the first
  // instalment is interest and about 7,958 pays off principal; the interest share then shrinks
  // with the debt.
  const emi = instalmentOf(amount, rate, months);
  let owed = amount;
  return Array.from({ length: months }, (_, month) => {
    const interest = monthlyInterest(owed, rate);
    // The minimum keeps a rounded-up instalment from paying back more than is owed. In the last
    // month all that is left is taken, so that instalment may differ slightly from the others.
    const principal = month === months - 1 ? owed : Math.min(owed, emi - interest);
    // Reduced before the row is built, so the outstanding amount is the one after this payment and
    // ends at zero.
    owed -= principal;
    return {
      SRNO: month + 1,
      EMI: balanceText(principal + interest),
      PRINCIPAL_AMOUNT: balanceText(principal),
      INTEREST_AMOUNT: balanceText(interest),
      OUTSTANDING_AMOUNT: balanceText(owed),
      INTEREST_RATE: rate,
    };
  });
}
