import type { Context } from './context.ts';
import { lookUp } from './fields.ts';
import type { Forwarded } from './forwarded.ts';
import { breakDown } from './refusals.ts';

/** What a provider does with a consumer, mobile or account number, by its last two digits. All others are paid. */
const outcomes = {
  '91': 'refused',
  /** Refused, and the bank declines the reversal. */
  '92': 'notReversed',
  /** Paid, but answered with HTTP 500. */
  '93': 'paidUnanswered',
  /** Not paid, and answered with HTTP 500. */
  '94': 'unanswered',
  /** The step before the payment is refused. */
  '95': 'stopsEarly',
  /** Paid, but the records fail. */
  '96': 'recordsFail',
  '97': 'noBill',
  '98': 'pending',
} as const;

export type Outcome = (typeof outcomes)[keyof typeof outcomes];

/** Of a UPI address only the name before the "@" counts. */
export const outcomeOf = (number: string): Outcome | undefined => lookUp(outcomes, number.split('@')[0]!.slice(-2));

/** Pays the provider unless the outcome says otherwise. False is a refusal, which each provider words in its own way. */
export function payProvider({ bank }: Context, item: Forwarded, outcome: Outcome | undefined): boolean {
  item.outcome = outcome;
  if (outcome === 'refused' || outcome === 'notReversed') return false;
  if (outcome === 'unanswered') breakDown();
  bank.forwarded.pay(item);
  if (outcome === 'paidUnanswered') breakDown();
  return true;
}
