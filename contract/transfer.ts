import type { BbpsDebitRequest } from './bbps.ts';
import type { BusTranOtpRequest } from './bus.ts';
import type { BankUserParams, Operation, RowsResponse } from './common.ts';
import type { BankOtpRow } from './controls.ts';

export interface TranLimitRequest extends BankUserParams {
  /** "O" own accounts, "T" within the bank, "N" NEFT, "R" RTGS, "I" IMPS. */
  Tran_Flag: 'O' | 'T' | 'N' | 'R' | 'I';
}

/** What may still be sent over a channel today. */
export interface TranLimitRecord {
  MAX_NO_OF_TRANSACTION: number | string;
  TOTAL_OF_TRANSACTION_AMOUNT: number | string;
}

export interface ChargesSlabRequest extends BankUserParams {
  Charges_Flag: 'OWN' | 'OTHER' | 'NEFT' | 'RTGS' | 'IMPS' | 'QUICK_SAME' | 'QUICK_OTH';
}

/** What a transfer of this size costs, and when the channel is open. */
export interface ChargeSlabRow {
  FROM_AMOUNT: number | string;
  TO_AMOUNT: number | string;
  /** "A": `COMMISSION_AMOUNT` is in rupees; "P": in per cent of the transfer. */
  COMMISSION_FLAG: 'A' | 'P';
  COMMISSION_AMOUNT: number | string;
  START_TIME?: string | null;
  END_TIME?: string | null;
}

/**
 * "FUND_OWN" own accounts, "FUND_OTHER" within the bank, then to other banks: by account number, "P2A" and "IMPSR" too,
 * and "P2P" by mobile number and MMID.
 */
export type TranMode = 'FUND_OWN' | 'FUND_OTHER' | 'FUND_NEFT' | 'FUND_RTGS' | 'FUND_IMPS' | 'P2A' | 'IMPSR' | 'P2P';

/** A transfer with the transaction PIN. Once the bank has sent the OTP, the page adds what the authorisation needs. */
export interface TranOtpRequest {
  login_user_id: number | string;
  CORPORATE_FLAG: string;
  Bank_Reg_Mst_Id: number | string;
  Client_Mst_ID: number | string;
  Secret_Key: string;
  Customer_ID?: number | string;
  Tran_Mode: TranMode;
  Account_No: string;
  Bene_Account: string;
  Tran_Amount: string;
  Tran_Remark: string;
  url: string;
  RRN_Number: string;
  Client_Mst_Id: number | string;
  Inet_Corp_Id?: string | null;
  Inet_Corporate_Flag?: string | null;
  Inet_User_Id?: string | null;
  Bene_ID?: number | string;
  Insti_Sub_Mst_Id: string;
  Corporate_Flag: string;
  loginInfo: object;
  Request_From: string;
  Session_Id: string;
  Source: string;
  Device_Id: string;
  Request_Mode: string;
  Trancode: string;
  Accept_Reject: string;
  Reject_Reason: string;
  CBS_OTP: string;
  TPIN: string;
}

/** Asks for 50 transfers of one kind: the latest ones, or with both dates those of a range. */
export interface InetTransactionRequest extends BankUserParams {
  /** The `Tran_Mode` under which they were sent. */
  Tran_Code: string;
  /** "07/Sep/2026" */
  From_Date: string;
  Upto_Date: string;
  /** The page, counted from 1. */
  Count: number;
}

export interface InetTransactionRecord {
  TRANSACTION_DATE: string;
  TRANSACTION_TIME: string;
  TRANSAMT: number | string;
  BENEFICIARY_NAME: string;
  BENEFICIARY_AC_NUMBER: string;
  BENE_IFSC?: string;
  AC_NAME: string;
  DEBIT_AC_NUMBER: string;
  TRAN_REFERANCE_NO?: string;
  RRN_NO?: string;
  /** Given to a transfer to another bank once it has arrived. */
  UTR_NO?: string;
  REMARKS?: string;
  /** "Y" done, "N" or "P" under process, "R" rejected. */
  TRAN_CONFIRM_FLAG: string;
  TRAN_CONFIRM_STATUS?: string;
}

export interface TransferOperations {
  '/api/quandimore/Get_InetTransaction': Operation<InetTransactionRequest, RowsResponse<InetTransactionRecord>>;
  '/api/quandimore/Get_Tran_Limit': Operation<TranLimitRequest, RowsResponse<TranLimitRecord>>;
  '/api/quandimore/GetCharges_Slab': Operation<ChargesSlabRequest, RowsResponse<ChargeSlabRow>>;
  '/api/quandimore/GetTranOTPRequest': Operation<
    TranOtpRequest | BbpsDebitRequest | BusTranOtpRequest,
    RowsResponse<BankOtpRow>
  >;
}
