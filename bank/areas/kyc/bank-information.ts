import type { BranchInfoRow } from '#contract';
import { branches } from '../../core/directory.ts';
import { lookUp, optionalText } from '../../core/fields.ts';
import { identity } from '../../core/identity.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { refuse } from '../../core/refusals.ts';

export const ownBranches: BranchInfoRow[] = branches
  .filter(({ bank }) => bank === identity.name)
  .map(({ name, ifsc, address, city }) => ({
    BRANCH_NAME: name,
    BRANCH_CODE: Number(ifsc.slice(-6)),
    IFSC_CODE: ifsc,
    BRANCH_ADDRESS: `${address}, ${city}`,
  }));

const listsByFlag = { R: ownBranches };

export function bankInformation(operations: OperationTable): void {
  // Nothing here is private, so an applicant may ask too.
  operations.onBeforeLogin('/api/quandimore/getBanknDetailInfo', (request) => {
    if (request.Secret_Key !== identity.secretKey) return refuse('This bank is not registered.');
    return rows(lookUp(listsByFlag, optionalText(request, 'Flag')) ?? refuse('Record not Found.'));
  });
}
