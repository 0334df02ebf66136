import type { QuickTransferOtpRequest } from '#contract';
import { channelOfCharges, channels, chargeOf } from '../../core/channels.ts';
import type { Context } from '../../core/context.ts';
import { branchOfIfsc, homeBranch } from '../../core/directory.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import type { Paise } from '../../core/money.ts';
import { type OperationTable, type Received, rows } from '../../core/operations.ts';
import { decline, malformed } from '../../core/refusals.ts';
import type { TransferOrder } from '../../core/transfers.ts';

type Request = Received<QuickTransferOtpRequest>;
type Route = Pick<TransferOrder, 'channel' | 'to' | 'payee' | 'charge' | 'listedAs'>;

/** Transfers to payees who are not saved. */
export function quickTransfers(operations: OperationTable): void {
  operations.on('/api/quandimore/Quick_Transfer_OTP_Request', (request, context) => {
    const code = textOf(request, 'Tran_Mode');
    const from = context.debitAccount(textOf(request, 'Account_No'));
    const [amount, remark] = [amountOf(request, 'Tran_Amount'), optionalText(request, 'Tran_Remark')];
    const route = routeOf(code, request, context, amount);
    context.checkTransactionPin(request.TPIN);
    return rows([context.bank.transfers.request(context, { code, from, amount, remark, ...route })]);
  });
}

function routeOf(code: string, request: Request, { bank }: Context, amount: Paise): Route {
  const { clearing, transit } = bank.ledger.own;
  const charge = chargeOf(channels[channelOfCharges.QUICK_OTH], amount);
  switch (code) {
    case 'QUICK_SAME': {
      const to = bank.account(textOf(request, 'Bene_Account'));
      if (!to?.customer || to.closedOn) return decline('The bank does not know this account.', '14');
      const payee = { name: to.customer.name, accountNumber: to.number, ifsc: homeBranch.ifsc };
      return { channel: 'OTHER', listedAs: 'FUND_OTHER', to, payee };
    }
    case 'QUICK_OTH': {
      const channel = request.Bene_TransCode === 'RTGS' ? 'RTGS' : 'NEFT';
      return { channel, listedAs: `FUND_${channel}`, to: clearing, payee: payeeElsewhere(request), charge };
    }
    case 'QUICK_IMPSR':
      return { channel: 'IMPS', listedAs: 'IMPSR', to: transit, payee: payeeElsewhere(request), charge };
    case 'UPIR': {
      const address = textOf(request, 'Bene_Nickname');
      if (!/^[^@\s]+@[^@\s]+$/.test(address)) decline('This is no UPI address.', 'ZH');
      return { channel: 'UPI', to: transit, payee: { name: address, accountNumber: address, ifsc: '' } };
    }
    default:
      return malformed('Tran_Mode is unknown.');
  }
}

function payeeElsewhere(request: Request): TransferOrder['payee'] {
  const { ifsc } = branchOfIfsc(optionalText(request, 'Bene_IFSC')) ?? decline('The IFSC is not known.', '15');
  return { name: textOf(request, 'Bene_Name'), accountNumber: textOf(request, 'Bene_Account'), ifsc };
}
