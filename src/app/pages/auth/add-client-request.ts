import type { AddClientRequest, BankRegistrationRow, CustomerInfoRow } from '#contract';
import { shownDate } from '../../core/dates';

const text = (value: string | null | undefined) => value ?? '';
const trimmed = (value: string | null | undefined) => text(value).trim();
const capitals = (value: string | null | undefined) => text(value).toUpperCase();

/** What the bank's customer row does not say. */
export interface NewClient {
  login_user_id?: string;
  mobile_no?: string;
  enter_user_id?: string;
  /** As typed, for a row without one. */
  accountNumber: string;
  Customer_ID: number | string;
  Bank_Reg_Mst_Id?: number | string;
  /** The internet-banking user that the bank has registered. */
  user: BankRegistrationRow;
  /** Address, identity, business and bank account; the server insists on some text. */
  proofs: [string, string, string, string];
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
    Inet_Corp_Id: client.user.INET_CORP_ID,
    Inet_User_Id: client.user.INET_USER_ID,
    Inet_Corporate_Flag: client.user.CORPORATE_FLAG,
  };
}
