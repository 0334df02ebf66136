import type { ApiResponse, BankClientParams, BankRow, BankUserParams, Operation, RowsResponse } from './common.ts';

export interface ComplaintListRequest extends Omit<BankUserParams, 'Client_Mst_ID' | 'url'> {
  Customer_Id: string;
}

export type ComplaintKind = 'TRANSACTION' | 'SERVICE';

/** Reference and amount are absent when the customer has not touched their fields. */
export interface ComplaintRegisterRequest extends ComplaintListRequest {
  New_Ac_Number: string;
  /** "07-Sep-2026" */
  Complaint_Date: string;
  Complaint_Type: ComplaintKind;
  Reference_No?: string;
  Transaction_Amount?: string;
  Complaint_Description: string;
}

export interface ComplaintRecord {
  COMPLAINT_TYPE: string;
  /** "RESOLVED", "PENDING" or "REJECTED", in any case; there may be others. */
  COMPLAINT_STATUS: string | null;
  REFERENCE_NUMBER: string | null;
  TRANSACTION_AMOUNT: number | string | null;
  NEW_ACCOUNT_NUMBER: string;
  COMPLAINT_DATE: string | null;
  COMPLAINT_DESCRIPTION: string | null;
  RESOLVE_DATE: string | null;
  RESOLVE_DESCRIPTION: string | null;
}

export interface FeedbackListRequest extends BankClientParams {
  Customer_ID: number | string;
}

export interface FeedbackSaveRequest extends BankClientParams {
  Feedback_description: string;
}

export interface FeedbackRecord {
  TRANSACTION_DATE: string | null;
  FEEDBACK_DESCRIPTION: string;
  FEEDBACK_SOLUTION: string | null;
}

export interface SmsNotificationListRequest extends Omit<BankUserParams, 'url'> {
  Sms_flag_id: 0;
  Customer_id: string;
}

export interface SmsNotificationRecord {
  SMS_SENT_DATE: string;
  SMS_DESCRIPTION: string | null;
}

export interface BankDetailInfoRequest {
  Bank_Reg_Mst_Id?: number | string;
  Client_Mst_ID: number | string;
  Secret_Key?: string;
  Session_Id?: string;
  Inet_Corp_Id: number | string | null;
  Inet_User_Id: number | string | null;
  Inet_Corporate_Flag: string | null;
  url?: string;
  /** "R": the branches. "A": the ATMs. "B": how to reach the bank. "": the rows shown under "Interest Rates". */
  Flag: 'R' | 'A' | 'B' | '';
}

export interface BranchRecord {
  BRANCH_NAME: string;
  BRANCH_CODE: number | string;
  IFSC_CODE: string | null;
  BRANCH_ADDRESS: string | null;
  LATITUDE: number | string | null;
  LONGITUDE: number | string | null;
}

export interface AtmRecord {
  ATM_NAME: string;
  ATM_CODE: number | string;
  ATM_ADDRESS: string | null;
}

export interface BankContactRecord {
  BANK_NAME: string;
  BANKCODE: string;
  ADDRESS: string | null;
  IFSC_CODE: string | null;
  EMAILID: string | null;
  FAX1: string | null;
  FAX2: string | null;
  MOBILENO: string | null;
  PHNO: string | null;
}

/** The request's `Flag` decides which of the fields are there. */
export type BankInfoRow = Partial<BranchRecord & AtmRecord & BankContactRecord>;

export interface SupportOperations {
  '/api/quandimore/ComplaintRegister': Operation<ComplaintRegisterRequest, RowsResponse<BankRow>>;
  '/api/quandimore/GetComplaintRegister': Operation<ComplaintListRequest, RowsResponse<ComplaintRecord>>;
  '/api/quandimore/GetBankFeedbackList': Operation<FeedbackListRequest, RowsResponse<FeedbackRecord>>;
  '/api/quandimore/SaveOtherFeedBack': Operation<FeedbackSaveRequest, ApiResponse>;
  '/api/quandimore/getBanknDetailInfo': Operation<BankDetailInfoRequest, RowsResponse<BankInfoRow>>;
  '/api/quandimore/SMSNotificationList': Operation<SmsNotificationListRequest, RowsResponse<SmsNotificationRecord>>;
}
