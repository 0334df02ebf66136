import type { Paise } from './money.ts';
import type { Customer } from './people.ts';
import type { Product } from './products.ts';
import { decline } from './refusals.ts';

/** One line of an account's statement. */
export interface Entry {
  /** Grows with time; statements page by it. */
  id: number;
  at: Date;
  narration: string;
  reference: string;
  chequeNumber: string;
  /** Above zero: credited. Below zero: debited. */
  amount: Paise;
  /** After this entry. */
  balance: Paise;
}

/** Positive: the customer's money. Negative: owed to the bank. */
export interface Account {
  number: string;
  product: Product;
  /** Nobody owns the bank's own accounts. */
  customer?: Customer;
  openedOn: Date;
  /** The customer has opened it in the application, not at the branch. */
  openedByMobile?: boolean;
  closedOn?: Date;
  balance: Paise;
  entries: Entry[];
  /** With it and the mobile number, others can pay into this account. */
  mmid?: string;
  /** Of deposits and loans. */
  terms?: Terms;
}

/** How often a year a fixed deposit pays its interest out; 0 when it is added to the deposit. */
export type Payouts = 0 | 4 | 12;

export interface Terms {
  /** Percent a year. */
  rate: number;
  months: number;
  amount: Paise;
  instalment: Paise;
  endsOn: Date;
  /** Where the interest goes and the money at the end. */
  paysTo: string;
  /** A deposit that was opened under one of today's schemes. Older fixed deposits pay their interest each quarter. */
  scheme?: { name: string; payouts: Payouts; period: string; renews: boolean };
}

export interface Posting {
  narration: string;
  /** Credits (positive) and debits (negative) by account. They must add up to zero. */
  legs: [Account, Paise][];
  at?: Date;
  reference?: string;
  chequeNumber?: string;
}

export interface Transfer {
  from: Account;
  to: Account;
  amount: Paise;
  narration: string;
  reference?: string;
  chequeNumber?: string;
  /** Goes to the bank's income, on top of the amount. */
  charge?: Paise;
}

const ownAccounts = {
  /** Money on its way to and from other banks. */
  clearing: 'Clearing',
  /** Debited for a provider who has not been paid yet. */
  transit: 'Transit',
  /** Charges and interest. */
  income: 'Income',
  cash: 'Cash',
  /** The counter-account for the opening balances of the seed. */
  carried: 'Carried forward',
} as const;

/**
 * The books of one bank. Money moves only through `post`, which takes nothing that does not add up to zero: so the
 * sum of all balances never changes.
 */
export class Ledger {
  readonly #accounts = new Map<string, Account>();
  readonly #now: () => Date;
  #entries = 0;
  /** The bank's own accounts. */
  readonly own: Record<keyof typeof ownAccounts, Account>;

  constructor(now: () => Date) {
    this.#now = now;
    const open = (number: string): Account =>
      this.open({ number, product: 'internal', openedOn: new Date(2000, 0, 1) });
    this.own = {
      clearing: open(ownAccounts.clearing),
      transit: open(ownAccounts.transit),
      income: open(ownAccounts.income),
      cash: open(ownAccounts.cash),
      carried: open(ownAccounts.carried),
    };
  }

  open(details: Omit<Account, 'balance' | 'entries'>): Account {
    if (this.#accounts.has(details.number)) throw new Error(`There is an account ${details.number} already.`);
    const account: Account = { ...details, balance: 0, entries: [] };
    this.#accounts.set(account.number, account);
    return account;
  }

  account(number: string): Account | undefined {
    return this.#accounts.get(number);
  }

  accountsOf(customer: Customer): Account[] {
    return this.all().filter((account) => account.customer === customer && !account.closedOn);
  }

  all(): Account[] {
    return [...this.#accounts.values()];
  }

  total(): Paise {
    return this.all().reduce((sum, account) => sum + account.balance, 0);
  }

  /** Moves money whatever the balances are. Customers' debits go through `transfer`. */
  post({ legs, narration, reference = '', chequeNumber = '', at = this.#now() }: Posting): void {
    if (!legs.every(([, amount]) => Number.isSafeInteger(amount))) throw new Error(`No whole paise: ${narration}`);
    if (legs.reduce((sum, [, amount]) => sum + amount, 0) !== 0) throw new Error(`Does not add up: ${narration}`);
    for (const [account, amount] of legs) {
      if (amount === 0) continue;
      account.balance += amount;
      const { balance } = account;
      account.entries.push({ id: ++this.#entries, at, narration, reference, chequeNumber, amount, balance });
    }
  }

  /** A customer's debit: declined when the money is not there. */
  transfer({ from, to, amount, charge = 0, ...text }: Transfer): void {
    if (amount <= 0 || charge < 0) throw new Error(`An amount must be above zero: ${text.narration}`);
    if (from === to) decline('The debit and the credit account are the same.', '13');
    if (from.closedOn || to.closedOn) decline('This account is closed.', '14');
    if (from.balance < amount + charge) decline('There is not enough money in this account.', '51');
    this.post({ ...text, legs: [[from, -amount], [to, amount]] }); // prettier-ignore
    if (charge) {
      const narration = `Charges for ${text.narration}`;
      this.post({ ...text, narration, legs: [[from, -charge], [this.own.income, charge]] }); // prettier-ignore
    }
  }
}
