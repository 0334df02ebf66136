import type {
  BbpsAccountLinkRecord,
  BbpsComplainantParams,
  BbpsDebitRequest,
  BbpsErrorRow,
  BbpsFlag,
  BbpsId,
  Listed,
  LoginInfoRecord,
  Path,
  ReplyOf,
  RequestOf,
  ApiResponse,
} from '#contract';
import type { PayingBank } from '../../../controls/debit/tran-accounts';
import { listOf } from '../../../core/server/lists';
import { isRefused, reasonAmong } from '../../../core/server/replies';
import type { BbpsCategoryRecord } from '../../../core/session/user-login-data.service';

/** One request in the name of a page. */
export type Ask = <P extends Path>(path: P, request: RequestOf<P>) => Promise<ReplyOf<P>>;

/** A bank as far as the lists of billers and the complaints know it: some pages go on without one. */
export type AgentBank = Partial<Pick<PayingBank, 'SUB_AG_MST_ID' | 'BANK_REG_MST_ID' | 'URL'>> & {
  SECRET_KEY?: string | null;
};

/** Who pays what kind of bill through which bank. */
export interface BillScope<Bank extends AgentBank = PayingBank> {
  login: LoginInfoRecord;
  bank: Bank;
  category: BbpsCategoryRecord;
}

// Where a record carries its own JSON text, the order of these fields is part of it.

export const agentOf = ({ login, bank }: Omit<BillScope<AgentBank>, 'category'>) => ({
  Sub_Ag_Mst_Id: bank.SUB_AG_MST_ID,
  Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
  Client_Mst_Id: login.CLIENT_MST_ID,
});

export const userOf = ({ login, bank }: Omit<BillScope<AgentBank>, 'category'>) => ({
  login_user_id: login.LOGIN_USER_ID,
  Insti_Sub_Mst_Id: '',
  CORPORATE_FLAG: login.CORPORATE_FLAG,
  Corporate_Flag: login.CORPORATE_FLAG,
  Secret_Key: bank.SECRET_KEY ?? undefined,
  url: bank.URL,
});

export const complainantOf = (login: LoginInfoRecord): BbpsComplainantParams => ({
  client_mst_id: login.CLIENT_MST_ID,
  login_user_id: login.LOGIN_USER_ID,
  Client_Mst_Id: login.CLIENT_MST_ID,
  Insti_Sub_Mst_Id: login.INSTI_SUB_MST_ID,
  CORPORATE_FLAG: login.CORPORATE_FLAG,
});

type LinkedConsumer = Omit<
  BbpsAccountLinkRecord,
  keyof ReturnType<typeof userOf> | 'Client_Mst_Id' | 'Cat_Mst_Id' | 'Remarks'
>;

/** Saves or deletes a consumer of a biller. */
export const accountLink = (scope: BillScope<AgentBank>, consumer: LinkedConsumer): BbpsAccountLinkRecord => ({
  ...agentOf(scope),
  ...userOf(scope),
  Bbps_Set_Mst_Id: scope.login.BBPS_SET_MST_ID,
  Cat_Mst_Id: scope.category.CAT_MST_ID,
  Remarks: '',
  ...consumer,
});

/** What the customer has confirmed on a bill page. */
export interface BillDebit {
  Account_No: string;
  Tran_Amount: string;
  TPIN: string;
}

/** The debit as all flows send it; each adds its own words. */
export const debitOf = (
  scope: BillScope,
  debit: BillDebit,
): Omit<BbpsDebitRequest, 'Bene_Account' | 'Tran_Remark'> => ({
  Client_Mst_Id: scope.login.CLIENT_MST_ID,
  Bank_Reg_Mst_Id: scope.bank.BANK_REG_MST_ID,
  Customer_ID: scope.bank.CBS_CUSTOMER_ID,
  Tran_Mode: 'BBPS',
  ...debit,
  ...userOf(scope),
  Insti_Sub_Mst_Id: scope.login.INSTI_SUB_MST_ID,
  Secret_Key: scope.bank.SECRET_KEY,
  url: scope.bank.URL,
  RRN_Number: '',
  CBS_TranID: '',
  Inet_Corp_Id: scope.bank.INET_CORP_ID,
  Inet_User_Id: scope.bank.INET_USER_ID,
  Inet_Corporate_Flag: scope.bank.INET_CORPORATE_FLAG,
  Request_Mode: '',
  Trancode: '',
});

export const isYes = (flag: BbpsFlag | undefined): boolean => ['1', 'true'].includes(String(flag).toLowerCase());

export const firstError = (errors: Listed<BbpsErrorRow> | undefined): string | undefined =>
  reasonAmong(listOf(errors).at(0)?.errorDtl) || undefined;

/** The id that a record has got. Saving a consumer and recording a fetched bill fail without a word. */
export const idOrNone = <Reply extends ApiResponse>(sent: Promise<Reply>, id: (reply: Reply) => BbpsId | undefined) =>
  sent.then(
    (reply) => (isRefused(reply) ? undefined : id(reply)),
    () => undefined,
  );

/** The list that a JSON text holds, or nothing when it holds something else. */
export function listIn<Row extends object>(text: string | null | undefined): Row[] | undefined {
  try {
    const list: unknown = JSON.parse(text ?? '');
    return Array.isArray(list) && list.every((row) => row && typeof row === 'object') ? list : undefined;
  } catch {
    return undefined;
  }
}
