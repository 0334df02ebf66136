import type { ApiResponse, ClientIdentityParams, Operation } from './common.ts';
import type { OtpReply } from './controls.ts';
import type { LoginTriggerRow } from './home.ts';
import type { ByteArray } from './start.ts';

type Id = number | string;

/** The logged-in client with the member bank. The login page adds `token` and the fields behind it. */
export interface LoginInfoRecord {
  CLIENT_MST_ID: number;
  LOGIN_USER_ID: string;
  CLIENT_NAME: string;
  CLIENT_FIRST_NAME?: string;
  CLIENT_PHOTO?: ByteArray | null;
  CLIENT_LANGUAGE?: 'E' | 'H' | 'M' | 'G' | 'K';
  CORPORATE_FLAG: 'I' | 'C';
  INSTI_SUB_MST_ID: number;
  INSTI_MST_ID: number;
  EMAILID: string;
  KYC_FLAG: string;
  AGELIMIT?: number;
  LOGIN_DATE: string;
  LOGIN_TIME: string;
  ADMINUSER: string;
  SUPERUSER: string;
  MOBILE_BANK_TRAN_FLAG: string;
  MOBILE_SHORT_ICON: string;
  BANK_REG_MST_ID: number;
  BANKNAME: string;
  BANK_ADDRESS: string;
  BANKFULLLOGO?: ByteArray | null;
  BANK_LOGO?: ByteArray | null;
  THEME?: string;
  WEBSITE_URL: string;
  SECRET_KEY: string;
  CBS_CUSTOMER_ID: string;
  WORKING_DATE: string;
  WORKING_TIME: string;
  RTGS_SUB_MEM_CODE?: string;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  INET_CORPORATE_FLAG: string | null;
  BBPS_FLAG?: string;
  BBPS_SET_MST_ID?: number;
  BBPS_SHORT_CODE?: string;
  BBPS_USER_ID?: string;
  BBPS_NODAL_AC_NO?: string;
  BBPS_PAY_METHOD?: string;
  Mobile_No?: number | string;
  VPA?: string;
  VPA_MAINTAIN_BY_FLAG?: string;
  MERCHANT_NAME?: string;
  BUSINESS_DETAILS?: string;
  CITY_NAME?: string;
  TERMINAL_ID?: string;
  CHRG_BARE_BY_CUST?: string;
  KAVUBANKID?: number;
  KAVUSUBAGEID?: number;
  KAVU_APP_FLAG?: string;
  REJECT_REASON?: string;

  token?: string;
  approvalflag?: string;
  kyc_Check?: boolean;
  fPrintFlag?: string;
  fingureEnableDevice?: string;
  CLIENT_REQ_DET_ID?: number;

  /** Whether the client collects money under UPI addresses, the first one, and all of them: the dashboard asks. */
  showQr?: boolean;
  logTriVPA?: string;
  // eslint-disable-next-line no-restricted-syntax -- no reply: the dashboard adds it
  logTriData?: LoginTriggerRow[];
}

export interface LoginRequest {
  Client_Mst_Id: number | string;
  login_user_id: number | string;
  login_pass: string;
  Insti_Sub_Mst_Id?: number | string;
  CORPORATE_FLAG: string;
  Pass_Flag: 'P';
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
}

export interface LoginReply extends ApiResponse {
  /** "Y" lets the client in; "N", "P" and "R" say that the application for an account is not through. */
  po_approvalflag?: string;
  cursor2?: LoginInfoRecord[];
  CLIENT_REQ_DET_ID?: number;
}

/** Ends a login on another device. */
export interface UserLogoutRequest {
  request_from: string;
  login_user_id: number | string;
  /** Holds the client's id. */
  Insti_Sub_Mst_Id: number | string;
}

/** What a customer shows of himself before the bank sends an OTP for a PIN that he can not type. */
export interface CustomerVerifyRequest {
  Request_From: 'MB';
  Bank_Reg_Mst_Id?: Id;
  Client_Mst_ID?: Id | null;
  Secret_Key?: string;
  /** 0 where the bank does not ask for it. */
  Customer_ID: Id;
  New_Ac_Number: string;
  Mobile_Number: string;
  Date_Of_Birth: string;
  url?: string;
}

export interface ForgetPasswordRequest extends ClientIdentityParams {
  otp: string;
  new_password: string;
  slt_password: '';
  tran_password: '';
  slt_tran_pass: '';
  flag: 'FL';
}

export interface UserUnlockRequest extends ClientIdentityParams {
  otp: string;
  /** The login PIN or the transaction PIN. */
  Flag: 'M' | 'T';
}

export interface PasswordChangeRequest extends ClientIdentityParams {
  otp: string;
  oldPassword: string;
  old_conf_pass: '';
  new_password: string;
  new_slt_pass: '';
  new_conf_pass: '';
  new_slt_conf_pas: '';
  flag: 'L';
}

export interface AuthOperations {
  '/auth/local/GetLSALT': Operation<LoginRequest, LoginReply>;
  '/auth/local/UserLogout': Operation<UserLogoutRequest, ApiResponse>;
  '/api/quandimore/Verify_Customer_Data': Operation<CustomerVerifyRequest, OtpReply>;
  '/auth/local/ForgetPassword': Operation<ForgetPasswordRequest, OtpReply>;
  '/auth/local/userUnlock': Operation<UserUnlockRequest, OtpReply>;
  '/auth/local/passwordChange': Operation<PasswordChangeRequest, OtpReply>;
}
