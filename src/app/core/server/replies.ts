import type { ApiResponse, BankRow } from '#contract';

/** Whether the reply says "SUCCESS", in whatever case. */
export const isSuccess = (reply: ApiResponse): boolean => reply.msg?.toUpperCase() === 'SUCCESS';

/** The rows of a successful reply, possibly none. */
export function rowsOf<Row>(reply: ApiResponse & { cursor1?: Row[] }): Row[] {
  return isSuccess(reply) ? (reply.cursor1 ?? []) : [];
}

/** Whether the core banking system has done what was asked. */
export const bankOk = (row: Partial<BankRow> | undefined): boolean => row?.RESPONSE_CODE === '00';
