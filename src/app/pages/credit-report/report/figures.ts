// What the six explained sections work out from the report's accounts.
import { differenceInMonths } from 'date-fns';
import type { BureauAccount } from '#contract';
import { readDate } from '../../../core/format/dates';
import { paiseOf } from '../../../core/format/money';
import { isCard, isOpen, toArray } from '../bureau-report';

const sum = (figures: number[]) => figures.reduce((total, figure) => total + figure, 0);
const monthsOf = (account: BureauAccount) => toArray(account.History48Months);

export const delaysOf = (account: BureauAccount): number =>
  monthsOf(account).filter(({ PaymentStatus }) => PaymentStatus !== '000' && PaymentStatus !== 'STD').length;

/** In hundredths of a percent, so that sums are exact. Nothing for a card without a usable balance or limit. */
function usedOf({ Balance, CreditLimit }: BureauAccount): number | undefined {
  const [balance, limit] = [paiseOf(Balance), paiseOf(CreditLimit)];
  if (balance === undefined || !limit || limit < 0n) return undefined;
  const half = balance < 0n ? -limit : limit;
  return Number((balance * 20_000n + half) / (2n * limit));
}

const isHigh = (hundredths: number) => hundredths >= 5000;

/** "25 (low)" */
export function utilizationOf(card: BureauAccount): string {
  const used = usedOf(card);
  return used === undefined ? '-' : `${used / 100} ${isHigh(used) ? '(high)' : '(low)'}`;
}

function ageInMonths({ DateOpened }: BureauAccount, now: Date): number | undefined {
  const opened = readDate(DateOpened);
  return opened && Math.max(0, differenceInMonths(now, opened));
}

/** "3Y,7M" */
export function accountAgeOf(account: BureauAccount, now: Date): string {
  const months = ageInMonths(account, now);
  return months === undefined ? '-' : `${Math.floor(months / 12)}Y,${months % 12}M`;
}

export function figuresOf(accounts: BureauAccount[], now: Date) {
  const open = accounts.filter(isOpen);
  const openCards = open.filter(isCard);
  const noOfCreditCard = accounts.filter(isCard).length;
  const DelayPay = sum(open.map(delaysOf));
  const used = openCards.flatMap((card) => usedOf(card) ?? []);
  const ages = open.flatMap((account) => ageInMonths(account, now) ?? []);
  return {
    noOfTotalAcc: accounts.length,
    noOfCreditCard,
    noofNonCreditCard: accounts.length - noOfCreditCard,
    secureAcc: open.length - openCards.length,
    UnSecuredAcc: openCards.length,
    onTimePay: open.flatMap(monthsOf).length - DelayPay,
    DelayPay,
    lessthan50Score: used.filter((one) => !isHigh(one)).length,
    above50Score: used.filter(isHigh).length,
    avgCUtilize: used.length ? sum(used) / (100 * used.length) : undefined,
    lessthan2yr: ages.filter((months) => months < 24).length,
    above2Yr: ages.filter((months) => months >= 24).length,
  };
}
