/*
 * Holds the branches of this and other banks, and finds them by IFSC. A text table is parsed once,
 * when the module loads, into a list in the order of its rows. The home branch and the lookup both
 * search that list, so a new row is all that a new branch needs. The rows of this bank take their
 * name and code prefix from `identity`.
 */
import { identity } from './identity.ts';

/** A branch of this or another bank. */
export interface Branch {
  bank: string;
  state: string;
  city: string;
  name: string;
  /**
   * Written in capitals in the table, which `branchOfIfsc` relies on.
   */
  ifsc: string;
  address: string;
}

/**
 * One branch a line, with the cells in the order bank, state, city, name, IFSC, address. No cell
 * may contain "|", and no empty line may stand between rows. The row ending in 000003 must stay:
 * `homeBranch` is taken from it without a check.
 */
const table = `
Bharat Vikas Bank       | Maharashtra | Pune       | Shivajinagar    | BHVB0001204 | 1182 Fergusson College Road
Bharat Vikas Bank       | Maharashtra | Pune       | Kothrud         | BHVB0001219 | 7 Paud Road
Bharat Vikas Bank       | Maharashtra | Mumbai     | Andheri East    | BHVB0000316 | 44 Chakala Road
Bharat Vikas Bank       | Maharashtra | Nashik     | College Road    | BHVB0001377 | 21 College Road
Bharat Vikas Bank       | Gujarat     | Surat      | Ring Road       | BHVB0002041 | 310 Ring Road
Bharat Vikas Bank       | Karnataka   | Bengaluru  | Jayanagar       | BHVB0003108 | 15 4th Block
Deccan Mercantile Bank  | Maharashtra | Pune       | Camp            | DCMB0000012 | 9 M. G. Road
Deccan Mercantile Bank  | Maharashtra | Kolhapur   | Rajarampuri     | DCMB0000045 | 3 5th Lane
Deccan Mercantile Bank  | Maharashtra | Solapur    | Navi Peth       | DCMB0000051 | 60 Navi Peth
Deccan Mercantile Bank  | Karnataka   | Belagavi   | Tilakwadi       | DCMB0000208 | 12 Congress Road
Deccan Mercantile Bank  | Goa         | Panaji     | 18th June Road  | DCMB0000301 | 88 18th June Road
Konkan Sahakari Bank    | Maharashtra | Ratnagiri  | Maruti Mandir   | KNKS0000003 | 5 Station Road
Konkan Sahakari Bank    | Maharashtra | Mumbai     | Dadar West      | KNKS0000017 | 27 Ranade Road
Konkan Sahakari Bank    | Goa         | Margao     | Pajifond        | KNKS0000029 | 2 Abade Faria Road
Narmada Valley Bank     | Gujarat     | Ahmedabad  | Navrangpura     | NRVB0000110 | 19 C. G. Road
Narmada Valley Bank     | Gujarat     | Vadodara   | Alkapuri        | NRVB0000134 | 6 R. C. Dutt Road
Narmada Valley Bank     | Madhya Pradesh | Indore  | Vijay Nagar     | NRVB0000402 | 71 A. B. Road
Indus First Bank        | Delhi       | New Delhi  | Connaught Place | INFB0000001 | 14 Inner Circle
Indus First Bank        | Maharashtra | Mumbai     | Fort            | INFB0000022 | 30 Nariman Street
Indus First Bank        | Karnataka   | Bengaluru  | Indiranagar     | INFB0000075 | 100 Feet Road
Indus First Bank        | Maharashtra | Pune       | Baner           | INFB0000081 | 52 Baner Road
${identity.name} | Maharashtra | Pune | Laxmi Road | ${identity.ifscPrefix}000003 | 12 Laxmi Road
${identity.name} | Maharashtra | Pune | Hadapsar   | ${identity.ifscPrefix}000007 | 8 Solapur Road
`;

/**
 * Trimming first drops the line breaks at both ends of the table, which would otherwise become
 * branches without an IFSC.
 */
export const branches: Branch[] = table
  .trim()
  .split('\n')
  .map((line) => {
    // The cast only promises six cells. A row with fewer would leave its last fields undefined,
    // and further cells would be ignored. The padding that aligns the columns is cut off here.
    const [bank, state, city, name, ifsc, address] = line.split('|').map((cell) => cell.trim()) as [
      string,
      string,
      string,
      string,
      string,
      string,
    ];
    return { bank, state, city, name, ifsc, address };
  });

/** The branch where all customers of this bank have their accounts. */
export const homeBranch: Branch = branches.find(({ ifsc }) => ifsc === `${identity.ifscPrefix}000003`)!;

/**
 * Small letters are accepted: "bhvb0001204" finds Shivajinagar. Spaces around the code are not
 * removed, so they prevent a match, and an unknown code gives undefined.
 */
export const branchOfIfsc = (ifsc: string): Branch | undefined =>
  branches.find((branch) => branch.ifsc === ifsc.toUpperCase());
