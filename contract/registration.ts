import type { ApiResponse, BankRow, Operation, RowsResponse } from './common.ts';
import type { BankOtpRow, OtpReply } from './controls.ts';
import type { ClientProfileReply, ClientRegistrationRecord } from './profile.ts';

/** An id that some pages know as a number and others only as a text, "" included. */
type Id = number | string;

export interface ClientExistRequest {
  Bank_Reg_Mst_Id?: Id;
  Client_Mst_ID?: Id | null;
  Secret_Key?: string;
  Mobile_Number: string;
  App_Mode: string;
  url?: string;
}

export interface ClientExistReply extends ApiResponse {
  /** Pieces joined by "-". The second one is "Y" for a client of the application, "N" for a new one. */
  result: string;
}

export interface RegisterOtpRequest {
  login_user_id: string;
  Insti_Sub_Mst_Id?: Id;
  Client_Mst_Id?: Id;
  dob?: '';
  mobileno: string;
  otp: '';
  OTPExpDur: '';
  Mpin: '';
  mpin_slt?: '';
  Mpin_Slt?: '';
  OTP_Det_ID: '';
  flag: 'C';
  /** "Y" asks for the key of a corporate user, "N" whether this number may register. */
  KeyFlag: 'Y' | 'N';
  Device_Token?: string | null;
  CORPORATE_FLAG?: string;
}

export interface RegisterOtpReply extends ApiResponse {
  po_OTPExpDur?: number;
  Pi_OTP_Det_ID?: number;
}

/** What the customer confirms with the OTP. */
export type BankOtpFlag =
  /** registering a phone: as a new client, or as one that the bank knows */
  | 'S'
  | 'MR'
  /** a new login PIN for one that was forgotten */
  | 'FL'
  /** unlocking a PIN */
  | 'U'
  /** a new transaction PIN */
  | 'C'
  /** a new login PIN for one that is known */
  | 'L';

export interface BankOtpRequest {
  Insti_Sub_Mst_Id?: Id;
  CORPORATE_FLAG?: string;
  Login_User_Id: string;
  login_user_id: string;
  Client_Mst_Id?: Id | null;
  Flag: BankOtpFlag;
  url?: string;
  Secret_Key?: string;
  Bank_Reg_Mst_Id?: Id;
}

export interface BankOtpReply extends OtpReply {
  cursor1: (BankRow & {
    /** "Y" when the phone may read the OTP from the SMS by itself. */
    SMS_AUTOREAD_FLAG?: string;
  })[];
  /** Minutes. */
  po_OTPExpDur: number;
  Po_Otp_Det_ID: number;
}

export interface SignUpRequest {
  login_user_id: string;
  mobileno: string;
  otp: string;
  Mpin: string;
  OTPExpDur?: Id;
  mpin_slt: '';
  flag: 'R';
  request_from: 'MB';
  login_pass: '';
  login_slt: '';
  Client_Mst_Id: '';
  Insti_Sub_Mst_Id: '';
}

export interface SaveRegisterRequest {
  login_user_id: string;
  Insti_Sub_Mst_Id?: Id;
  Client_Mst_Id?: Id;
  dob: '';
  mobileno: string;
  otp?: string;
  OTP_Det_ID?: Id;
  Mpin: string;
  OTPExpDur?: Id;
  mpin_slt: '';
  flag: 'R';
  KeyFlag: 'Y' | '';
  Device_Token?: string | null;
  CORPORATE_FLAG?: string;
}

export interface DeactivateClientRequest {
  login_user_id?: Id;
  Login_User_Id?: Id;
  Insti_Sub_Mst_Id?: Id;
  Client_Mst_Id: 0;
  CORPORATE_FLAG?: string;
}

export interface RegOtpProcessRequest {
  Client_Mst_Id: Id;
  Bank_Reg_Mst_Id?: Id;
  CBS_AcNo: string;
  Customer_ID: Id;
  DOB: string;
  Mobile_No: string;
  login_user_id: string;
  Insti_Sub_Mst_Id?: Id;
  CORPORATE_FLAG?: string;
  Corporate_Flag?: string;
  Secret_Key?: string;
  url?: string;
  RRN_Number: string;
}

export interface RegOtpRow extends BankOtpRow {
  CBS_CUSTOMER_ID: Id;
}

export interface CustomerInfoRequest {
  Client_Mst_Id?: Id | null;
  Customer_ID: Id;
  login_user_id: string;
  Insti_Sub_Mst_Id?: Id;
  CORPORATE_FLAG?: string;
  Corporate_Flag?: string;
  Bank_Reg_Mst_Id?: Id;
  Secret_Key?: string;
  url?: string;
  Inet_User_Id?: string;
  Inet_Corp_Id?: string | null;
  Inet_Corporate_Flag?: string;
}

/** What the bank knows about a customer; any field may be missing. */
export interface CustomerInfoRow {
  CLIENT_FNAME?: string | null;
  CLIENT_MNAME?: string | null;
  CLIENT_LNAME?: string | null;
  CLIENT_NAME?: string | null;
  AADHAR_NUMBER?: string | null;
  PAN_NUMBER?: string | null;
  TAN_NUMBER?: string | null;
  GSTIN?: string | null;
  GST_REG_DATE?: string | null;
  ACNAME?: string | null;
  ACNO?: string | null;
  IFSCCODE?: string | null;
  ACTYPE?: string | null;
  ADDRESS_1?: string | null;
  PIN_CODE?: Id | null;
  LANDMARK_NAME?: string | null;
  AREA_NAME?: string | null;
  CITY_NAME?: string | null;
  CITY_CODE?: number | null;
  TAHSIL_CODE?: number | null;
  DISTRICT_CODE?: number | null;
  STATE_CODE?: number | null;
  COUNTRY_CODE?: number | null;
  BUSINESS_DETAILS?: string | null;
  BUSINESS_TYPE?: string | null;
  BUSSINESS_LINE?: string | null;
  BUSINESS_ADDRESS?: string | null;
  EMAIL_ID?: string | null;
  DATE_OF_BIRTH?: string | null;
  PHONE_1?: string | null;
  MOBILE_NO?: string | null;
}

export interface AddClientRequest {
  client_req_det_id: string;
  customer_type: number;
  login_user_id?: Id;
  client_fname?: string | null;
  client_mname: string;
  client_lname?: string | null;
  client_name?: string | null;
  aadhar_number: string;
  pan_number: string;
  tan_number: string;
  gstin: string;
  gst_reg_date: string;
  comp_flag: string;
  bank_ac_name: string;
  bank_ac_number: string;
  bank_ifsc: string;
  bank_ac_type?: string | null;
  address_1: string;
  pin_code: Id;
  landmark_name: string;
  area_name: string;
  city_name: string;
  city_code: number;
  tahasil_code: number;
  district_code: number;
  state_code: number;
  country_code: number;
  business_details: string;
  business_type: string;
  bussiness_line: string;
  business_address: string;
  mobile_no?: Id;
  email_id: string;
  website: string;
  active_status_date: string;
  enter_desc: string;
  date_of_birth: string;
  taxable_flag: string;
  client_language: string;
  enter_user_id?: Id;
  Dealer_Mst_Id: string;
  phone_1?: string | null;
  opflag: string;
  request_from: string;
  reject_reason: string;
  Thumb_Mst_Id: string;
  Thumb_Device_No: string;
  Thumb_Device_Det: string;
  Thumb_Active_Flag: string;
  approval_flag: string;
  Reported_By: string;
  Insti_Sub_Mst_Id: string;
  address_id: number;
  address_proof: string;
  identity_id: number;
  identity_proof: string;
  business_id: number;
  Business_proof: string;
  Bank_ProofID: number;
  Bank_Proof: string;
  client_photo: string;
  Bank_Reg_Mst_Id?: Id;
  Cbs_Customer_Id: Id;
  Cbs_Customer_Mobno?: string | null;
  Inet_Corp_Id?: string | null;
  Inet_User_Id?: string;
  Inet_Corporate_Flag?: string;
}

/** One more account of the bank for a client, with what the bank knows about its customer. */
export interface ClientUpdateRequest {
  Client_Mst_Id?: Id | null;
  Login_User_Id?: Id;
  login_user_id?: Id;
  Client_Name: string;
  Client_Fname?: string | null;
  Client_Mname: string;
  Client_Lname?: string | null;
  Date_Of_Birth: string;
  Business_Details: string;
  Business_Type: string;
  Bussiness_Line: string;
  Business_Address: string;
  Aadhar_Number: string;
  Pan_Number: string;
  Tan_Number: string;
  Gstin: string;
  Gst_Reg_Date: string;
  Address_1: string;
  Pin_Code: Id;
  Landmark_Name: string;
  Area_Name: string;
  City_Name: string;
  Mobile_No?: Id | null;
  Phone_1?: string | null;
  Email_Id: string;
  Bank_Ac_Number: string;
  Bank_Ac_Name: string;
  Bank_Ifsc: string;
  Bank_Ac_Type?: string | null;
  Bank_Reg_Mst_Id?: Id;
  Cbs_Customer_Id: Id;
  Cbs_Customer_Mobno: Id;
  Inet_User_Id?: string;
  Inet_Corp_Id?: string | null;
  Inet_Corporate_Flag?: string;
}

export interface RegistrationOperations {
  '/api/quandimore/Client_Exist': Operation<ClientExistRequest, ClientExistReply>;
  '/auth/local/otpForRegister': Operation<RegisterOtpRequest, RegisterOtpReply>;
  '/api/quandimore/getBankOTP': Operation<BankOtpRequest, BankOtpReply>;
  '/auth/local/signUp': Operation<SignUpRequest, ApiResponse>;
  '/auth/local/SaveRegister': Operation<SaveRegisterRequest, ApiResponse>;
  '/auth/local/DeactiveClient': Operation<DeactivateClientRequest, ApiResponse>;
  '/api/quandimore/RegOTPProcess': Operation<RegOtpProcessRequest, RowsResponse<RegOtpRow>>;
  '/api/quandimore/Customer_Info': Operation<CustomerInfoRequest, RowsResponse<CustomerInfoRow>>;
  '/auth/local/addClient': Operation<AddClientRequest | ClientRegistrationRecord, ClientProfileReply>;
  '/api/quandimore/Client_Update': Operation<ClientUpdateRequest, ApiResponse>;
}
