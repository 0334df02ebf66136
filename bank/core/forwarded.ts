import type { BankOtpRow } from '#contract';
import type { Context } from './context.ts';
import type { Account, Ledger } from './ledger.ts';
import type { Paise } from './money.ts';
import type { Outcome } from './outcomes.ts';
import type { Customer } from './people.ts';
import { decline, refuse } from './refusals.ts';

export interface Debit {
  /** The customer's account, or the clearing account when he has paid by card or UPI. */
  from: Account;
  amount: Paise;
  narration: string;
  reference: string;
  /** Goes to the bank's income and is not returned by a reversal. */
  charge?: Paise;
  /** The only thing that this money may pay. Without it, it pays whatever is asked for with its reference or amount. */
  registeredFor?: string;
}

/** Money that has been taken for a provider. While it is `open` it lies in the transit account. */
export interface Forwarded extends Debit {
  customer: Customer;
  state: 'open' | 'paid' | 'reversed';
  /** Set when the provider has been asked. */
  outcome?: Outcome;
}

/** The debits that go on to a provider. Each is paid or reversed once, never both. */
export class ForwardedItems {
  readonly #ledger: Ledger;
  readonly #items: Forwarded[] = [];

  constructor(ledger: Ledger) {
    this.#ledger = ledger;
  }

  /** Sends the OTP for a debit; its authorisation opens the item. `purpose` is how the SMS calls it. */
  request(context: Context, { purpose, ...debit }: Omit<Debit, 'reference'> & { purpose: string }): BankOtpRow {
    this.checkPayer(context);
    if (debit.amount + (debit.charge ?? 0) > debit.from.balance)
      decline('There is not enough money in this account.', '51');
    return context.bank.pending.create(context, {
      purpose,
      execute: (reference) => {
        this.open(context, { ...debit, reference });
        return { RESPONSE_MESSAGE: 'Amount debited.' };
      },
    });
  }

  /** A maker's request would be approved later, when no phone is there to ask the provider. */
  checkPayer({ user }: Context): void {
    if (user.role === 'maker') decline('This payment can not be entered for approval.', '57');
  }

  /** Moves the money to the transit account. */
  open({ customer }: Pick<Context, 'customer'>, debit: Debit): Forwarded {
    const { from, amount, narration, reference, charge } = debit;
    const to = this.#ledger.own.transit;
    if (from.customer) this.#ledger.transfer({ from, to, amount, narration, reference, charge });
    else this.#move(debit, from, to);
    const item: Forwarded = { ...debit, customer, state: 'open' };
    this.#items.push(item);
    return item;
  }

  /** The customer's item, by its retrieval reference, its transaction reference ("S…") or the gateway's. */
  find({ customer }: Pick<Context, 'customer'>, reference: string): Forwarded | undefined {
    return this.#items.findLast(
      (item) =>
        item.customer === customer && !item.registeredFor && [item.reference, `S${item.reference}`].includes(reference),
    );
  }

  /** For payments that do not name their debit. */
  latestOpen({ customer }: Context, amount: Paise, purpose?: string): Forwarded | undefined {
    return this.#items.findLast(
      (item) =>
        item.customer === customer &&
        item.state === 'open' &&
        item.amount === amount &&
        (!item.registeredFor || item.registeredFor === purpose),
    );
  }

  /** The provider has accepted. */
  pay(item: Forwarded, to: Account = this.#ledger.own.clearing): void {
    if (item.state !== 'open') refuse(`This debit has been ${item.state} already.`);
    this.#move(item, this.#ledger.own.transit, to);
    item.state = 'paid';
  }

  /** Returns the money to where it came from. A repetition is accepted and moves nothing. */
  reverse(context: Context, reference: string): Forwarded {
    const item = this.find(context, reference) ?? decline('The bank does not know this debit.', '25');
    if (item.state === 'paid') decline('This payment has been made and can not be reversed.', '12');
    if (item.outcome === 'notReversed') decline('The reversal has been declined.', '05');
    if (item.state === 'open')
      this.#move({ ...item, narration: `Reversal of ${item.narration}` }, this.#ledger.own.transit, item.from);
    item.state = 'reversed';
    return item;
  }

  #move({ amount, narration, reference }: Debit, from: Account, to: Account): void {
    this.#ledger.post({ narration, reference, legs: [[from, -amount], [to, amount]] }); // prettier-ignore
  }
}
