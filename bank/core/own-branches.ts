import type { BranchRecord } from '#contract';
import { identity } from './identity.ts';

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
