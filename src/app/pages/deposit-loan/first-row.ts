import type { BankRow, RowsResponse } from '#contract';
import { reasonOf } from '../../controls/debit/authorisation';
import { isApproved, NoSuccess, requireRows } from '../../core/server/replies';

/** The first row of a reply that must have one. No row, or one with a refusing response code, is thrown. */
export function requireFirstRow<Row extends object>(reply: RowsResponse<Row>): Row {
  const [row] = requireRows(reply);
  const answer = row as BankRow | undefined;
  if (!answer || (answer.RESPONSE_CODE && !isApproved(answer))) throw new NoSuccess(reasonOf(answer));
  return row;
}
