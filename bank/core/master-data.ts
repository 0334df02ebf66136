import type { SearchRow } from '#contract';
import { lookUp } from './fields.ts';

const numbered = (names: string[], first: number): SearchRow[] =>
  names.map((DESCRIPTION, index) => ({ KEY: first + index, DESCRIPTION }));

/** By their search keyword. No two kinds of proof share a key: a picture that is sent alone names only its kind. */
const lists: Record<string, SearchRow[]> = {
  CUSTMAST: [
    { KEY: '11-I', DESCRIPTION: 'Individual' },
    { KEY: '12-M', DESCRIPTION: 'Proprietorship' },
    { KEY: '13-M', DESCRIPTION: 'Partnership Firm' },
    { KEY: '14-C', DESCRIPTION: 'Company' },
  ],
  BUSIL: numbered(['Clothing', 'Electronics', 'Food and Drink', 'Groceries', 'Medicines', 'Transport'], 1),
  BUSIT: numbered(['Manufacturer', 'Retailer', 'Service Provider', 'Wholesaler'], 1),
  'DM~A': numbered(['Aadhaar Card', 'Electricity Bill', 'Passport', 'Rent Agreement', 'Voter ID'], 11),
  'DM~I': numbered(['Aadhaar Card', 'Driving Licence', 'PAN Card', 'Passport', 'Voter ID'], 21),
  'DM~B': numbered(['Bank Statement', 'Cancelled Cheque', 'Passbook'], 31),
  'DM~C': numbered(['GST Certificate', 'Partnership Deed', 'Shop Act Licence', 'Udyam Certificate'], 41),
};

export const masterList = (keyword: string): SearchRow[] => lookUp(lists, keyword) ?? [];

/** The name of a code in a list. A customer type's code is its key without the letter. */
export const nameIn = (keyword: string, code: unknown): string | null =>
  masterList(keyword).find(({ KEY }) => String(KEY).split('-')[0] === String(code))?.DESCRIPTION ?? null;

type Place = [code: number, name: string];
const india: Place = [1, 'India'];
const maharashtra: Place = [27, 'Maharashtra'];

/** Country, state, district, tahsil and city. */
// prettier-ignore
export const pincodes: Record<string, Place[]> = {
  411005: [india, maharashtra, [521, 'Pune'], [4194, 'Pune City'], [7005, 'Shivajinagar']],
  411030: [india, maharashtra, [521, 'Pune'], [4194, 'Pune City'], [7030, 'Pune']],
  400001: [india, maharashtra, [519, 'Mumbai'], [4171, 'Fort'], [6001, 'Mumbai']],
  403001: [india, [30, 'Goa'], [585, 'North Goa']],
};

export const placeName = (level: number, code: unknown): string | null =>
  Object.values(pincodes).find((places) => String(places[level]?.[0]) === String(code))?.[level]?.[1] ?? null;
