import { format, subMonths } from 'date-fns';
import type { BbpsComplaintListRow, BbpsLinkedConsumerRow } from '#contract';
import type { Context } from '../../core/context.ts';
import { type Paise, rupees } from '../../core/money.ts';
import { outcomeOf, payProvider } from '../../core/outcomes.ts';
import { perCustomer } from '../../core/state.ts';
import { type Bill, billers, billOf, type Consumer, hasBills, isSame, takes } from './catalogue.ts';
import { DORE, doreForm, doreRow, GENERIC, genericForm, genericRow, YES, yesForm, yesRow } from './forms.ts';

/** A saved consumer. Each service saves its parameters in another form, so they are kept apart by `set`. */
export interface Link extends Consumer {
  set: number;
  adhocFlag: string;
  row: BbpsLinkedConsumerRow;
}

export interface Payment extends Consumer {
  set: number;
  amount: Paise;
  at: Date;
  /** The bill service's reference, and that of the debit. */
  reference: string;
  rrn: string;
  /** Paid, in process or failed. */
  flag: 'Y' | 'H' | 'C';
}

export const STATUS = { Y: 'SUCCESS', H: 'IN PROCESS', C: 'FAILED' };
export const AGENT_ID = 'SLVN0001';

/** All that the bill services and the bank remember about one customer's bills. */
export class Book {
  readonly links: Link[] = [];
  readonly payments: Payment[] = [];
  /** Whom a fetch or a validation was about, by the reference that it was given. */
  readonly references = new Map<string, Consumer>();
  /** Dore's registrations, by their unique number. */
  readonly registrations = new Map<string, Consumer & { enquiries: number }>();
  /** Dore's searches, with what each has found. */
  readonly searches = new Map<string, Payment[]>();
  /** The ids of the records of fetched and paid bills. */
  readonly requestRecords = new Set<string>();
  /** The complaints at the bill services by their ids, and the bank's own register of them. */
  readonly complaints = new Map<string, Date>();
  readonly register: { at: Date; row: BbpsComplaintListRow }[] = [];
  #last = 1000;

  nextId(): number {
    return ++this.#last;
  }

  /** Twenty characters, as the bill-payment system has them. */
  nextReference(): string {
    return `SL01${String(this.nextId()).padStart(16, '0')}`;
  }

  /** Hands out a reference for a consumer, which his payment has to name. */
  referenceFor(consumer: Consumer): string {
    const reference = this.nextReference();
    this.references.set(reference, consumer);
    return reference;
  }

  /** Nothing once it has been paid. A toll account can always be topped up. */
  billDue(consumer: Consumer, now: Date): Bill | undefined {
    const month = (date: Date) => format(date, 'yyMM');
    const paid = this.payments.some(
      (payment) => isSame(payment, consumer) && payment.flag === 'Y' && month(payment.at) === month(now),
    );
    return paid && consumer.biller.kind !== 'toll' ? undefined : billOf(consumer, now);
  }

  payment(reference: string): Payment | undefined {
    return this.payments.find((payment) => payment.reference === reference);
  }

  paymentsBetween(from: Date | undefined, upto: Date | undefined): Payment[] {
    return this.payments.filter(({ at }) => isWithin(at, from, upto));
  }

  raiseComplaint(now: Date): string {
    const id = `CC${String(this.nextId()).padStart(10, '0')}`;
    this.complaints.set(id, now);
    return id;
  }

  /** A complaint is taken up after an hour and resolved after two days. */
  complaintStatus(id: string, now: Date): string | undefined {
    const raised = this.complaints.get(id);
    const hours = raised && (+now - +raised) / 3_600_000;
    return hours === undefined ? undefined : hours < 1 ? 'ASSIGNED' : hours < 48 ? 'IN PROGRESS' : 'RESOLVED';
  }
}

export function isWithin(at: Date, from: Date | undefined, upto: Date | undefined): boolean {
  const day = (date: Date) => format(date, 'yyyyMMdd');
  return !!from && !!upto && day(from) <= day(at) && day(at) <= day(upto);
}

const books = perCustomer((customer, set: number, now: Date) =>
  PAID_BEFORE.includes(customer.id) ? seeded(set, now) : new Book(),
);
export const bookOf = (context: Context): Book => books(context.customer, context.client.billSet, context.now());

/** Pays a bill from the latest open debit of that amount. A refusal comes back as its reason. */
export function payBill(context: Context, set: number, consumer: Consumer, amount: Paise): Payment | string {
  const [book, at] = [bookOf(context), context.now()];
  const debit = context.bank.forwarded.latestOpen(context, amount);
  if (!debit) return 'No debit of this amount was found.';
  if (hasBills(consumer.biller)) {
    const bill = book.billDue(consumer, at);
    if (!bill) return NO_BILL;
    if (!takes(consumer.biller, bill, amount, at)) return 'The biller does not accept this amount.';
  }
  const { biller, number } = consumer;
  const payment: Payment = {
    biller,
    number,
    set,
    amount,
    at,
    reference: book.nextReference(),
    rrn: debit.reference,
    flag: 'H',
  };
  book.payments.unshift(payment);
  const outcome = outcomeOf(number);
  if (outcome === 'pending') return payment;
  try {
    return payProvider(context, debit, outcome) ? payment : 'The biller has declined the payment.';
  } finally {
    payment.flag = debit.state === 'paid' ? 'Y' : 'C'; // also when the answer is lost
  }
}

export const NO_BILL = 'No bill is due for this consumer.';
export const NO_CONSUMER = 'The biller does not know this consumer.';

/** Rohan Mehta, Asha Kulkarni and Shanti Stores have paid bills before, each through the service of their login. */
const PAID_BEFORE = ['100113', '100101', '100112'];

function seeded(set: number, now: Date): Book {
  const book = new Book();
  const biller = billers.find(({ name }) => name === 'Sahyadri Electric')!;
  const [home, shop] = [{ biller, number: '170019284463' }, { biller, number: '170055501234' }]; // prettier-ignore
  save(book, set, home, 'Home');
  save(book, set, shop, null);
  const past: [Consumer, Date, Payment['flag'], number][] = [
    [home, subMonths(now, 1), 'Y', 1486.5],
    [home, subMonths(now, 2), set === GENERIC ? 'Y' : 'H', 1320],
    [home, subMonths(now, 3), 'C', 1275.25],
  ];
  if (set !== GENERIC) past.push([shop, new Date(2021, 5, 15, 11, 20), 'Y', 640]);
  for (const [consumer, at, flag, amount] of past)
    book.payments.push({
      ...consumer,
      set,
      at,
      flag,
      amount: rupees(amount),
      reference: book.nextReference(),
      rrn: `40000000${book.nextId()}`,
    });
  return book;
}

function save(book: Book, set: number, consumer: Consumer, AC_LINK_NAME: string | null): void {
  const { biller, number } = consumer;
  const filled = (form: object[]) => JSON.stringify([{ ...form[0], value: number }]);
  const row = { CONSUMER_NUMBER: number, AC_LINK_NAME, BBPS_AC_LINK_ID: book.nextId() };
  const link = (
    adhocFlag: string,
    saved: Pick<BbpsLinkedConsumerRow, 'INPUT_OBJECT'> & Partial<BbpsLinkedConsumerRow>,
  ) => book.links.push({ ...consumer, set, adhocFlag, row: { ...row, ...saved } });
  if (set === GENERIC)
    link('N', { INPUT_OBJECT: `${filled(genericForm(biller))}~${JSON.stringify(genericRow(biller))}` });
  if (set === DORE) {
    const REG_UNIQUE_ID = String(1_700_000_000_000 + book.nextId());
    book.registrations.set(REG_UNIQUE_ID, { ...consumer, enquiries: 2 });
    link(String(doreRow(biller).adhocFlag), { INPUT_OBJECT: filled(doreForm(biller)), REG_UNIQUE_ID });
  }
  if (set === YES) {
    const { fetchRequirement: FETCH_REQUIREMENT, paymentAmountExactness: PAYMENT_AMT_EXACT } = yesRow(biller);
    link('N', {
      INPUT_OBJECT: filled(yesForm(biller)),
      FETCH_REQUIREMENT,
      PAYMENT_AMT_EXACT,
      BILLER_ACCEPTS_ADHOC: 'false',
    });
  }
}
