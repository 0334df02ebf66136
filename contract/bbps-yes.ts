/** Bill payments through the sponsor bank YES. */
import type {
  BbpsAccountLink,
  BbpsAgentParams,
  BbpsComplainantParams,
  BbpsErrorRow,
  BbpsFlag,
  BbpsId,
  BbpsSponsorParams,
  BbpsTag,
} from './bbps.ts';
import type { ApiResponse, Listed, Operation, RowsResponse } from './common.ts';

export interface YesBillerRow {
  billerId: string;
  billerName: string;
  billerCategoryName?: string;
  billerAcceptsAdhoc?: BbpsFlag;
  /** "MANDATORY", "OPTIONAL" or "NOT_SUPPORTED" */
  fetchRequirement?: string | null;
  /** "Exact", "Exact and above" or "Exact and below" */
  paymentAmountExactness?: string | null;
  supportBillValidation?: string | null;
  isParent?: BbpsFlag;
  id?: BbpsId;
}

/** What a biller asks about a consumer, with the value that the customer has typed. */
export interface YesBillerParamRow {
  paramName?: string | null;
  dataType?: string | number;
  minLength?: number | string | null;
  maxLength?: number | string | null;
  regex?: string | null;
  fieldIdentify?: string | number | null;
  length?: number | string | null;
  value?: string;
  myvalue?: string;
}

export interface YesBillRecord {
  customerName?: string | null;
  billDate?: string | null;
  billNumber?: string | null;
  billPeriod?: string | null;
  custConvFee?: string | number | null;
  dueDate?: string | null;
  /** Rupees; the tags are in paise. */
  amount?: number | string | null;
  billTags?: Listed<BbpsTag>;
}

/** Why the sponsor has said no. */
export interface YesReasons {
  complianceReason?: string | null;
  errorList?: Listed<BbpsErrorRow>;
}

export interface YesBillFetchReply extends ApiResponse {
  Bbps_Req_Det_Id?: BbpsId;
  response?:
    | (YesReasons & {
        refId?: string;
        billerResponse?: YesBillRecord | null;
        additionalInfo?: Listed<BbpsTag>;
        billDetails?: Listed<BbpsTag>;
      })
    | null;
}

export interface YesBillPayReply {
  /** 1: accepted. */
  respCode?: number | string;
  responseCode?: string;
  complianceReason?: string | null;
  /** The `responseCode` "000" and "N000" mean paid. */
  response?: (YesReasons & { txnReferenceId?: string; responseCode?: string; responseReason?: string | null }) | null;
}

interface YesRequest<M extends string> extends BbpsAgentParams, BbpsSponsorParams {
  Method: M;
  Method_Name: M;
  Cat_Mst_Id: BbpsId;
  Actual_String: string;
}

/** Five pairs, with "" for those that the biller has not. */
export type YesParamPairs = { [field: `ParamName${number}` | `Paramvalue${number}`]: string };

interface YesBillRequest<M extends string> extends YesRequest<M>, YesParamPairs {
  billerId: string;
  mobileNo: string;
  EMAIL: string;
  AADHAAR: string;
  PAN: string;
  INITIATING_CHANNEL: 'MOB';
  IP: string;
  OS: 'ANDROID';
  APP: string;
  IMEI: string;
}

/** The fields of a card payment, which a bank debit sends fixed or empty. */
// prettier-ignore
type YesFixedField =
  | 'MAC' | 'currencycode' | 'custConvFee' | 'couCustConvFee' | 'bbpsPGName' | 'bbpsPGamount' | 'authIdCode'
  | 'cardHolderName' | 'cardType' | 'currency' | 'encryptedCardNumber' | 'expiryMonth' | 'expiryYear' | 'firstName'
  | 'issuerRefNo' | 'lastName' | 'txnType' | 'Payinfoname' | 'Payinfovalue' | 'PayinfopaymentMode' | 'splitPay'
  | 'offusPay';

export interface YesPayRequest extends YesBillRequest<'Pay'>, Record<YesFixedField, string> {
  /** Rupees. */
  amount: number;
  txRefNo: number;
  txnDateTime: string;
  quickPay: 'Yes' | 'No';
  refId: string;
  clientRequestId: number;
  TagName1: string;
  /** Rupees for the bill's own amount, paise for an early or late one. */
  TagValue1: number | string;
}

export interface YesComplaintRequest {
  billerId: string;
  category?: string;
  description: string;
  disposition?: string;
  mobile: string;
  participationType: string;
  servReason: string;
  txnReferenceId: string;
  Method_Name: 'Complain_register';
  Method: 'Complain_register';
  complaintType: 'Transaction';
  xchangeId: '501';
}

export interface YesComplaintReply extends ApiResponse {
  respCode?: number | string;
  response?: {
    txnStatusComplainResp?: { complaintId?: string; complaintStatus?: string; responseReason?: string | null } | null;
    errorList?: Listed<BbpsErrorRow>;
  } | null;
}

export interface YesStatusRequest extends BbpsComplainantParams, BbpsAgentParams {
  txnReferenceId: string;
  complaintType: 'Transaction';
  Method: 'TxnStatusCheck';
  Actual_String: '';
  xchangeId: '501';
}

export interface YesMethods {
  billerList: Operation<YesRequest<'billerList'> & { reqval: string }, ApiResponse & { data?: Listed<YesBillerRow> }>;
  billerParams: Operation<
    YesRequest<'billerParams'> & { reqval: string },
    ApiResponse & { data?: Listed<{ customerParams?: Listed<YesBillerParamRow> }> }
  >;
  Fetch: Operation<YesBillRequest<'Fetch'>, YesBillFetchReply>;
  /** The outcome stands in `data`, or in the reply itself. */
  Pay: Operation<
    YesPayRequest,
    ApiResponse & YesBillPayReply & { data?: Listed<YesBillPayReply>; Bbps_Req_Det_Id?: BbpsId }
  >;
  Complain_register: Operation<YesComplaintRequest, YesComplaintReply>;
  TxnStatusCheck: Operation<YesStatusRequest, ApiResponse & { response?: YesReasons | null }>;
}
export type YesMethod = keyof YesMethods;
export type YesBbpsMethodRequest<M extends YesMethod = YesMethod> = YesMethods[M]['request'];
export type YesMethodReply<M extends YesMethod = YesMethod> = YesMethods[M]['reply'];

export interface BbpsTransHistoryRequest {
  Client_mst_Id: BbpsId;
  Bank_Reg_mst_Id: string;
  /** "07/Sep/2026" */
  From_Date: string;
  To_Date: string;
}

export interface BbpsStatusHistoryRow {
  BILLER_NAME: string;
  CATEGORY_NAME: string;
  BILL_AMOUNT: number | string;
  TRANDATE: string;
  STATUS: string;
}

export interface BbpsYesOperations {
  '/api/yesbankbbps/GetBBPSRequest': Operation<YesBbpsMethodRequest, YesMethodReply>;
  '/api/yesbankbbps/BBPSACLINK': BbpsAccountLink;
  '/api/yesbankbbps/BBPSTransHistory': Operation<BbpsTransHistoryRequest, RowsResponse<BbpsStatusHistoryRow>>;
}
