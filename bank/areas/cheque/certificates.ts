import {
  addDays,
  addMonths,
  differenceInCalendarDays,
  differenceInMonths,
  max,
  min,
  startOfDay,
  startOfQuarter,
} from 'date-fns';
import type { DepositInterestRow, LoanInterestRow } from '#contract';
import type { Context } from '../../core/context.ts';
import { isoMidnight } from '../../core/dates.ts';
import { earningsOf } from '../../core/deposits.ts';
import { dayOf, textOf } from '../../core/fields.ts';
import type { Account } from '../../core/ledger.ts';
import { monthlyInterest } from '../../core/loans.ts';
import { balanceText, rupees, toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { products } from '../../core/products.ts';
import { malformed, refuse } from '../../core/refusals.ts';

type Deposit = Pick<Account, 'number' | 'product' | 'openedOn' | 'closedOn' | 'terms'>;
type Year = [first: Date, last: Date];

const WITH_MANY_DEPOSITS = '100113'; // Rohan Mehta

export function certificates(operations: OperationTable): void {
  operations.on('/api/quandimore/GetFinYear ', (_request, context) => {
    const current = addMonths(context.now(), -3).getFullYear(); // a financial year begins in April
    return rows(
      [current, current - 1, current - 2].map((year) => ({
        FINANCIAL_START_DATE: isoMidnight(new Date(year, 3, 1)),
        FINANCIAL_END_DATE: isoMidnight(new Date(year + 1, 2, 31)),
      })),
    );
  });

  operations.on('/api/quandimore/GetInterestCertificate ', (request, context) => {
    const year: Year = [dayOf(request, 'From_Date'), dayOf(request, 'To_Date')];
    const whose = textOf(request, 'AccNo_CustomerId');
    switch (textOf(request, 'Flag') + textOf(request, 'Keyword')) {
      case 'CD':
        if (whose !== context.customer.id) refuse('There is no such customer.');
        return rows(depositsOf(context, year).flatMap((deposit) => depositRow(context, deposit, year)));
      case 'AL':
        return rows(loanRow(context.account(whose), year));
      default:
        return malformed('Flag and Keyword do not belong together.');
    }
  });
}

function depositsOf({ bank, customer }: Context, [first]: Year): Deposit[] {
  const own = bank.ledger
    .all()
    .filter((account) => account.customer === customer && ['fixed', 'recurring'].includes(account.product));
  if (customer.id !== WITH_MANY_DEPOSITS) return own;
  // Forty that have matured, so that one certificate needs a second page.
  const matured = Array.from({ length: 40 }, (_, index): Deposit => {
    const endsOn = addDays(first, 30 + index);
    const terms = { rate: 6.5, months: 12, amount: rupees(25_000 * (index + 1)), instalment: 0, endsOn, paysTo: '' };
    return { number: `00311${customer.id}${index + 10}`, product: 'fixed', openedOn: addMonths(endsOn, -12), terms };
  });
  return [...own, ...matured];
}

/** Nothing for a deposit that did not run in that year. Interest up to the last quarter's end counts as paid. */
function depositRow(context: Context, deposit: Deposit, [first, last]: Year): DepositInterestRow[] {
  const { number, product, openedOn, closedOn, terms } = deposit;
  if (!terms) return [];
  const { rate, months, amount, instalment, endsOn } = terms;
  const [from, to] = [max([first, openedOn]), min([addDays(last, 1), closedOn ?? endsOn, context.now()])];
  if (from > to) return [];
  const instalments = Math.min(months, differenceInMonths(startOfDay(to), openedOn) + 1); // until the day before
  const paidIn = product === 'fixed' ? amount : instalment * instalments;
  const earning = product === 'fixed' ? paidIn : paidIn / 2; // a recurring deposit grows month by month
  const interest = (from: Date, to: Date) =>
    Math.round((earning * rate * Math.max(0, differenceInCalendarDays(to, from))) / 36_500);
  const paid = interest(from, min([to, startOfQuarter(context.now())]));
  return [
    {
      CUSTOMER_NAME: context.customer.name,
      FROM_DATE: isoMidnight(first),
      UPTO_DATE: isoMidnight(last),
      GLCODE: products[product].code,
      NEW_AC_NUMBER: number,
      SUB_AC_NUMBER: 1,
      DEPO_AMT: toRupees(paidIn),
      DEPOSIT_DATE: isoMidnight(openedOn),
      INTEREST_RATE: rate,
      MAT_AMT: balanceText(earningsOf(terms, openedOn).maturity),
      MATURITY_DATE: isoMidnight(endsOn),
      PAYABLE_AMT: toRupees(paid),
      ACCRUED_INT: String(toRupees(interest(from, to) - paid)),
      PERIOD_DAYS: differenceInCalendarDays(endsOn, addMonths(openedOn, months)),
      PERIOD_MONTHS: months % 12,
      PERIOD_YEARS: Math.floor(months / 12),
    },
  ];
}

function loanRow(
  { number, product, customer, openedOn, balance, terms }: Account,
  [first, last]: Year,
): LoanInterestRow[] {
  if (product !== 'loan' || !terms) return refuse('This is no loan account.');
  const months = differenceInMonths(min([addDays(last, 1), terms.endsOn]), max([first, openedOn]));
  if (months <= 0) return [];
  const total = terms.instalment * months;
  const interest = monthlyInterest(-balance, terms.rate) * months;
  return [
    {
      GLTITLE: products.loan.name,
      FROMDT: isoMidnight(first),
      TODT: isoMidnight(last),
      ACCOUNT_NAME: customer!.name,
      NEW_AC_NUMBER: number,
      SANCTION_AMOUNT: toRupees(terms.amount),
      INTEREST_RATE: terms.rate,
      ADDRESS: `${customer!.address}, ${customer!.city} ${customer!.pincode}`,
      INSTAMT: String(toRupees(total)),
      INTEREST_COMPONENT: toRupees(interest),
      PRICIPLE_COMPONENT: toRupees(total - interest),
    },
  ];
}
