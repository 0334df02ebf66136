import type { BankIdentityParams, Operation, RowsResponse } from './common.ts';
import type { BankOtpRow } from './controls.ts';

export interface PendingApprovalRequest extends Omit<BankIdentityParams, 'Client_Mst_ID'> {
  login_user_id: number | string;
  Client_Mst_Id: number | string;
  Session_Id: string;
  Source: string;
  Device_Id: string;
  Tran_Mode: 'ALL';
  Insti_Sub_Mst_Id: string;
  Corporate_Flag: string;
}

/** What somebody in a company has asked for and the user may approve or reject. */
export interface PendingApprovalRow {
  /** One line that says what it is. */
  REMARK: string;
  /** What it is about: an amount, an account, a payee. */
  AUTH_VALUE: string;
  /** When it was entered, the day as "2021-03-05" in front. */
  TRANSACTION_DATE: string;
  TRANSACTION_TIME: string;
  /** The kind of request: "FUND_NEFT" and the like, "BENE_M", "BENE_R", "DEPOMATU". */
  SHORT_CODE: string;
  REF_MST_ID: number | string;
  REQMODE: number | string;
  TRANCODE: number | string;
}

/** Who decides, in the fields that all requests for one item carry. */
export interface ApproverParams extends BankIdentityParams {
  Client_Mst_Id: number | string;
  Insti_Sub_Mst_Id: number | string;
  login_user_id: number | string;
}

export interface ApprovalDetailsRequest extends ApproverParams {
  Short_Name: string;
  Ref_ID: number | string;
}

export interface ApprovalCaptionRow {
  CAPTION_NAME: string;
  CAPTION_DATA: string;
}

/** A decision with the transaction PIN. The page adds `RRN_Number` once the bank has sent the OTP. */
export interface PendingAuthOtpRequest extends ApproverParams {
  Request_From: string;
  Session_Id: string;
  Source: string;
  Device_Id: string;
  Short_Code: string;
  Referance_ID: number | string;
  CBS_OTP: string;
  Request_Mode: number | string;
  Trancode: number | string;
  RRN_Number: string;
  rejectReason: string;
  /** "Y" approves, "R" rejects. */
  Accept_Reject: 'Y' | 'R';
  TPIN: string;
}

export interface ApprovalsOperations {
  '/api/quandimore/Get_PendingApproval': Operation<PendingApprovalRequest, RowsResponse<PendingApprovalRow>>;
  '/api/quandimore/getApprovalDetails': Operation<ApprovalDetailsRequest, RowsResponse<ApprovalCaptionRow>>;
  '/api/quandimore/Pending_Auth_OTP': Operation<PendingAuthOtpRequest, RowsResponse<BankOtpRow>>;
}
