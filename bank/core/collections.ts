import type { Bank } from './bank.ts';
import type { Account } from './ledger.ts';
import type { Charges } from './merchants.ts';
import type { Paise } from './money.ts';
import type { Client } from './people.ts';
import { seedCollections } from './seed/collections.ts';
import { perClient } from './state.ts';

/** The standing QR code, a QR code for one amount, a collect request, Aadhaar, the card gateway, or a bill. */
export type CollectionChannel = 'F' | 'Q' | 'C' | 'A' | 'P' | 'B';

/** One payment that a merchant has asked for. */
export interface Collection extends Charges {
  /** The merchant's transaction id. */
  id: string;
  /** The bank's reference. */
  rrn: string;
  client: Client;
  channel: CollectionChannel;
  /** The merchant's UPI address; empty on the channels that are not UPI. */
  address: string;
  /** Nobody knows who scans a code until it is paid. */
  payer?: Payer | undefined;
  billNumber: string;
  /** What the payer pays. The merchant gets it less `mdr` and `gst`. */
  amount: Paise;
  at: Date;
  state: 'open' | 'paid' | 'failed';
  /** What the payer of an open one will do, and when. Without it the collection stays open. */
  answer?: { at: Date; pays: boolean; payer: Payer };
  /** How much of it has left the wallet for the merchant's bank account. */
  paidOut?: Paise;
}

/** A transfer from the wallet to the merchant's bank account. */
export interface Payout {
  rrn: string;
  amount: Paise;
  at: Date;
  /** Made in the application, where only a few are allowed each day. */
  byMerchant?: boolean;
}

export interface Payer {
  vpa: string;
  name: string | null;
}

export const netOf = ({ amount, mdr, gst }: Collection): Paise => amount - mdr - gst;

/** How much of a collection lies in the wallet. */
export const inWallet = (collection: Collection): Paise =>
  collection.state === 'paid' ? netOf(collection) - (collection.paidOut ?? 0) : 0;

/** A client's collections, the oldest first, and the wallet that holds what was paid and not yet transferred. */
export class CollectionBook {
  readonly all: Collection[] = [];
  readonly payouts: Payout[] = [];
  readonly wallet: Account;
  readonly #bank: Bank;
  readonly #client: Client;

  constructor(bank: Bank, client: Client) {
    this.#bank = bank;
    this.#client = client;
    this.wallet = bank.ledger.open({ number: `Wallet ${client.id}`, product: 'internal', openedOn: bank.now() });
  }

  add(details: Omit<Collection, 'id' | 'rrn' | 'client' | 'state'>): Collection {
    const number = `${this.#client.id}${String(this.all.length + 1).padStart(6, '0')}`;
    const collection: Collection = { ...details, id: `MT${number}`, rrn: `61${number}`, client: this.#client, state: 'open' }; // prettier-ignore
    this.all.push(collection);
    return collection;
  }

  addPayout(details: Omit<Payout, 'rrn'>): Payout {
    const payout = { ...details, rrn: `62${this.#client.id}${String(this.payouts.length + 1).padStart(6, '0')}` };
    this.payouts.push(payout);
    return payout;
  }

  /** Credits the wallet, once: the money comes from clearing, the charges go to income. */
  pay(collection: Collection, at = this.#bank.now()): void {
    if (collection.state !== 'open') return;
    collection.state = 'paid';
    const { ledger } = this.#bank;
    ledger.post({
      narration: 'Collection',
      reference: collection.rrn,
      at,
      legs: [
        [ledger.own.clearing, -collection.amount],
        [this.wallet, netOf(collection)],
        [ledger.own.income, collection.mdr + collection.gst],
      ],
    });
  }

  /** Plays the payers whose time has come. */
  catchUp(): void {
    for (const collection of this.all) {
      const { state, answer } = collection;
      if (state !== 'open' || !answer || answer.at > this.#bank.now()) continue;
      collection.payer = answer.payer;
      if (answer.pays) this.pay(collection, answer.at);
      else collection.state = 'failed';
    }
  }
}

const seededBook = perClient((client, bank: Bank) => {
  const book = new CollectionBook(bank, client);
  seedCollections(book, client, bank.now());
  return book;
});

/** The client's book as it stands now. */
export function collectionsOf({ bank, client }: { bank: Bank; client: Client }): CollectionBook {
  const book = seededBook(client, bank);
  book.catchUp();
  return book;
}
