import type {
  AccountRecord,
  AccountStatementRequest,
  BankRow,
  EmailStatementRequest,
  MiniStatementRequest,
  RowsResponse,
  SelectedBankRecord,
  StatementLineRecord,
} from '#contract';
import { textOf } from '../../core/format/texts';
import { selectedBankOf } from '../../core/session/bank-identity';
import { BankError } from '../../core/server/bank-error';
import {
  isRefusing,
  reasonAmong,
  refusalAmong,
  requireNoError,
  saysFound,
  saysNoRecord,
} from '../../core/server/replies';
import type { UserLoginDataService } from '../../core/session/user-login-data.service';

/** An account whose statement is asked for; a page that was opened without one knows no more than a number. */
export type StatementAccount = Partial<AccountRecord> & Pick<AccountRecord, 'ACCOUNT_NUMBER'>;

/** Both days as "05/Jan/2021". */
export interface StatementRange {
  fromDate: string;
  toDate: string;
}

const askedBy = ({ loginInfo }: UserLoginDataService, bank: SelectedBankRecord = selectedBankOf(loginInfo)) => ({
  Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
  Secret_Key: bank.SECRET_KEY,
  Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID,
  login_user_id: loginInfo.LOGIN_USER_ID,
  url: bank.URL,
});

export const miniStatementOf = (
  session: UserLoginDataService,
  { ACCOUNT_NUMBER }: StatementAccount,
  bank?: SelectedBankRecord,
): MiniStatementRequest => ({
  ...askedBy(session, bank),
  Client_Mst_ID: session.loginInfo.CLIENT_MST_ID,
  Account_No: ACCOUNT_NUMBER,
});

export const statementOf = (
  session: UserLoginDataService,
  { ACCOUNT_NUMBER }: StatementAccount,
  { fromDate, toDate }: StatementRange,
  bank?: SelectedBankRecord,
): AccountStatementRequest => ({
  ...askedBy(session, bank),
  Client_Mst_Id: session.loginInfo.CLIENT_MST_ID,
  Account_No: ACCOUNT_NUMBER,
  FromDate: fromDate,
  UptoDate: toDate,
});

export const emailStatementOf = (
  session: UserLoginDataService,
  { ACCOUNT_NUMBER, CUSTOMER_ID }: StatementAccount,
  { fromDate, toDate }: StatementRange,
): EmailStatementRequest => ({
  ...askedBy(session),
  Client_Mst_ID: session.loginInfo.CLIENT_MST_ID,
  New_Ac_Number: ACCOUNT_NUMBER,
  From_date: fromDate,
  To_Date: toDate,
  Customer_Id: CUSTOMER_ID ?? '',
});

/**
 * The entries of a mini statement. A first row without a number may be a refusal, which is thrown, or stand for none at
 * all, as in the statement of a range.
 */
export function recentEntries(reply: RowsResponse<StatementLineRecord>): StatementLineRecord[] {
  const [first] = reply.cursor1;
  if (textOf(first?.SRNO).trim()) return reply.cursor1;
  requireNoError(reply);
  return first?.TRAN_DATE || first?.PARTICULAR ? reply.cursor1 : [];
}

/** What the bank gives for one request. */
export interface StatementPart {
  rows: StatementLineRecord[];
  /** The bank's words beside the entries, or why there are none. */
  said: string;
}

export const NO_DATA = 'No Data Found';
const NONE: StatementPart = { rows: [], said: NO_DATA };

/**
 * The entries of a statement that follow `Last_rec_Id`. There are none when the bank says so, in whatever form, or
 * gives the last ones again because it does not page. An empty list is the end if the bank says nothing beside it, only
 * that something was found, or the same as beside the entries before. Any other text is thrown: there may well be more.
 */
export async function partOf(
  answer: Promise<RowsResponse<StatementLineRecord & Partial<BankRow>>>,
  { Last_rec_Id }: { Last_rec_Id?: number },
  saidBefore?: string,
): Promise<StatementPart> {
  try {
    const reply = await answer;
    const said = reasonAmong(reply.msg);
    const [first] = reply.cursor1;
    const isRepeated = Last_rec_Id && lastOf(reply.cursor1) === Last_rec_Id;
    if (first?.SRNO != null) return isRepeated ? NONE : { rows: reply.cursor1, said };
    const reason = reasonAmong(first?.RESPONSE_MESSAGE);
    if (isRefusing(first) || (reason && !first.RESPONSE_CODE)) throw refusalAmong(reason);
    if (first || !said || said === saidBefore || saysFound(said)) return NONE;
    throw new BankError(said);
  } catch (error) {
    if (error instanceof BankError && saysNoRecord(error.message)) return { rows: [], said: error.message };
    throw error;
  }
}

/** Every entry of a range. `pageAfter` gives those that follow an entry; the first page follows 0. */
export async function wholeStatement(
  pageAfter: (id: number) => Promise<StatementLineRecord[]>,
): Promise<StatementLineRecord[]> {
  const all: StatementLineRecord[] = [];
  let rows = await pageAfter(0);
  while (rows.length) {
    all.push(...rows);
    const last = lastOf(rows);
    rows = last ? await pageAfter(last) : [];
  }
  return all;
}

/** The entry after which the next page begins. */
export const lastOf = (rows: StatementLineRecord[]): number => rows.at(-1)?.MAX_CUMVOUCH_DET_ID ?? 0;
