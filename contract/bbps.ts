/** Bill payments: what the generic flow and both sponsor banks have in common. */
import type { ApiResponse, BankRow, BankUserParams, Listed, Operation, RowsResponse } from './common.ts';
import type { ByteArray } from './start.ts';

/** Ids come as numbers or as texts, and go back as they came. */
export type BbpsId = number | string;
/** The bill services say yes with 1, "1" or true. */
export type BbpsFlag = boolean | number | string | null;

/** The positional operands of a method. It carries only those that it uses. */
export type BbpsOperands = { [operand: `VARCHAR_${number}`]: unknown };

export interface BbpsErrorRow {
  errorDtl?: string | null;
}

export interface BbpsTag {
  name?: string | null;
  value?: string | number | null;
}

/** The bank through which a bill is paid, and its client. */
export interface BbpsAgentParams {
  Sub_Ag_Mst_Id?: BbpsId;
  Bank_Reg_Mst_Id?: BbpsId;
  Client_Mst_Id: BbpsId;
}

/** Who asks, in the records of a payment. */
export interface BbpsUserParams {
  login_user_id: BbpsId;
  Insti_Sub_Mst_Id: BbpsId;
  CORPORATE_FLAG: string;
  Corporate_Flag: string;
  Secret_Key?: string;
  url?: string;
}

/** What the sponsor banks' flows add to the records. */
export interface BbpsSponsorParams {
  Request_From?: string;
  Actual_String?: string;
  Client_Mst_ID?: BbpsId;
  Bbps_Set_Mst_Id?: BbpsId;
  Sub_Ag_Mst_Id?: BbpsId;
}

/** Who asks, in complaints and searches. */
export interface BbpsComplainantParams {
  client_mst_id: BbpsId;
  login_user_id: BbpsId;
  Client_Mst_Id: BbpsId;
  Insti_Sub_Mst_Id: BbpsId;
  CORPORATE_FLAG: string;
}

export interface ClientBankRequest {
  Client_Mst_ID: BbpsId;
  Bank_Reg_Mst_Id?: '';
}

/** One of the banks that the client has linked. */
export interface ClientBankRow {
  BANK_NAME: string;
  BANK_FULL_LOGO?: ByteArray | null;
  BANK_LOGO?: ByteArray | null;
  BANK_REG_MST_ID: BbpsId;
  CBS_CUSTOMER_ID: string;
  /** "Y" when bills can be paid through it. */
  BBPS_FLAG?: string | null;
  SECRET_KEY?: string | null;
  INET_CORPORATE_FLAG: string | null;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  MOBILE_BANK_TRAN_FLAG: string;
  SUB_AG_MST_ID?: BbpsId;
  CLIENT_MST_ID: BbpsId;
  URL: string;
}

export interface TranAccountRequest
  extends BankUserParams, Pick<BbpsSponsorParams, 'Bbps_Set_Mst_Id' | 'Sub_Ag_Mst_Id'> {
  Customer_ID: BbpsId;
}

/** An account from which a bill or a recharge can be paid. */
export interface TranAccountRow {
  ACCOUNT_NUMBER: string;
  ACCOUNT_NAME?: string | null;
  /** The product's name. */
  GL_NAME?: string | null;
  AC_BALANCE?: number | string | null;
}

/** The debit of a bill with the transaction PIN. The OTP step fills in both references. */
export interface BbpsDebitRequest extends BbpsUserParams, BbpsSponsorParams {
  Client_Mst_Id: BbpsId;
  Bank_Reg_Mst_Id: BbpsId;
  Account_No: string;
  Customer_ID: BbpsId;
  Tran_Mode: 'BBPS';
  Bene_Account: string;
  Tran_Amount: string;
  Tran_Remark: string;
  Insti_Sub_Mst_Id: BbpsId;
  Secret_Key: string;
  url: string;
  RRN_Number: string;
  CBS_TranID: string;
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
  Request_Mode: string;
  Trancode: string;
  TPIN: string;
  Accept_Reject?: string;
  /** A recharge sends these two as well. */
  Bene_ID?: 0;
  tranpswd?: string;
}

/** Asks for the saved billers of a category ("B"), the consumers of a biller ("C") or the payments of a consumer ("T"). */
export interface BbpsLinkListRequest extends BbpsAgentParams, BbpsSponsorParams {
  Flag: 'B' | 'C' | 'T';
  App_Mode: string;
  /** The category's id, the biller's id or the consumer's number. */
  Data: BbpsId;
  /** The category's keyword, not its id. */
  Cat_Mst_Id?: string;
  Method_Name: 'GETBBPSTRAN';
}

export interface BbpsLinkedBillerRow {
  BILLER_ID: string;
  BILLER_NAME: string;
  ADHOC_FLAG: string | number | null;
}

export interface BbpsLinkedConsumerRow {
  CONSUMER_NUMBER: string;
  /** The consumer's parameters, in the form in which the flow has saved them. */
  INPUT_OBJECT: string;
  AC_LINK_NAME?: string | null;
  BBPS_AC_LINK_ID: BbpsId;
  /** Dore: the number under which the consumer is registered. */
  REG_UNIQUE_ID?: BbpsId | null;
  /** YES: what the biller's row said when the consumer was saved. */
  FETCH_REQUIREMENT?: string | null;
  BILLER_ACCEPTS_ADHOC?: BbpsFlag;
  PAYMENT_AMT_EXACT?: string | null;
  SUPPORT_BILL_VALIDATION?: string | null;
}

export interface BbpsLinkedTranRow {
  BILLER_NAME: string;
  BILLER_ID: string;
  CONSUMER_NUMBER: string;
  AC_LINK_NAME?: string | null;
  TRANDATE: string;
  TRANTIME: string;
  /** "Y" paid, "C" failed, "H" in process. */
  TRAN_FLAG: string;
  TRAN_STATUS: string;
  TRAN_REF_NUMBER: string;
  RRN_NUMBER: string;
  BILLER_REF_NUMBER: string;
  /** Rupees. */
  BILL_AMOUNT: number | string;
}

export interface BbpsLinkedRows {
  B: BbpsLinkedBillerRow;
  C: BbpsLinkedConsumerRow;
  T: BbpsLinkedTranRow;
}

/** An empty list is the `msg` "Record not Found.". */
export interface BbpsLinkListReply extends ApiResponse {
  data?: Listed<BbpsLinkedRows[keyof BbpsLinkedRows]>;
}

/** Saves a consumer of a biller (`OpFlag` "N") or deletes one ("D"). */
export interface BbpsAccountLinkRecord extends BbpsAgentParams, BbpsUserParams, BbpsSponsorParams {
  Bbps_Req_Det_Id?: BbpsId;
  Cat_Mst_Id: BbpsId;
  Biller_Id: string;
  Consumer_Number: string;
  Biller_Name: string;
  Reg_unique_id?: BbpsId;
  Reg_id?: BbpsId;
  Reg_Date?: string;
  Adhoc_Flag: BbpsFlag;
  Input_Object: string;
  Ac_Link_Name: string;
  Bbps_Ac_Link_Id: BbpsId;
  Remarks: string;
  OpFlag: 'N' | 'D';
  Fetch_Requirement?: string | null;
  Biller_Accepts_Adhoc?: BbpsFlag;
  Payment_Amt_Exact?: string | null;
  Support_Bill_Validation?: string | null;
}

export type BbpsAccountLink = Operation<BbpsAccountLinkRecord, ApiResponse & { Pio_Bbps_Ac_Link_Id?: BbpsId }>;

/** Which bill a record is about. */
interface BbpsBillParams {
  Cat_Mst_Id?: BbpsId;
  Biller_Id?: string;
  Biller_Name?: string;
  /** Rupees. */
  Bill_Amount?: number | string;
  Biller_Ref_Number?: BbpsId;
  Biller_Mob_No?: BbpsId;
  Biller_Email_Id: string;
  Remarks?: string;
}

/** Records a bill that has been fetched, or one that was paid without such a record. */
export interface BbpsTranRequestRecord extends BbpsAgentParams, BbpsBillParams, BbpsSponsorParams {
  Bbps_Tran_Req_Id?: '';
  Bbps_Req_Det_Id?: BbpsId;
  Bbps_Tran_Id: '';
  Bill_Number?: string;
  Bill_Due_Date: string;
  Input_Object: string;
  App_Mode?: string;
  Tran_Flag: 'N' | 'S' | 'H' | 'Y';
  Tran_Status?: string;
  Method_Name?: 'BBPSTRANREQ';
  Fetch_Bill_Response?: string;
  Bbps_Ac_Link_Id?: BbpsId;
  RRN_Number?: string;
}

/** Marks the record of a fetched bill as paid. */
export interface BbpsTranUpdateRecord extends BbpsSponsorParams {
  Bbps_Tran_Req_Id: BbpsId;
  Tran_Flag: 'S' | 'H';
  Tran_Status?: string;
  Cat_Mst_Id?: BbpsId;
}

/** The final record of a paid bill. */
export interface BbpsTransactionRecord extends BbpsAgentParams, BbpsBillParams, BbpsUserParams, BbpsSponsorParams {
  Bbps_Req_Det_Id?: BbpsId;
  Cbs_Bbps_User_Code: string;
  Cbs_Bbps_User_Name: string;
  Bbps_Tran_Req_Id?: BbpsId;
  Unique_Refno: BbpsId;
  Rrn_Number: string;
  CbsTranID: string;
}

/** Which debit is confirmed or reversed. */
interface BbpsDebitParams extends BbpsAgentParams, BbpsUserParams, BbpsSponsorParams {
  Cat_Mst_Id?: BbpsId;
  Account_No: string;
  Tran_Mode: string;
  Bene_Account: string;
  Tran_Amount: string;
  CBS_TranID?: BbpsId;
  RRN_Number: string;
  Response_Code: string;
  Response_Message?: string;
}

export interface BbpsDebitConfirmRecord extends BbpsDebitParams {
  Customer_ID: BbpsId;
  Final_Remark?: BbpsId;
}

/** The sponsor banks' confirmation. Its `CBS_TranID` is the id of the transaction record. */
export interface BbpsTranProcessRecord extends BbpsDebitConfirmRecord, BbpsBillParams {
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
}

export interface BbpsDebitReversalRecord extends BbpsDebitParams {
  Declined_Remark: string;
  Bbps_Req_Det_Id?: BbpsId;
}

/** A complaint that the bill service has taken, for the bank's register. */
export interface BbpsComplaintRecord extends BbpsComplainantParams, BbpsAgentParams {
  Complent_ID: BbpsId;
  Bbps_Ag_Mst_Id: '';
  Transaction_Id: string;
  Type_Of_Complent: 'TRANSACTION' | 'SERVICE';
  Complent_Desc: string;
  // eslint-disable-next-line no-restricted-syntax -- sent by the application, not by a bank
  Complent_Reason?: string | string[];
  Complent_Op_Type: string;
  Bbps_Agent_Id?: string;
  Transaction_Amount: number | string;
  Biller_Id: string;
  Trandate: string;
  Trantime: '';
  Mobile_No: string;
  Complent_Status?: string;
  Error_Message: '';
  Bbps_Set_Mst_Id?: BbpsId;
}

/** The latest status of a complaint that is in the register. */
export interface BbpsComplaintStatusRecord extends BbpsComplainantParams, BbpsAgentParams {
  Complent_ID: BbpsId;
  Bbps_Comp_Det_Id: BbpsId;
  Complent_Status: string;
  Error_Message?: Listed<BbpsErrorRow>;
}

export interface BbpsComplaintListRequest extends BbpsComplainantParams {
  /** "07/Sep/2026" */
  FromDate: string;
  UpToDate: string;
}

export interface BbpsComplaintListRow {
  BBPS_COMP_DET_ID: BbpsId;
  COMPLENT_ID: string;
  COMPLENT_DESC: string;
  TYPE_OF_COMPLENT: string;
  COMPLENT_STATUS: string;
  BILLER_ID: string;
  TRANSACTION_ID: string;
}

export interface BbpsOperations {
  '/api/quandimore/Get_KAVUCLIENTBANK': Operation<ClientBankRequest, RowsResponse<ClientBankRow>>;
  '/api/quandimore/Get_TranAccount': Operation<TranAccountRequest, RowsResponse<TranAccountRow>>;
  '/api/axisbbps/GETBBPSTRAN': Operation<BbpsLinkListRequest, BbpsLinkListReply>;
  '/api/axisbbps/BBPSACLINK': BbpsAccountLink;
  '/api/axisbbps/GetBBPSTRANREQ': Operation<BbpsTranRequestRecord, ApiResponse & { Po_Bbps_Tran_Req_Id?: BbpsId }>;
  '/api/axisbbps/GetBBPSTRANUPD': Operation<BbpsTranUpdateRecord, ApiResponse>;
  '/api/quandimore/BbpsTransaction': Operation<BbpsTransactionRecord, ApiResponse & { Po_Bbps_Tran_Id?: BbpsId }>;
  '/api/quandimore/TranReqResponse': Operation<BbpsDebitConfirmRecord, RowsResponse<BankRow>>;
  '/api/quandimore/BBPS_TRAN_PROCESS': Operation<BbpsTranProcessRecord, ApiResponse>;
  '/api/quandimore/TranRevRequest': Operation<BbpsDebitReversalRecord, RowsResponse<BankRow>>;
  '/api/quandimore/BbpsComplentDetails': Operation<BbpsComplaintRecord | BbpsComplaintStatusRecord, ApiResponse>;
  '/api/quandimore/Get_BBPS_Complaint_Data': Operation<BbpsComplaintListRequest, RowsResponse<BbpsComplaintListRow>>;
}
