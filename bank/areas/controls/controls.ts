/*
 * Registers the operations that confirm pending requests, handle OTPs and serve lists, terms and
 * help. The handlers keep no state: they translate field names between the request and the bank's
 * pending and otps stores, or shape fixed data into rows. An OTP is sent first, then checked or
 * sent again under the id from the reply. Those registered with onBeforeLogin read no customer or
 * account from the context, as nobody has logged in yet.
 */
import type { SearchRow } from '#contract';
import { branches } from '../../core/directory.ts';
import { identity } from '../../core/identity.ts';
import { masterList } from '../../core/master-data.ts';
import { balanceText } from '../../core/money.ts';
import { lookUp, optionalText, textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { otpPurposes } from '../../core/otp-purposes.ts';
import { products } from '../../core/products.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { helpOn } from './help-texts.ts';

export function controls(operations: OperationTable): void {
  operations.on('/api/quandimore/Authorize', (request, context) => {
    // A missing or empty Accept_Reject counts as consent, so a rejection has to be sent
    // explicitly.
    const answer = context.bank.pending.authorise(context, {
      kind: 'debit',
      reference: textOf(request, 'RRN_Number'),
      otp: textOf(request, 'CBS_OTP'),
      decision: optionalText(request, 'Accept_Reject') || 'Y',
    });
    return rows([answer]);
  });

  operations.onBeforeLogin('/api/quandimore/Bank_Registration_Process', (request, context) => {
    // The reference may be absent here, unlike in Authorize, and no decision is passed on.
    const reference = optionalText(request, 'RRN_Number');
    const otp = textOf(request, 'OTP');
    return rows([context.bank.pending.authorise(context, { kind: 'registration', reference, otp })]);
  });

  operations.on('/auth/local/GetOTP', (request, context) => {
    const flag = textOf(request, 'flag');
    // An unknown flag ends here, before an OTP is sent.
    const purpose = lookUp(otpPurposes, flag) ?? malformed(`No OTP for ${flag}.`);
    const { id, minutes } = context.bank.otps.send(context, { purpose });
    return { code: 1, msg: 'SUCCESS', po_OTPExpDur: minutes, Po_Otp_Det_ID: id };
  });

  operations.onBeforeLogin('/auth/local/CheckOTP', (request, context) => {
    // Both spellings of the id are accepted. The second is read only if the first is absent or
    // null, not if it is empty.
    const id = request.OTP_Det_ID ?? request.Otp_Det_ID;
    // The verdict travels in Po_Error, null when check returns nothing. Code and msg are the same
    // either way, so the client has to read that field.
    return { code: 1, msg: 'SUCCESS', Po_Error: context.bank.otps.check(context, id, textOf(request, 'otp')) ?? null };
  });

  operations.onBeforeLogin('/api/quandimore/RegenerateOtp', (request, context) => {
    const { otps, pending } = context.bank;
    // Without pgO the empty object keeps the destructuring from failing, and RRN_Number is simply
    // undefined.
    const { RRN_Number } = (request.pgO ?? {}) as { RRN_Number?: unknown };
    // The id is tried first, together with the phone; only when it finds nothing is the OTP of the
    // pending request taken.
    const otp = otps.find(context.phone, request.Otp_Det_ID ?? request.otpDetId) ?? pending.otp(context, RRN_Number);
    const { id, minutes } = otps.resend(context, otp ?? refuse('There is no OTP to send again.'));
    return { code: 1, msg: 'SUCCESS', Pio_Otp_Det_ID: id, Po_Otpexpdur: minutes };
  });

  // An account without an MMID yields an empty list, which flatMap drops from the rows.
  operations.on('/api/quandimore/Get_MMIDAcc', (_request, { accounts, customer }) =>
    rows(
      accounts.flatMap(({ mmid, number, product, balance }) =>
        mmid
          ? {
              GL_NAME: products[product].name,
              ACCOUNT_NUMBER: number,
              ACCOUNT_NAME: customer.name,
              MMID: mmid,
              AVAIL_BAL: balanceText(balance),
              AC_BALANCE: balanceText(balance),
              BANK_NAME: identity.name,
              MOBILE_NO: customer.mobile,
            }
          : [],
      ),
    ),
  );

  operations.onBeforeLogin('/auth/local/Search', (request) => rows(search(textOf(request, 'keyword').split('~'))));

  operations.onBeforeLogin('/api/quandimore/getTermscondition', (request) =>
    rows(
      helpOn(request.Term_Cond_Type).map(([TERM_COND_HEADER, TERM_COND_DETAIL]) => ({
        TERM_COND_HEADER,
        TERM_COND_DETAIL,
      })),
    ),
  );
}

/**
 * The first part of the keyword names the list and the others narrow it. BANKCITY~X~Y lists the
 * cities where bank X has branches in state Y; an absent or empty part leaves its filter open.
 */
function search([list, ...within]: string[]): SearchRow[] {
  const [bank, state, city] = within;
  const there = branches.filter(
    (branch) =>
      (!bank || branch.bank === bank) && (!state || branch.state === state) && (!city || branch.city === city),
  );
  // Branches share banks, states and cities, hence the Set. KEY is the place in the sorted list:
  // Pune, Nashik, Pune gives Nashik 1 and Pune 2. It shifts with the filters, so it must not be
  // stored as an id.
  const named = (names: string[]): SearchRow[] =>
    [...new Set(names)].sort().map((DESCRIPTION, index) => ({ KEY: index + 1, DESCRIPTION }));

  switch (list) {
    case 'BANK':
      return named(branches.map((branch) => branch.bank));
    case 'BANKSTATE':
      return named(there.map((branch) => branch.state));
    case 'BANKCITY':
      return named(there.map((branch) => branch.city));
    case 'BRANCH':
      // Here KEY is the IFSC, which identifies the branch however the list was narrowed.
      return there.map(({ name, ifsc }) => ({ KEY: ifsc, DESCRIPTION: name, IFSC_CODE: ifsc }));
    default:
      // Joining undoes the split of the handler, so masterList gets the keyword as it was sent.
      return masterList([list, ...within].join('~'));
  }
}
