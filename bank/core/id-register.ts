// What the issuers of identity papers know: the verification services answer from here.
import type { Customer } from './people.ts';
import { customers, homeOf } from './seed/cast.ts';

export interface Holder {
  /** The id in the core banking system. */
  id: string;
  name: string;
  /** "1988-03-14" */
  birthDate: string;
  gender: 'F' | 'M' | undefined;
  address: string;
  city: string;
  state: string;
  pincode: string;
  pan: string;
  aadhaar: string;
  licence?: string;
  voterId?: string;
  passport?: string;
}

export type Paper = 'pan' | 'aadhaar' | 'licence' | 'voterId' | 'passport';

/** The fourth letter tells a company from a person. */
export const panOf = ({ id, name, kind }: Pick<Customer, 'id' | 'name' | 'kind'>): string =>
  `${kind === 'C' ? 'AACC' : 'ABCP'}${name[0]!.toUpperCase()}${id.slice(-4)}K`;
export const aadhaarOf = ({ id }: { id: string }): string => `7294${id.padStart(8, '0')}`;

const furtherPapers: Record<string, Partial<Holder>> = {
  100101: { licence: 'MH1220100010101' },
  100102: { licence: 'MH1520140010102', voterId: 'SLV0100102', passport: 'S0100102' },
};
const states: Record<string, string> = { Surat: 'Gujarat', Belagavi: 'Karnataka' };

const holders: Holder[] = Object.entries(customers).map(([id, { name, kind, birthDate, gender, city }]) => ({
  id,
  name,
  birthDate,
  gender,
  city,
  state: states[city] ?? 'Maharashtra',
  ...homeOf(id),
  pan: panOf({ id, name, kind }),
  aadhaar: aadhaarOf({ id }),
  ...furtherPapers[id],
}));

/** Whose paper has this number, in whatever case and with whatever blanks. */
export const holderOf = (paper: Paper, number: string): Holder | undefined =>
  holders.find((holder) => holder[paper] === number.replace(/\s/g, '').toUpperCase());

/** "14/03/1988", as the papers print it. */
export const printedBirthDate = ({ birthDate }: Holder): string => birthDate.split('-').reverse().join('/');

export const printedAddress = ({ address, city, pincode }: Holder): string => `${address}, ${city} ${pincode}`;

/** "7294 0010 0101", as the card prints it. */
export const printedAadhaar = ({ aadhaar }: Holder): string => aadhaar.replace(/\d{4}(?=\d)/g, '$& ');
