/*
 * A payment is open when nobody has answered in time, and when it is called unfinished or unknown. Of something else
 * the same words mean that no money has moved: an OTP that has timed out, a KYC that is pending.
 */

const anyOf = (...ways: RegExp[]) => new RegExp(ways.map(({ source }) => source).join('|'), 'i');

const UNANSWERED = anyOf(
  /timed?[ -]?out/,
  /no (response|reply)|(failed to|properly) respond/,
  /(not|unable to) (respond|(get|receive|fetch) (a |any |the )?(response|reply))/,
  /response (not received|received too late|(is )?awaited)|debited but/,
  /(check|confirm|determine|verify) (the |your )?(transaction|txn|payment) status/,
);
/** The customer was too slow with his OTP, or had to log in again. */
const TOO_SLOW =
  /(otp|password|pin|session|log-?in)( (has|is|was|been|already|entry|verification|validation))* timed?[ -]?out/gi;

const UNFINISHED = anyOf(
  /pending|initiated|submitted|queued|await|deemed|(under )?reconcil/,
  /in[ -]pro(cess|gress)|under process|being processed|processing/,
  /(status|outcome)(:| is| was)? (unknown|not (known|available|confirmed)|could not be|can ?not be)/,
  /unknown (transaction |txn |payment )?(status|outcome)/,
  /^open$/,
);
const PAYMENT = /transaction|txn|payment|transfer|request|debited/i;
const REFUSED = /not\b|unable|declin|fail|reject|cancel/i;

const isUnanswered = (text: string): boolean => UNANSWERED.test(text.replace(TOO_SLOW, ''));

/** Whether the status of a payment says that it is open. */
export const isUnderWay = (status: string): boolean => isUnanswered(status) || UNFINISHED.test(status.trim());

/** Whether the reason of a refusal says so. Before "pending" stands what is pending: the payment, or nothing. */
export function callsPaymentPending(reason: string): boolean {
  if (isUnanswered(reason)) return true;
  const text = reason.trim();
  const at = text.search(UNFINISHED);
  const before = text.slice(0, Math.max(at, 0));
  return at >= 0 && (/^\W*(status\W*)?$/i.test(before) || (PAYMENT.test(before) && !REFUSED.test(before)));
}
