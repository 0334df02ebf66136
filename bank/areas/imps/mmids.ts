import type { Context } from '../../core/context.ts';
import { homeBranch } from '../../core/directory.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { approved, type OperationTable, rows } from '../../core/operations.ts';
import { decline, malformed } from '../../core/refusals.ts';
import { perBank } from '../../core/state.ts';
import type { TransferOrder } from '../../core/transfers.ts';

/** A deleted MMID is never given out again. */
const counterOf = perBank(() => ({ last: 9_200_000 }));

/** MMIDs, and the payments that name their payee by one. */
export function mmids(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_GenerateMMID', (request, context) => {
    const account = context.debitAccount(textOf(request, 'Account_No'));
    if (textOf(request, 'Mobile_No') !== context.customer.mobile)
      decline('This mobile number does not belong to the account.', '14');
    switch (textOf(request, 'Generation_Flag')) {
      case 'N':
        if (account.mmid) decline('This account has an MMID already.', '94');
        account.mmid = String(++counterOf(context.bank).last);
        return rows([approved('MMID generated.')]);
      case 'C':
        if (!account.mmid) decline('This account has no MMID.', '25');
        delete account.mmid;
        return rows([approved('MMID cancelled.')]);
      case 'V':
        return rows(account.mmid ? [{ MMID: account.mmid }] : []);
      default:
        return malformed('Generation_Flag is unknown.');
    }
  });

  operations.onTranMode('P2P', (request, context) => {
    const from = context.debitAccount(textOf(request, 'Account_No'));
    if (!from.mmid) decline('This account has no MMID.', '25');
    const payee = payeeOf(context, textOf(request, 'Bene_Account'), textOf(request, 'Bene_ID'));
    const [amount, remark] = [amountOf(request, 'Tran_Amount'), optionalText(request, 'Tran_Remark')];
    context.checkTransactionPin(request.TPIN);
    return context.bank.transfers.request(context, { code: 'P2P', channel: 'IMPS', from, ...payee, amount, remark });
  });
}

function payeeOf({ bank }: Context, mobile: string, mmid: string): Pick<TransferOrder, 'to' | 'payee'> {
  const invalid = () => decline('Invalid mobile number or MMID.', 'M1');
  if (!/^\d{10}$/.test(mobile) || !/^\d{7}$/.test(mmid)) invalid();
  const customer = bank.customerOfMobile(mobile);
  if (!customer) return { to: bank.ledger.own.clearing, payee: { name: mobile, accountNumber: mobile, ifsc: '' } };
  const to = bank.ledger.accountsOf(customer).find((account) => account.mmid === mmid) ?? invalid();
  return { to, payee: { name: customer.name, accountNumber: mobile, ifsc: homeBranch.ifsc } };
}
