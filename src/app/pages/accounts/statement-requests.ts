import type {
  AccountRecord,
  AccountStatementRequest,
  EmailStatementRequest,
  MiniStatementRequest,
  RowsResponse,
  SelectedBankRecord,
  StatementLineRecord,
} from '#contract';
import { selectedBankOf } from '../../core/bank-identity';
import { isSuccess } from '../../core/server/replies';
import type { UserLoginDataService } from '../../core/user-login-data.service';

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
 * The entries of a statement that follow `Last_rec_Id`. A first row without a number says that there are none; a bank
 * that does not page gives the last ones again.
 */
export function entriesOf(
  { cursor1 }: RowsResponse<StatementLineRecord>,
  { Last_rec_Id }: { Last_rec_Id?: number } = {},
): StatementLineRecord[] {
  const isRepeated = Last_rec_Id && lastOf(cursor1) === Last_rec_Id;
  return cursor1[0]?.SRNO == null || isRepeated ? [] : cursor1;
}

/** What the customer reads when there are none. */
export const whyEmpty = (reply: RowsResponse<StatementLineRecord>): string =>
  reply.cursor1.length || isSuccess(reply) || !reply.msg ? 'No Data Found' : reply.msg;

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
