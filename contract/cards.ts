import type { ApiResponse, BankRow, BankUserParams, Listed, Operation, RowsResponse } from './common.ts';
import type { BankOtpRow } from './controls.ts';

type Id = number | string;
type Text = string | null;
/** Amounts and counts come as numbers or as texts. */
type Figure = number | string | null;

// Debit cards

export interface CardListRequest extends BankUserParams {
  Customer_ID: Id;
}

/** An account with its debit card. */
export interface CardAccountRecord {
  ACCOUNT_NUMBER: string;
  ACCOUNT_NAME?: Text;
  CARD_NO?: Figure;
  /** "I": in use. Anything else has still to be activated. */
  CARD_STATUS?: Text;
  SET_PIN_FLAG?: Text;
  CARD_DET_ID?: Id | null;
  /** "Y" while the card is not blocked. */
  DEBIT_CARD_FLAG?: Text;
  SR_NO?: Id;
  ACCOUNT_TYPE?: Text;
  CARDTYPE?: Text;
  GL_NAME?: Text;
  PRISECFLAG?: Text;
}

export interface DebitCardBlockRequest extends Omit<CardListRequest, 'Client_Mst_ID'> {
  Client_Mst_Id: Id;
  Block_Flag: 'B' | 'U';
  Account_No: string;
  Insti_Sub_Mst_Id: Id;
  login_user_id: Id;
  RRN_Number: string;
  TPIN: string;
}

// The card switch

/** Lost, warm, stolen, normal, locked, unlocked. */
export type CardStatusCode = 'LO' | 'WM' | 'ST' | 'NM' | 'LC' | 'UL';

/** An application names no card. */
export interface CardReference {
  New_Ac_Number: string;
  Card_Det_Id?: Id | null;
  Sub_Ac_Number: Id;
}

/** Who asks, in the requests that carry their own JSON text. */
export interface SwitchIdentity extends BankUserParams {
  Customer_ID: Id;
  Actual_String: string;
  CORPORATE_FLAG: Text;
}

export interface CardDetailsRequest extends SwitchIdentity, CardReference {
  request_from?: string;
  Keyword: 'ADDCUSTOMER' | 'ACTIVATECARD' | 'GETCARDSTATUS' | 'REPLACECARD' | 'GETLIMIT' | 'GETINTLUSAGE';
  ATM_Keyword?: string;
  REQKEYWORD: 'GCARDDET';
}

type UpTo11 = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11;

/** What each of these means depends on the action. */
export interface CardActionFields
  extends
    Partial<Record<`Field_${UpTo11 | 12 | 13 | 14 | 15 | 16 | 17}`, Figure>>,
    Partial<Record<`Number_${UpTo11}`, number | null>> {
  Date_1?: string;
  /** The bank's id of the card holder, under one of these two names. */
  Customer_Id?: Id | null;
  cl_customerid?: Id | null;
  Switch_Customer_Id?: Id | null;
  ATM_Card_Api_Tran_Det_id?: string;
}

export interface CardManageRequest extends BankUserParams, CardReference, CardActionFields {
  Keyword:
    | 'ADDCUSTOMER'
    | 'ACTIVATECARD'
    | 'CHANGECARDSTATUS'
    | 'REPLACECARD'
    | 'UPDATELIMIT'
    | 'UPDATEINTLUSAGE'
    | 'UPDATECTLSUSAGE';
  REQKEYWORD: 'GCARDMANAGE';
}

export type GreenPinRequest = CardDetailsRequest | CardManageRequest;

export interface GreenPinCardDetails {
  /** The switch's name for the card. No action works without it. */
  CARDTOKEN?: Text;
  /** The holder's id at the switch, and at the bank. */
  CUSTOMERID?: Id | null;
  CL_CUSTOMER_ID?: Id | null;
  EXPIRYDATE?: Text;
  DATEOFBIRTH?: Text;
  CARD_PRODUCT?: Text;
  /** "Y" or "N": international or contactless usage, whichever the page is about. */
  USAGE?: Text;
  EMBOSSING_NAME?: Text;
  CARD_NUMBER?: Text;
  MOBILE_NUMBER?: Figure;

  // To "ADDCUSTOMER" the row describes the applicant instead.
  CUSTOMER_FNAME?: Text;
  CUSTOMER_MNAME?: Text;
  CUSTOMER_LNAME?: Text;
  ADDRESS_1?: Text;
  CITY?: Text;
  STATE?: Text;
  COUNTRY?: Text;
  PIN_CODE?: Figure;
  MOBILE_NO?: Figure;
  PHONE_1?: Figure;
  EMAIL?: Text;
  DOB?: Text;
  CARD_TYPE?: Text;
}

export interface GreenPinApiRequest extends SwitchIdentity, CardReference {
  apiData: {
    requestid: number;
    cardtoken?: Text;
    customerid?: Id | null;
    cl_customerid?: Id | null;
    dateofbirth?: string;
    expirydate?: Text;
    typeofauth?: 'P';
  };
  REQKEYWORD: 'getcardstatus' | 'getintlusage' | 'getctlsusage' | 'getlimit' | 'getauthtoken';
}

interface LimitAmounts {
  CashWithdrawalAmount?: Figure;
  POSPurchaseAmount?: Figure;
}

export interface CardLimits {
  pertrxnlimit: LimitAmounts;
  perdaylimit: LimitAmounts & { CashWithdrawalCount?: Figure; POSPurchaseCount?: Figure };
  monthlylimit: LimitAmounts;
}

/** The way to the switch's own pages: the token is posted to the address. */
export interface PinHandOff {
  redirectionurl?: Text;
  token?: Text;
}

export interface GreenPinApiReply extends ApiResponse {
  result?: (PinHandOff & { status?: Text; limit?: Partial<CardLimits> | null }) | null;
  /** Only to "getctlsusage". */
  cursor1?: object[] | null;
}

// Prepaid cards

export interface PrepaidIdentity extends Omit<BankUserParams, 'Client_Mst_ID'> {
  Client_Mst_Id: Id;
  Customer_ID: Id;
  CORPORATE_FLAG: Text;
}

/** Besides who asks and the keyword, each operation sends its own choice of these fields. */
export interface PrepaidCardRequest<Keyword extends string> extends PrepaidIdentity {
  KEYWORD: Keyword;
  Actual_String: string;
  request_from?: string;
  Pd_Vendor_Mst_Id?: Id;
  /** The account, under one of two names. */
  Account_Number?: string;
  New_Ac_Number?: string;
  Sub_Ac_Number?: Id | null;
  /** The top-up's reference, under one of two names. */
  RRN?: number;
  Request_RRN?: number;
  /** Rupees, as typed, under one of two names. */
  TranAmount?: string;
  TranAmt?: string;
  Narration?: string;
  Pd_Req_Det_ID?: Id;
  PD_Req_ID?: Id;
  Response?: string;
  Req_Response?: string;
  User_Name?: string;
  Password?: string;
  DebitACNo?: string;
  CreditACNo?: string;
  Dealer_Code?: string;
  BeneCode?: string;
  DebitNarration?: string;
  CreditNarration?: string;
}

export type PdRequest = PrepaidCardRequest<
  'GETPDAC' | 'GETPDSET' | 'PDINSTAPAY' | 'INSTAPAYRESP' | 'CARDTOPUP' | 'CARDTOPUPRESP' | 'INSTAREVERSAL'
>;

export interface PrepaidCardAccountRow {
  ACCOUNT_NUMBER: string;
  SUBACNO?: Id | null;
  ACCOUNT_NAME?: Text;
  AVAIL_BAL?: Figure;
  BRANCHNAME?: Text;
  CARD_NUMBER?: Text;
}

/** The bank's access to the card vendor. It is sent back unchanged, and never shown or kept. */
export interface PrepaidVendorSettings {
  PD_VENDOR_MST_ID: Id;
  MERCHANT_ID: Id;
  MERCHANT_PASSWORD: string;
  TRAN_CODE: string;
  USERNAME: string;
  PASSWORD: string;
  CUSTOMER_ID: Id;
  DEBIT_ACNO: string;
  CREDIT_ACNO: string;
  DELAR_CODE: string;
  BENE_CODE: string;
}

export interface InstaPayNarrations {
  DEBIT_NARRATION: string;
  CREADIT_NARRATION: string;
}

/** The keyword decides which of these a row is. */
export type PdRow = Partial<PrepaidCardAccountRow & PrepaidVendorSettings & InstaPayNarrations & BankRow>;

export interface TopupRegistration extends PrepaidCardRequest<'PAYDRREQ'> {
  Method_Name: 'PAYDRREQ';
  Card_Number?: Text;
  TPIN: string;
}

/** What the two requests that move money have in common. */
export interface TopupPayer extends PrepaidIdentity {
  login_user_id: Id;
  Client_Mst_ID: Id;
  Corporate_Flag: Text;
  Bene_ID: '';
  Insti_Sub_Mst_Id: '';
  Accept_Reject: 'Y';
  Reject_Reason: '';
  CBS_OTP: '';
  Tran_Mode: string;
  New_Ac_Number: string;
  Username: string;
}

export interface InstaPaymentRequest extends TopupPayer {
  RRN_Number: number;
  Request_Mode: '';
  Trancode: '';
  Password: string;
  customerID: Id;
  customerReferenceNumber: number;
  debitAccountNumber: string;
  creditAccountNumber: string;
  dealerCode: string;
  beneficiaryCode: string;
  transactionAmount: string;
  debitNarration?: string;
  creditNarration?: string;
  additionalDetails: '';
}

export interface InstaPaymentReply extends ApiResponse {
  bankReferenceNumber?: Id;
}

export interface CardLoadRequest extends Omit<TopupPayer, 'url'> {
  loginInfo: object;
  /** The `bankReferenceNumber` of the payment. */
  RRN?: Id;
  /** In paise. */
  TranAmt: number;
  CardNumber: string;
  MerchantId: Id;
  MerchantPassword: string;
  TransactionRemark: '';
}

export interface CardLoadReply extends ApiResponse {
  RRN?: Id;
  /** What was loaded, in rupees. */
  RespData?: Figure;
}

export interface CardRequest extends PrepaidCardRequest<
  'CardBlock' | 'CardUnblock' | 'CardInfoEnquiry' | 'AcStatement '
> {
  CardNumber: string;
  TransactionRemark: string;
  ReferenceNumber: number;
  /** "MMYYYY", for a statement. */
  MonthYear?: string;
  MerchantId: Id;
  MerchantPassword: string;
}

export interface PrepaidCardInfoRow {
  /** "00": done. */
  RespCode?: Text;
  LedgerBalAmt?: Figure;
  AvailableBalAmt?: Figure;
  AadhaarName?: Text;
  HoldAmount?: Figure;
  CustomerPANNO?: Text;
  KYCStatus?: Text;
}

export interface CardsOperations {
  '/api/quandimore/Get_CardAcDetails': Operation<CardListRequest, RowsResponse<CardAccountRecord>>;
  '/api/quandimore/CardOTPRequest': Operation<DebitCardBlockRequest, RowsResponse<BankOtpRow>>;
  '/api/quandimore/postGP': Operation<GreenPinRequest, RowsResponse<GreenPinCardDetails & Partial<BankRow>>>;
  '/api/greenPin/postToApi': Operation<GreenPinApiRequest, GreenPinApiReply>;
  '/api/topupcard/PD_REQUEST': Operation<PdRequest, RowsResponse<PdRow>>;
  '/api/topupcard/PD_Request_Process': Operation<TopupRegistration, ApiResponse & { Po_Pd_Req_Det_Id?: Id }>;
  '/api/topupcard/InstaPayment': Operation<InstaPaymentRequest, InstaPaymentReply>;
  '/api/topupcard/PD_Response_Process': Operation<PrepaidCardRequest<'PAYDRRESP'>, ApiResponse>;
  '/api/topupcard/Load_Card': Operation<CardLoadRequest, CardLoadReply>;
  '/api/topupcard/CardRequest': Operation<CardRequest, ApiResponse & { data?: Listed<PrepaidCardInfoRow> }>;
}
