import type { BankIdentityParams, Operation, RowsResponse } from './common.ts';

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

export interface AccountListRequest extends BankIdentityParams {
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
  AVAIL_BAL: number;
  ACC_BAL: number;
  CR_UNCLEAR_BAL: number;
  DR_UNCLEAR_BAL: number;
  BRANCH_NAME: string;
  IFSC_CODE?: string;
  OLD_ACCOUNT_NUMBER?: string;
  SUB_ACCOUNT_NUMBER?: number;
  CUSTOMER_ID: string;
  CUSTOMER_NAME?: string;
  INSTALLMENT_AMOUNT?: number;
  OVERDUE_AMOUNT?: number;
  /** Where a deposit's interest goes. */
  INTEREST_TRANSFER_TOAC?: string;
  /** Only with the keyword "ATM". */
  AC_CUST_ID?: string;
}

export interface AccountsOperations {
  '/api/quandimore/Get_Account': Operation<AccountListRequest, RowsResponse<AccountRecord>>;
}
