import { accountDetails } from './areas/accounts/account-details.ts';
import { accounts } from './areas/accounts/accounts.ts';
import { statements } from './areas/accounts/statements.ts';
import { auth } from './areas/auth/auth.ts';
import { registration } from './areas/auth/registration.ts';
import { bbps } from './areas/bbps/bbps.ts';
import { beneficiary } from './areas/beneficiary/beneficiary.ts';
import { bus } from './areas/bus/bus.ts';
import { cards } from './areas/cards/cards.ts';
import { cheque } from './areas/cheque/cheque.ts';
import { collection } from './areas/collection/collection.ts';
import { controls } from './areas/controls/controls.ts';
import { creditReport } from './areas/credit-report/credit-report.ts';
import { depositLoan } from './areas/deposit-loan/deposit-loan.ts';
import { gateway } from './areas/gateway/gateway.ts';
import { clientAccount } from './areas/home/client-account.ts';
import { home } from './areas/home/home.ts';
import { imps } from './areas/imps/imps.ts';
import { kyc } from './areas/kyc/kyc.ts';
import { profile } from './areas/profile/profile.ts';
import { recharge } from './areas/recharge/recharge.ts';
import { settings } from './areas/settings/settings.ts';
import { start } from './areas/start/start.ts';
import { approvals } from './areas/transfer/approvals.ts';
import { support } from './areas/support/support.ts';
import { transfer } from './areas/transfer/transfer.ts';
import { upiQr } from './areas/upi-qr/upi-qr.ts';
import { OperationTable } from './core/operations.ts';

/*
 * To add an operation:
 *
 * 1. Say in `contract/<area>.ts` what is sent and what comes back:
 *      '/api/quandimore/Get_Something': Operation<SomethingRequest, RowsResponse<SomethingRow>>;
 * 2. Carry it out in the area's folder, `areas/<area>/`:
 *      operations.on('/api/quandimore/Get_Something', (request, context) => {
 *        const number = textOf(request, 'Account_No'); // every field is unchecked: read it with a check
 *        const account = context.debitAccount(number); // who asks stands in the context, never in the request
 *        return rows([{ … }]);
 *      });
 *
 * `refuse('…')` ends an operation with an error text, `decline('…')` with a row whose RESPONSE_CODE is not "00".
 * `on` refuses whoever is not logged in; `onBeforeLogin` is for the few operations that need no login.
 * An area keeps its own state with `perCustomer` or `perBank` (`core/state.ts`). A new one gets a line below.
 */
export const operations = new OperationTable();

for (const area of [
  accountDetails,
  accounts,
  statements,
  auth,
  registration,
  bbps,
  beneficiary,
  bus,
  cards,
  cheque,
  collection,
  controls,
  creditReport,
  depositLoan,
  gateway,
  clientAccount,
  home,
  imps,
  kyc,
  profile,
  recharge,
  settings,
  support,
  start,
  approvals,
  transfer,
  upiQr,
])
  area(operations);
