import type { AtmRecord, BankContactRecord, BranchRecord } from '#contract';
import { homeBranch } from '../../core/directory.ts';
import { lookUp, optionalText } from '../../core/fields.ts';
import { identity } from '../../core/identity.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { refuse } from '../../core/refusals.ts';

type Degrees = BranchRecord['LATITUDE'];

/** Laxmi Road is nearest to a played phone. Renapur lies on almost its latitude, 290 km to the east. */
const places: [name: string, code: number, address: string, latitude: Degrees, longitude: Degrees][] = [
  ['Deccan Gymkhana', 2, '41 Jangli Maharaj Road, Pune', 18.5186, 73.8441],
  ['Laxmi Road', 3, '12 Laxmi Road, Pune', 18.5148, 73.8502],
  ['Kothrud', 5, '96 Karve Road, Pune', '18.5033', '73.8197'],
  ['Hadapsar', 7, '8 Solapur Road, Pune', 18.5018, 73.9272],
  ['Nashik', 11, '17 Sharanpur Road, Nashik', 20.0022, 73.7749],
  ['Kolhapur', 12, '5 Station Road, Kolhapur', '16.7034', '74.2378'],
  ['Renapur', 14, '2 Market Yard, Renapur', 18.5206, 76.5981],
  ['Saswad Extension Counter', 15, 'Near the bus stand, Saswad', null, null],
];

export const ownBranches = places.map(
  ([BRANCH_NAME, BRANCH_CODE, BRANCH_ADDRESS, LATITUDE, LONGITUDE]): BranchRecord => ({
    BRANCH_NAME,
    BRANCH_CODE,
    // The counter that is on no map has no IFSC of its own either.
    IFSC_CODE: LATITUDE ? identity.ifscPrefix + String(BRANCH_CODE).padStart(6, '0') : null,
    BRANCH_ADDRESS,
    LATITUDE,
    LONGITUDE,
  }),
);

const atms: AtmRecord[] = [
  { ATM_NAME: 'Laxmi Road', ATM_CODE: 'SLV00301', ATM_ADDRESS: '12 Laxmi Road, Pune' },
  { ATM_NAME: 'Pune Station', ATM_CODE: 'SLV00302', ATM_ADDRESS: 'Main entrance, Pune Railway Station' },
  { ATM_NAME: 'Hadapsar', ATM_CODE: 'SLV00701', ATM_ADDRESS: '8 Solapur Road, Pune' },
  { ATM_NAME: 'Nashik', ATM_CODE: 1101, ATM_ADDRESS: '17 Sharanpur Road, Nashik' },
];

const contact: BankContactRecord = {
  BANK_NAME: identity.name,
  BANKCODE: identity.code,
  ADDRESS: identity.address,
  IFSC_CODE: homeBranch.ifsc,
  EMAILID: 'care@solvane.example',
  FAX1: '020 0000 0190',
  FAX2: null,
  MOBILENO: '9800000100',
  PHNO: '020 0000 0100',
};

const listsByFlag: Record<string, object[]> = { R: ownBranches, A: atms, B: [contact], '': ownBranches };

export function bankInformation(operations: OperationTable): void {
  // Nothing here is private, so an applicant may ask too.
  operations.onBeforeLogin('/api/quandimore/getBanknDetailInfo', (request) => {
    if (request.Secret_Key !== identity.secretKey) return refuse('This bank is not registered.');
    return rows(lookUp(listsByFlag, optionalText(request, 'Flag')) ?? refuse('Record not Found.'));
  });
}
