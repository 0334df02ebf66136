import { primaryAccountOf } from '../../core/client-accounts.ts';
import { profileOf } from '../../core/client-profiles.ts';
import { lookUp, textOf } from '../../core/fields.ts';
import { nameIn, pincodes } from '../../core/master-data.ts';
import { done, type OperationTable, rows } from '../../core/operations.ts';
import { bytesOf, proofOf, proofTypes } from '../../core/proofs.ts';
import { refuse } from '../../core/refusals.ts';
import { bankAccounts } from './bank-accounts.ts';

const accountTypes = { SB: 'Savings Account', CA: 'Current Account', CC: 'Cash Credit' };

/** `addClient`, `Search` and the linking of an account are answered where registration and the pickers are. */
export function profile(operations: OperationTable): void {
  bankAccounts(operations);

  operations.on('/api/quandimore/GetClientDetails', (_request, context) => {
    const { row } = profileOf(context.client);
    const account = primaryAccountOf(context);
    const text = (value: unknown) => (value == null ? null : String(value));
    return rows([
      {
        CLIENT_NAME: [row.CLIENT_FNAME, row.CLIENT_MNAME, row.CLIENT_LNAME].filter(Boolean).join(' '),
        EMAIL_ID: text(row.EMAIL_ID),
        MOBILE_NO: context.client.loginId,
        DATE_OF_BIRTH: text(row.DATE_OF_BIRTH),
        ADDRESS_1: text(row.ADDRESS_1),
        LANDMARK_NAME: text(row.LANDMARK_NAME),
        PIN_CODE: row.PIN_CODE ?? null,
        BANK_AC_NAME: account.holder,
        BANK_AC_NUMBER: account.number,
        BANK_IFSC: account.ifsc,
        BANK_AC_TYPE: lookUp(accountTypes, account.type) ?? account.type,
        CORPORATE_FLAG: context.customer.kind,
        BUSINESS_DETAILS: text(row.BUSINESS_DETAILS),
        BUSINESS_ADDRESS: text(row.BUSINESS_ADDRESS),
        PAN_NUMBER: text(row.PAN_NUMBER),
        TAN_NUMBER: text(row.TAN_NUMBER),
        GSTIN: text(row.GSTIN),
      },
    ]);
  });

  operations.on('/api/quandimore/UpdateDocument', (request, { client, user }) => {
    if (textOf(request, 'Flag') === 'P') {
      if (request.Document) user.photo = bytesOf(request.Document);
      else delete user.photo;
      return done;
    }
    const kind = textOf(request, 'Document_ID');
    const type = proofTypes.find((each) => nameIn(`DM~${each}`, kind));
    if (!type) return refuse('The bank does not know this kind of proof.');
    profileOf(client).proofs[type] = proofOf(type, kind, textOf(request, 'Document'))!;
    return done;
  });

  operations.on('/api/quandimore/GetPinCodeData', (request) => {
    const places = lookUp(pincodes, textOf(request, 'PinCode')) ?? refuse('The bank does not know this pincode.');
    return rows(places.map(([DISPLAY_CODE, CODE_DESCRIPTION]) => ({ DISPLAY_CODE, CODE_DESCRIPTION })));
  });

  operations.on('/api/quandimore/GetGSTData', (request, { customer }) => {
    if (!/^27[A-Z\d]{13}$/.test(textOf(request, 'GSTNumber'))) refuse('No business is registered under this GSTIN.');
    return { ...done, message: customer.name.toUpperCase() };
  });
}
