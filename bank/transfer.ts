import { amountText } from './core/money.ts';
import { amountOf, type OperationTable, optionalText, rows, textOf } from './core/operations.ts';
import { decline } from './core/refusals.ts';

export function transfer(operations: OperationTable): void {
  operations.on('/api/quandimore/GetTranOTPRequest', (request, context) => {
    const { ledger, pending } = context.bank;
    const amount = amountOf(request, 'Tran_Amount');
    const number = textOf(request, 'Bene_Account');
    const withinBank = ['FUND_OWN', 'FUND_OTHER'].includes(textOf(request, 'Tran_Mode'));
    const from = context.debitAccount(textOf(request, 'Account_No'));
    const to = withinBank
      ? (ledger.account(number) ?? decline('The bank does not know this account.', '14'))
      : ledger.own.clearing;
    context.checkTransactionPin(request.TPIN);
    return rows([
      pending.create(context, {
        purpose: `your transfer of ${amountText(amount)} to account ${number}`,
        execute: () => {
          ledger.transfer({
            from,
            to,
            amount,
            narration: `Transfer to ${number} ${optionalText(request, 'Tran_Remark')}`,
          });
          return { RESPONSE_MESSAGE: 'Amount transferred.' };
        },
      }),
    ]);
  });
}
