import type { ApiResponse, Operation } from './common.ts';
import type { LoginTriggerRow } from './home.ts';
import type { ByteArray } from './start.ts';

/** The logged-in client with the member bank. The login page adds `token` and the fields behind it. */
export interface LoginInfoRecord {
  CLIENT_MST_ID: number;
  LOGIN_USER_ID: string;
  CLIENT_NAME: string;
  CLIENT_FIRST_NAME?: string;
  CLIENT_PHOTO?: ByteArray | null;
  CLIENT_LANGUAGE: 'E' | 'H' | 'M' | 'G' | 'K';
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
  THEME?: string;
  WEBSITE_URL: string;
  SECRET_KEY: string;
  CBS_CUSTOMER_ID: string;
  WORKING_DATE: string;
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

export interface AuthOperations {
  '/auth/local/GetLSALT': Operation<LoginRequest, LoginReply>;
  '/auth/local/UserLogout': Operation<UserLogoutRequest, ApiResponse>;
}
