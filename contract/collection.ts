import type { ApiResponse, Listed, Operation, RowsResponse } from './common.ts';

type Id = number | string;
type Figure = number | string | null;

interface MerchantIds {
  Client_Mst_Id: Id;
  Insti_Sub_Mst_Id: Id;
  CORPORATE_FLAG: string;
}

/** Empty dates ask for the latest ten entries. */
export interface CollectionStatementRequest extends Partial<MerchantIds> {
  client_mst_id: Id;
  /** 0 for all. */
  gateway_mst_id: number;
  fromdate: string;
  uptodate: string;
  fromamt: string;
  uptoamt: string;
  /** The two flags together name the tab. */
  flag: string;
  recpayflag: string;
  login_user_id: Id;
}

export interface CollectionStatementRow {
  /** "A" Aadhaar, "C" collect request, "F" fixed QR, "Q" QR for an amount, "P" gateway, "B" bill. */
  GATEWAY_TYPE: string | null;
  PARTICULARS: string | null;
  CUSTOMER_NAME: string | null;
  TRAN_REF_NO: Figure;
  TRAN_DATE: string | null;
  TRANSAMT: Figure;
  RTGS_RESPONCE?: string | null;
  BILL_NUMBER?: Figure;
  RESPONSE?: string | null;
}

export interface GatewayListRequest extends Partial<MerchantIds> {
  device_id: string;
  userid: Id;
  keyword: 'GM';
}

export interface GatewayRow {
  KEY: Id;
  DESCRIPTION: string | null;
  GATEWAY_CODE?: string;
}

export interface SpendAnalyserRequest extends MerchantIds {
  device_id: string;
  userid: Id;
  keyword: 'SPENTANA';
  /** "I" by channel, "S" by client, "A" by sub-institution. */
  User_Flag: 'I' | 'S' | 'A';
}

/** Each flag fills one pair of name and id. The total row has "TOTAL" as its name. */
export interface SpendAnalyserRow {
  GATEWAY_CODE?: string;
  GATEWAY_MST_ID?: Id | null;
  CLIENT_NAME?: string | null;
  CLIENT_MST_ID?: Id;
  SUB_INSTI_NAME?: string | null;
  INSTI_SUB_MST_ID?: Id;
  BAL: Figure;
  MDR?: Figure;
  PAYABLE_AMT?: Figure;
}

export interface BalanceTransferRequest extends MerchantIds {
  /** "S" shows the summary, "T" transfers. The server decides the amount. */
  OpFlag: 'S' | 'T';
  Insti_Mst_Id: Id;
  Device_Id: string;
}

export interface BalanceTransferSummary {
  TOTAL_BALANCE: Figure;
  TODAY_COLLECTION: Figure;
  TOTAL_TRANFER_AMOUNT: Figure;
  TODAY_TRF_AMOUNT: Figure;
  BALANCE_TRF_PERCENT: Figure;
  TRANFER_REMAINING_ATTEMPT: Figure;
  MINIMUM_AMOUNT_TRANSFER: Figure;
  BALANCE_AFTER_TRANSFER: Figure;
  CHARGES_AMOUNT: Figure;
  ACTUAL_TRANSFER_AMT: Figure;
  BANK_AC_NAME: string | null;
  BANK_IFSC: string | null;
  BANK_AC_NUMBER: string | null;
}

export type BalanceTransferReply = RowsResponse<BalanceTransferSummary> & { Po_Error?: string | null };

export interface PgSettingsRequest extends MerchantIds {
  opKeyword: 'GETPAYSETMST';
  login_user_id: Id;
}

export interface PgSettingsRecord {
  /** A secret: it stays in the page's memory. */
  ENCRY_KEY: string;
  MERCHANT_ID: Id;
  SUB_MERCHANT_ID: Id;
  RETURN_URL: string;
}

/** Without settings their fields are left out, here and in the next record. */
export interface PgCollectionRequest extends MerchantIds {
  ENCRYPTEDKEY?: string;
  MERCHANT_ID?: Id;
  SUB_MERCHANT_ID?: Id;
  REFERENCE_NO: string;
  TRANSACTION_AMOUNT: string;
  MOBILE_NO: '';
  AMOUNT_1: 0;
  AMOUNT_2: 0;
  AMOUNT_3: 0;
  AMOUNT_4: 0;
  PAYMENT_MODE: 9;
  RETURN_URL?: string;
  login_user_id: Id;
}

export interface PgSaveRequestRecord extends MerchantIds {
  opKeyword: 'PAYGATEREQ';
  pay_gate_req_id: 0;
  client_mst_id: Id;
  eazypay_merchant_id?: Id;
  reference_no: string;
  sub_merchant_id?: Id;
  tran_amount: string;
  amount_1: 0;
  amount_2: 0;
  amount_3: 0;
  amount_4: 0;
  return_url?: string;
  before_encry?: string;
  after_encry?: string;
  bill_number: string;
  customer_name: string;
  gst_number: string;
}

export interface CollectionOperations {
  '/api/quandimore/GetStatement': Operation<
    CollectionStatementRequest,
    ApiResponse & { data?: Listed<CollectionStatementRow> }
  >;
  '/api/quandimore/HELPMAST': Operation<GatewayListRequest, RowsResponse<GatewayRow>>;
  '/api/quandimore/spentanalyser': Operation<SpendAnalyserRequest, RowsResponse<SpendAnalyserRow>>;
  '/api/quandimore/BalanceTransfer': Operation<BalanceTransferRequest, BalanceTransferReply>;
  '/api/quandimore/InstBalanceTransfer': Operation<BalanceTransferRequest, BalanceTransferReply>;
  /** The `msg` of this and of "SaveRequest" is "Success", in exactly this case. */
  '/api/quandimore/PaymentSettings': Operation<PgSettingsRequest, RowsResponse<PgSettingsRecord>>;
  /** `d` is the JSON text of `{ oURl, Encryurl }`: the gateway's request before and after encryption. */
  '/api/quandimore/RequestResponse': Operation<PgCollectionRequest, ApiResponse & { d?: string | null }>;
  '/api/quandimore/SaveRequest': Operation<PgSaveRequestRecord, ApiResponse>;
}
