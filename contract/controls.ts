import type {
  ApiResponse,
  BankIdentityParams,
  BankRow,
  BankUserParams,
  ClientIdentityParams,
  Operation,
  RowsResponse,
} from './common.ts';

// OTPs

/** Answer of every request that the bank confirms with an OTP: "00" says that the OTP was sent. */
export interface BankOtpRow extends BankRow {
  /** The retrieval reference number, by which the pending request is authorised. */
  RRN_NUMBER: string;
  /** Validity in minutes; some pages read it under the one name, some under the other. */
  OTP_EXPDURATION?: number;
  /** The same, under the name that some operations use. */
  OTP_EXPIRE_DURATION?: number;
}

/** Who asks, as the pending request says it; what that request lacks is left out here too. */
export interface AuthorizeRequest {
  login_user_id?: number | string;
  Insti_Sub_Mst_Id?: number | string | null;
  CORPORATE_FLAG?: string;
  Corporate_Flag?: string;
  url?: string;
  loginInfo: object | null;
  Request_From: string;
  Bank_Reg_Mst_Id?: number | string;
  /** The unified transfer page calls it `Client_Mst_ID`. */
  Client_Mst_Id?: number | string;
  Client_Mst_ID?: number | string;
  Secret_Key?: string;
  Session_Id: string;
  Source: string;
  Device_Id: string;
  Customer_ID?: number | string;
  Inet_Corp_Id?: string | null;
  Inet_User_Id?: string | null;
  Inet_Corporate_Flag?: string | null;
  Request_Mode: number;
  Trancode: number;
  /** "Y" approves, "R" rejects. */
  Accept_Reject?: string;
  Reject_Reason: string;
  CBS_OTP: string;
  RRN_Number?: string;
}

export interface AuthorizeRow extends BankRow {
  /** The bank's transaction reference. */
  CBSTRNREFNO: string;
  RRN_NUMBER: string;
}

export interface BankRegistrationRequest {
  Client_Mst_Id?: number | string;
  Bank_Reg_Mst_Id?: number | string;
  CBS_AcNo?: string;
  Customer_ID?: number | string;
  DOB?: string;
  Mobile_No?: number | string;
  login_user_id?: number | string;
  Insti_Sub_Mst_Id?: number | string | null;
  CORPORATE_FLAG?: string;
  Corporate_Flag?: string;
  OTP: string;
  RRN_Number?: string;
  Secret_Key?: string;
  loginInfo?: object | null;
  url?: string;
}

export interface BankRegistrationRow extends BankRow {
  INET_CORP_ID?: string | null;
  INET_USER_ID?: string;
  CORPORATE_FLAG?: string;
}

/** The record of the OTP control as it stands, with the typed OTP. Registration sends records of its own. */
export interface CheckOtpRequest {
  otp: string;
  Otp?: string;
  OTP_Det_ID?: number | string;
  Otp_Det_ID?: number | string;
  beforeLoginInfo?: object;
  Client_Mst_Id?: number | string;
  Insti_Sub_Mst_Id?: number | string;
  flag?: string;
  KeyFlag?: string;
  Device_Token?: string | null;
  CORPORATE_FLAG?: string;
}

/** Any text in `Po_Error` is a refusal; "Max" in it ends the customer's tries. */
export interface OtpReply extends ApiResponse {
  Po_Error?: string | null;
}

/** What the customer confirms with an OTP of the server itself, without the core banking system. */
export type OtpFlag =
  /** a new login PIN for one that is known */
  | 'L'
  /** closing the client's account */
  | 'CL'
  /** moving what was collected to the bank account */
  | 'BT'
  /** a change of the linked bank accounts */
  | 'BA';

export interface OtpGenerationRequest extends ClientIdentityParams {
  flag: OtpFlag;
}

export interface OtpGenerationReply extends OtpReply {
  /** Minutes. */
  po_OTPExpDur: number;
  Po_Otp_Det_ID: number;
}

export interface RegenerateOtpRequest {
  /** 0 for an OTP that belongs to a pending request. */
  Otp_Det_ID?: number | string;
  otpDetId?: number | string;
  /** The pending request. */
  pgO?: object | null;
}

export interface RegenerateOtpReply extends ApiResponse {
  Pio_Otp_Det_ID: number;
  Po_Otpexpdur: number;
  Po_Error?: string | null;
}

// Pickers

export interface MmidAccountRequest extends BankIdentityParams {
  AcKeyword: 'MMIDAC';
}

export interface MmidAccountRow {
  GL_NAME: string;
  ACCOUNT_NUMBER: string;
  ACCOUNT_NAME: string;
  MMID: string;
  AVAIL_BAL: number | string;
  AC_BALANCE: number | string;
  BANK_NAME: string;
  MOBILE_NO: string;
}

export type MccCodeRequest = BankUserParams;

export interface MccCodeRow {
  CODE_GROUP_ID: number | string;
  CODE_DESCRIPTION: string;
}

export interface VpaTransactionRequest extends BankUserParams {
  VPA?: string;
}

export interface VpaTransactionRow {
  PAYERNAME: string | null;
  PAYERAMOUNT: number | string;
  TRANSACTION_DATE: string;
  TXNSTATUS: string;
  TRANSACTION_ID: string;
  REQ_RES_FLAG: string;
}

export interface SearchRequest {
  userid: number;
  /** What is searched and where, joined with "~": "BANKCITY~Bharat Vikas Bank~Maharashtra". */
  keyword: string;
}

export interface SearchRow {
  KEY: number | string;
  DESCRIPTION: string;
  IFSC_CODE?: string | null;
}

// Help

export interface TermsConditionRequest {
  /** The topic's number. */
  Term_Cond_Type?: number | string;
  client_mst_id: number;
  request_from: string;
  device_id: string;
  login_user_id: number;
  Client_Mst_Id: number;
  Insti_Sub_Mst_Id: number;
  CORPORATE_FLAG: string;
}

export interface TermsConditionRow {
  TERM_COND_HEADER: string;
  TERM_COND_DETAIL: string;
}

export interface ControlsOperations {
  '/api/quandimore/Authorize': Operation<AuthorizeRequest, RowsResponse<AuthorizeRow> & OtpReply>;
  '/api/quandimore/Bank_Registration_Process': Operation<
    BankRegistrationRequest,
    RowsResponse<BankRegistrationRow> & OtpReply
  >;
  '/auth/local/GetOTP': Operation<OtpGenerationRequest, OtpGenerationReply>;
  '/auth/local/CheckOTP': Operation<CheckOtpRequest, OtpReply>;
  '/api/quandimore/RegenerateOtp': Operation<RegenerateOtpRequest, RegenerateOtpReply>;
  '/api/quandimore/Get_MMIDAcc': Operation<MmidAccountRequest, RowsResponse<MmidAccountRow>>;
  '/api/quandimore/Get_MCC_Code_Data': Operation<MccCodeRequest, RowsResponse<MccCodeRow>>;
  '/api/quandimore/VpaTransaction': Operation<VpaTransactionRequest, RowsResponse<VpaTransactionRow>>;
  '/auth/local/Search': Operation<SearchRequest, RowsResponse<SearchRow>>;
  '/api/quandimore/getTermscondition': Operation<TermsConditionRequest, RowsResponse<TermsConditionRow>>;
}
