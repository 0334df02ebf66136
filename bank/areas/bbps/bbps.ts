import type { ClientBankRow } from '#contract';
import type { Context } from '../../core/context.ts';
import { amountOf, textOf } from '../../core/fields.ts';
import { identity } from '../../core/identity.ts';
import { amountText, balanceText, readAmount } from '../../core/money.ts';
import { approved, type OperationTable, rows } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import { products } from '../../core/products.ts';
import { breakDown, decline } from '../../core/refusals.ts';
import { bookOf } from './book.ts';
import { dore } from './dore.ts';
import { generic } from './generic.ts';
import { records } from './records.ts';
import { yes } from './yes.ts';

export function bbps(operations: OperationTable): void {
  for (const part of [generic, dore, yes, records]) part(operations);

  operations.on('/api/quandimore/electricBillDetails', (request, context) => {
    const from = context.debitAccount(textOf(request, 'Account_Number'));
    const [consumer, unit] = [textOf(request, 'Bill_Number'), textOf(request, 'Billing_Unit')];
    const amount = readAmount(request.Amount) || decline('The amount must be above zero.', '13');
    context.bank.forwarded.checkPayer(context);
    const outcome = outcomeOf(consumer);
    if (outcome === 'refused') decline(`Billing unit ${unit} does not know this consumer.`, '14');
    if (outcome === 'unanswered') breakDown();
    const { ledger } = context.bank;
    const reference = `EB${bookOf(context).nextId()}`;
    ledger.transfer({ from, to: ledger.own.clearing, amount, narration: `Electricity bill ${consumer}`, reference });
    if (outcome === 'paidUnanswered') breakDown();
    return rows([{ RESPONSE_CODE: '', RESPONSE_MESSAGE: 'The bill has been paid.' }]); // nobody reads this code
  });

  operations.on('/api/quandimore/Get_KAVUCLIENTBANK', (_request, context) => rows(linkedBanks(context)));

  operations.on('/api/quandimore/Get_TranAccount', (_request, { accounts, customer }) =>
    rows(
      accounts
        .filter(({ product }) => product === 'savings' || product === 'current')
        .map(({ number, product, balance }) => ({
          ACCOUNT_NUMBER: number,
          ACCOUNT_NAME: customer.name,
          GL_NAME: products[product].name,
          AC_BALANCE: balanceText(balance),
        })),
    ),
  );

  operations.onTranMode('BBPS', (request, context) => {
    const from = context.debitAccount(textOf(request, 'Account_No'));
    const amount = amountOf(request, 'Tran_Amount');
    context.checkTransactionPin(request.TPIN);
    return context.bank.forwarded.request(context, {
      from,
      amount,
      narration: 'Bill payment',
      purpose: `your bill payment of ${amountText(amount)}`,
    });
  });

  operations.on('/api/quandimore/TranRevRequest', (request, context) => {
    context.bank.forwarded.reverse(context, textOf(request, 'RRN_Number'));
    return rows([approved('The amount has been reversed.')]);
  });
}

/** The bank itself, and two rows through which no bill can be paid. A phone with several users has a second bank. */
function linkedBanks({ client, user, origin }: Context): ClientBankRow[] {
  const own: ClientBankRow = {
    BANK_NAME: identity.name,
    BANK_FULL_LOGO: identity.logo ?? null,
    BANK_LOGO: null,
    BANK_REG_MST_ID: identity.registrationId,
    CBS_CUSTOMER_ID: user.customer.id,
    BBPS_FLAG: 'Y',
    SECRET_KEY: identity.secretKey,
    INET_CORPORATE_FLAG: user.customer.kind,
    INET_CORP_ID: user.corpId,
    INET_USER_ID: user.id,
    MOBILE_BANK_TRAN_FLAG: 'T',
    SUB_AG_MST_ID: identity.subAgentId,
    CLIENT_MST_ID: client.id,
    URL: origin,
  };
  const other = { ...own, BANK_FULL_LOGO: null, SECRET_KEY: null };
  return [
    { ...other, BANK_NAME: 'Wallet', BANK_REG_MST_ID: 0 },
    own,
    { ...other, BANK_NAME: 'Bhima Valley Bank', BANK_REG_MST_ID: 21, BBPS_FLAG: 'N' },
    ...(client.users.length > 1 ? [{ ...other, BANK_NAME: 'Deccan Merchants Bank', BANK_REG_MST_ID: '23' }] : []),
  ];
}
