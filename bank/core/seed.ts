/*
 * Builds customers, users and clients from the plans of the cast. A client's users hang on
 * customers that the bank supplies, so `bank.customer` must know each id in the plan.
 */
import type { Bank } from './bank.ts';
import { clients, customers } from './cast.ts';
import { type Client, type Customer, newClient, type User } from './people.ts';

/** The customer with this id as the bank opens. */
export function seedCustomer(id: string): Customer | undefined {
  const plan = customers[id];
  if (!plan) return undefined;
  // The house number comes from the id and lies between 4 and 93: 200105 % 90 is 35, which gives
  // 39.
  const { name, kind, mobile, birthDate, city } = plan;
  return {
    id,
    name,
    kind,
    mobile,
    email: `${name.toLowerCase().replaceAll(/\W+/g, '.')}@example.com`,
    birthDate,
    address: `${(Number(id) % 90) + 4}, Station Road`,
    city,
    pincode: '411005',
    payees: [],
  };
}

/** "Asha Kulkarni" with the id 100101 becomes ASHA101. */
export function userOf(customer: Customer, details: Partial<User> = {}): User {
  const name = details.name ?? customer.name;
  const word = name.split(' ', 1)[0]!.toUpperCase();
  // Made from the company's name, not the user's, so that maker and checker share it: 200106 gives
  // SAHYADRI106.
  const corpId =
    customer.kind === 'C' ? `${customer.name.split(' ', 1)[0]!.toUpperCase()}${customer.id.slice(-3)}` : null;
  return { id: `${word}${customer.id.slice(-3)}`, corpId, name, customer, ...details };
}

/** The client whose phone has this name, or nobody. */
export function seedClient(bank: Bank, phoneName: string): Client | undefined {
  const plan = Object.hasOwn(clients, phoneName) ? clients[phoneName] : undefined;
  if (!plan) return undefined;
  const { name, role } = plan;
  // Name and role are left out when the plan has none; an undefined name would overwrite the
  // customer's in `userOf`.
  const users = plan.customers.map((id) =>
    userOf(bank.customer(id)!, { ...(name && { name }), ...(role && { role }) }),
  );
  // The id follows the place in the table: `asha` is 5001, `shop` 5010. A plan inserted in the
  // middle shifts the ids after it.
  const client = newClient(users[0]!, {
    id: 5001 + Object.keys(clients).indexOf(phoneName),
    users,
    active: plan.without !== 'activation',
    loggedInElsewhere: plan.loggedInElsewhere ?? false,
    merchant: plan.merchant ?? false,
    ...(plan.loginId && { loginId: plan.loginId }),
    ...(plan.language && { language: plan.language }),
    ...(plan.activationKey && { activationKey: plan.activationKey }),
  });
  if (plan.without === 'transactionPin') client.transactionPin.clear();
  // Even the right PIN fails now, until `unlock` or `set`.
  if (plan.locked) client.loginPin.locked = true;
  return client;
}
