import type { BankIdentityParams, BankRow, BankUserParams, Operation, RowsResponse } from './common.ts';

/** Which accounts are asked for. */
export type AcKeyword =
  /** that may be debited; the first one is the default */
  | 'FRAC'
  /** own ones that may be credited */
  | 'TOAC'
  /** for the merchant's QR code */
  | 'QRAC'
  /** savings and current */
  | 'OPAC'
  /** deposits */
  | 'FDAC'
  /** loans; two pages have a name of their own for them */
  | 'LNAC'
  | 'LMAC'
  /** other ones */
  | 'OTHAC'
  | 'ALLAC'
  /** for cheque services */
  | 'CHQAC'
  /** fixed and recurring deposits that may be closed early */
  | 'FDDEPOAC'
  | 'RDDEPOAC'
  /** for a debit card */
  | 'ATM';

export interface AccountListRequest extends Omit<BankIdentityParams, 'CORPORATE_FLAG'> {
  /** The card application sends the internet-banking user's flag, which may be null. */
  CORPORATE_FLAG: string | null;
  request_from?: string;
  AcKeyword?: AcKeyword;
  /** With "TOAC": the chosen debit account. */
  Account_No?: string;
}

export interface AccountRecord {
  ACCOUNT_NUMBER: string;
  ACCOUNT_NAME: string;
  /** The product's name. */
  GL_NAME: string;
  ACCOUNT_TYPE: string;
  ACTYPE_NAME: string;
  /** Balances come as texts like "1500.50", or as numbers. */
  AVAIL_BAL: number | string;
  ACC_BAL: number | string;
  CR_UNCLEAR_BAL: number;
  DR_UNCLEAR_BAL: number;
  BRANCH_NAME: string;
  IFSC_CODE?: string;
  OLD_ACCOUNT_NUMBER?: string;
  SUB_ACCOUNT_NUMBER?: number;
  CUSTOMER_ID: string;
  CUSTOMER_NAME?: string;
  /** With "FRAC". */
  MOBILE_NO?: string;
  INSTALLMENT_AMOUNT?: number;
  OVERDUE_AMOUNT?: number;
  /** With "TOAC" an account is shown like a payee. */
  BANK_NAME?: string;
  BENE_NAME?: string;
  BENE_MST_ID?: number | string;
  /** Where a deposit's interest goes. */
  INTEREST_TRANSFER_TOAC?: string;
  /** Only with the keywords "FDDEPOAC" and "RDDEPOAC". */
  DEPOSIT_DATE?: string;
  DEPOSIT_AMOUNT?: number | string;
  INTEREST_RATE?: number | string;
  MATURITY_DATE?: string;
  MATURITY_AMOUNT?: number | string;
  /** Only with the keyword "ATM". */
  AC_CUST_ID?: string;
}

/** After the kind of its list; the pages of an account are given it. */
export type DetailsKeyword = 'OPDET' | 'FDDET' | 'LNDET' | 'OTHDET';

/** One entry of a statement. Amounts come as numbers or as texts like "0.00". */
export interface StatementLineRecord {
  /** Counted from 0. A reply whose first row has none carries no entries. */
  SRNO: number | null;
  TRAN_DATE: string;
  PARTICULAR: string;
  CHEQUE_NUMBER: string;
  /** Zero when the entry is a debit. */
  CR_AMOUNT: number | string;
  /** Zero when the entry is a credit. */
  DR_AMOUNT: number | string;
  /** After the entry. */
  LINE_BALANCE: number | string;
  /** The side of that balance. */
  DR_CR: string;
  /** The next page of the statement begins after this one. */
  MAX_CUMVOUCH_DET_ID: number;
}

export interface MiniStatementRequest {
  Bank_Reg_Mst_Id: number | string;
  Client_Mst_ID: number | string;
  Secret_Key: string;
  Account_No: string;
  Insti_Sub_Mst_Id: number | string;
  login_user_id: string;
  url: string;
}

export interface AccountStatementRequest {
  Bank_Reg_Mst_Id: number | string;
  Client_Mst_Id: number | string;
  Secret_Key: string;
  Account_No: string;
  Insti_Sub_Mst_Id: number | string;
  login_user_id: string;
  /** "05/Jan/2021" */
  FromDate: string;
  UptoDate: string;
  url: string;
  /** 0 for the first page, then the id of the last row of the page before. */
  Last_rec_Id?: number;
}

export interface EmailStatementRequest {
  Bank_Reg_Mst_Id: number | string;
  Client_Mst_ID: number | string;
  Secret_Key: string;
  New_Ac_Number: string;
  Insti_Sub_Mst_Id: number | string;
  login_user_id: string;
  url: string;
  From_date: string;
  To_Date: string;
  Customer_Id: string;
}

/** Asks with the same fields as for the latest entries. */
export type AccountDetailsRequest = MiniStatementRequest;

/** One detail of an account in the bank's own words. */
export interface AccountCaptionRow {
  CAPTION: string;
  CAPTION_DATA: string;
}

/** All details of an account, as some accounts have them in place of captions. */
export interface AccountDetailsRow {
  CAPTION?: undefined;
  ACNAME: string;
  /** "SB", "CA", "FD", "RD", "LN", "CC" or "OL". */
  ACTYPE: string;
  ACNO?: string;
  ACSTAT?: string;
  BRANCHNAME?: string;
  GLNAME?: string;
  MODEOFOP?: string;
  INTRATE?: string;
  PERIOD?: string;
  DEPODATE?: string;
  DEPOAMT?: string;
  MATUDT?: string;
  MATUAMT?: string;
  SANCDATE?: string;
  SANCAMT?: string;
  DRAWPOWER?: string;
  EXPDT?: string;
  OVDINTT?: string;
  SIMPLEINTT?: string;
}

export interface CloseAccountListRequest extends Omit<BankIdentityParams, 'CORPORATE_FLAG'> {
  Request_From: 'MB';
  AcKeyword: AcKeyword;
}

export interface GuaranteeListRequest extends BankUserParams {
  REQKEYWORD: 'GETDCTLIST';
  /** "GUARINFO~" and the customer's id. */
  Keyword: string;
}

/** An account of somebody else for which the customer stands surety. */
export interface GuaranteeRow {
  CUSTOMER_NAME: string;
  ACCOUNT_NUMBER: string;
  /** Shown as the account's type. */
  ASSET_CLARIFICATION: string;
  ACCOUNT_BALANCE: number;
  OVERDUE_AMOUNT: number;
}

export interface AccountsOperations {
  '/api/quandimore/Get_Account': Operation<AccountListRequest, RowsResponse<AccountRecord>>;
  '/api/quandimore/Get_MiniStatement': Operation<MiniStatementRequest, RowsResponse<StatementLineRecord>>;
  /** The blank at the end belongs to the path. */
  '/api/quandimore/Ac_Statement ': Operation<AccountStatementRequest, RowsResponse<StatementLineRecord>>;
  '/api/quandimore/EmailAcStatement': Operation<EmailStatementRequest, RowsResponse<BankRow>>;
  '/api/quandimore/Get_AccountDetails': Operation<
    AccountDetailsRequest,
    RowsResponse<AccountCaptionRow> | RowsResponse<AccountDetailsRow>
  >;
  '/api/quandimore/Close_Account_Request': Operation<CloseAccountListRequest, RowsResponse<AccountRecord>>;
  '/api/quandimore/GetDCTList': Operation<GuaranteeListRequest, RowsResponse<GuaranteeRow>>;
}
