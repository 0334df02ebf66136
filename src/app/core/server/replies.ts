import type { ApiResponse, BankRow } from '#contract';
import { refusal } from './bank-error';

/** Whether the reply says "SUCCESS", in whatever case. */
export const isSuccess = (reply: ApiResponse): boolean => reply.msg?.toUpperCase() === 'SUCCESS';

/** The rows of a successful reply, possibly none. */
export function rowsOf<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  return isSuccess(reply) ? (reply.cursor1 ?? []) : [];
}

/** The same where the customer is to read why there are none: a reply that says anything else is thrown. */
export function checkedRows<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  if (!isSuccess(reply)) throw refusal(reply);
  return reply.cursor1 ?? [];
}

/** Whether the core banking system has done what was asked. */
export const bankOk = (row: Partial<BankRow> | undefined): boolean => row?.RESPONSE_CODE === '00';
