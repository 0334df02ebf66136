import type { AccountOpenRequest, DocumentMasterRow } from '#contract';
import { optionalText, textOf } from '../../core/fields.ts';
import { holderOf } from '../../core/id-register.ts';
import { identity } from '../../core/identity.ts';
import { approved, type OperationTable, type Received, rows } from '../../core/operations.ts';
import { ownBranches } from '../../core/own-branches.ts';
import { decline, refuse } from '../../core/refusals.ts';
import { perBank } from '../../core/state.ts';

/** By PAN. They wait for the branch: no account is opened here. */
const applicationsOf = perBank(() => new Map<string, Received<AccountOpenRequest>>());

const documents: DocumentMasterRow[] = [
  { KEY: 85, DESCRIPTION: 'Passport', NUMBER_1: 8 },
  { KEY: 86, DESCRIPTION: 'PAN Card', NUMBER_1: 10 },
  { KEY: 87, DESCRIPTION: 'Voter ID', NUMBER_1: null },
];

export function accountOpening(operations: OperationTable): void {
  operations.onBeforeLogin('/api/quandimore/Account_Open_Request', (request, { bank, access }) => {
    if (access === 'first') return refuse('SE');
    if (request.Secret_Key !== identity.secretKey) return refuse('This bank is not registered.');
    const pan = holderOf('pan', optionalText(request, 'PAN'))?.pan ?? decline('A verified PAN is required.');
    const branch = optionalText(request, 'Branch_Id');
    if (!ownBranches.some(({ BRANCH_CODE }) => String(BRANCH_CODE) === branch)) decline('Please select a branch.');
    if (!/^\d{10}$/.test(optionalText(request, 'Mobile_No'))) decline('Please enter a 10 digit mobile number.');

    const applications = applicationsOf(bank);
    if (applications.has(pan)) decline('An application for this PAN has already been received.');
    applications.set(pan, request);
    return rows([approved(`We have received your application. Its number is ${240_000 + applications.size}.`)]);
  });

  operations.on('/api/post/search', (request) => {
    textOf(request, 'Tab_User_Id');
    const keyword = optionalText(request, 'Keyword');
    return !keyword || keyword.startsWith('DOCHELP') ? rows(documents) : refuse('Record not Found.');
  });
}
