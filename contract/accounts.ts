/** An account as the account lists of the bank give it. */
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
  INTEREST_TRANSFER_TOAC?: string;
  AC_CUST_ID?: string;
}

// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled with the area
export interface AccountsOperations {}
