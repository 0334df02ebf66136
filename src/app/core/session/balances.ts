import { DestroyRef, effect, inject, untracked, type WritableSignal } from '@angular/core';
import { Hold } from '../hold';
import { UserLoginDataService } from './user-login-data.service';

/** The bank's lists of accounts name their balances differently. */
const BALANCES = ['AVAIL_BAL', 'AC_BALANCE', 'ACC_BAL'];

/** The account with its balances emptied. After a debit the old figure would say that nothing has happened. */
function withoutBalance<Account extends object | undefined>(account: Account): Account {
  if (!account) return account;
  const emptied = BALANCES.filter((field) => field in account).map((field) => [field, '']);
  return { ...account, ...Object.fromEntries(emptied) };
}

interface Shown<Account> {
  list?: WritableSignal<readonly Account[] | undefined>;
  chosen?: WritableSignal<Account | undefined>;
}

/**
 * For a page that shows balances: after a debit they are emptied at once, and read again when the payment has ended.
 * What the page does not show yet is not asked for.
 */
export function renewAfterDebits<Account extends { ACCOUNT_NUMBER?: unknown }>(
  { list, chosen }: Shown<Account>,
  read: () => Promise<readonly Account[]>,
): void {
  afterDebits(
    () => {
      chosen?.update(withoutBalance);
      list?.update((rows) => rows?.map(withoutBalance));
    },
    async () => (list?.() || chosen?.() ? read() : []),
    (rows) => {
      if (!rows.length) return;
      list?.set(rows);
      chosen?.update(
        (account) => account && (rows.find((row) => row.ACCOUNT_NUMBER === account.ACCOUNT_NUMBER) ?? account),
      );
    },
  );
}

/**
 * For anything that a debit makes outdated: `drop` runs as soon as one has been made, may have been made, or has been
 * given back, and `read` when the payment has ended. A reading that fails says nothing and leaves the place empty: its
 * alert would cover what has become of the money.
 */
export function afterDebits<Read>(drop: () => void, read: () => Promise<Read>, take: (read: Read) => void): void {
  const [session, hold, life] = [inject(UserLoginDataService), inject(Hold), inject(DestroyRef)];
  let seen = session.debitCount;
  const renew = async (count: number) => {
    drop();
    await hold.free();
    if (life.destroyed || count !== session.debitCount) return;
    await read().then(
      (answer) => (count === session.debitCount ? take(answer) : undefined),
      () => undefined,
    );
  };
  effect(() => {
    const count = session.debitCount;
    if (count !== seen) untracked(() => void renew((seen = count)));
  });
}
