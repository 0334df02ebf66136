import type { BankIdentityParams, BankUserParams, Operation, RowsResponse } from './common.ts';
import type { BankOtpRow } from './controls.ts';
import type { LoginInfoRecord } from './auth.ts';

type Figure = number | string | null;
/** A date with its time in ISO form. */
type Moment = string | null;

/** The fields that the server client fills in. */
interface PhonePlaceholders {
  Session_Id: string;
  Source: string;
  Device_Id: string;
}

/** What a request carries for the authorisation that follows it. */
export interface ChequeOtpParams extends BankIdentityParams, PhonePlaceholders {
  login_user_id: number | string;
  Client_Mst_Id: number | string;
  Insti_Sub_Mst_Id: '';
  Corporate_Flag: string;
  loginInfo: LoginInfoRecord;
  Request_From: 'MB';
  RRN_Number: string;
  Accept_Reject: 'Y';
  Reject_Reason: '';
  CBS_OTP: '';
  TPIN: string;
}

export interface ChequeLeavesRequest extends Omit<BankIdentityParams, 'Client_Mst_ID'>, PhonePlaceholders {
  Request_From: 'MB';
  Client_Mst_Id: number | string;
  Account_No: string;
}

export interface ChequeLeavesRow {
  CHEQUE_LEAVES: number | string;
}

export interface ChequeBookOtpRequest extends ChequeOtpParams {
  Bene_ID: '';
  Request_Mode: string;
  Trancode: string;
  Tran_Mode: 'All';
  New_Ac_Number: string;
  No_Of_Leaves: number | string;
  No_Of_Book: string;
}

/** Without `CORPORATE_FLAG` and `Accept_Reject`, and so is its authorisation. */
export interface StopPaymentOtpRequest extends Omit<BankIdentityParams, 'CORPORATE_FLAG'>, PhonePlaceholders {
  Login_User_Id: number | string;
  login_user_id: number | string;
  Client_Mst_Id: number | string;
  Insti_Sub_Mst_Id: number | string;
  New_Ac_Number: string;
  Cheque_No: string;
  Payee_Name: string;
  Alpha_Code: string;
  No_Of_Leaves: string;
  Cheque_Amt: string;
  Cheque_Date: string;
  Reson: string;
  TPIN: string;
}

export interface StandingOrderTerms {
  /** "N" sets an order up, "D" deletes one. */
  Flag: 'N' | 'D';
  Account_Number: string;
  Bene_AcNo: string;
  STANDING_ORD_DET_ID?: number | string;
  From_Date: string;
  To_Date: string;
  Amount: Figure;
  Transfer_Day: string;
  /** "D", "M", "Q", "H" or "Y". */
  Transfer_Frequency: string;
}

export interface StandingOrderRequest extends ChequeOtpParams, StandingOrderTerms {}

export interface StandingOrderListRequest extends BankUserParams, PhonePlaceholders {
  Account_Number: string;
}

export interface StandingOrderRow {
  STANDING_ORD_DET_ID: Figure;
  DEBITED_AC_NUMBER: string | null;
  CREDITED_AC_NUMBER: string | null;
  TRANSFER_AMOUNT: Figure;
  TRANSFER_FREQ: string | null;
  APPLICABLE_FROM_DATE: Moment;
  APPLICABLE_UPTO_DATE: Moment;
}

export interface FinancialYearRequest extends BankUserParams {
  Insti_Sub_Mst_Id: number | string;
  login_user_id: number | string;
  Client_Mst_Id: number | string;
  Request_From: 'MB';
}

export interface FinancialYearRow {
  FINANCIAL_START_DATE: Moment;
  FINANCIAL_END_DATE: Moment;
}

export interface InterestCertificateRequest extends FinancialYearRequest {
  /** "C" with the customer's id and the keyword "D" for all deposits; "A" with an account and "L" for a loan. */
  Flag: 'C' | 'A';
  AccNo_CustomerId: number | string;
  Keyword: 'D' | 'L';
  From_Date: string;
  To_Date: string;
}

export interface DepositInterestRow {
  CUSTOMER_NAME: string | null;
  FROM_DATE: Moment;
  UPTO_DATE: Moment;
  GLCODE: Figure;
  NEW_AC_NUMBER: string | null;
  SUB_AC_NUMBER: Figure;
  DEPO_AMT: Figure;
  DEPOSIT_DATE: Moment;
  INTEREST_RATE: Figure;
  MAT_AMT: Figure;
  MATURITY_DATE: Moment;
  PAYABLE_AMT: Figure;
  ACCRUED_INT: Figure;
  PERIOD_DAYS: Figure;
  PERIOD_MONTHS: Figure;
  PERIOD_YEARS: Figure;
}

export interface LoanInterestRow {
  GLTITLE: string | null;
  FROMDT: Moment;
  TODT: Moment;
  ACCOUNT_NAME: string | null;
  NEW_AC_NUMBER: string | null;
  SANCTION_AMOUNT: Figure;
  INTEREST_RATE: Figure;
  ADDRESS: string | null;
  INSTAMT: Figure;
  INTEREST_COMPONENT: Figure;
  PRICIPLE_COMPONENT: Figure;
}

export interface PositivePayIntimationRequest extends BankIdentityParams {
  login_user_id: number | string;
  New_Ac_Number: string;
  Cheque_Number: number;
  Cheque_Date: string;
  /** Whole rupees. */
  Cheque_Amount: string;
  Party_Name: string;
  Remark: string;
  Cheque_Book_Det_Id: number | string;
  Keyword: 'POSITIVEPAY';
}

export interface IssuedChequeQuery extends BankIdentityParams {
  Account_Number?: string;
  /** The first asks whether the account has cheques, the second lists them. */
  Keyword: 'ACNOCHQISSUE' | 'FETCHCHQISSUEFRAC';
}

export interface PositivePayReportRequest extends Omit<IssuedChequeQuery, 'Keyword'> {
  From_Date: string;
  To_Date: string;
  Keyword: 'POSITIVEPAYREPORT';
}

export interface IssuedChequeRecord {
  CHEQUE_NUMBER: number | string;
  CHECK_BOOK_DET_ID: number | string;
}

export interface PositivePayReportRecord {
  ACCOUNT_NAME: string | null;
  ACCOUNT_NUMBER: string | null;
  CHEQUE_DATE: Moment;
  CHEQUE_AMOUNT: Figure;
  CHEQUE_NUMBER: Figure;
  PARTY_NAME: string | null;
  PARTICULAR: string | null;
  TRANSACTION_DATE: Moment;
}

export interface ChequeOperations {
  '/api/quandimore/GetCheque_Leaves': Operation<ChequeLeavesRequest, RowsResponse<ChequeLeavesRow>>;
  '/api/quandimore/Get_ChequbookOTP': Operation<ChequeBookOtpRequest, RowsResponse<BankOtpRow>>;
  '/api/quandimore/StopPay_OTP_Req': Operation<StopPaymentOtpRequest, RowsResponse<BankOtpRow>>;
  '/api/quandimore/Standing_Order_Request': Operation<StandingOrderRequest, RowsResponse<BankOtpRow>>;
  '/api/quandimore/Standing_Order_Det_Report': Operation<StandingOrderListRequest, RowsResponse<StandingOrderRow>>;
  /** The blank at the end belongs to the path, here and in the next. */
  '/api/quandimore/GetFinYear ': Operation<FinancialYearRequest, RowsResponse<FinancialYearRow>>;
  '/api/quandimore/GetInterestCertificate ': Operation<
    InterestCertificateRequest,
    RowsResponse<DepositInterestRow | LoanInterestRow>
  >;
  '/api/quandimore/GetBankChqbookIntimation': Operation<
    PositivePayIntimationRequest | IssuedChequeQuery | PositivePayReportRequest,
    RowsResponse<IssuedChequeRecord | PositivePayReportRecord | { ACCOUNT_NUMBER: string }>
  >;
}
