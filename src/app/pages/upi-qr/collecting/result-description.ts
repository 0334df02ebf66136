import type { UpiResultDescription } from '#contract';
import { isUnderWay } from '../../../controls/debit/under-way';
import { textOf } from '../../../core/format/texts';

/**
 * How a collection stands. While it is pending, flag "Y" only says that the payer has been asked: a shopkeeper must not
 * take that for his money. A flag that is neither "Y" nor "N" says nothing.
 */
export type Outcome = 'succeeded' | 'failed' | 'waiting' | undefined;

export function outcomeOf(flag: unknown, status: unknown): Outcome {
  if (isUnderWay(textOf(status))) return 'waiting';
  if (flag === 'Y') return 'succeeded';
  return flag === 'N' ? 'failed' : undefined;
}

/** The class that colours a text. */
export const COLOURS = { succeeded: 'credit', failed: 'debit', waiting: 'pending' } as const;

/** Takes the server's description apart. What a short one lacks is undefined. */
export function readDescription(description: UpiResultDescription | undefined, { ignoreCase = false } = {}) {
  const [text = '', RRN, DATE, STATUS_FLAG]: (string | undefined)[] = (description ?? '').split('|');
  const [MERCHANT_NAME, MERCHANT_BUSS, message = '', status, second]: (string | undefined)[] = text.split('-');
  const STATUS = status === '' ? 'Pending' : status;
  const repeated = ignoreCase ? message.toUpperCase() === second?.toUpperCase() : message === second;
  return {
    MERCHANT_NAME,
    MERCHANT_BUSS,
    STATUS,
    STATUS_MESSAGE: !second || repeated ? message : `${message},${second}`,
    RRN,
    DATE,
    STATUS_FLAG,
    outcome: outcomeOf(STATUS_FLAG, STATUS_FLAG === 'N' ? status : STATUS), // a refusal may come without a status
  };
}
