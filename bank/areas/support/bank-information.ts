/*
 * Serves fixed lists about the bank: its branches, its cash machines and its contact details. One
 * operation compares the key in the request with the bank's own, then picks the list by a flag.
 * The lists are built once, when the module loads.
 */
import type { AtmRecord, BankContactRecord } from '#contract';
import { homeBranch } from '../../core/directory.ts';
import { lookUp, optionalText } from '../../core/fields.ts';
import { identity } from '../../core/identity.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { ownBranches } from '../../core/own-branches.ts';
import { refuse } from '../../core/refusals.ts';

/**
 * ATM_CODE is text in some rows and a number in another, so whoever reads the list must cope with
 * both.
 */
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

/**
 * Each value is a list because the operation answers with rows; that is why the single contact
 * record is wrapped in an array.
 */
const listsByFlag: Record<string, object[]> = { R: ownBranches, A: atms, B: [contact], '': ownBranches };

export function bankInformation(operations: OperationTable): void {
  // Nothing here is private, so an applicant may ask too.
  operations.onBeforeLogin('/api/quandimore/getBanknDetailInfo', (request) => {
    // The key is compared before the flag is read, so a wrong key gets this answer whatever the
    // flag says. A flag without a list is refused below.
    if (request.Secret_Key !== identity.secretKey) return refuse('This bank is not registered.');
    return rows(lookUp(listsByFlag, optionalText(request, 'Flag')) ?? refuse('Record not Found.'));
  });
}
