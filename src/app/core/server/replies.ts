/*
 * How to judge a reply. `is…` answers yes or no, `require…` throws the bank's reason for `action` to show, and
 * `…OrNone` stays silent.
 *
 *   the reply                                   use               when it is refused
 *   a list                                      requireRows       throws; THE DEFAULT
 *   a list whose rows are records               requireRecords    throws, also for a first row that refuses
 *   a list that says when it is empty           noneIfSaidSo      gives no rows for "No Record Found", else throws
 *   a list that the customer did not ask for    rowsOrNone        gives no rows
 *   fields beside `msg`                         requireSuccess    throws
 *   a first row with `RESPONSE_CODE`            requireApproved   throws
 *   rows of which there must be some            requireSome       throws, in the words of the page
 *   one record, or none                         requireRecord     throws
 *   one record that must be there               requireFirstRow   throws
 *   a row that need not have a code             requireNoRefusal  throws
 *   `Po_Error`                                  requireNoError    throws; within a `saving`, `ask` has done it
 *   the same, where `msg` may be any sentence   requireDone       throws
 *   where the page has its own answer           isSuccess, isApproved, isRefusing, reasonAmong, saysNoRecord
 */
import type { ApiResponse, BankRow, OtpReply } from '#contract';
import { textOf } from '../format/texts';
import { ApiErrorCode, BankError, CONTACT, UNAVAILABLE } from './bank-error';

/** The server has taken the request, but its reply refuses. */
export class NoSuccess extends BankError {}

/**
 * The first of these fields that gives a reason, or no text when none does. "SUCCESS" is no reason: a reply often says
 * it of the request's way to the bank while its row or its provider refuses.
 */
export const reasonAmong = (...fields: unknown[]): string =>
  fields.map((field) => textOf(field).trim()).find((text) => text && text.toUpperCase() !== 'SUCCESS') ?? '';

/** A refusal with the first reason among these fields. Without one, the customer is asked to contact the bank. */
export const refusalAmong = (...fields: unknown[]): NoSuccess => new NoSuccess(reasonAmong(...fields) || CONTACT);

/** A reply that the bank gave but that is no success. */
export function refusal(reply: { msg?: unknown }): NoSuccess {
  const reason = reasonAmong(reply?.msg);
  return new NoSuccess(ApiErrorCode[reason] ?? (reason || UNAVAILABLE));
}

/** A reply whose `code` is not 1. Only one with a code and a reason in words is a clear refusal. */
export function unaccepted(reply: { code?: unknown; msg?: unknown } | null): BankError {
  const hasReason = typeof reply?.msg === 'string' && reasonAmong(reply.msg);
  return hasReason ? new BankError(refusal(reply).message, reply.code != null) : new BankError(UNAVAILABLE, false);
}

/** A request that ended with an HTTP error, or without any reply (`status` 0). */
export function failure(status: number, body: unknown): BankError {
  const answered = status > 0 && status < 500 && status !== 408;
  let reply: unknown = body;
  if (typeof body === 'string') {
    try {
      reply = JSON.parse(body);
    } catch {
      return new BankError(UNAVAILABLE, false);
    }
  }
  // The verification proxy hands on its service's refusal as a JSON string; its callers look for it with the quotes.
  if (typeof reply === 'string' && reasonAmong(reply)) return new BankError(String(body).trim(), false);
  if (status === 0 || !reply || typeof reply !== 'object') return new BankError(UNAVAILABLE, false);
  const { message, msg } = reply as { message?: unknown; msg?: unknown };
  const said = message || msg;
  if (!said) {
    const tellsMore = Object.values(reply).some((value) => typeof value === 'string' && value.trim());
    return new BankError(typeof body === 'string' && tellsMore ? body : UNAVAILABLE, false);
  }
  if (typeof said !== 'string') return new BankError(CONTACT, answered);
  const reason = reasonAmong(message, msg);
  return reason ? new BankError(reason, answered) : new BankError(UNAVAILABLE, false);
}

/** Whether the reply says "SUCCESS", in whatever case, and with whatever blanks a database column adds. */
export const isSuccess = (reply: ApiResponse): boolean => textOf(reply.msg).trim().toUpperCase() === 'SUCCESS';

const RECORDS = /(data|(record|transaction)(s|\(s\))?)/.source;
const ASKED_FOR = /(for|in) (the |this )?(given |selected )?(account|customer|period|(date )?range|dates?)/.source;
const NO_RECORD = new RegExp(
  `^\\W*(no (more )?${RECORDS}( found| available| exists?)?|${RECORDS} not (found|available))( ${ASKED_FOR})?\\W*$`,
  'i',
);

/**
 * Whether a refusal only says that there is nothing to give. The whole text must say so: "No response from CBS,
 * transaction timed out" is a failure.
 */
export const saysNoRecord = (reason: unknown): boolean => NO_RECORD.test(textOf(reason));

/** For the `catch` of a list: no rows where the refusal only says that there are none. Any other failure is thrown. */
export function noneIfSaidSo(error: unknown): never[] {
  if (error instanceof BankError && saysNoRecord(error.message)) return [];
  throw error;
}

/** The rows of a successful reply, possibly none. */
export function rowsOrNone<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  return isSuccess(reply) ? (reply.cursor1 ?? []) : [];
}

/** The rows of a reply that says "SUCCESS", possibly none; any other reply is thrown. */
export function requireRows<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  if (!isSuccess(reply)) throw refusal(reply);
  return reply.cursor1 ?? [];
}

/** Without the blanks that a database column adds. */
const codeOf = (row: object | null | undefined): string =>
  textOf((row as Partial<BankRow> | undefined)?.RESPONSE_CODE).trim();

/** Whether the core banking system has done what was asked. */
export const isApproved = (row: object | null | undefined): boolean => codeOf(row) === '00';

/**
 * Whether a row has a response code, and it is not "00". Ask this only where one record is expected: in a list of past
 * transactions a code may be data.
 */
export const isRefusing = (row: object | null | undefined): boolean => !['', '00'].includes(codeOf(row));

const refusalIn = (row: object | null | undefined) => refusalAmong((row as Partial<BankRow>)?.RESPONSE_MESSAGE);

/** The row as it is, even a missing one; a refusing one is thrown. */
export function requireNoRefusal<Row extends object | null | undefined>(row: Row): Row {
  if (isRefusing(row)) throw refusalIn(row);
  return row;
}

/** The record of a reply that says "SUCCESS", if it has one. Any other reply, and a refusing row, is thrown. */
export const requireRecord = <Row extends object>(reply: ApiResponse & { cursor1?: Row[] }): Row | undefined =>
  requireNoRefusal(requireRows(reply).at(0));

/** The same for a list: its rows, possibly none. Not for past transactions, whose response code may be data. */
export function requireRecords<Row extends object>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  requireRecord(reply);
  return reply.cursor1 ?? [];
}

/** The rows. That there are none is thrown, in these words. */
export function requireSome<Row>(rows: Row[], none: string): Row[] {
  if (!rows.length) throw new BankError(none);
  return rows;
}

/** The first row of a reply that must have one. No row, or a refusing one, is thrown. */
export function requireFirstRow<Row extends object>(reply: ApiResponse & { cursor1?: Row[] }): Row {
  const [row] = requireRows(reply);
  if (!row || isRefusing(row)) throw refusalIn(row);
  return row;
}

/** The reply, when it says "SUCCESS" and its first row, if any, refuses nothing; else it is thrown. */
export function requireSuccess<R extends ApiResponse>(reply: R): R {
  if (!isSuccess(reply)) throw refusal(reply);
  requireNoRefusal(rowIn(reply));
  return reply;
}

const rowIn = (reply: object) => (reply as { cursor1?: object[] | null }).cursor1?.[0];

/**
 * The first row, when the core banking system has done what was asked. Else its reason is thrown; where it gives none,
 * nothing comes back.
 */
export function requireApproved<Row extends Partial<BankRow>>({ cursor1 }: { cursor1?: Row[] }): Row | undefined {
  const row = cursor1?.[0];
  if (isApproved(row)) return row;
  if (row?.RESPONSE_MESSAGE) throw refusalIn(row);
  return undefined;
}

/** The reply, unless it refuses in `Po_Error` or in its first row: that is thrown. Its `msg` may say anything. */
export function requireDone<R extends ApiResponse>(reply: R & Pick<OtpReply, 'Po_Error'>): R {
  if (reply.Po_Error) throw refusalAmong(reply.Po_Error);
  requireNoRefusal(rowIn(reply));
  return reply;
}

/** The same where another `msg` than "SUCCESS" refuses too. A reply that says nothing is no refusal. */
export function requireNoError<R extends ApiResponse>(reply: R & Pick<OtpReply, 'Po_Error'>): R {
  if (reply.msg && !reply.Po_Error) requireSuccess(reply);
  return requireDone(reply);
}
