/** Bill payments through the sponsor bank Dore. Its replies say "SUCCESS" in `message`, not in `msg`. */
import type {
  BbpsAgentParams,
  BbpsErrorRow,
  BbpsFlag,
  BbpsId,
  BbpsOperands,
  BbpsSponsorParams,
  BbpsTag,
} from './bbps.ts';
import type { YesBillerRow } from './bbps-yes.ts';
import type { ApiResponse, Listed, Operation } from './common.ts';

export interface DoreBillerRow {
  name: string;
  corpCode: string;
  /** "1", "4", "5": no bill is fetched. "2", "6": only the fetched amount can be paid. */
  adhocFlag: string | number;
  isParent?: BbpsFlag;
  /** For the list of its sub-billers. */
  id?: BbpsId;
}

/** A field of a biller's registration form, with the value that the customer has typed. */
export interface DoreFormField {
  fieldDesc?: string | null;
  /** "1" and "3": text. "2": a number. */
  fieldFormat?: string | number;
  /** "11": the consumer number. "8", "10", "12", "13": the four levels. */
  fieldIdentify?: string | number | null;
  minLength?: number | string | null;
  length?: number | string | null;
  name?: string;
  value?: string;
  myvalue?: string;
}

export interface DoreRegistrationRow {
  /** 2: registered. 507 and 602: pending. */
  status: number | string;
  billerCode?: string;
  billerName?: string;
  rsrvdStr3?: string | null;
}

/** An empty text stands for no tags. */
export type DoreTags = '' | { tag?: Listed<BbpsTag> } | null;

export interface DoreBillRecord {
  /** The biller's name. */
  nm?: string;
  corpCode?: string;
  invoiceNo?: string;
  validFrom?: string;
  expiryDate?: string;
  billPeriod?: string;
  custName?: string | null;
  /** The bill's amount in rupees. */
  atm?: number | string | null;
  bankRef?: string;
  amount?: DoreTags;
  addnlInfo?: DoreTags;
}

export interface DorePaymentRecord {
  /** "ERR999" means accepted. */
  errorId?: string;
  errorDesc?: string | null;
  string1?: string | null;
  /** The reference of the payment. */
  string2?: BbpsId | null;
}

export interface DoreComplaintEnquiryData {
  seqID?: BbpsId;
  responseReason?: string;
  timeStamp?: string | number;
  refID?: string;
}

/** A payment as a sponsor bank reports it. */
export interface BbpsCustomerTxnRow {
  agentID: string;
  /** Paise. */
  amount: number | string;
  billerID: string;
  txnDate: string;
  txnRefID: string;
  txnStatus: string;
}

/** The methods, and the rows of `data` with which each answers. */
export interface DoreMethods {
  getbillernm: DoreBillerRow;
  getbillerlocation: { locationId?: BbpsId };
  getregistrationform: DoreFormField;
  biller: { extRefNum?: string };
  billerregenquiry: DoreRegistrationRow;
  billdueenquiry: DoreBillRecord;
  chargecalc: { charge?: number | string };
  billprocessci: DorePaymentRecord;
  /** A search for payments is sent as a complaint. */
  ctsreq: { extRefNum?: string };
  ctsenquiry: BbpsCustomerTxnRow;
}

/** The same for complaints, which have a path of their own. */
export interface DoreComplaintMethods {
  ctsreq: { extRefNum?: string; response?: string };
  ctsenquiry: DoreComplaintEnquiryData;
}

export interface DoreMethodRequest<M extends string> extends BbpsOperands, Partial<BbpsAgentParams>, BbpsSponsorParams {
  /** The category's keyword, not its id. */
  Cat_Mst_Id?: string;
  Method_Name: M;
}

export interface DoreReply<Row> extends ApiResponse {
  data?: Listed<Row>;
  Bbps_Req_Det_Id?: BbpsId;
}

/** Serves both sponsor banks, each with its own rows. Tested on `msg`. */
export interface SubBillerListReply extends DoreReply<DoreBillerRow | YesBillerRow> {
  errorMessages?: Listed<BbpsErrorRow>;
}

type DoreOperation<Methods> = Operation<DoreMethodRequest<keyof Methods & string>, DoreReply<Methods[keyof Methods]>>;

export interface BbpsDoreOperations {
  '/api/axisbbps/GetBBPSRequest': DoreOperation<DoreMethods>;
  '/api/axisbbps/GETBBPS': DoreOperation<DoreComplaintMethods>;
  /** The blank at the end belongs to the path. */
  '/api/quandimore/GETBBPS ': Operation<DoreMethodRequest<'GetSubBillerList'>, SubBillerListReply>;
}
