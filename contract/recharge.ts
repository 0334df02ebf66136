import type { ApiResponse, Listed, Operation } from './common.ts';
import type { ByteArray } from './start.ts';

interface PostDataRequest<Method extends string> {
  Request_From: 'MB';
  Client_Mst_Id: number | string;
  Pre_Switch_Id: number;
  Method_Name: Method;
}

export type RechargeCategoriesRequest = PostDataRequest<'GETCAT'>;

/** Who offers the recharges of one kind. */
export interface RechargeServicesRequest extends PostDataRequest<'GETSET'> {
  Pre_Serv_Id?: number;
  PRE_CAT_CODE: string;
  Pre_Cat_Mst_Id: number;
}

/** A kind of recharge, as the bank sends it. */
export interface RechargeCategoryRow {
  PRE_CAT_MST_ID: number;
  PRE_CAT_NAME: string;
  PRE_CAT_CODE: string;
  PRE_LOGO?: ByteArray | null;
  /** An SVG picture as text. */
  SVG_LOGO?: string | null;
}

export interface RechargeOperatorRow {
  PRE_OPERATOR_MST_ID: number;
  PRE_OPERATOR_NAME: string;
}

type Id = number | string;
/** 0 or "0" when all is well. */
type Code = Id | null;

/** The bank's agent account at the aggregator. */
export interface AgentCodes {
  SDCode: string;
  APCode: string;
  OPCode: string;
}

export interface CyberplatReply extends ApiResponse {
  ERROR?: Code;
  RESULT?: Code;
}

export interface MobileOperatorRequest {
  MobileNo: string;
}

export interface MobileOperatorReply extends ApiResponse {
  /** "error" for a number that the look-up refuses. */
  status?: string;
  operator?: string | null;
}

export interface OperatorUrlRequest {
  request_from: 'MB';
  Pre_Serv_Id: number;
  PRE_SERV_ID: number;
  Pre_Operator_Mst_Id: Id;
  Pre_Req_Del_Id: '1';
  Method_Name: 'GETOPURL';
}

export interface OperatorUrlRow {
  VERIFICATION_URL: string;
  PAYMENT_URL: string;
}

export interface CircleRow {
  CIRCLE_NAME: string;
}

/** What all requests about one number have in common. */
interface RechargeFields {
  Pre_Serv_Id: number;
  Client_Mst_Id: Id;
  Sub_Ag_Mst_Id: Id | undefined;
  Request_Type: 'V' | 'P' | 'T';
  Request_Url: string | 0;
  Pre_Session: 0;
  Consumer_Number: string;
  Account_Number: string | 0;
  Authenticator: 0;
  Tran_Amount: string | 0;
  Amount_All: string | 0;
  Term_Id: Id | undefined;
  Remark: string | 0 | undefined;
  /** The record's own JSON text. */
  Request_String: string;
}

/** The record that is written after each payment. */
export interface RechargeRecordRequest extends RechargeFields, AgentCodes {
  Request_From: 'CP';
  /** After a failed payment the whole reply, or the error text. */
  Pre_Req_Det_Id: Id | CyberplatReply | undefined;
  Pre_Ac_Link_Id: 0;
  Sd_Code: 0;
  Ap_Code: 0;
  Op_Code: 0;
  Pre_Operator_Mst_Id: Id;
  Ac_Link_Name: '';
  Method_Name: 'PRETRN';
}

export type CyberplatPostDataRequest =
  RechargeCategoriesRequest | RechargeServicesRequest | OperatorUrlRequest | RechargeRecordRequest;

/** "GETCAT" fills `data`, "GETSET" `cursor2` with operators, "GETOPURL" `cursor1`, and `cursor2` with circles. */
export interface PostDataReply extends CyberplatReply {
  data?: Listed<RechargeCategoryRow>;
  cursor1?: OperatorUrlRow[];
  cursor2?: RechargeOperatorRow[] | CircleRow[];
}

export interface PlanListRequest extends RechargeFields {
  circle: string;
  operator: string;
  Request_From: 'MB';
  Method_Name: 'getPlanList';
  PRE_REQ_DET_ID: 1;
}

export interface RechargeStepRequest extends RechargeFields, AgentCodes {
  /** A payment carries the number of its validation. */
  SessionNo: string;
  mobno: string;
  amount: string;
  comment: string | undefined;
  url: string;
  account: '';
  authenticator3: '';
  Request_From?: 'MB';
  Method_Name: 'Validation' | 'Payment';
  PRE_REQ_DET_ID: 1;
}

export type CyberplatRequest = PlanListRequest | RechargeStepRequest;

export type RechargePlanRow = Record<
  | 'RecordType'
  | 'Operator'
  | 'Circle'
  | 'Category'
  | 'Cost_of_Pack_Rs'
  | 'GSMCDMAFixed'
  | 'Normal_Talktime_Rs'
  | 'Plan_Desc'
  | 'Total_Data'
  | 'UpdatedOn'
  | 'Validity'
  | 'TType0',
  string | number | null
>;

export interface RechargeStepReply extends CyberplatReply {
  data?: Listed<RechargePlanRow>;
  Pre_Req_Det_Id?: Id | null;
  PRE_REQ_DET_ID?: Id;
}

export interface CyberplatStatusRequest extends AgentCodes {
  SessionNo: string;
}

export interface UpiPayGateRequest {
  Request_From: 'CP';
  Client_Mst_Id: Id;
  CLIENT_MST_ID: Id;
  Request_String: string;
  Biller_Type: 'CYBERPLAT';
  Biller_Name: string;
  Consumer_Number: string;
  Bill_Amount: number;
}

export interface UpiPayGateResponse {
  Upi_Pay_Gate_Req_Id: Id | undefined;
  Client_Mst_Id: Id;
  Order_Number: '0';
  Response_Tran_Ref_No: string;
  Response_Status: string;
  Response_Status_Desc: string;
  /** As the UPI application has returned it. */
  Response_String: string;
}

export interface PgMerchantRecord {
  MARCHENT_MST_ID: Id;
  USER_CODE: string;
  USER_PWD: string;
  PG_KEYWORD: string;
}

export interface RechargeOperations {
  '/api/cyberplat/GetMobOperatorFromService': Operation<MobileOperatorRequest, MobileOperatorReply>;
  '/api/cyberplat/getPostData': Operation<CyberplatPostDataRequest, PostDataReply>;
  '/api/cyberplat/GetCyberPlatRequest': Operation<CyberplatRequest, RechargeStepReply>;
  '/api/cyberplat/StatusCheck': Operation<CyberplatStatusRequest, CyberplatReply>;
  '/api/quandimore/tranUpireq': Operation<UpiPayGateRequest, ApiResponse & { po_Upi_Pay_Gate_Req_Id?: Id }>;
  '/api/quandimore/tranUpiResponse': Operation<UpiPayGateResponse, ApiResponse>;
  '/api/axisbbps/GetPGMerchant': Operation<
    { Pg_Keyword: 'CYBERPLAT' },
    ApiResponse & { data?: Listed<PgMerchantRecord> }
  >;
}
