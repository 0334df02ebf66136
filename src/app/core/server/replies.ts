/*
 * How to judge a reply. `is…` answers yes or no, `require…` throws the bank's reason for `action` to show, and
 * `…OrNone` stays silent.
 *
 *   the reply                                   use               when it is refused
 *   a list                                      requireRows       throws; THE DEFAULT
 *   a list that the customer did not ask for    rowsOrNone        gives no rows
 *   fields beside `msg`                         requireSuccess    throws
 *   a first row with `RESPONSE_CODE`            requireApproved   throws
 *   `Po_Error`                                  requireNoError    throws
 *   where the page has its own answer           isSuccess, isApproved
 */
import type { ApiResponse, BankRow, OtpReply } from '#contract';
import { BankError, refusal } from './bank-error';

/** Whether the reply says "SUCCESS", in whatever case. */
export const isSuccess = (reply: ApiResponse): boolean => reply.msg?.toUpperCase() === 'SUCCESS';

/** The rows of a successful reply, possibly none. */
export function rowsOrNone<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  return isSuccess(reply) ? (reply.cursor1 ?? []) : [];
}

/** The server has taken the request, but its reply does not say "SUCCESS". */
export class NoSuccess extends BankError {}

/** The rows of a reply that says "SUCCESS", possibly none; any other reply is thrown. */
export function requireRows<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  if (!isSuccess(reply)) throw new NoSuccess(refusal(reply).message);
  return reply.cursor1 ?? [];
}

/** Whether the core banking system has done what was asked. */
export const isApproved = (row: Partial<BankRow> | undefined): boolean => row?.RESPONSE_CODE === '00';

/** The reply, when it says "SUCCESS"; else it is thrown. */
export function requireSuccess<R extends ApiResponse>(reply: R): R {
  if (!isSuccess(reply)) throw refusal(reply);
  return reply;
}

/**
 * The first row, when the core banking system has done what was asked. Else its reason is thrown; where it gives none,
 * nothing comes back.
 */
export function requireApproved<Row extends Partial<BankRow>>({ cursor1 }: { cursor1?: Row[] }): Row | undefined {
  const row = cursor1?.[0];
  if (isApproved(row)) return row;
  if (row?.RESPONSE_MESSAGE) throw new BankError(row.RESPONSE_MESSAGE);
  return undefined;
}

/** A reply with `code` 1 may still be a refusal, in `Po_Error` or in another `msg` than "SUCCESS": it is thrown. */
export function requireNoError(reply: OtpReply): void {
  if (reply.Po_Error) throw new BankError(reply.Po_Error);
  if (reply.msg && !isSuccess(reply)) throw refusal(reply);
}
