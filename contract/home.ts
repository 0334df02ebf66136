import type {
  ApiResponse,
  BankIdentityParams,
  BankRow,
  ClientIdentityParams,
  Operation,
  RowsResponse,
} from './common.ts';
import type { OtpReply } from './controls.ts';
import type { ByteArray } from './start.ts';

/** The member bank, built from the login record; nearly every request takes the bank's identity from it. */
export interface SelectedBankRecord {
  BANK_ADDRESS: string;
  BANK_FULL_LOGO?: ByteArray | null;
  BANK_LOGO?: ByteArray | null;
  BANK_NAME: string;
  BANK_REG_MST_ID: number;
  BBPS_FLAG?: string;
  BBPS_SET_MST_ID?: number;
  BBPS_SHORT_CODE?: string;
  BBPS_USER_ID?: string;
  CBS_CUSTOMER_ID: string;
  CLIENT_MST_ID: number;
  INET_CORPORATE_FLAG: string | null;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  MOBILE_BANK_TRAN_FLAG: string;
  SECRET_KEY: string;
  SUB_AG_MST_ID?: number;
  THEME?: string;
  THEME_1?: string;
  URL: string;
  CUSTNAME?: string;
}

/** One row of the bank's menu: a tile. */
export interface BankMenuRecord {
  MOBILE_MENU_MST_ID: number | string;
  /** The row under which this one opens. */
  PARENT_MENU_MST_ID?: number | string | null;
  /** The dashboard's card in which it stands, 1 to 10. */
  GROUP_POSITION?: number | string | null;
  GROUP_NAME?: string | null;
  CAPTION_NAME: string;
  IMAGE_NAME: string;
  /** Which page the tile opens. */
  PAGE_NAME?: string | null;
  /** "TRUE": the tile opens the next level of the menu. */
  CHILD_FLAG: string;
  /** Only in the menu of the fund transfers: the section. */
  CLASS_NAME?: string | null;
}

export interface BankMenuRequest extends Omit<BankIdentityParams, 'Bank_Reg_Mst_Id' | 'Client_Mst_ID'> {
  Bank_Mst_ID: number | string;
  request_from: 'MB';
}

export interface ProfileRequest extends Omit<BankIdentityParams, 'Client_Mst_ID' | 'CORPORATE_FLAG'> {
  Client_Mst_Id: number | string;
  Source: string;
  Device_Id: string;
  Insti_Sub_Mst_Id: string;
}

/** What the core banking system knows about the customer. */
export interface ProfileRecord {
  CUST_ID: string;
  CUSTOMER_NAME: string;
  CUSTOMER_TYPE: number;
  EMAIL_ID: string;
  MOBILE: string;
  PANNO: string;
  AADHARNO: string;
  DOB: string;
  ADDRESS: string;
  GENDER: 'M' | 'F' | null;
  /** A JPEG as Base64 text. */
  CUSTOMER_PHOTO?: string | null;
}

export interface LoginTriggerRequest extends Omit<BankIdentityParams, 'Customer_ID'> {
  login_user_id: string;
}

/** A UPI address under which a merchant collects. */
export interface LoginTriggerRow extends BankRow {
  VPA: string;
  MCC_CODE_MST_ID: number;
}

export interface HomeOperations {
  '/api/quandimore/GetBankMenu': Operation<BankMenuRequest, RowsResponse<BankMenuRecord>>;
  '/api/quandimore/Profile_Info': Operation<ProfileRequest, RowsResponse<ProfileRecord>>;
  '/api/quandimore/Get_LoginTriger': Operation<LoginTriggerRequest, RowsResponse<LoginTriggerRow>>;
  '/api/quandimore/Get_Bbps_Category': Operation<BbpsCategoryRequest, RowsResponse<BbpsCategoryRow>>;
  '/api/quandimore/AuthorizeClient': Operation<AuthorizeClientRequest, AuthorizeClientReply>;
  '/api/quandimore/GetFiles': Operation<BankFilesRequest, ApiResponse & { fileName?: string }>;
  '/api/quandimore/GetBal': Operation<WalletBalanceRequest, WalletBalanceReply>;
  '/api/quandimore/GetTotBalance': Operation<WalletBalanceRequest, WalletBalanceReply>;
  '/api/quandimore/GetClientDetails': Operation<ClientDetailsRequest, RowsResponse<ClientDetailsRecord>>;
  '/api/quandimore/getContactus': Operation<ContactUsRequest, RowsResponse<ContactRecord>>;
  '/api/quandimore/ClientClose': Operation<ClientIdentityParams, OtpReply>;
}

export interface BbpsCategoryRequest {
  Request_From: 'MB';
  Client_Mst_ID: number | string;
  Bbps_Set_Mst_Id?: number | string;
}

/** A kind of bill, as the bank sends it. */
export interface BbpsCategoryRow {
  CAT_MST_ID: number;
  CATEGORY_NAME?: string | null;
  CATEGORY_KEYWORD: string;
  CATEGORY_LOGO?: ByteArray | null;
  /** An SVG picture as text. */
  SVG_LOGO?: string | null;
}

/** Checks the PIN of an internet-banking user. */
export interface AuthorizeClientRequest {
  Client_Mst_Id: number | string;
  login_user_id: string;
  Login_Pass: string;
  Insti_Sub_Mst_Id: number | string;
  CORPORATE_FLAG: string;
  Pass_Flag: string;
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
}

export interface AuthorizeClientReply extends ApiResponse {
  /** "Y" when the PIN is right. */
  Po_Responce?: string;
}

/** Asks for the names of the bank's own pictures. */
export interface BankFilesRequest {
  Request_From: 'MB';
  Client_Mst_ID: number | string;
  login_user_id: number | string;
  Bbps_Set_Mst_Id?: number | string;
  /** Without it: the sheets of schemes and interest rates. */
  KEY?: 'BANKSLIDE';
}

/** Asks for what a client has collected; the second side menu leaves the last two out. */
export interface WalletBalanceRequest extends Omit<ClientIdentityParams, 'Client_Mst_Id' | 'Insti_Sub_Mst_Id'> {
  client_mst_id: number | string;
  Client_Mst_Id?: number | string;
  Insti_Sub_Mst_Id?: number | string;
}

export interface WalletBalanceReply extends ApiResponse {
  /** Nothing for a client who does not collect. */
  result?: number | string | null;
}

export interface ClientDetailsRequest {
  client_mst_id: number | string;
  device_id: string;
  Corporate_Flag: string;
  Insti_Sub_Mst_Id: number | string;
}

/** The client's profile, as the server keeps it. */
export interface ClientDetailsRecord {
  CLIENT_NAME: string;
  EMAIL_ID?: string | null;
  MOBILE_NO?: number | string | null;
  DATE_OF_BIRTH?: string | null;
  ADDRESS_1?: string | null;
  LANDMARK_NAME?: string | null;
  PIN_CODE?: number | string | null;
  BANK_AC_NAME?: string | null;
  BANK_AC_NUMBER?: string | null;
  BANK_IFSC?: string | null;
  BANK_AC_TYPE?: string | null;
  CORPORATE_FLAG: string;
  BUSINESS_DETAILS?: string | null;
  BUSINESS_ADDRESS?: string | null;
  PAN_NUMBER?: string | null;
  TAN_NUMBER?: string | null;
  GSTIN?: string | null;
}

export interface ContactUsRequest extends ClientIdentityParams {
  client_mst_id: number | string;
  Device_Id: string;
}

/** The first row is the main contact, the next two are customer care and sales. */
export interface ContactRecord {
  /** Lines with "|" between them. */
  ADDRESS_1?: string | null;
  PHONE_1?: number | string | null;
  EMAILID_1?: string | null;
}
