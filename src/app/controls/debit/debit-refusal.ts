import { isRefusal } from '../../core/server/bank-error';
import { callsPaymentPending } from './under-way';

/**
 * What the server in front of the core banking system says when it has lost its answer, or its way. A refusal names what
 * is wrong with the account, the payee or the OTP; these name the machinery.
 */
const SERVER_ERRORS = [
  /went wrong|technical|unexpected|server error|socket|exception|network error|fetch failed/i,
  /conn\w* ?reset|connection was (closed|lost)/i,
  /(internal|system|unknown) error|error (has )?occur/i,
  /response(?!.?code|[^.]*:)|failed with status|cannot read propert/i,
  /^ora-[01]/i, // from 20000 on, the bank's own procedures word their refusals
];

/** Whether this reason for a failed debit clearly refuses it. */
export const namesRefusal = (reason: string): boolean =>
  !callsPaymentPending(reason) && !SERVER_ERRORS.some((words) => words.test(reason));

/** Whether a failed debit was clearly refused, so that no money has moved. */
export const refusesDebit = (error: unknown): boolean => isRefusal(error) && namesRefusal(error.message);
