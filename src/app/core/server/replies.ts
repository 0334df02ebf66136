/*
 * How to judge a reply. `code` 1 is not yet a success, but `ask` has thrown a reply that refuses in `Po_Error` or in its
 * only row. What is left depends on how the operation tells its success:
 *
 *   by                                          use                  when it is refused
 *   `msg` "SUCCESS"; THE DEFAULT                requireSuccess       throws
 *   the same, with a list                       requireRecords       throws
 *   the same, with past transactions            requireTransactions  throws
 *   the same, with one record, or none          requireRecord        throws
 *   the same, with a record that must be there  requireFirstRow      throws
 *   a list beside any sentence in `msg`         rowsOrReason         throws the sentence if there are no rows
 *   "00" in its first row                       requireApproved      throws its reason; without one gives nothing
 *   nothing more: `msg` is "OTP verified."      –
 *
 * `noneIfSaidSo` turns the refusal "No Record Found" into no rows, and `requireSome` refuses an empty list. Where the
 * page has its own answer: `isRefused`, `isApproved`, `isRefusing`, `reasonAmong`, `saysNoRecord`.
 */
import type { ApiResponse, BankRow, OtpReply } from '#contract';
import { textOf } from '../format/texts';
import { ApiErrorCode, BankError, CONTACT, UNAVAILABLE } from './bank-error';

/** The server has taken the request, but its reply refuses. */
export class NoSuccess extends BankError {}

/** What fields say that have no reason to give: nothing, a code of zeros, or "SUCCESS". */
const NO_REASON = /^(0*|success)$/i;

/**
 * The first of these fields that gives a reason, or no text when none does. "SUCCESS" is no reason: a reply often says
 * it of the request's way to the bank while its row or its provider refuses.
 */
export const reasonAmong = (...fields: unknown[]): string =>
  fields.map((field) => textOf(field).trim()).find((text) => !NO_REASON.test(text)) ?? '';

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

/** In whatever case, and with whatever blanks a database column adds. */
const saysSuccess = (text: unknown): boolean => textOf(text).trim().toUpperCase() === 'SUCCESS';

export const isSuccess = (reply: ApiResponse): boolean => saysSuccess(reply.msg);

/** Whether its `msg` says anything but "SUCCESS". A reply without a `msg`, or with a blank one, is no refusal. */
export const isRefused = (reply: ApiResponse): boolean => !!reply.msg && /\S/.test(reply.msg) && !isSuccess(reply);

const RECORDS = /(data|entry|entries|(record|transaction)(s|\(s\))?)/.source;
const ASKED_FOR = /(for|in) (the |this )?(given |selected )?(account|customer|period|(date )?range|dates?)/.source;
const NO_RECORD = new RegExp(
  `^\\W*(no ((more|further|pending) )?${RECORDS}( found| available| exists?)?|${RECORDS} not (found|available))( ${ASKED_FOR})?\\W*$`,
  'i',
);

/**
 * Whether a refusal only says that there is nothing to give. The whole text must say so: "No response from CBS,
 * transaction timed out" is a failure.
 */
export const saysNoRecord = (reason: unknown): boolean => NO_RECORD.test(textOf(reason));

/** Whether a text only says that something was found or done, as banks put it beside every list, even an empty one. */
export const saysFound = (text: unknown): boolean =>
  /^\W*(?!not? )\w+ (found|fetched|processed|queued|sent)( successfully)?\W*$/i.test(textOf(text));

/** For the `catch` of a list: no rows where the refusal only says that there are none. Any other failure is thrown. */
export function noneIfSaidSo(error: unknown): never[] {
  if (error instanceof BankError && saysNoRecord(error.message)) return [];
  throw error;
}

/** For the `catch` of what a page asks by itself: a reply that refuses gives nothing. Any other failure is thrown. */
export function ignoreNoSuccess(error: unknown): undefined {
  if (!(error instanceof NoSuccess)) throw error;
}

/** The reply, unless its `msg` refuses: that is thrown. */
export function requireSuccess<R extends ApiResponse>(reply: R): R {
  if (isRefused(reply)) throw refusal(reply);
  return reply;
}

/** The rows of a successful reply, possibly none. */
export const requireRecords = <Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] =>
  requireSuccess(reply).cursor1 ?? [];

/** The only record of a successful reply, if there is one. */
export const requireRecord = <Row>(reply: ApiResponse & { cursor1?: Row[] }): Row | undefined =>
  requireRecords(reply).at(0);

/** The first row of a successful reply. That there is none is thrown. */
export function requireFirstRow<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row {
  const row = requireRecord(reply);
  if (!row) throw refusalAmong();
  return row;
}

/** The rows, whatever `msg` says beside them. Without any, it may tell why: that is thrown. */
export function rowsOrReason<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  const rows = reply.cursor1 ?? [];
  return rows.length || saysFound(reply.msg) ? rows : requireRecords(reply);
}

/** The rows. That there are none is thrown, in these words. */
export function requireSome<Row>(rows: Row[], none: string): Row[] {
  if (!rows.length) throw new BankError(none);
  return rows;
}

/** Without the blanks that a database column adds. */
const codeOf = (row: object | null | undefined): string =>
  textOf((row as Partial<BankRow> | undefined)?.RESPONSE_CODE).trim();

/** Whether the core banking system has done what was asked. */
export const isApproved = (row: object | null | undefined): boolean => codeOf(row) === '00';

/**
 * Whether a row has an error code. Zeros, however many, are none, nor is any code beside "SUCCESS". Ask this only where
 * one record is expected: in a list of past transactions a code may be data.
 */
export const isRefusing = (row: object | null | undefined): boolean =>
  !/^0*$/.test(codeOf(row)) && !saysSuccess((row as Partial<BankRow>).RESPONSE_MESSAGE);

/** Whether a sentence speaks of success: "Transaction successful", but not "Not successful". */
export const soundsSuccessful = (text: unknown): boolean => /^(?!.*not\b).*\b(success|approved)/i.test(textOf(text));

const refusalIn = (row: object | null | undefined) => refusalAmong((row as Partial<BankRow>)?.RESPONSE_MESSAGE);

/** The row as it is, even a missing one; a refusing one is thrown. */
export function requireNoRefusal<Row extends object | null | undefined>(row: Row): Row {
  if (isRefusing(row)) throw refusalIn(row);
  return row;
}

/**
 * The reply, unless it refuses in `Po_Error` or in its only row: that is thrown. Its `msg` may say anything. A refusal
 * comes alone: among more rows a code belongs to the record.
 */
export function requireNoError<R extends ApiResponse>(reply: R): R {
  const { Po_Error, cursor1 } = reply as Pick<OtpReply, 'Po_Error'> & { cursor1?: object[] };
  if (reasonAmong(Po_Error)) throw refusalAmong(Po_Error);
  if (cursor1?.length === 1) requireNoRefusal(cursor1[0]);
  return reply;
}

/** Whether a row holds nothing but the bank's response. */
const isBare = (row: object): boolean =>
  Object.entries(row).every(([name, value]) => name.startsWith('RESPONSE_') || !textOf(value).trim());

/**
 * The rows of past transactions, whose response code may be data: ask for them with `judgesItself`. Instead of a list the
 * bank may send one row that refuses: it has an error code and lacks `field`, which every transaction has, or it holds
 * nothing but a reason. That is thrown. A single row that is blank, or only speaks of success, means that there are none.
 */
export function requireTransactions<Row extends object>(
  reply: ApiResponse & { cursor1: Row[] },
  field: keyof Row,
): Row[] {
  if (!reply.cursor1[0]?.[field]) requireNoError(reply);
  const rows = requireRecords(reply);
  if (rows.length !== 1 || !isBare(rows[0])) return rows;
  const reason = reasonAmong((rows[0] as Partial<BankRow>).RESPONSE_MESSAGE);
  if (reason && !soundsSuccessful(reason)) throw refusalAmong(reason);
  return [];
}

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
