import type { Paise } from './money.ts';

/** What a month costs at this rate, in percent a year. */
export const monthlyInterest = (owed: Paise, rate: number): Paise => Math.round((owed * rate) / 1200);

/** The equal instalment that pays a loan off in this time, interest on the reducing balance included. */
export function instalmentOf(amount: Paise, rate: number, months: number): Paise {
  const monthly = rate / 1200;
  return Math.round((amount * monthly) / (1 - (1 + monthly) ** -months));
}
