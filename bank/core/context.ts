import type { Bank } from './bank.ts';
import type { Account } from './ledger.ts';
import type { Client, Customer, User } from './people.ts';
import type { Phone, Session } from './phone.ts';
import { decline, refuse } from './refusals.ts';

/** How a request shows who sends it. */
export type Access =
  /** With nothing but a device id: the first requests of a phone. Trust it with nothing private. */
  | 'first'
  /** With the token of the phone's device check. */
  | 'phone'
  /** With the token of a login. */
  | 'login';

/**
 * Where a request comes from. Who may do something is decided by what stands here, never by the ids in the
 * request's body: anybody can write those.
 */
export class Context {
  readonly bank: Bank;
  readonly phone: Phone;
  readonly access: Access;
  /** The address under which this server was asked. */
  readonly origin: string;

  constructor(bank: Bank, phone: Phone, access: Access, origin: string) {
    this.bank = bank;
    this.phone = phone;
    this.access = access;
    this.origin = origin;
  }

  /** The login of this request; without one the request is refused. */
  get session(): Session {
    return (this.access === 'login' && this.phone.session) || refuse('SE');
  }

  /** The internet-banking user that was chosen for this login. */
  get user(): User {
    return this.session.user;
  }

  /** Whose accounts the user works with. */
  get customer(): Customer {
    return this.user.customer;
  }

  /** The customer's open accounts. */
  get accounts(): Account[] {
    return this.bank.ledger.accountsOf(this.customer);
  }

  /** One of the customer's accounts, closed ones too; any other number is refused. */
  account(number: string): Account {
    const account = this.bank.account(number);
    return account?.customer === this.customer ? account : refuse('There is no such account.');
  }

  /** An account from which this customer may pay; any other number is declined. */
  debitAccount(number: string): Account {
    const account = this.accounts.find((own) => own.number === number);
    if (account?.product === 'savings' || account?.product === 'current') return account;
    return decline('This account can not be debited.', '11');
  }

  /**
   * The client who is logged in or, before login, whose phone this is. After login some pages (transaction PIN,
   * login password) ask in the before-login way; they get the right client here too.
   */
  get client(): Client {
    if (this.access === 'login') return this.session.client;
    return (this.access === 'phone' && this.phone.client) || refuse('SE');
  }

  now(): Date {
    return this.bank.now();
  }

  /** Sends an SMS to the phone that asks. */
  sms(text: string): void {
    this.phone.receive({ from: 'VM-SOLVAN', text, at: this.now().toISOString() });
  }

  /** Every debit and every change of payees asks for the transaction PIN. Ends the operation when it is wrong. */
  checkTransactionPin(typed: unknown): void {
    const pin = this.client.transactionPin;
    if (!pin.isSet) refuse('Please set your transaction PIN first.');
    if (pin.locked) refuse('Your transaction PIN is locked. Please unlock it.');
    if (pin.matches(typed)) return;
    if (pin.locked) refuse('Wrong transaction PIN. It is locked now. Please unlock it.');
    refuse(`Wrong transaction PIN. Tries left: ${pin.triesLeft}`);
  }
}
