import { differenceInDays, startOfQuarter } from 'date-fns';
import type { Context } from './context.ts';
import type { Account } from './ledger.ts';
import type { Paise } from './money.ts';
import { decline } from './refusals.ts';

/** Per cent a year that an early closing costs. */
const penaltyRate = 1;

export interface Payout {
  /** Not paid yet. */
  interest: Paise;
  penalty: Paise;
  payable: Paise;
}

/** What a deposit gives when it is closed today. Fixed ones have paid out the interest of the past quarters. */
export function payoutOf({ balance, product, openedOn, terms }: Account, now: Date): Payout {
  const quarter = startOfQuarter(now);
  const unpaidSince = product === 'fixed' && quarter > openedOn ? quarter : openedOn;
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
