import { collectionsOf } from './collections.ts';
import type { Context } from './context.ts';
import type { Account } from './ledger.ts';

/** What the client has collected and not yet moved to a bank account. Only merchants have a wallet. */
export const walletOf = (context: Context): Account | undefined =>
  context.client.merchant ? collectionsOf(context).wallet : undefined;
