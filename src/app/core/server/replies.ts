import type { ApiResponse, BankRow, OtpReply } from '#contract';
import { BankError, refusal } from './bank-error';

/** Whether the reply says "SUCCESS", in whatever case. */
export const isSuccess = (reply: ApiResponse): boolean => reply.msg?.toUpperCase() === 'SUCCESS';

/** The rows of a successful reply, possibly none. */
export function rowsOf<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  return isSuccess(reply) ? (reply.cursor1 ?? []) : [];
}

/** The server has taken the request, but its reply does not say "SUCCESS". */
export class NoSuccess extends BankError {}

/** The same where the customer is to read why there are none: a reply that says anything else is thrown. */
export function checkedRows<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  if (!isSuccess(reply)) throw new NoSuccess(refusal(reply).message);
  return reply.cursor1 ?? [];
}

/** Whether the core banking system has done what was asked. */
export const bankOk = (row: Partial<BankRow> | undefined): boolean => row?.RESPONSE_CODE === '00';

/** The reply, when it says "SUCCESS"; else it is thrown. */
export function succeeded<R extends ApiResponse>(reply: R): R {
  if (!isSuccess(reply)) throw refusal(reply);
  return reply;
}

/**
 * The first row, when the core banking system has done what was asked. Else its reason is thrown; where it gives none,
 * nothing comes back.
 */
export function approved<Row extends Partial<BankRow>>({ cursor1 }: { cursor1?: Row[] }): Row | undefined {
  const row = cursor1?.[0];
  if (bankOk(row)) return row;
  if (row?.RESPONSE_MESSAGE) throw new BankError(row.RESPONSE_MESSAGE);
  return undefined;
}

/** A reply with `code` 1 may still be a refusal, in `Po_Error` or in another `msg` than "SUCCESS": it is thrown. */
export function checkDone(reply: OtpReply): void {
  if (reply.Po_Error) throw new BankError(reply.Po_Error);
  if (reply.msg && !isSuccess(reply)) throw refusal(reply);
}
