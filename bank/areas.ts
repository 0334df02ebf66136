import { accountDetails } from './account-details.ts';
import { accounts } from './accounts.ts';
import { approvals } from './approvals.ts';
import { auth } from './auth.ts';
import { beneficiary } from './beneficiary.ts';
import { clientAccount } from './client-account.ts';
import { controls } from './controls.ts';
import { OperationTable } from './core/operations.ts';
import { depositLoan } from './deposit-loan.ts';
import { home } from './home.ts';
import { recharge } from './recharge.ts';
import { registration } from './registration.ts';
import { settings } from './settings.ts';
import { start } from './start.ts';
import { statements } from './statements.ts';
import { transfer } from './transfer.ts';

/*
 * To add an operation:
 *
 * 1. Say in `contract/<area>.ts` what is sent and what comes back:
 *      '/api/quandimore/Get_Something': Operation<SomethingRequest, RowsResponse<SomethingRow>>;
 * 2. Carry it out in the area's file here:
 *      operations.on('/api/quandimore/Get_Something', (request, context) => {
 *        const number = textOf(request, 'Account_No'); // every field is unchecked: read it with a check
 *        const account = context.debitAccount(number); // who asks stands in the context, never in the request
 *        return rows([{ … }]);
 *      });
 *
 * `refuse('…')` ends an operation with an error text, `decline('…')` with a row whose RESPONSE_CODE is not "00".
 * A new area gets a file here, named as in `pages/`, and a line below.
 */
export const operations = new OperationTable();

for (const area of [
  accountDetails,
  accounts,
  approvals,
  auth,
  beneficiary,
  clientAccount,
  controls,
  depositLoan,
  home,
  recharge,
  registration,
  settings,
  start,
  statements,
  transfer,
])
  area(operations);
