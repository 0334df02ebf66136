// Where an area keeps what it must remember, so that the core needs no field for it.
import type { Bank } from './bank.ts';
import type { Client, Customer } from './people.ts';
import type { Phone } from './phone.ts';

/** Seeds the state of an owner when it is first asked for, and keeps it for as long as the owner lives. */
const statePer =
  <Owner extends object>() =>
  <State, More extends unknown[]>(seed: (owner: Owner, ...more: More) => State) => {
    const states = new WeakMap<Owner, State>();
    return (owner: Owner, ...more: More): State => {
      if (!states.has(owner)) states.set(owner, seed(owner, ...more));
      return states.get(owner)!;
    };
  };

/**
 * `const cardsOf = perCustomer(seedCards)`, then `cardsOf(context.customer)`. Further arguments go to the seed:
 * `perCustomer((customer, bank: Bank) => …)`.
 */
export const perCustomer = statePer<Customer>();
export const perClient = statePer<Client>();
export const perPhone = statePer<Phone>();
export const perBank = statePer<Bank>();
