/** What the application and the bank say to each other: deposit-loan. */

import type { ApproverParams } from './approvals.ts';
import type { BankClientParams, BankRow, BankUserParams, Operation, RowsResponse } from './common.ts';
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

export interface DepositProductListRequest extends BankClientParams {
  Request_From: 'MB';
  Keyword: 'FDGL' | 'RDGL';
}

/** Days, months or years. */
export type PeriodFlag = 'D' | 'M' | 'Y';

interface QuoteParams extends BankClientParams {
  Amount: string;
  /** The kind of customer; left out as long as the profile is not known. */
  Code_Mst_ID?: number;
  /** With a `Period_Flag` it counts in that unit, despite its name. */
  Period_In_Months: string;
  RRN_Number: '';
}

export interface DepositEnquiryRequest extends QuoteParams {
  Flag: 'FD' | 'RD';
  Period_Flag: PeriodFlag;
}

/** What one scheme pays for the amount and period that were asked for. */
export interface DepositSchemeQuote {
  GL_CODE: number | string;
  SCHEME_ID: number | string;
  SCHEME_NAME: string;
  /** The amount and the date of maturity. */
  MUTUAL_AMT: number | string;
  MUTUAL_DATE: string;
  INTEREST_RATE: number | string;
  /** The amount that is paid out each period. */
  PERIODIC_INTEREST: number | string | null;
  YEILD_ROI: number | string;
  /** Over the whole period. */
  INTEREST_AMOUNT: number | string;
  /** "P": the customer chooses. Any other value is sent back unchanged. */
  AUTO_RENEW_FLAG: string;
  /** A quote of a single rate has these names in place of the ones above. */
  MATURITY_DATE?: string;
  MATURITY_AMOUNT?: number | string;
  PERODIC_INTEREST?: number | string;
  YEILDROI?: number | string;
}

export interface DepositOpeningRequest extends BankClientParams {
  Request_From: 'MB';
  Debit_Ac_Number: string;
  Depo_Glcode: number | string;
  Scheme_Mst_Id: number | string;
  Deposit_Amt: string;
  Depo_Period: string;
  Depo_Freq: PeriodFlag;
  Auto_Renewal_Flag: string;
  TPIN: string;
  RRN_Number: string;
  OTP_ExpireDur: string | number;
  Accept_Reject: string;
}

export interface SchemeDetailsRequest extends BankClientParams {
  Flag: 'LN';
  RRN_Number: '';
}

export interface LoanEnquiryRequest extends QuoteParams {
  Flag: 'LN';
  Scheme_ID: number | string;
}

/** One instalment of a loan. */
export interface LoanEmiRow {
  SRNO: number | string;
  EMI: number | string | null;
  PRINCIPAL_AMOUNT: number | string | null;
  INTEREST_AMOUNT: number | string | null;
  /** The principal that is left after it. */
  OUTSTANDING_AMOUNT: number | string | null;
  INTEREST_RATE: number | string | null;
}

/** Who asks on the loan pages. With the guarantor's OTP, `Client_Mst_ID` is the guarantor's customer id. */
export type ApplicantParams = Omit<BankUserParams, 'url'>;

export interface LoanApplicationFields {
  Customer_Id: string;
  Glcode: number | string;
  Cust_Designation: string;
  Gross_Salary: number;
  Deduct_Salary: number;
  Net_Salary: string;
  Ln_Apply_Amount: number;
  Loan_Purpose: string;
  Guar1_Cust_Id: number | string;
  Guar1_Designation: string;
  Guar2_Cust_Id: number | string;
  Guar2_Designation: string;
  Witness_1_Name: string;
  Witness_2_Name: string;
  Recom_By_Director: string;
  Loc_Description: string;
}

/** The applicant ("C", by customer id) or a guarantor ("M", by mobile number). */
export interface LoanCustomerRow {
  CUSTOMER_ID?: number | string;
  CUSTOMER_NAME: string;
  OFFICE_NAME?: string | null;
  /** "Y": one of the customer's accounts is a non-performing asset. */
  NPA_FLAG: string;
}

export interface LoanStatusRow {
  REQ_SYS_DATE: string;
  /** "N" while the application is in process. */
  LOAN_SANCTION_FLA?: string | null;
  LN_APPLY_AMOUNT: number | string;
  SANCTION_AMOUNT?: number | string | null;
  GLCODE: number | string;
  LOAN_PURPOSE: string;
}

export interface LoanDirectorRow {
  DIRECTOR_ID: number | string;
  DIRECTOR_NAME: string;
}

/** One path carries all steps of a loan application. By `REQKEYWORD`: the step's own fields and the rows of its reply. */
export interface LoanSteps {
  GETLNAPPDATA: { fields: { Flag: 'C' | 'M'; Customer_Id: string }; row: LoanCustomerRow };
  COMOTPSEND: {
    fields: { Client_Mst_ID: number | string; Mobile_Number: string };
    row: { OTP_DET_ID: number | string };
  };
  COMMOTPVALIDATE: {
    fields: { Client_Mst_ID: number | string; OTP_Det_Id: number | string; Otp: string };
    row: never;
  };
  LNSTATUSVIEW: { fields: { Customer_Id: string }; row: LoanStatusRow };
  GETDCTLIST: { fields: object; row: LoanDirectorRow };
  LNAPPREQUEST: { fields: LoanApplicationFields; row: BankRow };
}

export type LoanStep = keyof LoanSteps;

export type LoanApplicationRequest = {
  [S in LoanStep]: { REQKEYWORD: S; Keyword?: string } & ApplicantParams & LoanSteps[S]['fields'];
}[LoanStep];

export interface LoanTypeListRequest extends ApplicantParams {
  Keyword: 'LOANAPLIGL';
  REQKEYWORD: 'LOANAPLIGL';
}

export interface LoanSchemeListRequest extends ApplicantParams {
  GL_Code: number | string;
}

export interface DepositLoanOperations {
  '/api/quandimore/GetGlListForAcPpen': Operation<
    DepositProductListRequest | LoanTypeListRequest,
    RowsResponse<GlCodeRecord>
  >;
  '/api/quandimore/Get_Deposit_EnquiryNew': Operation<DepositEnquiryRequest, RowsResponse<DepositSchemeQuote>>;
  '/api/quandimore/OpenBankAccRequest': Operation<DepositOpeningRequest, RowsResponse<BankOtpRow>>;
  '/api/quandimore/DepositPrematurity': Operation<
    DepositPrematurityRequest,
    RowsResponse<DepositPayoutRecord | BankOtpRow>
  >;
  '/api/quandimore/Get_Scheme_Details': Operation<SchemeDetailsRequest, RowsResponse<SchemeRecord>>;
  '/api/quandimore/Get_Loan_Enquiry': Operation<LoanEnquiryRequest, RowsResponse<LoanEmiRow>>;
  '/api/quandimore/GetSchmeListForAcPpen': Operation<LoanSchemeListRequest, RowsResponse<SchemeRecord>>;
  '/api/quandimore/LoanApplcationReq': Operation<LoanApplicationRequest, RowsResponse<LoanSteps[LoanStep]['row']>>;
}
