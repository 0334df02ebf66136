import type { BankIdentityParams, BankRow, BankUserParams, Operation, RowsResponse } from './common.ts';

/** Fields that the payees' pages send with each request and that say nothing. */
interface EmptyFields {
  Session_Id?: '';
  Source?: '';
  Device_Id?: '';
  Request_Mode?: '';
  Trancode?: '';
  Reject_Reason?: '';
  CBS_OTP?: '';
  RRN_Number?: '';
}

export interface BeneficiaryListRequest extends EmptyFields, Omit<BankIdentityParams, 'Client_Mst_ID'> {
  Client_Mst_Id: number | string;
  Tran_Mode: 'ALL';
  /** "A" all, "S" at this bank, "O" at other banks. */
  Bene_Type_Flag: string;
  /** "Y|" and the largest `NEXT_FETCH_ID` of the page before, or 0. */
  Bene_Confirm_Flag: string;
  Request_From?: string;
  Accept_Reject?: 'Y';
  Corporate_Flag?: string;
  Client_Mst_ID?: number | string;
  loginInfo?: object;
  Insti_Sub_Mst_Id?: number | string;
  login_user_id?: number | string;
}

/** A saved payee. */
export interface BeneficiaryRecord {
  BENE_MST_ID: number | string;
  BENE_NAME: string;
  BENE_NICKNAME: string;
  BENE_ACCOUNT_NUMBER: string;
  BENE_MOBNO: string;
  BENE_ADDRESS: string | null;
  BENE_PINCODE: string | null;
  BENE_RELATION: string;
  BENE_TYPE_FLAG: 'S' | 'O';
  IFSC_CODE: string;
  BANK_NAME: string;
  BANK_BRANCH_NAME: string | null;
  MAX_TRAN_LIMIT: number;
  NEXT_FETCH_ID: number;
}

/** Adds ("N"), changes ("M") or removes ("R") a payee. The transaction PIN is the only confirmation. */
export interface BeneficiarySaveRequest extends EmptyFields {
  Bank_Reg_Mst_Id?: number | string;
  Client_Mst_Id?: number | string;
  Secret_Key?: string;
  Customer_ID?: number | string;
  Tran_Mode: 'ALL';
  Flag: 'N' | 'M' | 'R';
  Bene_Type_Flag?: string;
  Bene_Account_Number?: string;
  Bene_Name?: string;
  Bene_Nickname?: string;
  Bene_Address?: string;
  Bene_Pincode?: string;
  Bene_Mobno?: string;
  Bene_Emailid?: string;
  Bene_Relation?: string;
  Ifsc_Code?: string;
  Bank_Name?: string;
  Bank_Branch_Name?: string;
  Branch_Location?: string;
  Max_Tran_Limit?: number | string;
  Inet_Corp_Id?: string | null;
  Inet_User_Id?: string | null;
  Inet_Corporate_Flag?: string | null;
  url?: string;
  Insti_Sub_Mst_Id?: number | string;
  login_user_id?: number | string;
  Request_From: string;
  Accept_Reject: 'Y';
  Corporate_Flag: string;
  TPIN: string;
  CORPORATE_FLAG?: string;
  Client_Mst_ID?: number | string;
  loginInfo?: object;
  IFSC?: '';
  Beneficiary_ID?: number | string;
}

/** Which accounts of this bank belong to a mobile number. */
export interface MobileAccountsRequest {
  userId?: string | null;
  corporateFlag: string | null;
  corporateId: string | null;
  opKeyword: 'ACLISTMOB';
  MobNo: string;
  Client_Mst_Id: number | string;
  Bank_Reg_Mst_Id: number | string;
  Secret_Key: string;
  Customer_ID: number | string;
  Inet_User_Id?: string | null;
  Inet_Corporate_Flag?: string | null;
  Inet_Corp_Id?: string | null;
  Corporate_Flag: string;
  loginInfo: object;
  Request_From: string;
  Accept_Reject: 'Y';
  url: string;
  Session_Id: '';
  Source: '';
  Device_Id: '';
  Insti_Sub_Mst_Id: '';
  CBS_OTP: '';
  IFSC: '';
  Beneficiary_ID: '';
}

/** Whose account of this bank has a number. */
export interface AccountDetailRequest extends BankIdentityParams {
  Insti_Sub_Mst_Id: number | string;
  login_user_id: number | string;
  Tran_Mode: 'ALL';
  Corporate_Flag: string;
  Account_No: string;
}

export interface OwnBankAccountRow {
  ACCOUNT_NO: string;
  ACCOUNT_NAME: string;
  ADDRESS: string;
  BRANCHNAME: string;
  PINCODE: string;
  /** The product's name. */
  GLNAME?: string;
}

/** Which bank and branch an IFSC stands for. */
export interface IfscLookupRequest extends BankUserParams {
  Request_From: string;
  IFSC: string;
}

export interface IfscBranchRecord {
  BANK_NAME: string;
  BRANCH_NAME: string;
  BRANCH_ADDRESS: string;
}

export interface BeneficiaryOperations {
  '/api/quandimore/Bene_List': Operation<BeneficiaryListRequest, RowsResponse<BeneficiaryRecord>>;
  '/api/quandimore/Bene_Save': Operation<BeneficiarySaveRequest, RowsResponse<BankRow>>;
  '/api/quandimore/GetAcList_FromMob': Operation<MobileAccountsRequest, RowsResponse<OwnBankAccountRow>>;
  '/api/quandimore/getDetailFromAcc': Operation<AccountDetailRequest, RowsResponse<OwnBankAccountRow>>;
  '/api/quandimore/GetIFSCFromBank': Operation<IfscLookupRequest, RowsResponse<IfscBranchRecord>>;
}
