import type { ApiResponse, Listed, Operation, RowsResponse } from './common.ts';

type Id = number | string;
/** What the server holds about a merchant: any field may be missing. */
type Held = string | number | null | undefined;

// A new QR code

export interface YesUserDetailsRequest {
  Bank_Reg_Mst_Id: Id;
  Account_Number: string;
  Client_Mst_ID: Id;
  Secret_Key: string;
}

export interface YesMerchantRow {
  CITY_NAME?: Held;
  DISTICT_ID?: Held;
  STATE_ID?: Held;
  INSTITUTION_NAME?: Held;
  PAN_NO?: Held;
  TAN_NO?: Held;
  ADDRESS?: Held;
  MOBILE_NO?: Held;
  EMAIL?: Held;
  GST_NO?: Held;
  GST_DATE?: Held;
  SETT_ACCOUNT_NUMBER?: Held;
  SETT_ACCOUNT_NAME?: Held;
  SETT_IFSC_CODE?: Held;
  PIN_CODE?: Held;
  CITY_ID?: Held;
  TAHSIL_ID?: Held;
  COUNTRY_ID?: Held;
  KYC_COMPLETE_FLAG?: Held;
  CUSTOMER_NAME?: Held;
  CUSTOMER_FIRST_NAME?: Held;
  CUSTOMER_MIDDLE_NAME?: Held;
  CUSTOMER_LAST_NAME?: Held;
  DATE_OF_BIRTH?: Held;
  ADHAR_NO?: Held;
  SWITCH_ID?: Held;
  CBS_CUSTOMER_ID?: Held;
  INET_CORP_ID?: Held;
  INET_USER_ID?: Held;
  INET_CORPORATE_FLAG?: Held;
  CLIENT_LOGIN_ADD_FLAG?: Held;
  MERCHANT_CATEGORY?: Held;
  VPA?: Held;
  MERCHANT_ID?: Held;
  STORE_ID?: Held;
  MERCHANT_GENRE?: Held;
  ON_BOARDING_TYPE?: Held;
  THROUGHPUT?: Held;
  COMPANY_ID?: Held;
  ADDRESS_PROOF_NO?: Held;
  ADDRESS_PROOF_EXPIRY_DATE?: Held;
  IDPROOF_NO?: Held;
  ID_PROOF_EXPIRY_DATE?: Held;
  TURNOVER_TYPE?: Held;
}

export interface YesQrCodeRequest {
  Merchant_Tran_Id: '';
  Original_Bank_Rrn: '';
  Ckyc_Number: '';
  Address_Id: '';
  Address_Proof: '';
  Identity_Id: '';
  Identity_Proof: '';
  CIN: '';
  Service_type: '';
  Insti_Website: '';
  Insti_Address_2: '';
  DOI: '';
  EcollectAcno: '';
  Client_Mst_Id: Id;
  ownershipType: 'PROPRIETARY';
  Sett_Ac_Type: 'saving';
  Mcc: Id;
  Mcc_Desc: string;
  Own_Shipped_Type: 'Individual';

  // From the merchant's row.
  city: Id;
  district: Id;
  StateCode: Id;
  Institution_Name: Id;
  Insti_Pan_Number: Id;
  Insti_Tan_Number: Id;
  Insti_Address_1: Id;
  Insti_Mobile_No: Id;
  Insti_Email_Id: Id;
  Gstin: Id;
  GSTReg_Date: Id;
  Sett_Ac_Number: Id;
  sett_Ac_Name: Id;
  Sett_Ifsc: Id;
  Pin_Code: Id;
  City_Code: Id;
  Tahasil_Code: Id;
  District_Code: Id;
  Country_Code: Id;
  Kyc_Complete_Flag: Id;
  Client_Name: Id;
  Client_Fname: Id;
  Client_Mname: Id;
  Client_Lname: Id;
  Date_Of_Birth: Id;
  Aadhar_Number: Id;
  Switch_Id: Id;
  Cbs_Customer_Id: Id;
  Inet_Corp_Id: Id;
  Inet_User_Id: Id;
  Inet_Corporate_Flag: Id;
  Client_login_add_Flag: Id;
  Merchant_Category: Id;
  VPA: Id;
  Merchant_Id: Id;
  Store_Id: Id;
  Merchant_Genre: Id;
  On_Boarding_Type: Id;
  Throughput: Id;
  Company_Id: Id;
  Address_Proof_No: Id;
  AddressProof_Expiry: Id;
  IdProof_No: Id;
  IdProof_Expiry: Id;
  Turnover_Type: Id;
}

export interface YesQrCodeReply extends ApiResponse {
  /** "00" when the sponsor bank has made the code. */
  responseCode?: string;
  responseMessage?: string | null;
  qrString?: string | null;
  vpa?: string | null;
}

export interface QrApplicationRequest {
  Bank_Reg_Mst_Id: Id;
  Client_Mst_ID: Id;
  Secret_Key: string;
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
  New_Ac_Number: string;
  Sub_Ac_Number: Id;
  Customer_Id: string;
  Mcc_Code_Mst_Id: Id;
  Account_Name: string;
  url: string;
}

// Charges

interface MdrClient {
  Client_Mst_ID: Id;
  Client_Mst_Id: Id;
  Insti_Sub_Mst_Id: Id;
  CORPORATE_FLAG: string;
}

export interface MdrChargeRequest extends MdrClient {
  Gatewaymstid: 1;
  /** "05-Mar-2024" */
  Trandate: string;
  Amount: string;
  Chrg_Flag: 'A';
}

export interface MdrChargeReply extends ApiResponse {
  /** Fields joined by "~". 0: "Y" when the client pays no charges; 3: MDR; 7: GST; 8: their sum. */
  result?: string | null;
}

export interface MdrSlabRequest extends MdrClient {
  keyword: 'CHARGESLABM~1';
}

export interface MdrSlabRow {
  FROM_AMOUNT: Held;
  UPTO_AMOUNT: Held;
  /** Percent. */
  MDR_RATE: Held;
}

// A collection: registered, carried to the sponsor bank, and its answer stored

/** A QR code for one amount, a collect request to a payer, or the status of an earlier collection. */
export type UpiRequestFlag = 'Q' | 'C' | 'S';

/** Who collects. A status check does not say it. */
export interface UpiCollector {
  device_id: string;
  login_user_id: Id;
  Client_Mst_Id: Id;
  Insti_Sub_Mst_Id: Id;
}

export interface UpiCollectRequest extends Partial<UpiCollector> {
  client_mst_id: Id;
  merchant_id: '';
  merchant_name: '';
  sub_merchant_id: '';
  sub_merchant_name: '';
  terminal_id: '';
  merchant_tran_id: Id;
  original_bank_rrn: '';
  orig_mer_tran_id: '';
  payer_va: string;
  amount: string;
  remarks: string;
  bill_number: string;
  online_refund: '';
  collect_by_date: '';
  request_flag: UpiRequestFlag;
  request_from: string;
  customer_name?: string;
  gst_number?: string;
  CORPORATE_FLAG: string;
}

export interface UpiCollectIdsRow {
  MERCHANT_ID: Id;
  MERCHANT_NAME: Id;
  SUB_MERCHANT_ID: Id;
  SUB_MERCHANT_NAME: Id;
  TERMINAL_ID: Id;
  MERCHANT_TRAN_ID: Id;
  /** Ties the three steps together. */
  UPI_REQ_ID: Id;
}

export interface UpiCollectIdsReply extends ApiResponse {
  data?: Listed<{ [Field in keyof UpiCollectIdsRow]?: Held }>;
}

export interface UpiCollectServiceRequest extends UpiCollectIdsRow, Omit<UpiCollector, 'device_id'> {
  BILL_NUMBER: string;
  /** Only in a collect request. */
  PAYER_VA?: string;
  AMOUNT: string;
  REMARKS: string;
  bill_number: string;
  customer_name: string;
  gst_number: string;
  CORPORATE_FLAG: string;
}

export interface UpiStatusServiceRequest {
  client_mst_id: Id;
  MERCHANT_ID: Id;
  SUB_MERCHANT_ID: Id;
  TERMINAL_ID: Id;
  /** Of the earlier collection. */
  MERCHANT_TRAN_ID: Id;
  NEWUPI_REQ_ID: Id;
  CORPORATE_FLAG: string;
}

/** The sponsor bank's answer. */
export interface UpiServiceReply {
  merchantId?: Held;
  subMerchantId?: Held;
  terminalId?: Held;
  merchantTranId?: Held;
  BankRRN?: Held;
  OriginalBankRRN?: Held;
  success?: Held;
  response?: Held;
  message?: string;
  status?: string;
  /** The reference that a QR code carries; empty when the sponsor refuses. */
  refId?: Held;
}

export interface UpiCollectResponseRecord extends Partial<UpiCollector> {
  upi_req_id: Id;
  client_mst_id: Id;
  merchant_id: Id;
  sub_merchant_id: Id;
  merchant_tran_id: Id;
  orig_bank_rrn: Id;
  success: Id;
  message: string;
  response: Id;
  status: string;
  terminal_id: Id;
  request_flag: UpiRequestFlag;
  /** The second step's request once more, joined by "|". */
  request_string: string;
  request_from: string;
  bill_number: string;
  customer_name: string;
  gst_number: string;
  PAYER_NAME: '';
  PAYER_MOBILE: '';
  PAYER_VA: '';
  PAYER_AMOUNT: '';
  TXNINITDATE: '';
  TXNCOMPLETIONDATE: '';
  reference_id: Id;
  CORPORATE_FLAG: string;
}

/** "name-business-message-status-second message|RRN|date|flag"; nothing in it is escaped. */
export type UpiResultDescription = string;

// Payers and the list of collections

export interface UpiBeneficiaryRequest {
  Client_Mst_ID: Id;
  Insti_Sub_Mst_Id: Id;
  Gateway_Mst_Id: 2;
  CORPORATE_FLAG: string;
  Request_From: 'MB';
  Device_Id: string;
}

export interface UpiBeneficiaryRow {
  VPA_ADDRESS: string | null;
  ACCOUNT_NAME: string | null;
}

export interface UpiStatusRequest {
  client_mst_id: Id;
  /** "05/Mar/2024" */
  fromdate: string;
  uptodate: string;
  login_user_id: Id;
  Client_Mst_Id: Id;
  Insti_Sub_Mst_Id: Id;
  CORPORATE_FLAG: string;
}

export interface UpiStatusRow {
  /** "Y": paid. "N": failed. */
  FLAG?: string | null;
  PAYER_VA?: string | null;
  RESPONSE?: string | null;
  TRAN_DATE?: Held;
  TRANSAMT?: Held;
  MERCHANT_TRAN_ID?: Held;
}

export interface UpiQrOperations {
  '/api/quandimore/UserDetailsYesb': Operation<YesUserDetailsRequest, RowsResponse<YesMerchantRow>>;
  '/api/quandimore/GenerateQrCode': Operation<YesQrCodeRequest, YesQrCodeReply>;
  '/api/quandimore/Generate_qr_code': Operation<QrApplicationRequest, ApiResponse>;
  '/api/quandimore/GetMDRamount': Operation<MdrChargeRequest, MdrChargeReply>;
  '/api/quandimore/ChargesSlab': Operation<MdrSlabRequest, RowsResponse<MdrSlabRow>>;
  '/api/quandimore/tranreq': Operation<UpiCollectRequest, UpiCollectIdsReply>;
  '/api/quandimore/qrcodetoService': Operation<UpiCollectServiceRequest, ApiResponse & UpiServiceReply>;
  '/api/quandimore/tranreqtoService': Operation<UpiCollectServiceRequest, ApiResponse & UpiServiceReply>;
  /** `d` is the sponsor's answer as a JSON text. */
  '/api/quandimore/TransactionStatus': Operation<UpiStatusServiceRequest, ApiResponse & { d?: string }>;
  '/api/quandimore/tranresponse': Operation<
    UpiCollectResponseRecord,
    ApiResponse & { po_res_desc?: UpiResultDescription | null }
  >;
  '/api/quandimore/BeneficiaryData': Operation<UpiBeneficiaryRequest, RowsResponse<UpiBeneficiaryRow>>;
  '/api/quandimore/UPIStatus': Operation<UpiStatusRequest, RowsResponse<UpiStatusRow>>;
}
