// The payments that the card gateway waits for. It serves all banks, so its references are unique across them.
import { randomInt } from 'node:crypto';
import type { Bank } from './bank.ts';
import type { Context } from './context.ts';
import type { Paise } from './money.ts';
import type { Customer } from './people.ts';
import { refuse } from './refusals.ts';

export interface GatewayOrder {
  /** Whom the gateway's page names. */
  payee: string;
  amount: Paise;
  /** Ends on "CallBackResponse" with its table, not on "transactionPgResponse". */
  callback?: boolean;
  /** Books the money. Without it the money waits in transit under the gateway's reference. */
  onPaid?: () => void;
  onFailed?: () => void;
}

export interface GatewayPayment {
  reference: string;
  bank: Bank;
  customer: Customer;
  order?: GatewayOrder;
  state: 'open' | 'paid' | 'failed';
}

const payments = new Map<string, GatewayPayment>();
/** Each keeps its bank in memory. */
const paymentsKept = 200;

export function newGatewayReference({ bank, customer }: Context): string {
  const reference = `PG${randomInt(1e11, 1e12)}`;
  payments.set(reference, { reference, bank, customer, state: 'open' });
  if (payments.size > paymentsKept) payments.delete(payments.keys().next().value!);
  return reference;
}

/** The payment whose reference stands somewhere in this address. */
export const paymentIn = (address: string): GatewayPayment | undefined =>
  payments.get(/PG\d{12}/.exec(address)?.[0] ?? '');

export function ownPayment({ customer }: Context, reference: string): GatewayPayment {
  const payment = payments.get(reference);
  return payment?.customer === customer ? payment : refuse('The bank does not know this reference number.');
}

/** Tells the gateway what is to be paid under a reference from `ReferenceNo`. */
export function expectPayment(context: Context, reference: string, order: GatewayOrder): void {
  const payment = ownPayment(context, reference);
  if (payment.state !== 'open') refuse('This reference number has been used already.');
  payment.order = order;
}

/** Only the first result of a payment counts. */
export function endPayment(payment: GatewayPayment, state: 'paid' | 'failed'): void {
  const { bank, order, reference } = payment;
  if (!order || payment.state !== 'open') return;
  payment.state = state;
  if (state === 'failed') return order.onFailed?.();
  if (order.onPaid) return order.onPaid();
  const narration = `Card payment to ${order.payee}`;
  bank.forwarded.open(payment, { from: bank.ledger.own.clearing, amount: order.amount, narration, reference });
}
