/*
 * Turns the plans in the cast into the customers and clients that the bank starts with. For a
 * customer it makes the payees, opens the accounts and has writeHistory fill them; for a client it
 * makes one user for each customer in the plan, taking those customers from the bank. Random
 * values are seeded from the customer's id, so one id gives the same draws each time, while dates
 * are counted back from the bank's present time.
 */
import type { Bank } from '../bank.ts';
import { clients, customers, homeOf } from './cast.ts';
import { branches, homeBranch } from '../directory.ts';
import { recurringSince, termsOf, writeHistory } from './history.ts';
import type { Ledger } from '../ledger.ts';
import { picture } from '../identity.ts';
import { rupees } from '../money.ts';
import { lookUp } from '../fields.ts';
import { type Client, type Customer, newClient, type Payee, type User } from '../people.ts';
import { accountNumber, type Product } from '../products.ts';
import { Random } from './random.ts';

/** The customer with this id as the bank opens, with payees and a year in the books. */
export function seedCustomer(bank: Bank, id: string): Customer | undefined {
  const plan = lookUp(customers, id);
  if (!plan) return undefined;
  const { name, kind, mobile, birthDate, gender, city } = plan;
  const customer: Customer = {
    id,
    name,
    kind,
    mobile,
    email: `${name.toLowerCase().replaceAll(/\W+/g, '.')}@example.com`,
    birthDate,
    gender,
    city,
    ...homeOf(id),
    payees: seedPayees(id, plan.payees),
  };
  openAccounts({ ledger: bank.ledger, now: bank.now() }, customer, plan.accounts, plan.entriesAMonth);
  return customer;
}

/**
 * The order of the plan matters: its first account pays and is paid, receives the mmid, and is the
 * paysTo of the terms. The plan must therefore hold at least one account.
 */
function openAccounts(
  { ledger, now }: { ledger: Ledger; now: Date },
  customer: Customer,
  plan: [Product, number][],
  entriesAMonth?: number,
): void {
  const random = new Random(Number(customer.id));
  const paysTo = accountNumber(customer.id, plan[0]![0]);
  const accounts = plan.map(([product, amount], index) => {
    const balance = rupees(product === 'loan' ? -amount : amount);
    // Days stop at 28 because every month has them. Both draws are made for a recurring deposit
    // too, although its date comes from recurringSince, so later accounts do not depend on that
    // choice.
    const someDay = new Date(now.getFullYear(), now.getMonth() - random.between(14, 22), random.between(1, 28), 12);
    const openedOn = product === 'recurring' ? recurringSince(now) : someDay;
    const terms = termsOf(product, balance, openedOn, paysTo);
    const account = ledger.open({
      number: accountNumber(customer.id, product),
      product,
      customer,
      openedOn,
      openedByMobile: product === 'fixed',
      ...(terms && { terms }),
      ...(index === 0 && { mmid: `9${customer.id}` }),
    });
    return { account, balance };
  });
  // Needs all accounts open first, since the first one's months include the instalments and
  // interest of the others.
  writeHistory(ledger, accounts, Number(customer.id), now, entriesAMonth);
  if (plan.some(([product]) => product === 'fixed')) closeDeposit(ledger, customer, paysTo, now);
}

/** Whoever has a fixed deposit had one before, which ended a few years ago. */
function closeDeposit(ledger: Ledger, customer: Customer, paysTo: string, now: Date): void {
  // Opened four years ago for 24 months, so it ended two years ago, before the history of the
  // other accounts begins.
  const openedOn = new Date(now.getFullYear() - 4, now.getMonth(), 4, 12);
  const terms = termsOf('fixed', rupees(50_000), openedOn, paysTo)!;
  const number = accountNumber(customer.id, 'fixed', 2);
  const account = ledger.open({ number, product: 'fixed', customer, openedOn, closedOn: terms.endsOn, terms });
  const move = (narration: string, at: Date, amount: number): void =>
    ledger.post({ narration, at, legs: [[account, amount], [ledger.own.carried, -amount]] }); // prettier-ignore
  move('DEPOSIT OPENED', openedOn, terms.amount);
  // The same amount goes out as came in, so the deposit closes at zero. The other side is the
  // ledger's carried account, which leaves the customer's other accounts untouched.
  move('DEPOSIT PAID OUT', terms.endsOn, -terms.amount);
}

/**
 * With 12 first names and 11 family names, which share no factor, a pair repeats only after 132
 * payees. Index 12 joins the first of these names to the second family name.
 */
const payeeNames = ['Anil', 'Kavita', 'Rahul', 'Sneha', 'Imran', 'Pooja', 'Vikas', 'Nisha', 'Sharad', 'Leena', 'Omkar', 'Tara']; // prettier-ignore
const familyNames = ['Shinde', 'More', 'Desai', 'Naik', 'Sayyed', 'Jagtap', 'Bhosale', 'Thomas', 'Kale', 'Sawant', 'Rane']; // prettier-ignore

/** A few at this bank, who are other customers, the others elsewhere. Some lack address and branch. */
function seedPayees(customerId: string, count: number): Payee[] {
  // The factor keeps this sequence apart from the one in openAccounts, which is seeded with the id
  // itself.
  const random = new Random(Number(customerId) * 7);
  const neighbours = Object.entries(customers).filter(([id]) => id !== customerId);
  return Array.from({ length: count }, (_, index) => {
    // Indexes 0, 3 and 6 take the first, second and third neighbour. Once the neighbours run out,
    // the payee is one elsewhere.
    const here = index % 3 === 0 ? neighbours[index / 3] : undefined;
    const branch = here ? homeBranch : random.one(branches.filter(({ bank }) => bank !== homeBranch.bank));
    const firstName = payeeNames[index % payeeNames.length]!;
    const name = here?.[1].name ?? `${firstName} ${familyNames[index % familyNames.length]}`;
    // Customer 100101 gets payee ids from 100101001, which stay apart from the next customer's for
    // up to 999 payees. The spread at the end must stay last to blank the address; it hits indexes
    // 7, 16 and so on, which are never neighbours.
    return {
      id: Number(customerId) * 1000 + index + 1,
      type: here ? 'S' : 'O',
      name,
      nickname: name.split(' ', 1)[0]!,
      accountNumber: here ? accountNumber(here[0], here[1].accounts[0]![0]) : random.digits(11).replace(/^0/, '5'),
      mobile: here?.[1].mobile ?? `97${random.digits(8)}`,
      email: '',
      address: branch.address,
      pincode: '411001',
      relation: '609',
      ifsc: branch.ifsc,
      bankName: branch.bank,
      branchName: branch.name,
      limit: rupees(random.one([25_000, 50_000, 100_000, 200_000])),
      ...(index % 9 === 7 && { address: '', pincode: '', branchName: '' }),
    };
  });
}

export const customerIdOfMobile = (mobile: string): string | undefined =>
  Object.keys(customers).find((id) => customers[id]!.mobile === mobile);

/** "Asha Kulkarni" with the id 100101 becomes ASHA101. */
export function userOf(customer: Customer, details: Partial<User> = {}): User {
  // The user's own name shapes the id, while corpId uses the customer's name and exists only for
  // kind C. Details are spread last and so override both.
  const name = details.name ?? customer.name;
  const word = name.split(' ', 1)[0]!.toUpperCase();
  const corpId =
    customer.kind === 'C' ? `${customer.name.split(' ', 1)[0]!.toUpperCase()}${customer.id.slice(-3)}` : null;
  return { id: `${word}${customer.id.slice(-3)}`, corpId, name, customer, ...details };
}

/** The name of the seeded phone whose client has this mobile number. */
export const phoneNameOfLogin = (loginId: string): string | undefined =>
  Object.keys(clients).find((name) => {
    const plan = clients[name]!;
    // Without a loginId of its own, a client logs in with the mobile number of its first customer.
    return (plan.loginId ?? customers[plan.customers[0]!]!.mobile) === loginId;
  });

/** The client whose phone has this name, or nobody. */
export function seedClient(bank: Bank, phoneName: string): Client | undefined {
  const plan = lookUp(clients, phoneName);
  if (!plan) return undefined;
  const { name, role } = plan;
  const users = plan.customers.map((id) =>
    userOf(bank.customer(id)!, { ...(name && { name }), ...(role && { role }) }),
  );
  // The id follows the position in the cast, so a name inserted earlier shifts the later ones. It
  // also seeds the random collections of a merchant.
  const client = newClient(users[0]!, {
    id: 5001 + Object.keys(clients).indexOf(phoneName),
    users,
    active: plan.without !== 'activation',
    loggedInElsewhere: plan.loggedInElsewhere ?? false,
    merchant: plan.merchant ?? false,
    withoutKavu: plan.withoutKavu ?? false,
    ...(plan.loginId && { loginId: plan.loginId }),
    ...(plan.billSet && { billSet: plan.billSet }),
    ...(plan.language && { language: plan.language }),
    ...(plan.activationKey && { activationKey: plan.activationKey }),
    ...(plan.officeCode && { officeCode: plan.officeCode }),
  });
  const photo = plan.photo && picture(plan.photo);
  if (photo) users[0]!.photo = photo;
  if (plan.without === 'transactionPin') client.transactionPin.clear();
  if (plan.locked) client.loginPin.locked = true;
  return client;
}
