import type { CreditReportRequest, LoginInfoRecord } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { readDate, writeDate } from '../../../core/format/dates';
import { zoopUser } from '../../../core/requests/verification';
import { PLACES } from '../proxy';

export const NOBODY = {
  Phone_No: '',
  IDType: '',
  /** The kind of proof in words. In a browser, where no proof can be scanned, the PAN is typed in its place. */
  IdName: '',
  IDValue: '',
  FirstName: '',
  MiddleName: '',
  LastName: '',
  DOB: '',
  Addressline1: '',
  State: '',
  Postal: '',
  Email: '',
  EmailType: '',
};

export type Applicant = typeof NOBODY;
export type Field = keyof Applicant;

/** Only a name of two or three words says which word is which. */
export function namesOf(name: string): Partial<Applicant> {
  const words = name.trim().split(' ');
  if (words.length === 3) return { FirstName: words[0], MiddleName: words[1], LastName: words[2] };
  return words.length === 2 ? { FirstName: words[0], LastName: words[1] } : {};
}

export const mobileChecksOf = (mobile: string): Check<Field>[] => [
  ['Phone_No', !mobile, 'Please Enter a mobile no.'],
  ['Phone_No', mobile.length !== 10, 'Please Enter a valid mobile no.'],
];

export const checksOf = (applicant: Applicant, needsProof: boolean): Check<Field>[] => [
  ['Phone_No', applicant.Phone_No.length < 3, 'Please enter a Mobile No.'],
  ['Phone_No', applicant.Phone_No.length !== 10, 'Please enter a valid Mobile No.'],
  ['IdName', needsProof && !applicant.IDType, 'Please select ID Type.'],
  ['IdName', needsProof && !applicant.IDValue, 'Please Enter a ID value.'],
  ['FirstName', !applicant.FirstName, 'Please enter a First Name.'],
  ['FirstName', applicant.FirstName.length < 3, 'Please enter a valid First name.'],
  ['DOB', !readDate(applicant.DOB), 'Please enter a DOB.'],
  ['Addressline1', applicant.Addressline1.length < 3, 'Please enter a Address line.'],
  ['State', !applicant.State, 'Please select State.'],
  ['Postal', applicant.Postal.length < 3, 'Please enter a Pincode.'],
  ['Postal', applicant.Postal.length !== 6, 'Please enter a Valid Pincode.'],
];

export const reportRequestOf = (applicant: Applicant, login: LoginInfoRecord): CreditReportRequest => ({
  login_user_id: login.LOGIN_USER_ID,
  Client_Mst_Id: login.CLIENT_MST_ID,
  Insti_Sub_Mst_Id: login.INSTI_SUB_MST_ID,
  CORPORATE_FLAG: login.CORPORATE_FLAG,
  CustRefField: `REF${Date.now()}`,
  ProductCode: 'IDCR',
  InquiryPurpose: '00',
  TransactionAmount: '0',
  FirstName: applicant.FirstName,
  MiddleName: applicant.MiddleName,
  LastName: applicant.LastName,
  Addressline1: applicant.Addressline1,
  Addressline2: '',
  Locality: '',
  City: '',
  State: applicant.State,
  AddressType: 'HOMEADDRESS',
  Postal: applicant.Postal,
  Phone_No: applicant.Phone_No,
  PhoneType: 'MOBILEPHONE',
  Email: applicant.Email,
  EmailType: applicant.EmailType,
  IDValue: applicant.IDValue.toUpperCase(),
  IDType: applicant.IDType,
  DOB: writeDate(applicant.DOB, 'yyyy-MM-dd'),
  Gender: '',
  ...zoopUser(),
  APICode: 'CreditReport',
  ...PLACES,
  Device_Id: '',
  Enter_User_Type: '',
});
