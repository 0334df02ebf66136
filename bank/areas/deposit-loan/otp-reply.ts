import type { BankOtpRow, RowsResponse } from '#contract';
import { rows } from '../../core/operations.ts';

/** Opening and closing tell the OTP's validity under one name only. */
export function depositOtpReply({ OTP_EXPDURATION: _, ...row }: BankOtpRow): RowsResponse<BankOtpRow> {
  return rows([row]);
}
