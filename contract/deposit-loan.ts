/** What the application and the bank say to each other: deposit-loan. */

import type { ApproverParams } from './approvals.ts';
import type { Operation, RowsResponse } from './common.ts';
import type { BankOtpRow } from './controls.ts';

/** The figures of a deposit that is to be closed early. */
export interface DepositPayoutRecord {
  BALANCE: number | string;
  BROKEN_INTEREST: number | string;
  CURRENT_INTEREST: number | string;
  DEPOSIT_AMOUNT: number | string;
  DEPOSIT_DATE: string;
  INSTALLMENT_AMOUNT: number | string;
  INTEREST_PAID: number | string;
  INTEREST_PAYABLE: number | string;
  INTEREST_TRANSFER_TOAC?: string | null;
  INTEREST_TRF_SUBACC?: string | null;
  LAST_RENEW_DATE?: string | null;
  MATURITY_AMOUNT: number | string;
  MATURITY_INTT: number | string;
  PENALTY_AMOUNT: number | string;
  PERIOD_DAYS: number | string;
  PERIOD_MONTHS: number | string;
  PERIOD_YEARS: number | string;
  RECEIPT_NUMBER: string;
  TOTAL_CHARGES: number | string;
  TOTAL_GST: number | string;
  TOTAL_IGST: number | string;
  TOTAL_INTEREST: number | string;
  TOTAL_PAYABLE: number | string;
  TOTAL_SBC_TAX: number | string;
  TOTAL_TDS: number | string;
  ACCOUNT_NUMBER?: string;
}

/** Asks what a deposit pays out when it is closed now ("C"), or closes it ("P"). Says who asks in two ways. */
export interface DepositPrematurityRequest extends Partial<ApproverParams> {
  Debit_Ac_Number: string;
  Credit_Ac_Number: string;
  OPFlag: 'C' | 'P';
  /** The transaction PIN, with "P". */
  TranPswd: string;
  RRN_Number: string;
  OTP_ExpireDur: string | number;
  Accept_Reject: string;
}

/** A deposit or loan scheme. */
export interface SchemeRecord {
  SCHEME_ID: number | string;
  SCHEME_NAME: string;
  AUTO_RENEWAL_FLAG?: string;
}

/** An entry of one of the bank's lists of codes, such as the kinds of customers. */
export interface CodeMasterRecord {
  CODE_ID: number | string;
  CODE_DESC: string;
}

/** A deposit product. */
export interface GlCodeRecord {
  GL_CODE: number | string;
  GL_NAME: string;
}

export interface DepositLoanOperations {
  '/api/quandimore/DepositPrematurity': Operation<
    DepositPrematurityRequest,
    RowsResponse<DepositPayoutRecord | BankOtpRow>
  >;
}
