import { addDays, addYears, differenceInCalendarMonths, getDaysInMonth, startOfDay } from 'date-fns';
import type { StandingOrderRequest } from '#contract';
import type { ConfirmedPlan } from '../../core/approvals.ts';
import type { Bank } from '../../core/bank.ts';
import type { Context } from '../../core/context.ts';
import { dateText, isoMidnight, sameDay } from '../../core/dates.ts';
import { dayOf, amountOf, lookUp, textOf } from '../../core/fields.ts';
import type { Account } from '../../core/ledger.ts';
import { amountText, balanceText, type Paise, rupees } from '../../core/money.ts';
import { type OperationTable, type Received, rows } from '../../core/operations.ts';
import { decline, malformed } from '../../core/refusals.ts';
import { perBank, perCustomer } from '../../core/state.ts';

interface Order {
  id: number;
  from: Account;
  to: Account;
  amount: Paise;
  frequency: string;
  /** Of the month. */
  day: number;
  begins: Date;
  ends: Date;
  /** The last day that has been looked at; at first the day on which the order was set up. */
  doneUpTo: Date;
}

/** The months between two transfers; none for every day. */
const MONTHS = { D: 0, M: 1, Q: 3, H: 6, Y: 12 };

const bookOf = perBank((bank) => {
  const book = { orders: new Set<Order>(), lastId: 3300 };
  bank.asTimePasses(() => book.orders.forEach((order) => carryOut(bank, order)));
  return book;
});

function setUp(bank: Bank, terms: Omit<Order, 'id' | 'doneUpTo'>): void {
  const book = bookOf(bank);
  book.orders.add({ ...terms, id: ++book.lastId, doneUpTo: startOfDay(bank.now()) });
}

const WITH_AN_ORDER = '100101'; // Asha Kulkarni

const seed = perCustomer((customer, bank: Bank) => {
  if (customer.id !== WITH_AN_ORDER) return;
  const [from, to] = bank.ledger.accountsOf(customer) as [Account, Account];
  const begins = startOfDay(bank.now());
  setUp(bank, { from, to, amount: rupees(1500), frequency: 'Q', day: 1, begins, ends: addYears(begins, 2) });
});

function ordersOf({ bank, customer }: Context, from: Account): Order[] {
  seed(customer, bank);
  return [...bookOf(bank).orders].filter((order) => order.from === from);
}

function isDue({ frequency, day, begins }: Order, date: Date): boolean {
  const months = lookUp(MONTHS, frequency);
  if (!months) return true;
  const isTheDay = date.getDate() === Math.min(day, getDaysInMonth(date));
  return isTheDay && differenceInCalendarMonths(date, begins) % months === 0;
}

/** Books each due day that has come, once. A day on which the money is short is skipped. */
function carryOut(bank: Bank, order: Order): void {
  const { id, from, to, amount, ends } = order;
  for (let at = addDays(order.doneUpTo, 1); at <= bank.now() && at <= ends; at = addDays(at, 1)) {
    order.doneUpTo = at;
    if (isDue(order, at) && from.balance >= amount && !to.closedOn)
      bank.ledger.post({ narration: `STANDING ORDER ${id}`, at, legs: [[from, -amount], [to, amount]] }); // prettier-ignore
  }
}

export function standingOrders(operations: OperationTable): void {
  operations.on('/api/quandimore/Standing_Order_Det_Report', (request, context) =>
    rows(
      ordersOf(context, context.account(textOf(request, 'Account_Number'))).map((order) => ({
        STANDING_ORD_DET_ID: order.id,
        DEBITED_AC_NUMBER: order.from.number,
        CREDITED_AC_NUMBER: order.to.number,
        TRANSFER_AMOUNT: balanceText(order.amount),
        TRANSFER_FREQ: order.frequency,
        APPLICABLE_FROM_DATE: isoMidnight(order.begins),
        APPLICABLE_UPTO_DATE: isoMidnight(order.ends),
      })),
    ),
  );

  operations.on('/api/quandimore/Standing_Order_Request', (request, context) => {
    context.checkTransactionPin(request.TPIN);
    const from = context.debitAccount(textOf(request, 'Account_Number'));
    const plan = lookUp({ N: newOrder, D: deletion }, textOf(request, 'Flag')) ?? malformed('There is no such flag.');
    return rows([context.bank.approvals.request(context, plan(request, context, from))]);
  });
}

function newOrder(request: Received<StandingOrderRequest>, context: Context, from: Account): ConfirmedPlan {
  const number = textOf(request, 'Bene_AcNo');
  const to = context.bank.account(number);
  const isPayee = context.customer.payees.some((payee) => payee.type === 'S' && payee.accountNumber === number);
  if (!to || to.closedOn || (to.customer !== context.customer && !isPayee))
    return decline('A standing order can only pay an own account or a saved payee.', '14');
  if (to === from) decline('The debit and the credit account are the same.', '13');

  const [frequency, day] = [textOf(request, 'Transfer_Frequency'), Number(textOf(request, 'Transfer_Day'))];
  if (lookUp(MONTHS, frequency) === undefined) malformed(`There is no frequency ${frequency}.`);
  if (!Number.isInteger(day) || day < 1 || day > 31) malformed('Transfer_Day is no day of a month.');
  const [begins, ends] = [dayOf(request, 'From_Date'), dayOf(request, 'To_Date')];
  if (!sameDay(begins, context.now()) || ends < begins)
    decline('A standing order begins today, and cannot end before.');
  const amount = amountOf(request, 'Amount');
  return {
    code: 'STANDING_ORDER',
    noun: 'request',
    title: 'Standing order',
    value: amountText(amount),
    details: { From: from.number, To: number, Amount: amountText(amount), Frequency: frequency, Day: String(day), Until: dateText(ends) }, // prettier-ignore
    done: 'Your standing order is set up.',
    execute: () => setUp(context.bank, { from, to, amount, frequency, day, begins, ends }),
  };
}

function deletion(request: Received<StandingOrderRequest>, context: Context, from: Account): ConfirmedPlan {
  const id = textOf(request, 'STANDING_ORD_DET_ID');
  const find = () =>
    ordersOf(context, from).find((order) => String(order.id) === id) ??
    decline('There is no such standing order.', '25');
  const { to, amount } = find();
  return {
    code: 'STANDING_ORDER_END',
    noun: 'request',
    title: 'End of standing order',
    value: id,
    details: { Order: id, From: from.number, To: to.number, Amount: amountText(amount) },
    done: 'Your standing order is deleted.',
    execute: () => void bookOf(context.bank).orders.delete(find()),
  };
}
