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

const walletAtStart = ({ loginId }: Client): Paise => rupees(clients[phoneNameOfLogin(loginId) ?? '']?.wallet ?? 0);

const hour = 3_600_000;

/** Three months of collections. The latest paid ones make up the wallet; the older ones have been transferred. */
export function seedCollections(book: CollectionBook, client: Client, now: Date): void {
  let missing = walletAtStart(client);
  if (!missing) return;
  const random = new Random(client.id);
  const addresses = merchantOf(client).addresses.map(({ vpa }) => vpa);
  const add = (channel: CollectionChannel, amount: Paise, at: Date): Collection =>
    book.add({
      channel,
      amount,
      at,
      address: channel === 'F' ? random.one(addresses) : addresses[0]!,
      payer: random.one(regularPayers),
      billNumber: channel === 'F' ? '' : `B${1001 + book.all.length}`,
      ...(channel === 'F' ? { mdr: 0, gst: 0 } : chargesOn(amount)), // the standing code is free
    });

  for (let hours = 90 * 24; hours > 1; hours -= random.between(4, 16))
    add(random.one(['F', 'F', 'Q', 'C']), rupees(random.between(40, 3600) / 2), new Date(+now - hours * hour - random.between(0, hour))); // prettier-ignore

  let transferred = false;
  for (const [age, collection] of book.all.toReversed().entries()) {
    const net = collection.amount - collection.mdr - collection.gst;
    if (age % 9 === 2) collection.state = 'failed';
    else if (age % 7 === 4 && collection.channel !== 'F')
      continue; // never answered
    else if ((transferred ||= net >= missing))
      Object.assign(collection, { state: 'paid', transferredAt: new Date(+collection.at + 24 * hour) });
    else {
      book.pay(collection, now);
      missing -= net;
    }
  }
  book.pay(add('F', missing, now), now);
}
