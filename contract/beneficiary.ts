import type { Operation, RowsResponse } from './common.ts';

export interface BeneficiaryListRequest {
  Bank_Reg_Mst_Id: number | string;
  Client_Mst_Id: number | string;
  CORPORATE_FLAG: string;
  Secret_Key: string;
  url: string;
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
  Customer_ID: number | string;
  Tran_Mode: 'ALL';
  /** "A" all, "S" at this bank, "O" at other banks. */
  Bene_Type_Flag: string;
  /** "Y|" and the largest `NEXT_FETCH_ID` of the page before, or 0. */
  Bene_Confirm_Flag: string;
}

/** A saved payee. */
export interface BeneficiaryRecord {
  BENE_MST_ID: number | string;
  BENE_NAME: string;
  BENE_NICKNAME: string;
  BENE_ACCOUNT_NUMBER: string;
  BENE_MOBNO: string;
  BENE_ADDRESS: string;
  BENE_PINCODE: string;
  BENE_RELATION: string;
  BENE_TYPE_FLAG: 'S' | 'O';
  IFSC_CODE: string;
  BANK_NAME: string;
  BANK_BRANCH_NAME: string;
  MAX_TRAN_LIMIT: number;
  NEXT_FETCH_ID: number;
}

export interface BeneficiaryOperations {
  '/api/quandimore/Bene_List': Operation<BeneficiaryListRequest, RowsResponse<BeneficiaryRecord>>;
}
