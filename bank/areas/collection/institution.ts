import { type CollectionBook, collectionsOf } from '../../core/collections.ts';
import type { Context } from '../../core/context.ts';
import { identity } from '../../core/identity.ts';
import type { Client } from '../../core/people.ts';
import { refuse } from '../../core/refusals.ts';

/** The one company with an administrator, and who collects for it. */
const offices = [
  { id: identity.branchId, name: 'Sahyadri Foods Pune', logins: ['9800000117', '9800000116'] },
  { id: identity.branchId + 1, name: 'Sahyadri Foods Nashik', logins: ['9800000118', '9800000119'] },
];

/** The sub-institutions that the user oversees: none, unless he is the administrator. */
export const officesOf = ({ bank, user }: Context) =>
  user.role === 'checker'
    ? offices.map(({ logins, ...office }) => ({
        ...office,
        clients: logins.map((login) => bank.clientOfLogin(login)!),
      }))
    : [];

/** The clients whose figures the user may see. */
export function clientsOf(context: Context): Client[] {
  const overseen = officesOf(context).flatMap(({ clients }) => clients);
  return overseen.length ? overseen : [context.client];
}

/** The book of the client whom the request names. */
export function bookOf(context: Context, clientId: string): CollectionBook {
  const client = clientsOf(context).find(({ id }) => String(id) === clientId) ?? refuse('You may not see this client.');
  return collectionsOf({ bank: context.bank, client });
}
