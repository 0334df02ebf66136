import type { ClientProfileColumn, ClientProfileRow, ClientRegistrationRecord } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { dateAsRead, readDate } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';

export type Tab = 'Personal' | 'Business' | 'Bank';
export const SHORT_DATE = 'd/MMM/yyyy';

/** What must not be in a field that is filled, and what the customer then reads. */
type Rule = [wrong: (text: string, ageLimit: number) => boolean, message: string];

interface Field {
  column: ClientProfileColumn;
  sentAs?: keyof ClientRegistrationRecord;
  /** How it is sent; an unset field then goes as "". Without this it goes as it is held, or is left out. */
  sent?: (text: string) => string;
  date?: true;
  /** What the customer reads when it is empty. */
  required?: string;
  rules?: Rule[];
}

const asHeld = (text: string) => text;
const trimmed = (text: string) => text.trim();
const capitals = (text: string) => text.toUpperCase();

const over = (length: number) => (text: string) => text.length > length;
const under = (length: number) => (text: string) => text.length < length;
const not = (pattern: RegExp) => (text: string) => !pattern.test(text);
const notLetters = not(/^[A-Za-z ]+$/);
const notDigits = not(/^\d+$/);

/** The birthday itself counts. For 29 February it is 1 March in other years. */
function tooYoung(text: string, ageLimit: number): boolean {
  const born = readDate(text.replaceAll(' / ', '/'));
  return !born || new Date(born.getFullYear() + ageLimit, born.getMonth(), born.getDate()) > new Date();
}

export const FIRST_NAME_NOT_LETTERS = 'Enter characters only in First Name';

const PERSONAL = {
  firstname: {
    column: 'CLIENT_FNAME',
    sentAs: 'client_fname',
    required: 'Enter First Name',
    rules: [
      [over(30), 'Maximum 30 characters required in First Name'],
      [notLetters, FIRST_NAME_NOT_LETTERS],
    ],
  },
  middlename: {
    column: 'CLIENT_MNAME',
    sentAs: 'client_mname',
    sent: asHeld,
    rules: [
      [over(30), 'Maximum 30 characters required in Middle Name'],
      [notLetters, 'Enter characters only in Middle Name'],
    ],
  },
  lastname: {
    column: 'CLIENT_LNAME',
    sentAs: 'client_lname',
    required: 'Enter Last Name',
    rules: [
      [over(30), 'Maximum 30 characters required in Last Name'],
      [notLetters, 'Last name is Invalid .Enter characters only '],
    ],
  },
  aadharnumber: {
    column: 'AADHAR_NUMBER',
    sentAs: 'aadhar_number',
    rules: [
      [over(12), 'Maximum 12 digit required in AAdhar Number'],
      [under(12), 'Minimum 12 digit required in AAdhar Number'],
      [notDigits, 'AAdhar Number is Invalid .Enter number only'],
    ],
  },
  pannumber: {
    column: 'PAN_NUMBER',
    sentAs: 'pan_number',
    sent: capitals,
    rules: [
      [over(10), 'Maximum 10 digit required in PAN Number'],
      [under(10), 'Minimum 10 digit required in PAN Number'],
      [not(/^[a-z]{5}\d{4}[a-z]$/i), 'Pan Number is Invalid ex:(ABCDE1234F)'],
    ],
  },
  DOB: { column: 'DATE_OF_BIRTH', sentAs: 'date_of_birth', date: true, rules: [[tooYoung, 'Age below 18 Years']] },
  emailid: {
    column: 'EMAIL_ID',
    sentAs: 'email_id',
    sent: trimmed,
    rules: [[not(/[\w.%+-]@[a-z]{2,}(\.[a-z]{2,}){1,2}$/i), 'Email ID is Invalid']],
  },
  address: {
    column: 'ADDRESS_1',
    sentAs: 'address_1',
    sent: trimmed,
    required: 'Enter Address',
    rules: [
      [over(500), 'Maximum 500 characters required in Address'],
      [not(/[a-z\d .,&-]$/i), 'Address is Invalid'],
    ],
  },
  landmark: { column: 'LANDMARK_NAME', sentAs: 'landmark_name', sent: trimmed },
  area: { column: 'AREA_NAME', sentAs: 'area_name', sent: trimmed },
  pincode: {
    column: 'PIN_CODE',
    sentAs: 'pin_code',
    rules: [
      [over(6), 'Maximum 6 digits required in Pincode'],
      [under(6), 'Minimum 6 digits required in Pincode'],
      [notDigits, 'Pincode is Invalid,Enter Numbers only'],
    ],
  },
  countryID: { column: 'COUNTRY_CODE', sentAs: 'country_code' },
  countryName: { column: 'COUNTRY' },
  stateID: { column: 'STATE_CODE', sentAs: 'state_code' },
  stateName: { column: 'STATE' },
  districtID: { column: 'DISTRICT_CODE', sentAs: 'district_code' },
  districtName: { column: 'DISTRICT' },
  tahsilID: { column: 'TAHASIL_CODE', sentAs: 'tahasil_code' },
  tahsilName: { column: 'TAHASIL' },
  cityID: { column: 'CITY_CODE', sentAs: 'city_code' },
  cityName: { column: 'CITY_NAME', sentAs: 'city_name' },
} satisfies Record<string, Field>;

const BUSINESS = {
  businessdetail: {
    column: 'BUSINESS_DETAILS',
    sentAs: 'business_details',
    sent: trimmed,
    rules: [[over(50), 'Maximum 50 characters required in Business Details']],
  },
  Business_lineID: { column: 'BUSSINESS_LINE', sentAs: 'bussiness_line', sent: asHeld },
  Business_lineName: { column: 'BUSINESS_LINE_DESC' },
  businessaddress: {
    column: 'BUSINESS_ADDRESS',
    sentAs: 'business_address',
    sent: trimmed,
    rules: [[over(50), 'Maximum 50 characters required in Business Address']],
  },
  Business_typeID: { column: 'BUSINESS_TYPE', sentAs: 'business_type', sent: asHeld },
  Business_typeName: { column: 'BUSINESS_TYPE_DESC' },
  weburl: { column: 'WEBSITE', sentAs: 'website', sent: trimmed },
  taxableflag: { column: 'TAXABLE_FLAG', sentAs: 'taxable_flag' },
  tannumber: {
    column: 'TAN_NUMBER',
    sentAs: 'tan_number',
    sent: capitals,
    rules: [[over(10), 'Maximum 10 digit required in Tan Number']],
  },
  GSTREGDATE: {
    column: 'GST_REG_DATE',
    sentAs: 'gst_reg_date',
    date: true,
    sent: (text) => text || dateAsRead(new Date(), SHORT_DATE),
  },
  gstin: {
    column: 'GSTIN',
    sentAs: 'gstin',
    sent: capitals,
    rules: [[over(15), 'Maximum 15 digit required in GSTIN']],
  },
} satisfies Record<string, Field>;

const BANK = {
  bankAccType: { column: 'BANK_AC_TYPE', sentAs: 'bank_ac_type' },
  ifsc: {
    column: 'BANK_IFSC',
    sentAs: 'bank_ifsc',
    sent: capitals,
    rules: [[(text) => text.length !== 11, 'Maximum 11 characters required in IFSE Code']],
  },
  accountnumber: {
    column: 'BANK_AC_NUMBER',
    sentAs: 'bank_ac_number',
    rules: [
      [over(18), 'Maximum 18 digit required in Account Number'],
      [notDigits, 'Account Number is Invalid.Enter digits only'],
    ],
  },
  accountname: {
    column: 'BANK_AC_NAME',
    sentAs: 'bank_ac_name',
    sent: trimmed,
    rules: [[over(50), 'Maximum 50 characters required in Account Name']],
  },
} satisfies Record<string, Field>;

/** The one table from which the profile is loaded, checked and sent. Each tab's fields stand in the order of its checks. */
const TABS: Record<Tab, Record<string, Field>> = { Personal: PERSONAL, Business: BUSINESS, Bank: BANK };
const FIELDS = { ...PERSONAL, ...BUSINESS, ...BANK };

export type FieldName = keyof typeof FIELDS;
/** A field that was never set is missing. */
export type ProfileValues = Partial<Record<FieldName, string>>;

const entriesOf = (fields: Record<string, Field>) => Object.entries(fields) as [FieldName, Field][];
export const FIELD_NAMES = Object.keys(FIELDS) as FieldName[];

export function valuesOf(row: ClientProfileRow): ProfileValues {
  const values: ProfileValues = {};
  for (const [name, { column, date }] of entriesOf(FIELDS)) {
    const stored = row[column];
    if (stored != null) values[name] = date ? dateAsRead(stored, SHORT_DATE) : textOf(stored);
  }
  // The server stores 0 for a client who was linked without a pincode.
  if (values.pincode === '0') delete values.pincode;
  return values;
}

export function checksOf(tab: Tab, values: ProfileValues, ageLimit: number): Check<FieldName>[] {
  return entriesOf(TABS[tab]).flatMap(([name, { required, rules = [] }]): Check<FieldName>[] => {
    const text = values[name] ?? '';
    if (!text.trim()) return required ? [[name, true, required]] : [];
    return rules.map(([wrong, message]) => [name, wrong(text, ageLimit), message]);
  });
}

export function sentFields(values: ProfileValues): ClientRegistrationRecord {
  const record: ClientRegistrationRecord = {};
  for (const [name, { sentAs, sent }] of entriesOf(FIELDS))
    if (sentAs) record[sentAs] = sent ? sent(values[name] ?? '') : values[name];
  return record;
}
