/*
 * Gives new accounts a past: it works out the terms of deposits and loans, then invents about a
 * year of entries that leave each account on a given balance. Entries are first gathered in one
 * array, month by month for savings and current accounts, then as small filler payments for the
 * first account. Only when that array is complete can the movement per account be summed and the
 * brought-forward amount derived from it, after which the entries are posted in order of time. A
 * single seeded generator supplies the random values, so an added or reordered draw changes those
 * after it.
 */
import type { Account, Ledger, Posting, Terms } from '../ledger.ts';
import { instalmentOf, monthlyInterest } from '../loans.ts';
import { type Paise, rupees } from '../money.ts';
import type { Product } from '../products.ts';
import { Random } from './random.ts';

const day = 24 * 60 * 60_000;

const shops = ['Ghanekar Kirana', 'Shree Vegetables', 'Sharada Sweets', 'Sai Medical', 'Annapurna Mess', 'Metro Fuels', 'Corner Cafe', 'Wadia Books']; // prettier-ignore
const people = ['Anil Shinde', 'Kavita More', 'Rahul Desai', 'Sneha Naik', 'Imran Sayyed', 'Pooja Jagtap', 'Vikas Bhosale', 'Nisha Thomas']; // prettier-ignore
const firms = ['Kaveri Packaging', 'Balaji Transport', 'Unique Printers', 'Mahalaxmi Steel', 'Green Agro', 'Orbit Systems']; // prettier-ignore

/** As other banks write it: one word, longer than any column. */
const houseRent = 'IMPS/P2A/9876543210/60214478001000123/HOUSERENT';

export interface OpeningAccount {
  account: Account;
  /** The balance that it must end with. */
  balance: Paise;
}

/**
 * Used twice: recurringSince goes back this many instalments and termsOf divides the balance by
 * it, so the two must stay in step.
 */
const instalmentsPaid = 15;
const instalmentDay = 10;

/** When a recurring deposit was opened, so that its instalments until yesterday make up its balance. */
export function recurringSince(now: Date): Date {
  // On the 10th itself the latest instalment is still last month's. On 15 March 2024 it is that of
  // 10 March, and 14 months further back gives 10 January 2023; Date accepts the negative month.
  const latest = now.getMonth() - (now.getDate() > instalmentDay ? 0 : 1);
  return new Date(now.getFullYear(), latest - instalmentsPaid + 1, instalmentDay, 6);
}

/** The terms of a deposit or loan of this size. */
export function termsOf(product: Product, balance: Paise, openedOn: Date, paysTo: string): Terms | undefined {
  // A loan's balance is negative, so this comes out positive: with 1,000,000 still owed, 1,200,000
  // was borrowed.
  const borrowed = -1.2 * balance;
  const plans: Partial<Record<Product, [rate: number, months: number, instalment: Paise]>> = {
    fixed: [7.25, 24, 0],
    recurring: [6.75, 24, Math.round(balance / instalmentsPaid / 100) * 100],
    loan: [8.9, 180, instalmentOf(borrowed, 8.9, 180)],
  };
  const plan = plans[product];
  if (!plan) return undefined;
  const [rate, months, instalment] = plan;
  // setMonth changes a date in place, so it gets a copy and the caller's openedOn stays as it was.
  const endsOn = new Date(openedOn);
  endsOn.setMonth(endsOn.getMonth() + months);
  return { rate, months, instalment, endsOn, paysTo, amount: product === 'loan' ? borrowed : balance };
}

/**
 * Writes a believable year up to today into a customer's new accounts, so that each ends with the balance it shall
 * have. The first account is the one that pays and is paid.
 */
export function writeHistory(
  ledger: Ledger,
  accounts: OpeningAccount[],
  seed: number,
  now: Date,
  entriesAMonth = 0,
): void {
  const random = new Random(seed);
  const [main] = accounts;
  if (!main) return;

  // Midnight is the cut-off in write, which drops whatever falls today or later. The loop below
  // can therefore plan the current month to its end.
  const today = new Date(now.getFullYear(), now.getMonth(), now.getDate());
  const year: (Posting & { at: Date })[] = [];
  const write = (at: Date, narration: string, from: Account, to: Account, money: number, reference = ''): void => {
    const amount = Math.round(money);
    // prettier-ignore
    if (at < today && amount > 0) year.push({ at, narration, reference, legs: [[from, -amount], [to, amount]] });
  };

  for (let month = -12; month <= 0; month++) {
    const on = (date: number, hour = 10): Date => new Date(now.getFullYear(), now.getMonth() + month, date, hour);
    for (const { account, balance } of accounts) {
      // Deposits and loans get no month of their own. Their entries are written along with the
      // first account, which pays their instalments.
      if (account.product === 'savings' || account.product === 'current')
        writeMonth(account, account === main.account ? accounts : [], balance, on);
    }
  }

  function writeMonth(
    account: Account,
    others: OpeningAccount[],
    balance: Paise,
    on: (date: number, hour?: number) => Date,
  ) {
    const { clearing, cash, income } = ledger.own;
    const whole = (amount: number): Paise => Math.round(amount / 100) * 100;
    const earned = whole(balance / 3);
    // Spending gets 90 to just under 98% of the income: of 30,000 earned, from 27,000 to below
    // 29,400.
    let left = earned * (0.9 + random.next() * 0.08);
    const spend = (at: Date, narration: string, to: Account, amount: Paise): void => {
      left -= amount;
      write(at, narration, account, to, amount, random.digits(12));
    };

    if (account.product === 'savings') {
      write(on(1, 9), 'NEFT-ORBIT SYSTEMS-SALARY', clearing, account, earned, random.digits(12));
    } else {
      for (const date of [2, 9, 16, 23])
        write(
          on(date, 11),
          `NEFT-${random.one(firms).toUpperCase()}`,
          clearing,
          account,
          earned / 4,
          random.digits(12),
        );
    }

    for (const other of others) {
      const { terms, product } = other.account;
      if (!terms) continue;
      if (product === 'recurring') spend(on(instalmentDay, 6), 'RD INSTALMENT', other.account, terms.instalment);
      if (product === 'loan') {
        spend(on(7, 6), 'LOAN EMI', other.account, terms.instalment);
        write(on(7, 5), 'INTEREST CHARGED', other.account, income, monthlyInterest(-other.balance, terms.rate));
      }
      // Paid in January, April, July and October. Dividing by 400 takes a quarter of the yearly
      // percentage: 10,000,000 paise at 7.25 give 181,250, rounded to 181,300.
      if (product === 'fixed' && on(1).getMonth() % 3 === 0)
        write(
          on(1, 7),
          `INTEREST FD ${other.account.number}`,
          income,
          account,
          whole((other.balance * terms.rate) / 400),
        );
    }

    if (left > 0) {
      spend(on(5), account.product === 'savings' ? houseRent : 'NEFT-SHOP RENT', clearing, whole(left * 0.3));
      spend(on(12), 'ELECTRICITY BILL', clearing, whole(left * 0.04) + random.between(0, 99));
      // About a sixth of what is left, in steps of 1,000 rupees: 2,000,000 paise give 300,000.
      // Below 300,000 paise it rounds to zero and write drops it.
      spend(on(random.between(14, 20), 18), 'ATM CASH WITHDRAWAL', cash, Math.round(left / 600_000) * 100_000);
      const payments = 10;
      for (let count = payments; count > 0; count--) {
        const name = random.one(account.product === 'savings' ? [...shops, ...people] : firms).toUpperCase();
        // An even share of the rest, times 0.4 to just under 1.4. With 1,000 left and 10 payments
        // to go, that is 40 to 140. Only the last payment can exceed what is left, hence the cap.
        const amount = Math.round((left / count) * (0.4 + random.next()));
        spend(on(random.between(2, 28), random.between(8, 21)), `UPI-${name}`, clearing, Math.min(amount, left));
      }
    }
  }

  const usual = year.filter(({ legs }) => legs.some(([to]) => to === main.account)).map(({ at }) => at.getTime());
  for (let month = -12; month <= 0; month++) fillMonth(month);

  /** Small payments to and fro, spread over the month, until it has the wanted number of entries. */
  function fillMonth(month: number): void {
    const from = new Date(now.getFullYear(), now.getMonth() + month, 1).getTime();
    const upto = Math.min(now.getTime(), new Date(now.getFullYear(), now.getMonth() + month + 1, 1).getTime());
    const missing = entriesAMonth - usual.filter((at) => at >= from && at < upto).length;
    for (let count = 0; count < missing; count++) {
      // Even steps from the first instant of the month, all before its end or the present moment.
      // If the month has enough entries already, missing is zero or less and the loop does not
      // run.
      const at = new Date(from + ((upto - from) * count) / missing);
      const comes = count % 2 === 0;
      const amount = rupees(random.between(10, 400));
      const { clearing } = ledger.own;
      const legs: Posting['legs'] = [[main!.account, comes ? amount : -amount], [clearing, comes ? -amount : amount]]; // prettier-ignore
      year.push({ at, legs, narration: `UPI-${random.one(people).toUpperCase()}`, reference: random.digits(12) });
    }
  }

  const yearAgo = new Date(today.getTime() - 400 * day);
  for (const { account, balance } of accounts) {
    // Whatever the entries do not explain is brought forward: an account that must end with 50,000
    // and gains 30,000 starts with 20,000.
    const moved = year
      .flatMap(({ legs }) => legs)
      .reduce((sum, [to, amount]) => sum + (to === account ? amount : 0), 0);
    // 400 days reach back past the earliest entry, which is at most 12 months and 30 days old.
    const at = account.openedOn > yearAgo ? account.openedOn : yearAgo;
    const legs: Posting['legs'] = [[account, balance - moved], [ledger.own.carried, moved - balance]]; // prettier-ignore
    ledger.post({ at, narration: 'BALANCE BROUGHT FORWARD', legs });
  }
  year.sort((one, other) => one.at.getTime() - other.at.getTime()).forEach((posting) => ledger.post(posting));
}
