import type { Context } from './context.ts';
import { homeBranch } from './directory.ts';
import type { Account } from './ledger.ts';
import type { Client } from './people.ts';
import { perClient } from './state.ts';

/** A picture that proves something, with its kind from the master list "DM". */
export interface Proof {
  kind: number;
  picture: Buffer;
}

/** A bank account that a client has registered with the application. */
export interface ClientAccount {
  id: number;
  ifsc: string;
  number: string;
  holder: string;
  /** "SB" savings, "CA" current, "CC" cash credit. */
  type: string;
  /** The account in our own books; an account at another bank has none. */
  here?: Account;
  proof?: Proof;
}

export class ClientAccounts {
  all: ClientAccount[] = [];
  /** Exactly one of `all`: the first, until the client chooses another. */
  primary!: ClientAccount;
  #lastId: number;

  constructor(client: Client) {
    this.#lastId = client.id * 100;
  }

  add(details: Omit<ClientAccount, 'id'>): ClientAccount {
    const account = { id: ++this.#lastId, ...details };
    this.all.push(account);
    this.primary ??= account;
    return account;
  }

  /** Registers an account of this bank, unless it is listed already. */
  link(here: Account): void {
    if (this.all.some((account) => account.here === here)) return;
    const type = here.product === 'current' ? 'CA' : 'SB';
    this.add({ ifsc: homeBranch.ifsc, number: here.number, holder: here.customer!.name, type, here });
  }
}

const accountsOf = perClient((client, { bank }: Context) => {
  const accounts = new ClientAccounts(client);
  accounts.link(bank.ledger.accountsOf(client.users[0]!.customer)[0]!);
  return accounts;
});

/** Every client starts with his first account at this bank. */
export const clientAccountsOf = (context: Context): ClientAccounts => accountsOf(context.client, context);

/** The account that receives what a merchant has collected. Without `here`, the money goes through clearing. */
export const primaryAccountOf = (context: Context): ClientAccount => clientAccountsOf(context).primary;
