import type { ApiResponse, BankRow, Listed, Operation, RowsResponse } from './common.ts';
import type {
  MobileAuthOtpReply,
  MobileAuthOtpRequest,
  MobileDetailsReply,
  MobileDetailsRequest,
  PanRow,
  VerificationUser,
} from './verification.ts';

/** Who asks, in the requests of the KYC update. */
export interface KycUserParams {
  Bank_Reg_Mst_Id: number | string;
  Secret_Key: string;
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
}

export interface KycStatusRequest extends KycUserParams {
  REQKEYWORD: 'CKYCDATA';
  Customer_Id: number | string;
}

/** The customer's record in the central KYC register. The `…_PREF` fields hold the keys of titles. */
export interface CkycStatusRecord extends Partial<BankRow> {
  KYC_COMPLETE_DATE?: string | null;
  /** "N": an application is under process. */
  CKYC_MERGE_FLAG?: string | null;
  CUST_MAIDEN_PREF?: string | null;
  CUST_MAIDEN_FNAME?: string | null;
  CUST_MAIDEN_MNAME?: string | null;
  CUST_MAIDEN_LNAME?: string | null;
  CUST_FATH_SPOU_PREF?: string | null;
  CUST_FATH_SPOU_FNAME?: string | null;
  CUST_FATH_SPOU_MNAME?: string | null;
  CUST_FATH_SPOU_LNAME?: string | null;
  CUST_MOTHER_PREF?: string | null;
  CUST_MOTHER_FNAME?: string | null;
  CUST_MOTHER_MNAME?: string | null;
  CUST_MOTHER_LNAME?: string | null;
  PLACE_OF_BIRTH?: string | null;
  EMAIL_ID?: string | null;
}

export interface KycSaveRequest extends KycUserParams {
  REQKEYWORD: 'CKYCCUST';
  Customer_Id: number | string;
  Cust_Maiden_Pref: string;
  Cust_Maiden_Fname: string;
  Cust_Maiden_Mname: string;
  Cust_Maiden_Lname: string;
  Father_Spou_Name_Flag: 'F' | 'S';
  Cust_Fath_Spou_Pref: string;
  Cust_Fath_Spou_Fname: string;
  Cust_Fath_Spou_Mname: string;
  Cust_Fath_Spou_Lname: string;
  Cust_Mother_Pref: string;
  Cust_Mother_Fname: string;
  Cust_Mother_Mname: string;
  Cust_Mother_Lname: string;
  Place_Of_Birth: string;
  Pan: string;
  Aadhaar_Card: string;
  Email_Id: string;
}

export interface KycSavedRow extends BankRow {
  /** The saved details, to which the pictures then refer. */
  TAB_APP_CKYC_CUST_DETID: number | string;
}

export type KycDocumentType = 'Pan' | 'Adhar_Front' | 'Adhar_Back' | 'Customer_Photo' | 'cust_sign';

export interface KycImageRequest extends KycUserParams {
  REQKEYWORD: 'CKYCDOC';
  CustDet_Id: number | string;
  Document_Type: KycDocumentType;
  Document_Number: string;
  Document_Date: string;
  Document_expiryDate: string;
  Document_mst_Id: string;
  /** Base64 text without a prefix. */
  Image: string;
}

export interface KycOcrRequest extends VerificationUser {
  Method: 'KYCOCR';
  APICode: 'ocr/kyc';
  fileB64: string;
  maskAadhaar: 'false';
  hideAadhaar: 'false';
  conf: 'true';
  docType: 'dl' | 'PAN';
  checkBlur: 'false';
  checkBlackAndWhite: 'false';
  checkCutCard: 'false';
  checkBrightness: 'false';
}

export type KycOcrField = 'panNo' | 'date' | 'name' | 'aadhaar' | 'dob' | 'address';

export interface KycOcrReply extends ApiResponse {
  /** 101: the picture was read. */
  statusCode?: number | string;
  result?: Listed<{ type?: string; details?: Partial<Record<KycOcrField, { value?: string | number | null }>> }>;
}

export interface KarzaPanRequest extends VerificationUser {
  Method: 'Pan';
  APICode: 'pancard';
  PanNo: string;
}

export interface KarzaPanReply extends ApiResponse {
  /** "101": the PAN is known. */
  'status-code'?: string | number;
  result?: { name?: string };
}

/** The tasks of `karza_Process` by their `Method`. */
export interface KarzaTasks {
  KYCOCR: Operation<KycOcrRequest, KycOcrReply>;
  Pan: Operation<KarzaPanRequest, KarzaPanReply>;
  Mobile_AuthOTP: Operation<MobileAuthOtpRequest, MobileAuthOtpReply>;
  Mobile_Details: Operation<MobileDetailsRequest, MobileDetailsReply>;
}

export type ProofKind = 'PASSPORT' | 'VOTERID' | 'DRIVING_LICENSE';

interface Consent {
  Consent: 'Y';
  consentText: string;
}
interface Picture extends Consent {
  /** Base64 text without a prefix. */
  Id_Image: string;
  Verify_Data: 'Y';
}

export type IdVerificationTask =
  | (Picture & {
      Method: 'GatewayId';
      APICode: 'gateway/offline-aadhaar/init';
      face_match: 'Y';
      response_url: string;
      purpose: string;
    })
  | (Picture & { Method: 'Id_OCR'; APICode: 'Id_OCR' })
  | (Picture & { Method: 'Id_OCR'; APICode: 'Id_OCR/V2'; Card_Type: ProofKind })
  | { Method: 'Pan'; APICode: 'Pan'; PanNo: string }
  | (Consent & {
      Method: 'Verify_DrivingLicense';
      APICode: 'Verify_dl_Advance/v2';
      License_No?: string;
      Date_of_Birth?: string;
    })
  | (Consent & { Method: 'Verify_Voter'; APICode: 'Verify_Voter/v2'; Epic_No?: string; Date_of_Birth?: string })
  | (Consent & { Method: 'Verify_Passport'; APICode: 'Verify_Passport'; Epic_No?: string; Date_of_Birth?: string });

export type IdVerificationRequest = IdVerificationTask & VerificationUser;

/** A text as it was read from the picture, and as the issuer's register has confirmed it. */
interface ReadText {
  OCR?: string;
  API?: string;
}

/** The `result` of reading a PAN or Aadhaar card. */
export interface CardReading {
  pan_number?: ReadText;
  card_holder_name?: ReadText;
  date_of_birth?: ReadText;
  aadhaar_number?: ReadText;
  address?: ReadText;
}

/** What is printed on a proof of address. A passport's number comes in `voter_id` too. */
export interface CardInfo {
  card_id?: string;
  voter_id?: string;
  dob?: string;
  name?: string;
}

/** The `result` of checking a proof of address. */
export interface ProofCheck {
  name?: string;
  district?: string;
  state?: string;
  epic_no?: string;
  gender?: string;
  part_name?: string;
}

/** The task decides which of the three forms `result` has. */
export interface IdVerificationReply<
  Result = CardReading | Listed<{ card_info?: CardInfo }> | ProofCheck,
> extends ApiResponse {
  /** The gateway's transaction. */
  id?: string;
  id_type?: string;
  verification_status?: string;
  response_code?: string | number;
  response_message?: string;
  response_msg?: string;
  result?: Result;
  data?: Listed<PanRow>;
}

/** What the applicant has left open is absent. */
export interface AccountOpenRequest {
  Request_From: 'MB';
  Bank_Reg_Mst_Id?: number | string;
  Client_Mst_ID: 0;
  Source: string;
  Device_Id: string;
  Secret_Key?: string;
  Session_Id: string;
  Inet_Corp_Id: 0;
  Inet_Corporate_Flag: 'I';
  Flag: 'N';
  Branch_Id?: number | string;
  Customer_Title: string;
  Customer_FName?: string;
  Customer_MName?: string;
  Customer_LName?: string;
  DOB?: string;
  url?: string;
  Gendor?: string;
  Marital_Status?: string;
  PAN?: string;
  Adhaar_Number?: string;
  Mobile_No: string;
  Email?: string;
  Customer_Address?: string;
  City_COde: 1;
  State?: string;
  Pincode?: string;
  Nominee_Name?: string;
  Nominee_Relation?: string;
  Nominee_Address?: string;
  Inet_User_Id: 0;
  /** Data URLs. */
  AddressProof?: string;
  IdentityProof?: string;
}

export interface DocumentSearchRequest {
  Keyword?: string;
  Tab_User_Id: number | string | undefined;
  Device_Id: string;
}

export interface DocumentMasterRow {
  KEY: number | string;
  DESCRIPTION: string | null;
  NUMBER_1: number | string | null;
}

export interface KycOperations {
  '/api/quandimore/GetKyc': Operation<
    KycStatusRequest | KycSaveRequest,
    RowsResponse<CkycStatusRecord & Partial<KycSavedRow>>
  >;
  '/api/quandimore/UpdateImage': Operation<KycImageRequest, RowsResponse<Partial<BankRow>>>;
  '/api/zoopone/karza_Process': Operation<
    KarzaTasks[keyof KarzaTasks]['request'],
    KarzaTasks[keyof KarzaTasks]['reply']
  >;
  '/api/zoopone/zoop_process': Operation<IdVerificationRequest, IdVerificationReply>;
  /** `result` 0: no other customer has this number. */
  '/api/post/VALIDAADHARNO': Operation<{ AadharNo: string }, ApiResponse & { result: number | string }>;
  '/api/quandimore/Account_Open_Request': Operation<AccountOpenRequest, RowsResponse<Partial<BankRow>>>;
  '/api/post/search': Operation<DocumentSearchRequest, RowsResponse<DocumentMasterRow>>;
}
