import type { ApiResponse, BankIdentityParams, BankRow, Operation, RowsResponse } from './common.ts';
import type { BankOtpRow } from './controls.ts';

// Payees who are not saved

/** Who pays, in the spelling of the quick and the composite requests. */
export interface QuickPayerParams extends Omit<BankIdentityParams, 'Client_Mst_ID'> {
  Client_Mst_Id: number | string;
  login_user_id: number | string;
  Insti_Sub_Mst_Id: number | string;
}

/** A debit with the transaction PIN. Once the bank has sent the OTP, the page adds what the authorisation needs. */
export interface QuickTransferOtpRequest extends QuickPayerParams {
  /** Within the bank, to another bank, and through the sponsor bank by IMPS or to a UPI address. */
  Tran_Mode: 'QUICK_SAME' | 'QUICK_OTH' | 'QUICK_IMPSR' | 'UPIR';
  Account_No: string;
  Tran_Amount: string;
  Tran_Remark: string;
  Bene_Name: string;
  /** With "UPIR" a placeholder. */
  Bene_Account: string;
  /** With "UPIR" the payee's address. */
  Bene_Nickname: string;
  Bene_IFSC: string;
  /** The kind of transfer from which the customer came: "OTHER", "NEFT", "RTGS", "IMPSR". */
  Bene_TransCode: string;
  Bene_Mobile: string;
  Branch_Name: string;
  Bank_Name: string;
  Location: string;
  TPIN: string;
  TranPswd: string;
  Request_Mode: string;
  Trancode: string;
  RRN_Number: string;
  Accept_Reject: string;
  Reject_Reason: string;
}

// Composite payments: after the debit the sponsor bank is asked to pay

export interface CompositeImpsOrder {
  BeneAccNo: string;
  BeneIFSC: string;
  amount: string;
  /** "IC" and the debit's retrieval reference number. */
  tranRefNo: string;
  paymentRef: 'FTTransferP2A';
  senderName: string;
  mobile: number | string;
  retailerCode: 'rcode';
}

export interface CompositeUpiOrder {
  'device-id': '';
  mobile: number | string;
  'channel-code': string;
  'profile-id': string;
  /** "ICI" and the debit's retrieval reference number. */
  'seq-no': string;
  'account-provider': string;
  'use-default-acc': 'D';
  'payee-va': string;
  'payer-va'?: string;
  amount: string;
  'pre-approved': 'P';
  'default-debit': 'N';
  'default-credit': 'N';
  'txn-type': 'merchantToPersonPay';
  remarks: string;
  mcc: '6011';
  'merchant-type': 'ENTITY';
}

export interface CompositePayerParams extends QuickPayerParams {
  Client_Mst_ID: number | string;
}

/** Registers the order. */
export interface CompPayRequestRecord extends CompositePayerParams {
  /** The debit's `Tran_Mode`. */
  Keyword: string;
  /** The order as JSON text. */
  Actual_Request: string;
}

export interface CompPayRequestRow extends Partial<BankRow> {
  COMPOSITE_PAY_REQ_ID?: number | string;
}

/** Has the sponsor bank carry out the order. */
export type CompositePayRecord =
  | (Omit<CompositePayerParams, 'url'> & CompositeImpsOrder & { Keyword: 'IMPSPayment' })
  | (Omit<CompositePayerParams, 'url' | 'Client_Mst_Id' | 'Secret_Key'> & {
      Keyword: 'UPIPayment';
      Seqno: string;
      Payeeva: string;
      Payerva?: string;
      Amount: string;
      Remarks: string;
    });

/** What the sponsor bank has made of a payment. The fields of IMPS and UPI differ. */
export interface CompositeOutcome {
  /** "fail": the call to the sponsor bank has failed, for the reason in `Message`. */
  success?: boolean | string;
  Message?: string;
  BankRRN?: number | string;

  /** IMPS: 0 is paid. */
  ActCode?: number | string;
  Response?: string;
  BeneName?: string;
  errorCode?: number | string;
  description?: string;

  /** UPI: 0 is paid. */
  response?: number | string;
  message?: string;
}

export type CompositePayReply = ApiResponse & CompositeOutcome;

/** Records the sponsor bank's reply, or the text of the failure. */
export interface CompPayResponseRecord extends CompositePayerParams {
  Keyword: string;
  Request_Id?: number | string;
  Response_String: string;
  /** "1111" when the sponsor bank has given none. */
  Response_Code: number | string;
  RRN?: number | string;
  Transaction_Id: string;
  Response_Desc?: string | CompositePayReply;
}

// MMIDs

export interface MmidGenerationRequest extends BankIdentityParams {
  /** "N" creates, "C" deletes, "V" shows. */
  Generation_Flag: 'N' | 'C' | 'V';
  Account_No: string;
  Mobile_No: string;
  login_user_id: number | string;
  Client_Mst_Id: number | string;
  Corporate_Flag: string;
  loginInfo: object;
  RRN_Number: '';
  Insti_Sub_Mst_Id: '';
  Request_Mode: '';
  Trancode: '';
  Accept_Reject: 'Y';
  Reject_Reason: '';
  CBS_OTP: '';
}

export interface MmidGenerationRow extends Partial<BankRow> {
  MMID?: number | string;
}

export interface ImpsOperations {
  '/api/quandimore/Quick_Transfer_OTP_Request': Operation<QuickTransferOtpRequest, RowsResponse<BankOtpRow>>;
  '/api/quandimore/CompPayRequest': Operation<CompPayRequestRecord, RowsResponse<CompPayRequestRow>>;
  '/api/quandimore/CompositePay': Operation<CompositePayRecord, CompositePayReply>;
  '/api/quandimore/CompPayResponse': Operation<CompPayResponseRecord, ApiResponse>;
  '/api/quandimore/Get_GenerateMMID': Operation<MmidGenerationRequest, RowsResponse<MmidGenerationRow>>;
}
