import type { Context } from './context.ts';
import type { Account } from './ledger.ts';
import { rupees } from './money.ts';

/** What a shop has collected when the bank opens. */
const collected = rupees(12_480.5);

/** What the client has collected and not yet moved to a bank account. Only merchants have a wallet. */
export function walletOf({ bank: { ledger }, client }: Context): Account | undefined {
  if (!client.merchant) return undefined;
  const number = `Wallet ${client.id}`;
  const known = ledger.account(number);
  if (known) return known;
  const wallet = ledger.open({ number, product: 'internal', openedOn: new Date() });
  ledger.post({ narration: 'UPI collections', legs: [[ledger.own.clearing, -collected], [wallet, collected]] }); // prettier-ignore
  return wallet;
}
