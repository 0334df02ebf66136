import type { ChargesSlabRequest, InetTransactionRequest, TranLimitRequest, TranOtpRequest } from '#contract';
import { bankIdentity, bankUser } from '../../core/session/bank-identity';
import type { UserLoginDataService } from '../../core/session/user-login-data.service';

/** What the customer has filled in. */
export type Payment = Pick<
  TranOtpRequest,
  'Tran_Mode' | 'Account_No' | 'Bene_Account' | 'Tran_Amount' | 'Tran_Remark' | 'Bene_ID' | 'TPIN'
>;

/** The transfer with the transaction PIN. With `gaps` "empty" what is missing goes out as "", else not at all. */
export function tranOtpRequest(
  session: UserLoginDataService,
  CBS: string | undefined,
  { Bene_ID, TPIN, ...payment }: Payment,
  gaps: 'absent' | 'empty' = 'absent',
): TranOtpRequest {
  const { loginInfo } = session;
  const { Customer_ID, Inet_Corp_Id, Inet_Corporate_Flag, Inet_User_Id, url, ...who } = bankIdentity(session, CBS);
  const request: TranOtpRequest = {
    login_user_id: loginInfo.LOGIN_USER_ID,
    CORPORATE_FLAG: who.CORPORATE_FLAG,
    Bank_Reg_Mst_Id: who.Bank_Reg_Mst_Id,
    Client_Mst_ID: who.Client_Mst_ID,
    Secret_Key: who.Secret_Key,
    Customer_ID,
    ...payment,
    url,
    RRN_Number: '',
    Client_Mst_Id: who.Client_Mst_ID,
    Inet_Corp_Id,
    Inet_Corporate_Flag,
    Inet_User_Id,
    Bene_ID,
    Insti_Sub_Mst_Id: '',
    Corporate_Flag: who.CORPORATE_FLAG,
    loginInfo,
    Request_From: 'MB',
    Session_Id: '',
    Source: '',
    Device_Id: '',
    Request_Mode: '',
    Trancode: '',
    Accept_Reject: 'Y',
    Reject_Reason: '',
    CBS_OTP: '',
    TPIN,
  };
  if (gaps === 'absent') return request;
  return Object.fromEntries(
    Object.entries(request).map(([key, value]) => [key, value ?? '']),
  ) as unknown as TranOtpRequest;
}

export const tranLimitRequest = (
  session: UserLoginDataService,
  CBS: string | undefined,
  Tran_Flag: TranLimitRequest['Tran_Flag'],
): TranLimitRequest => ({ ...bankUser(session, CBS), Tran_Flag });

export const chargesRequest = (
  session: UserLoginDataService,
  CBS: string | undefined,
  Charges_Flag: ChargesSlabRequest['Charges_Flag'],
): ChargesSlabRequest => ({ ...bankUser(session, CBS), Charges_Flag });

export function lastTransactionsRequest(
  session: UserLoginDataService,
  CBS: string | undefined,
  Tran_Code: string,
): Omit<InetTransactionRequest, 'From_Date' | 'Upto_Date' | 'Count'> {
  return { ...bankUser(session, CBS), Tran_Code };
}
