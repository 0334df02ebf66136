/** Nobody has answered, so nobody knows. */
const UNANSWERED = /no (response|reply)|not respond|response not received|response received too late|timed?[ -]?out/i;
/** The customer was too slow with his OTP, or had to log in again: nothing was asked for. */
const TOO_SLOW =
  /(otp|password|pin|session|log-?in)( (has|is|was|been|already|entry|verification|validation))* timed?[ -]?out/gi;
const UNDER_WAY =
  /(pending|initiated|await|deemed|in[ -]process|under process|being processed|processing|in[ -]progress|^open$)/i;
const PAYMENT = /transaction|txn|payment|transfer|request|debited/i;
const REFUSED = /not\b|unable|declin|fail|reject|cancel/i;

const isUnanswered = (text: string): boolean => UNANSWERED.test(text.replace(TOO_SLOW, ''));

/** Whether the status of a payment says that it is neither made nor refused yet. */
export const isUnderWay = (status: string): boolean => isUnanswered(status) || UNDER_WAY.test(status.trim());

/**
 * Whether the reason of a refusal says so of the payment itself, which may then have been made all the same. What stands
 * before "pending" decides: nothing, or the payment. "Your KYC is pending" only refuses.
 */
export function callsPaymentPending(reason: string): boolean {
  if (isUnanswered(reason)) return true;
  const [before, underWay] = reason.trim().split(UNDER_WAY);
  if (!underWay) return false;
  return /^\W*$/.test(before) || (PAYMENT.test(before) && !REFUSED.test(before));
}
