import type { AuthorizeRequest, BankRegistrationRequest, BankRegistrationRow, LoginInfoRecord } from '#contract';
import type { BeforeLoginInfoRecord } from '../../core/session/user-login-data.service';

type Identity =
  | 'login_user_id'
  | 'Insti_Sub_Mst_Id'
  | 'CORPORATE_FLAG'
  | 'url'
  | 'Bank_Reg_Mst_Id'
  | 'Client_Mst_Id'
  | 'Secret_Key'
  | 'Customer_ID'
  | 'Inet_Corp_Id'
  | 'Inet_User_Id'
  | 'Inet_Corporate_Flag'
  | 'Accept_Reject'
  | 'RRN_Number';

/** A debit that the bank has accepted with the PIN and that waits for its OTP: the page's own request. */
export interface PendingDebit extends Pick<AuthorizeRequest, Identity> {
  Request_Mode?: string | number;
  Trancode?: string | number;
  /** The bank's transaction reference, once the debit has been made. */
  CBS_TranID?: string;
}

export function authorizeRequest(pending: PendingDebit, loginInfo: LoginInfoRecord, otp: string): AuthorizeRequest {
  return {
    login_user_id: pending.login_user_id,
    Insti_Sub_Mst_Id: pending.Insti_Sub_Mst_Id,
    CORPORATE_FLAG: pending.CORPORATE_FLAG,
    Corporate_Flag: pending.CORPORATE_FLAG,
    url: pending.url,
    loginInfo,
    Request_From: 'MB',
    Bank_Reg_Mst_Id: pending.Bank_Reg_Mst_Id,
    Client_Mst_Id: pending.Client_Mst_Id,
    Secret_Key: pending.Secret_Key,
    Session_Id: '',
    Source: '',
    Device_Id: '',
    Customer_ID: pending.Customer_ID,
    Inet_Corp_Id: pending.Inet_Corp_Id,
    Inet_User_Id: pending.Inet_User_Id,
    Inet_Corporate_Flag: pending.Inet_Corporate_Flag,
    Request_Mode: 26,
    Trancode: 200,
    Accept_Reject: pending.Accept_Reject,
    Reject_Reason: '',
    CBS_OTP: otp,
    RRN_Number: pending.RRN_Number,
  };
}

/** A bank account that waits to be linked to this phone. Some pages have the institution under the bank's own name. */
export interface PendingRegistration extends Partial<Omit<BankRegistrationRequest, 'OTP' | 'loginInfo'>> {
  INSTI_SUB_MST_ID?: number | string | null;
  /** The bank's row, once the account has been linked. */
  OTP_Response?: BankRegistrationRow;
}

export function registrationRequest(
  pending: PendingRegistration,
  loginInfo: LoginInfoRecord | BeforeLoginInfoRecord,
  otp: string,
): BankRegistrationRequest {
  return {
    Client_Mst_Id: pending.Client_Mst_Id,
    Bank_Reg_Mst_Id: pending.Bank_Reg_Mst_Id,
    CBS_AcNo: pending.CBS_AcNo,
    Customer_ID: pending.Customer_ID,
    DOB: pending.DOB,
    Mobile_No: pending.Mobile_No,
    login_user_id: pending.login_user_id,
    Insti_Sub_Mst_Id: pending.Insti_Sub_Mst_Id ?? pending.INSTI_SUB_MST_ID,
    CORPORATE_FLAG: pending.CORPORATE_FLAG,
    Corporate_Flag: pending.CORPORATE_FLAG,
    OTP: otp,
    RRN_Number: pending.RRN_Number,
    Secret_Key: pending.Secret_Key,
    loginInfo,
    url: pending.url,
  };
}
