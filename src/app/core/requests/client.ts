import type { AddClientRequest, BankRegistrationRow, ClientUpdateRequest, CustomerInfoRow } from '#contract';
import { shownDate } from '../format/dates';
import { textOf as text } from '../format/texts';

const trimmed = (value: string | null | undefined) => text(value).trim();
const capitals = (value: string | null | undefined) => text(value).toUpperCase();

/** The internet-banking user whom the bank has registered with an account. */
export type InetUser = Pick<BankRegistrationRow, 'INET_CORP_ID' | 'INET_USER_ID' | 'CORPORATE_FLAG'>;

/** Values that the bank's customer row lacks. */
export interface BankCustomer {
  login_user_id?: number | string;
  mobile_no?: number | string;
  /** The account as typed, for a row without one. */
  accountNumber: string;
  Customer_ID: number | string;
  Bank_Reg_Mst_Id?: number | string;
  user: InetUser;
}

export interface LinkedClient extends BankCustomer {
  Client_Mst_Id?: number | string | null;
}

interface NewClient extends BankCustomer {
  enter_user_id?: number | string;
  /** Address, identity, business and bank account; the server insists on some text. */
  proofs: [string, string, string, string];
}

const BLANK =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAEAAAABAAQAAAACCEkxzAAAAEklEQVR42mP4DwUMo4xRBukMAOPT/hAC2mzjAAAAAElFTkSuQmCC';
/** For a client whom the bank knows already: a blank picture in place of each proof. */
export const PLACEHOLDER_PROOFS: NewClient['proofs'] = [BLANK, BLANK, BLANK, BLANK];

/** Internet banking as the bank knows it, in the names of our requests. */
export function inetUser({ INET_CORP_ID, INET_USER_ID, CORPORATE_FLAG }: InetUser) {
  return { Inet_Corp_Id: INET_CORP_ID, Inet_User_Id: INET_USER_ID, Inet_Corporate_Flag: CORPORATE_FLAG };
}

/** The same, with a user who is both a person and a company ("B") taken as the person. */
export function personalInetUser(user: InetUser) {
  return inetUser(
    user.CORPORATE_FLAG === 'B' ? { ...user, INET_CORP_ID: user.INET_USER_ID, CORPORATE_FLAG: 'I' } : user,
  );
}

/** Makes a customer of the bank a client of the application. */
export function addClientRequest(row: CustomerInfoRow, client: NewClient): AddClientRequest {
  const [address_proof, identity_proof, Business_proof, Bank_Proof] = client.proofs;
  return {
    client_req_det_id: '0',
    customer_type: 11,
    login_user_id: client.login_user_id,
    client_fname: row.CLIENT_FNAME,
    client_mname: text(row.CLIENT_MNAME),
    client_lname: row.CLIENT_LNAME,
    client_name: row.CLIENT_NAME,
    aadhar_number: text(row.AADHAR_NUMBER),
    pan_number: capitals(row.PAN_NUMBER),
    tan_number: capitals(row.TAN_NUMBER),
    gstin: capitals(row.GSTIN),
    gst_reg_date: shownDate(row.GST_REG_DATE),
    comp_flag: 'Y',
    bank_ac_name: trimmed(row.ACNAME),
    bank_ac_number: row.ACNO ?? client.accountNumber,
    bank_ifsc: capitals(row.IFSCCODE),
    bank_ac_type: row.ACTYPE,
    address_1: trimmed(row.ADDRESS_1),
    pin_code: row.PIN_CODE ?? 0,
    landmark_name: text(row.LANDMARK_NAME),
    area_name: trimmed(row.AREA_NAME),
    city_name: text(row.CITY_NAME),
    city_code: row.CITY_CODE ?? 0,
    tahasil_code: row.TAHSIL_CODE ?? 0,
    district_code: row.DISTRICT_CODE ?? 0,
    state_code: row.STATE_CODE ?? 0,
    country_code: row.COUNTRY_CODE ?? 0,
    business_details: trimmed(row.BUSINESS_DETAILS),
    business_type: text(row.BUSINESS_TYPE),
    bussiness_line: text(row.BUSSINESS_LINE),
    business_address: trimmed(row.BUSINESS_ADDRESS),
    mobile_no: client.mobile_no,
    email_id: text(row.EMAIL_ID),
    website: '',
    active_status_date: '',
    enter_desc: text(row.CLIENT_FNAME),
    date_of_birth: shownDate(row.DATE_OF_BIRTH),
    taxable_flag: 'N',
    client_language: 'E',
    enter_user_id: client.enter_user_id,
    Dealer_Mst_Id: '1',
    phone_1: row.PHONE_1,
    opflag: 'N',
    request_from: 'MB',
    reject_reason: '',
    Thumb_Mst_Id: '1',
    Thumb_Device_No: '',
    Thumb_Device_Det: '',
    Thumb_Active_Flag: '',
    approval_flag: 'Y',
    Reported_By: '',
    Insti_Sub_Mst_Id: '',
    address_id: 1,
    address_proof,
    identity_id: 1,
    identity_proof,
    business_id: 1,
    Business_proof,
    Bank_ProofID: 1,
    Bank_Proof,
    client_photo: '',
    Bank_Reg_Mst_Id: client.Bank_Reg_Mst_Id,
    Cbs_Customer_Id: client.Customer_ID,
    Cbs_Customer_Mobno: row.MOBILE_NO,
    ...inetUser(client.user),
  };
}

/** Links one more account of the bank to a client. */
export function clientUpdateRequest(row: CustomerInfoRow, client: LinkedClient): ClientUpdateRequest {
  return {
    Client_Mst_Id: client.Client_Mst_Id,
    Login_User_Id: client.login_user_id,
    login_user_id: client.login_user_id,
    Client_Name: [row.CLIENT_FNAME, row.CLIENT_MNAME, row.CLIENT_LNAME].map(text).join(' '),
    Client_Fname: row.CLIENT_FNAME,
    Client_Mname: text(row.CLIENT_MNAME),
    Client_Lname: row.CLIENT_LNAME,
    Date_Of_Birth: shownDate(row.DATE_OF_BIRTH),
    Business_Details: trimmed(row.BUSINESS_DETAILS),
    Business_Type: text(row.BUSINESS_TYPE),
    Bussiness_Line: text(row.BUSSINESS_LINE),
    Business_Address: trimmed(row.BUSINESS_ADDRESS),
    Aadhar_Number: text(row.AADHAR_NUMBER),
    Pan_Number: capitals(row.PAN_NUMBER),
    Tan_Number: capitals(row.TAN_NUMBER),
    Gstin: capitals(row.GSTIN),
    Gst_Reg_Date: shownDate(row.GST_REG_DATE),
    Address_1: trimmed(row.ADDRESS_1),
    Pin_Code: row.PIN_CODE ?? 0,
    Landmark_Name: text(row.LANDMARK_NAME),
    Area_Name: trimmed(row.AREA_NAME),
    City_Name: text(row.CITY_NAME),
    Mobile_No: client.mobile_no,
    Phone_1: row.PHONE_1,
    Email_Id: text(row.EMAIL_ID),
    Bank_Ac_Number: row.ACNO ?? client.accountNumber,
    Bank_Ac_Name: trimmed(row.ACNAME),
    Bank_Ifsc: capitals(row.IFSCCODE),
    Bank_Ac_Type: row.ACTYPE,
    Bank_Reg_Mst_Id: client.Bank_Reg_Mst_Id,
    Cbs_Customer_Id: client.Customer_ID,
    Cbs_Customer_Mobno: row.MOBILE_NO ?? 0,
    ...personalInetUser(client.user),
  };
}
