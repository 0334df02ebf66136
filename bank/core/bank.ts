import { Approvals } from './approvals.ts';
import { ForwardedItems } from './forwarded.ts';
import { type Account, Ledger } from './ledger.ts';
import { Otps } from './otps.ts';
import { PendingRequests } from './pending.ts';
import type { Client, Customer } from './people.ts';
import { Phone } from './phone.ts';
import { customerIdOfAccount } from './products.ts';
import { customerIdOfMobile, phoneNameOfLogin, seedClient, seedCustomer } from './seed/seed.ts';
import { Transfers } from './transfers.ts';

/** One bank with its customers, clock and books. Everything lives in memory, made when first asked for. */
export class Bank {
  readonly #customers = new Map<string, Customer>();
  readonly #clients = new Map<string, Client>();
  readonly #phones = new Map<string, Phone>();
  #clockOffset = 0;
  readonly #timed: (() => void)[] = [];
  readonly ledger = new Ledger(() => this.now());
  readonly otps = new Otps();
  readonly pending = new PendingRequests();
  readonly transfers = new Transfers();
  readonly forwarded = new ForwardedItems(this.ledger);
  readonly approvals = new Approvals();

  now(): Date {
    return new Date(Date.now() + this.#clockOffset);
  }

  /** Tests let time pass. */
  moveClock(minutes: number): void {
    this.#clockOffset += minutes * 60_000;
    this.catchUp();
  }

  /** Registers work that falls due by the clock. It runs before each request, and must do each piece only once. */
  asTimePasses(work: () => void): void {
    this.#timed.push(work);
  }

  catchUp(): void {
    for (const work of this.#timed) work();
  }

  /** By the id in the core banking system. */
  customer(id: string): Customer | undefined {
    return remembered(this.#customers, id, () => seedCustomer(this, id));
  }

  customerOfMobile(mobile: string): Customer | undefined {
    return this.customer(customerIdOfMobile(mobile) ?? '');
  }

  /** Anybody's account at this bank. */
  account(number: string): Account | undefined {
    this.customer(customerIdOfAccount(number)); // its books are written when it is first asked for
    const account = this.ledger.account(number);
    return account?.customer && account;
  }

  /** Whoever uses the application and logs in with this mobile number. */
  clientOfLogin(loginId: string): Client | undefined {
    const phoneName = phoneNameOfLogin(loginId);
    if (phoneName) this.#seededClient(phoneName);
    return [...this.#clients.values()].find((client) => client.loginId === loginId);
  }

  /** Somebody who has just registered. */
  addClient(client: Client): void {
    this.#clients.set(`+${client.loginId}`, client); // all others stand under the name of their phone, without a "+"
  }

  newClientId(): number {
    return 6001 + this.#clients.size;
  }

  #seededClient(phoneName: string): Client | undefined {
    return remembered(this.#clients, phoneName, () => seedClient(this, phoneName));
  }

  phone(id: string): Phone {
    return remembered(this.#phones, id, () => {
      const name = id.split('-', 1)[0]!;
      const phone = new Phone(id);
      phone.client = this.#seededClient(name);
      return phone;
    });
  }
}

function remembered<T>(map: Map<string, T & {}>, key: string, make: () => T): T {
  const value = map.get(key) ?? make();
  if (value) map.set(key, value);
  return value;
}

const banks = new Map<string, Bank>();
/** Each takes up to 7 MB. */
const banksKept = 100;

/** Phones without a hyphen share one bank; what follows the first hyphen names another. */
export function bankOfPhone(id: string): Bank {
  const hyphen = id.indexOf('-');
  const name = hyphen < 0 ? '' : id.slice(hyphen + 1);
  const bank = banks.get(name) ?? new Bank();
  banks.delete(name);
  banks.set(name, bank); // the longest unused stands first
  if (banks.size > banksKept) banks.delete(banks.keys().next().value!);
  return bank;
}
