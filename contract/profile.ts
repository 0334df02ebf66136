import type { ApiResponse, Listed, Operation, RowsResponse } from './common.ts';
import type { AddClientRequest } from './registration.ts';
import type { ByteArray } from './start.ts';

type Id = number | string;

// The client's profile

/** The body of `addClient` as the profile's tabs send it. `opflag`: "V" reads, "N" applies, "U" applies again, "M" changes. */
export type ClientRegistrationRecord = Partial<
  Record<
    keyof AddClientRequest | 'Client_Mst_Id' | 'KYC_Complete_Flag' | 'Payment_Hold_Flag' | 'Payment_Hold_Reason',
    Id
  >
>;

export type ClientProfileColumn =
  | 'CLIENT_REQ_DET_ID'
  | 'CUSTOMER_TYPE'
  | 'CUSTOMER_TYPE_NAME'
  | 'CLIENT_FNAME'
  | 'CLIENT_MNAME'
  | 'CLIENT_LNAME'
  | 'AADHAR_NUMBER'
  | 'PAN_NUMBER'
  | 'DATE_OF_BIRTH'
  | 'EMAIL_ID'
  | 'ADDRESS_1'
  | 'LANDMARK_NAME'
  | 'AREA_NAME'
  | 'PIN_CODE'
  | 'COUNTRY'
  | 'COUNTRY_CODE'
  | 'STATE'
  | 'STATE_CODE'
  | 'DISTRICT'
  | 'DISTRICT_CODE'
  | 'TAHASIL'
  | 'TAHASIL_CODE'
  | 'CITY_NAME'
  | 'CITY_CODE'
  | 'BUSINESS_DETAILS'
  | 'BUSSINESS_LINE'
  | 'BUSINESS_LINE_DESC'
  | 'BUSINESS_ADDRESS'
  | 'BUSINESS_TYPE'
  | 'BUSINESS_TYPE_DESC'
  | 'WEBSITE'
  | 'TAXABLE_FLAG'
  | 'TAN_NUMBER'
  | 'GST_REG_DATE'
  | 'GSTIN'
  | 'BANK_AC_TYPE'
  | 'BANK_IFSC'
  | 'BANK_AC_NUMBER'
  | 'BANK_AC_NAME';

export type ClientProfileRow = Partial<Record<ClientProfileColumn, Id | null>> & { CLIENT_PHOTO?: ByteArray | null };

/** A stored proof: its kind from the master list "DM", and its picture. */
export interface ClientProofColumns {
  DOCUMENT_MST_ID?: Id | null;
  DOCUMENT_NAME?: string | null;
  DOCUMENT_IMAGE?: ByteArray | null;
}

export interface ClientDocumentRow extends ClientProofColumns {
  /** "A" address, "I" identity, "C" business, "B" bank account. */
  DOC_TYPE: string;
  DOCUMENT_DET_ID?: Id | null;
}

/** `status` "RNF" says that a request was stored. Only "V" brings rows. */
export interface ClientProfileReply extends ApiResponse {
  cursor1?: ClientProfileRow[];
  cursor2?: ClientDocumentRow[];
}

export interface DocumentUpdateRequest {
  Client_Mst_ID: Id;
  /** "A" a proof, "P" the photo. */
  Flag: 'A' | 'P';
  /** The proof's kind; for the photo, the client's id. */
  Document_ID: Id;
  /** A data URL; "" removes the photo. */
  Document: string;
  /** The stored proof that is replaced, or 0. */
  Documet_MstID: Id;
}

/** Five of these: country, state, district, tahsil and city. */
export interface PinCodeLevelRow {
  DISPLAY_CODE?: Id | null;
  CODE_DESCRIPTION?: string | null;
}

/** The registered name comes back in `message`. */
export interface GstNameRequest {
  Flag: 'R';
  ClientMstId: Id;
  LoginUserID: Id;
  InstitutionMstID: Id;
  InstitutionSubMstID: Id;
  GSTNumber: string;
  SecretKey: '';
  Enter_User_Id: Id;
}

// The client's bank accounts

export interface ClientBankRecord {
  CLIENT_BANK_MST_ID: Id;
  CLIENT_MST_ID?: Id;
  BANKNAME?: string | null;
  BANK_IFSC?: string | null;
  BANK_AC_NUMBER?: Id | null;
  BANK_AC_NAME?: string | null;
  BANK_AC_TYPE?: string | null;
  /** "Y" the primary account, "N" any other. */
  DEFAULT_FLAG?: string | null;
  /** The member bank; 0 or missing at any other bank. */
  BANK_REG_MST_ID?: Id | null;
  CBS_CUSTOMER_ID?: Id | null;
  CBS_CUSTOMER_MOBNO?: Id | null;
}

export type ClientBankDocRow = ClientBankRecord & ClientProofColumns;

export interface ClientBankDetailsRequest {
  Client_Bank_Mst_Id: Id;
  Client_Mst_Id: Id;
  Bank_Ac_Number: string;
  Bank_Ifsc: string;
  Bank_Ac_Name: string;
  Default_Flag: string;
  Bank_Ac_Type: string;
  Bank_Reg_Mst_Id: Id;
  Cbs_Customer_Id: Id;
  Cbs_Customer_Mobno: Id;
  /** "V" lists, "N" adds, "M" changes, "D" removes. */
  Opflag: 'V' | 'N' | 'M' | 'D';
  login_user_id: Id;
  Insti_Sub_Mst_Id: Id;
  CORPORATE_FLAG: string;
  Corporate_Flag: string;
  DocMstID_Bank: Id | null;
  Doc_IMG_Bank: string | null;
}

export interface ClientBankDetailsReply extends ApiResponse {
  /** A change may come back without the list. */
  data?: Listed<ClientBankRecord>;
}

export interface ClientDocRequest {
  Client_Mst_Id: Id;
  Client_Bank_Mst_Id: Id;
}

export interface ChannelBankRow {
  BANK_NAME: string;
  BANK_LOGO?: ByteArray | null;
  /** "0" stands for any bank that is no member. */
  BANK_REG_MST_ID: Id;
  SECRET_KEY?: string;
  URL?: string;
}

export interface ProfileOperations {
  '/api/quandimore/UpdateDocument': Operation<DocumentUpdateRequest, ApiResponse>;
  '/api/quandimore/GetPinCodeData': Operation<{ PinCode: string }, RowsResponse<PinCodeLevelRow>>;
  '/api/quandimore/GetGSTData': Operation<GstNameRequest, ApiResponse>;
  '/api/quandimore/ClientBankDetails': Operation<ClientBankDetailsRequest, ClientBankDetailsReply>;
  '/api/quandimore/Get_Client_Doc_Details': Operation<ClientDocRequest, RowsResponse<ClientBankDocRow>>;
  '/api/quandimore/Get_KAVUBANK': Operation<{ Device_Id: string; request_from: 'MB' }, RowsResponse<ChannelBankRow>>;
}
