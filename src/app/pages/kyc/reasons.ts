import type { ApiResponse } from '#contract';
import { isSuccess } from '../../core/server/replies';
import { textOf } from '../../core/texts';

/** The `msg` of a reply that is a refusal. A refusal never reads "SUCCESS" or nothing: then the other text shows. */
export const reasonOf = (reply: ApiResponse, otherwise: string): string =>
  (!isSuccess(reply) && textOf(reply.msg).trim()) || otherwise;

/** The same for the message of a refusing row; empty when it gives no reason. */
export const rowReasonOf = (row: { RESPONSE_MESSAGE?: unknown } | undefined): string =>
  reasonOf({ code: 1, msg: textOf(row?.RESPONSE_MESSAGE) }, '');

/** Whether a row has a response code, and it is not "00". */
export const isRefusing = (row: { RESPONSE_CODE?: unknown } | undefined): boolean =>
  !['', '00'].includes(textOf(row?.RESPONSE_CODE));
