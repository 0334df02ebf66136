/** Electricity bills through the bank itself, and the generic flow of the bill-payment system. */
import type {
  BbpsAgentParams,
  BbpsComplainantParams,
  BbpsErrorRow,
  BbpsFlag,
  BbpsId,
  BbpsOperands,
  BbpsTag,
} from './bbps.ts';
import type { ApiResponse, BankRow, BankUserParams, Listed, Operation, RowsResponse } from './common.ts';

export interface ElectricBillRequest extends Omit<BankUserParams, 'Client_Mst_ID'> {
  REQKEYWORD: 'SVELECTRICBILL';
  Customer_Id: BbpsId;
  Account_Number: string;
  /** The consumer number. */
  Bill_Number: string;
  Billing_Unit: string;
  Amount: string;
  Remarks?: string;
}

export interface BbpsBillerRow {
  id?: string;
  name: string;
  /** Its bills are paid through its sub-billers. */
  isParent?: BbpsFlag;
  acceptsAdhoc?: BbpsFlag;
  /** "MANDATORY" and "OPTIONAL" mean that it is done; the same for the validation. */
  fetchRequirement?: string | null;
  blrSupportBillValidation?: string | null;
}

/** What a biller asks about a consumer, with the value that the customer has typed. */
export interface BbpsCustomerParam {
  name: string;
  /** "NUMERIC" or "ALPHANUMERIC" */
  type: string;
  isMandatory?: BbpsFlag;
  minLength?: number | string | null;
  maxLength?: number | string | null;
  value?: string;
  myvalue?: string;
}

export interface BbpsFetchedBill {
  billNumber?: string;
  billDate?: string;
  dueDate?: string;
  billPeriod?: string;
  customerName?: string;
  customerMobile?: string;
  /** Each value reads "<name>=<amount>". */
  tags?: Listed<BbpsTag>;
}

/** A convenience fee with its taxes. */
export interface BbpsFee {
  amount?: number | string;
  cgst?: BbpsTag | null;
  igst?: BbpsTag | null;
  sutgst?: BbpsTag | null;
}

export interface BbpsPaymentFields {
  /** Paise. */
  amount?: number | string;
  Tran_Amount?: number | string;
  billerId?: string;
  billerName?: string;
  customerName?: string;
  customerMobile?: string;
  transactionRefId?: string;
  transactionDateTime?: string;
  paymentMode?: string;
  billNumber?: string;
  billDate?: string;
  dueDate?: string;
  ccf?: number | string;
  couCcf?: number | string;
  clientRefId?: string;
  approvalRefNum?: string;
}

/** A payment that the bill service has found. */
export interface BbpsCustomerTranRow {
  agentId: string;
  /** Paise. */
  amount: number | string;
  billerId: string;
  /** "07-09-2026" */
  txnDate: string;
  txnReferenceId: string;
  txnStatus: string;
}

interface BbpsComplaintFields {
  complaintId?: string | null;
  complaintStatus?: string | null;
}

/** The methods of the bill service, and what each answers beside the common fields. */
export interface BbpsMethods {
  GetBillerList: { billers?: Listed<BbpsBillerRow> };
  GetSubBillerList: { billers?: Listed<BbpsBillerRow> };
  GetBillerCustomerParameters: { customParams?: Listed<BbpsCustomerParam> };
  FetchBill: {
    refId?: string;
    transactionRefId?: string;
    customerMobile?: string;
    billerResponse?: BbpsFetchedBill | null;
    additionalInfo?: { tags?: Listed<BbpsTag> } | null;
    reason?: { approvalRefNum?: string } | null;
  };
  GetTaxAmount: { ccf?: BbpsFee | null; couccf?: BbpsFee | null };
  ValidatePaymentAmount: { isValid?: BbpsFlag };
  ValidateCustomerParameters: { refId?: string };
  GenerateTxnReferenceId: { id?: string };
  PayBill: BbpsPaymentFields;
  PayBillPayOnly: BbpsPaymentFields;
  GetTxnComplaintDispositions: { dispositions?: Listed<{ name: string }> };
  GetServiceReasons: { serviceReasons?: Listed<{ name: string }> };
  RaiseComplaint: BbpsComplaintFields;
  GetComplaintStatus: BbpsComplaintFields;
  GetCustomerTransactions: { txnDetails?: Listed<BbpsCustomerTranRow> };
}
export type BbpsMethod = keyof BbpsMethods;

export interface BbpsMethodRequest<M extends BbpsMethod = BbpsMethod>
  extends BbpsOperands, BbpsAgentParams, Partial<Omit<BbpsComplainantParams, 'Client_Mst_Id'>> {
  KEYWORD?: string;
  request_from?: string;
  Cat_Mst_Id?: BbpsId;
  fromdate?: string;
  uptodate?: string;
  bbps_comp_det_id?: BbpsId;
  Method_Name: M;
  Actual_String: string;
}

export type BbpsMethodReply<M extends BbpsMethod = BbpsMethod> = ApiResponse &
  BbpsMethods[M] & {
    /** Present and empty when all went well: a missing list is a failure, with its reason in `message`. */
    errorMessages?: Listed<BbpsErrorRow>;
    /** The same in the replies about fees. */
    errors?: Listed<BbpsErrorRow>;
    /** Unless it is null or empty, the request was invalid. */
    ValidationSummary?: unknown;
    Bbps_Req_Det_Id?: BbpsId;
  };

export interface BbpsPaymentRequest extends BbpsMethodRequest<'PayBill' | 'PayBillPayOnly'> {
  /** The amount in paise stands in 9 of "PayBillPayOnly", and in 11 of "PayBill". */
  VARCHAR_9?: number | string;
  VARCHAR_11?: number | string;
}
export type BbpsPaymentReply = BbpsMethodReply<'PayBill'>;

export interface BbpsGenericOperations {
  '/api/quandimore/electricBillDetails': Operation<ElectricBillRequest, RowsResponse<Partial<BankRow>>>;
  '/api/quandimore/GetBBPSRequest': Operation<BbpsMethodRequest, BbpsMethodReply>;
}
