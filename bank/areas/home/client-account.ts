import { type OperationTable, rows } from '../../core/operations.ts';
import { otpPurposes } from '../../core/otp-purposes.ts';
import { walletOf } from '../../core/wallet.ts';

/** What the server itself keeps of a client, beside the core banking system: wallet and the way out. */
export function clientAccount(operations: OperationTable): void {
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
