import type { CompositeOutcome } from '#contract';
import type { Context } from '../../core/context.ts';
import { amountOf, textOf } from '../../core/fields.ts';
import type { Forwarded } from '../../core/forwarded.ts';
import type { Paise } from '../../core/money.ts';
import { approved, type OperationTable, rows } from '../../core/operations.ts';
import { outcomeOf, payProvider } from '../../core/outcomes.ts';
import { decline, malformed, refuse } from '../../core/refusals.ts';
import { perCustomer } from '../../core/state.ts';
import type { Transfer } from '../../core/transfers.ts';

type Debit = Transfer & { item: Forwarded };

interface Order {
  id: number;
  debit: Debit;
  /** The sponsor bank has been asked. */
  asked: boolean;
}

/** What an order says of its debit. */
type Named = [prefix: 'IC' | 'ICI', reference: string, payee: string, amount: Paise];

const ordersOf = perCustomer((): Order[] => []);

/** The three requests that take a debit on to the sponsor bank: register the order, pay it, record the reply. */
export function compositePayments(operations: OperationTable): void {
  operations.on('/api/quandimore/CompPayRequest', (request, context) => {
    const keyword = textOf(request, 'Keyword');
    const sent = parsed(textOf(request, 'Actual_Request'));
    const debit = debitOf(
      context,
      keyword === 'UPIR'
        ? ['ICI', textOf(sent, 'seq-no'), textOf(sent, 'payee-va'), amountOf(sent, 'amount')]
        : byImps(sent),
    );
    if (debit.code !== keyword) refuse('The debit was made for another kind of payment.');
    const orders = ordersOf(context.customer);
    if (orders.some((order) => order.debit === debit)) decline('This debit has an order already.', '94');
    if (outcomeOf(debit.payee.accountNumber) === 'stopsEarly') decline('The order could not be registered.', '01');
    const id = 7001 + orders.length;
    orders.push({ id, debit, asked: false });
    return rows([{ ...approved('Order registered.'), COMPOSITE_PAY_REQ_ID: id }]);
  });

  operations.on('/api/quandimore/CompositePay', (request, context) => {
    const keyword = textOf(request, 'Keyword');
    if (!['IMPSPayment', 'UPIPayment'].includes(keyword)) malformed('Keyword is unknown.');
    const upi = keyword === 'UPIPayment';
    const debit = debitOf(
      context,
      upi
        ? ['ICI', textOf(request, 'Seqno'), textOf(request, 'Payeeva'), amountOf(request, 'Amount')]
        : byImps(request),
    );
    const order = ordersOf(context.customer).find((one) => one.debit === debit) ?? refuse('This debit has no order.');
    if (order.asked) refuse('This order has been sent already.');
    order.asked = true;
    const paid = payProvider(context, debit.item, outcomeOf(debit.payee.accountNumber));
    return { code: 1, msg: 'SUCCESS', ...(upi ? upiReply : impsReply)(debit, paid) };
  });

  operations.on('/api/quandimore/CompPayResponse', (request, { customer }) => {
    const id = textOf(request, 'Request_Id');
    const { debit } = ordersOf(customer).find((order) => String(order.id) === id) ?? refuse('The order is not known.');
    if (textOf(request, 'Transaction_Id') !== `S${debit.reference}`) refuse('The order belongs to another debit.');
    if (debit.item.outcome === 'recordsFail') refuse('The response could not be saved.');
    return { code: 1, msg: 'SUCCESS' };
  });
}

const byImps = (order: Partial<Record<'tranRefNo' | 'BeneAccNo' | 'amount', unknown>>): Named => [
  'IC',
  textOf(order, 'tranRefNo'),
  textOf(order, 'BeneAccNo'),
  amountOf(order, 'amount'),
];

function debitOf({ bank, customer }: Context, [prefix, reference, payee, amount]: Named): Debit {
  const debit = bank.transfers.of(customer).find((made) => made.item && prefix + made.reference === reference);
  if (!debit) return refuse('The bank does not know this debit.');
  if (debit.amount !== amount) refuse('The amount differs from the debit.');
  if (debit.payee.accountNumber !== payee) refuse('The payee differs from the debit.');
  return debit as Debit;
}

function parsed(text: string): Record<string, unknown> {
  try {
    return { ...JSON.parse(text) };
  } catch {
    return malformed('Actual_Request is no JSON text.');
  }
}

const impsReply = ({ reference, payee }: Debit, paid: boolean): CompositeOutcome =>
  paid
    ? { success: true, ActCode: '0', Response: 'Transaction Successful', BankRRN: reference, BeneName: payee.name }
    : { success: false, ActCode: '52', Response: 'The beneficiary bank has declined the payment' };

const upiReply = ({ reference }: Debit, paid: boolean): CompositeOutcome =>
  paid
    ? { success: true, response: '0', message: 'Transaction Successful', BankRRN: reference }
    : { success: false, response: '37', message: 'The address is not valid' };
