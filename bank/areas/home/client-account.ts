import { otpPurposes } from '../controls/controls.ts';
import { homeBranch } from '../../core/directory.ts';
import { toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { products } from '../../core/products.ts';
import { walletOf } from '../../core/wallet.ts';

/** What the server itself keeps of a client, beside the core banking system: profile, wallet and the way out. */
export function clientAccount(operations: OperationTable): void {
  // Nobody here collects for somebody else, so the total is his own.
  for (const path of ['/api/quandimore/GetBal', '/api/quandimore/GetTotBalance'] as const)
    operations.on(path, (_request, context) => {
      const wallet = walletOf(context);
      return { code: 1, msg: 'SUCCESS', result: wallet ? toRupees(wallet.balance) : null };
    });

  operations.on('/api/quandimore/GetClientDetails', (_request, { user, client, customer, accounts: [account] }) => {
    const company = customer.kind === 'C';
    return rows([
      {
        CLIENT_NAME: user.name,
        EMAIL_ID: customer.email,
        MOBILE_NO: client.loginId,
        DATE_OF_BIRTH: customer.birthDate,
        ADDRESS_1: customer.address,
        LANDMARK_NAME: customer.city,
        PIN_CODE: customer.pincode,
        ...(account && {
          BANK_AC_NAME: customer.name,
          BANK_AC_NUMBER: account.number,
          BANK_IFSC: homeBranch.ifsc,
          BANK_AC_TYPE: products[account.product].typeName,
        }),
        CORPORATE_FLAG: customer.kind,
        ...(company && {
          BUSINESS_DETAILS: customer.name,
          BUSINESS_ADDRESS: `${customer.address}, ${customer.city}`,
          PAN_NUMBER: `AACCS${customer.id.slice(-4)}K`,
          TAN_NUMBER: `PNES${customer.id.slice(-5)}D`,
          GSTIN: `27AACCS${customer.id.slice(-4)}K1Z5`,
        }),
      },
    ]);
  });

  operations.on('/api/quandimore/getContactus', () =>
    rows([
      {
        ADDRESS_1: 'Tromk Softlabs Pvt Ltd |14 Laxmi Road|Pune 411030',
        PHONE_1: '02024450000',
        EMAILID_1: 'info@solvane.example',
      },
      { PHONE_1: '18002090000', EMAILID_1: 'care@solvane.example' },
      { PHONE_1: '02024450020', EMAILID_1: 'sales@solvane.example' },
    ]),
  );

  operations.on('/api/quandimore/ClientClose', (_request, context) => {
    const { bank, client, phone } = context;
    bank.otps.proof(context, otpPurposes.CL);
    if (walletOf(context)?.balance)
      return { code: 1, msg: 'SUCCESS', Po_Error: 'There is money in your account. Please transfer it first.' };
    client.closed = true;
    phone.client = undefined;
    return { code: 1, msg: 'SUCCESS' };
  });
}
