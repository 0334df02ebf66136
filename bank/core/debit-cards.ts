import { randomUUID } from 'node:crypto';
import type { CardStatusCode } from '#contract';
import type { Context } from './context.ts';
import type { Account } from './ledger.ts';
import { type Paise, rupees } from './money.ts';
import type { Customer } from './people.ts';
import { decline } from './refusals.ts';
import { perCustomer } from './state.ts';

/** Cash withdrawals, and purchases in shops. */
export interface Pair {
  cash: number;
  pos: number;
}

/** One state for the card list, the card switch and the block page. */
export interface DebitCard {
  id: number;
  number: string;
  token: string;
  account: Account;
  embossingName: string;
  activated: boolean;
  hasPin: boolean;
  status: CardStatusCode;
  international: boolean;
  contactless: boolean;
  /** In paise, but for the counts. */
  limits: Record<'transaction' | 'day' | 'month' | 'dayCount', Pair>;
}

export const highestLimit: Paise = rupees(200_000);

const usable = ({ product }: Account): boolean => product === 'savings' || product === 'current';

/** The bank issues no cards to the customers of `family`. */
export const getsNoCards = ({ id }: Customer): boolean => ['100107', '100108', '200109'].includes(id);

/** By customer: how the card of each account differs from one in use. Others have one, on their first account. */
const seeds: Record<string, Partial<DebitCard>[]> = {
  100101: [{}, { activated: false, hasPin: false }],
  100112: [],
  100113: [{ status: 'LC', hasPin: false }],
};

function newCard(account: Account, embossingName: string, id: number): DebitCard {
  return {
    id,
    number: `60799900${account.number.slice(-4)}${String((id * 4821) % 10_000).padStart(4, '0')}`,
    token: randomUUID(),
    account,
    embossingName,
    activated: false,
    hasPin: false,
    status: 'NM',
    international: false,
    contactless: true,
    limits: {
      transaction: { cash: rupees(10_000), pos: rupees(25_000) },
      day: { cash: rupees(25_000), pos: rupees(50_000) },
      dayCount: { cash: 5, pos: 10 },
      month: { cash: rupees(100_000), pos: rupees(200_000) },
    },
  };
}

const cardsOfCustomer = perCustomer((customer, accounts: Account[]) => {
  const plans = getsNoCards(customer) ? [] : (seeds[customer.id] ?? [{}]);
  const inUse = { activated: true, hasPin: true };
  const cards = accounts
    .filter(usable)
    .slice(0, plans.length)
    .map((account, at) => ({ ...newCard(account, customer.name.toUpperCase(), at + 1), ...inUse, ...plans[at] }));
  return new Map<Account, DebitCard>(cards.map((card) => [card.account, card]));
});

/** The customer's cards: one an account at most. */
export const cardsOf = ({ customer, accounts }: Context): Map<Account, DebitCard> =>
  cardsOfCustomer(customer, accounts);

export const cardOf = (context: Context, accountNumber: string): DebitCard =>
  cardsOf(context).get(context.account(accountNumber)) ?? decline('This account has no card.', '14');

/** Whether the customer can apply for a card on this account. */
export const lacksCard = (context: Context, account: Account): boolean =>
  usable(account) && !getsNoCards(context.customer) && !cardsOf(context).has(account);

/** A new card to activate, in place of any that the account had. */
export function issue(context: Context, account: Account, embossingName: string): void {
  if (getsNoCards(context.customer) || !usable(account)) decline('No card can be issued for this account.', '57');
  const cards = cardsOf(context);
  const id = 1 + Math.max(0, ...[...cards.values()].map((card) => card.id));
  cards.set(account, newCard(account, embossingName, id));
}

export const isBlocked = ({ status }: DebitCard): boolean => status !== 'NM' && status !== 'UL';

/** Lost and stolen are final. */
export function requireNotGone({ status }: DebitCard): void {
  if (status === 'LO' || status === 'ST') decline('This card is reported lost or stolen. Please replace it.', '41');
}

export function setStatus(card: DebitCard, status: CardStatusCode): void {
  requireNotGone(card);
  card.status = status;
}
