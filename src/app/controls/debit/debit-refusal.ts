import { isRefusal } from '../../core/server/bank-error';
import { callsPaymentPending } from './under-way';

/** These refuse, whatever machinery the sentence also names: "Transaction declined due to technical reasons". */
const REFUSALS =
  /declined|rejected|insufficient|(invalid|incorrect|wrong|expired) (otp|t?pin)\b|otp (has |is )?expired|frozen|freeze|blocked|maintenance/i;
/** What only might be: "If the amount was debited and the transaction declined, it will be refunded." */
const SUPPOSED = /\b(if|in case)\b.*/i;

/**
 * What the server in front of the core banking system says when it has lost its answer, or its way. A refusal names what
 * is wrong with the account, the payee or the OTP; these name the machinery.
 */
const SERVER_ERRORS = [
  /went wrong|technical|unexpected|server.error|socket|exception|network error|fetch failed|bad.gateway/i,
  /conn\w* ?reset|connection was (closed|lost|forcibly)|(task|operation) was (canceled|aborted)/i,
  /(internal|system|unknown).error|error.*occur|object reference|cannot read propert/i,
  /(http|invalid|null|empty) response|response(?!.?code|[^.]*:)|failed with status/i,
  /^(?!.*ora-2).*ora-[01]/i, // from 20000 on, the bank's own procedures word their refusals
];

/** Whether this reason for a failed debit clearly refuses it. */
export const namesRefusal = (reason: string): boolean =>
  !callsPaymentPending(reason) &&
  (REFUSALS.test(reason.replace(SUPPOSED, '')) || !SERVER_ERRORS.some((words) => words.test(reason)));

/** Whether a failed debit was clearly refused, so that no money has moved. */
export const refusesDebit = (error: unknown): boolean => isRefusal(error) && namesRefusal(error.message);
