/** Nobody has answered, so nobody knows. An OTP or a session that has timed out was only too late. */
const UNANSWERED = /no response|(?<!\b(otp|session)( has| is)? )timed?[ -]?out/i;
const UNDER_WAY = /(pending|initiated|await|in process|under process|being processed|processing|in progress|^open$)/i;
const PAYMENT = /transaction|txn|payment|transfer|request|debited/i;
const REFUSED = /not\b|unable|declin|fail|reject|cancel/i;

/** Whether the status of a payment says that it is neither made nor refused yet. */
export const isUnderWay = (status: string): boolean => UNANSWERED.test(status) || UNDER_WAY.test(status.trim());

/**
 * Whether the reason of a refusal says so of the payment itself, which may then have been made all the same. What stands
 * before "pending" decides: nothing, or the payment. "Your KYC is pending" only refuses.
 */
export function callsPaymentPending(reason: string): boolean {
  if (UNANSWERED.test(reason)) return true;
  const [before, underWay] = reason.trim().split(UNDER_WAY);
  if (!underWay) return false;
  return /^\W*$/.test(before) || (PAYMENT.test(before) && !REFUSED.test(before));
}
