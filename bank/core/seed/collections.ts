import { startOfDay, startOfMonth } from 'date-fns';
import type { Collection, CollectionBook, CollectionChannel, Payer } from '../collections.ts';
import { chargesOn, merchantOf } from '../merchants.ts';
import { type Paise, rupees } from '../money.ts';
import type { Client } from '../people.ts';
import { Random } from './random.ts';
import { clients } from './cast.ts';
import { phoneNameOfLogin } from './seed.ts';

/** The people who pay at the counter. The bank has no name for one of them. */
export const regularPayers: Payer[] = [
  { vpa: 'anil.shinde@bvb', name: 'Anil Shinde' },
  { vpa: 'kavita.more@solvane', name: 'Kavita More' },
  { vpa: 'imran.sayyed@bvb', name: 'Imran Sayyed' },
  { vpa: 'Sneha.Naik@solvane', name: 'Sneha Naik' },
  { vpa: '9712345678@bvb', name: null },
];

/** The usual mix: mostly the standing code. Dealt in turn, so that every channel occurs. */
const channels: CollectionChannel[] = ['F', 'Q', 'F', 'C', 'A', 'F', 'P', 'B'];

const hour = 3_600_000;

/** Three months of collections. The latest paid ones make up the wallet; the older ones have been transferred. */
export function seedCollections(book: CollectionBook, client: Client, now: Date): void {
  const plan = clients[phoneNameOfLogin(client.loginId) ?? ''];
  let missing = rupees(plan?.wallet ?? 0);
  if (!missing) return;
  const random = new Random(client.id);
  const addresses = merchantOf(client).addresses.map(({ vpa }) => vpa);
  const add = (channel: CollectionChannel, amount: Paise, at: Date): Collection =>
    book.add({
      channel,
      amount,
      at,
      address: channel === 'F' ? random.one(addresses) : 'QC'.includes(channel) ? addresses[0]! : '',
      payer: random.one(regularPayers),
      billNumber: channel === 'F' ? '' : `B${1001 + book.all.length}`,
      ...(channel === 'F' ? { mdr: 0, gst: 0 } : chargesOn(amount)), // the standing code is free
    });

  const addAt = (time: number) =>
    add(channels[book.all.length % channels.length]!, rupees(random.between(40, 3600) / 2), new Date(time));
  const [month, busy] = [+startOfMonth(now), plan?.collectionsThisMonth ?? 0];
  for (
    let time = +now - 90 * 24 * hour;
    time < (busy ? month : +now - hour);
    time += random.between(4 * hour, 16 * hour)
  )
    addAt(time);
  for (let index = 0; index < busy; index++) addAt(month + ((+now - month) * index) / busy);

  let transferred = false;
  /** By the day of the collections. */
  const transfers = new Map<number, Paise>();
  for (const [age, collection] of book.all.toReversed().entries()) {
    const net = collection.amount - collection.mdr - collection.gst;
    if (age % 9 === 2) collection.state = 'failed';
    else if (age % 7 === 4 && collection.channel !== 'F')
      continue; // never answered
    // The summaries have no tile for bills, so none of those stays in the wallet.
    else if (collection.channel === 'B' || (transferred ||= net >= missing)) {
      Object.assign(collection, { state: 'paid', paidOut: net });
      const day = +startOfDay(collection.at);
      transfers.set(day, (transfers.get(day) ?? 0) + net);
    } else {
      book.pay(collection, now);
      missing -= net;
    }
  }
  book.pay(add('F', missing, new Date(+now - 1000)), now);
  for (const [day, amount] of transfers)
    book.addPayout({ amount, at: new Date(Math.min(day + 23 * hour, +now - 1000)) });
}
