import { addMonths, differenceInDays, startOfMonth, startOfQuarter } from 'date-fns';
import type { Context } from './context.ts';
import type { Account, Payouts, Terms } from './ledger.ts';
import type { Paise } from './money.ts';
import { decline } from './refusals.ts';

/** Per cent a year that an early closing costs. */
const penaltyRate = 1;

const payoutsOf = ({ instalment, scheme }: Terms): Payouts => (instalment ? 0 : (scheme?.payouts ?? 4));

export interface Earnings {
  /** What is paid at the end. */
  maturity: Paise;
  /** Over the whole period. */
  interest: Paise;
  /** What is paid out each month or quarter. */
  periodic: Paise;
}

/**
 * What a deposit earns when it runs to its end. Interest that is not paid out is compounded each quarter, in a
 * recurring deposit for each instalment by itself. Months beyond the last whole quarter earn simple interest, and so
 * do days, at 365 to the year.
 */
export function earningsOf(terms: Terms, openedOn: Date): Earnings {
  const { amount, instalment, months, rate, endsOn } = terms;
  const quarterly = 1 + rate / 400;
  if (instalment) {
    const grown = Array.from({ length: months }, (_, month) => instalment * quarterly ** ((month + 1) / 3));
    const maturity = Math.round(grown.reduce((sum, value) => sum + value, 0));
    return { maturity, interest: maturity - instalment * months, periodic: 0 };
  }
  const days = differenceInDays(endsOn, addMonths(openedOn, months));
  const simple = (wholeMonths: number): number => (rate / 100) * (wholeMonths / 12 + days / 365);
  const payouts = payoutsOf(terms);
  if (payouts) {
    const interest = Math.round(amount * simple(months));
    return { maturity: amount, interest, periodic: Math.min(interest, Math.round((amount * rate) / 100 / payouts)) };
  }
  const maturity = Math.round(amount * quarterly ** Math.floor(months / 3) * (1 + simple(months % 3)));
  return { maturity, interest: maturity - amount, periodic: 0 };
}

export interface Payout {
  /** Not paid yet. */
  interest: Paise;
  penalty: Paise;
  payable: Paise;
}

/** What a deposit gives when it is closed today. Some have paid out the interest of the past months or quarters. */
export function payoutOf({ balance, product, openedOn, terms }: Account, now: Date): Payout {
  const lastPayout = { 0: openedOn, 4: startOfQuarter(now), 12: startOfMonth(now) }[payoutsOf(terms!)];
  const unpaidSince = lastPayout > openedOn ? lastPayout : openedOn;
  const average = product === 'fixed' ? balance : balance / 2; // a recurring deposit has grown month by month
  const yearly = (rate: number, since: Date): Paise =>
    Math.round((average * rate * differenceInDays(now, since)) / 36_500);
  const interest = yearly(terms!.rate, unpaidSince);
  const penalty = yearly(penaltyRate, openedOn);
  return { interest, penalty, payable: balance + interest - penalty };
}

/** Pays a deposit out and closes it. */
export function closeDeposit(context: Context, deposit: Account, to: Account, reference: string): void {
  if (deposit.closedOn) decline('This deposit is closed already.', '14');
  const { ledger } = context.bank;
  const { balance } = deposit;
  const { payable } = payoutOf(deposit, context.now());
  ledger.post({
    narration: `DEPOSIT ${deposit.number} CLOSED`,
    reference,
    legs: [[deposit, -balance], [to, payable], [ledger.own.income, balance - payable]], // prettier-ignore
  });
  deposit.closedOn = context.now();
}
