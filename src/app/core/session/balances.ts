import type { WritableSignal } from '@angular/core';

/** The bank's lists of accounts name their balances differently. */
const BALANCES = ['AVAIL_BAL', 'AC_BALANCE', 'ACC_BAL'];

/** The account with its balances emptied. After a debit the old figure would say that nothing has happened. */
export function withoutBalance<Account extends object | undefined>(account: Account): Account {
  if (!account) return account;
  const emptied = BALANCES.filter((field) => field in account).map((field) => [field, '']);
  return { ...account, ...Object.fromEntries(emptied) };
}

/** Drops the chosen account's balance and takes the new one from the list. If the list is lost, it stays empty. */
export async function renewBalance<Account extends { ACCOUNT_NUMBER?: unknown }>(
  chosen: WritableSignal<Account | undefined>,
  list: () => Promise<readonly Account[]>,
): Promise<void> {
  chosen.update(withoutBalance);
  const rows = await list();
  chosen.update((account) => account && (rows.find((row) => row.ACCOUNT_NUMBER === account.ACCOUNT_NUMBER) ?? account));
}
