/*
 * Takes complaints and lists them, both before login, for a customer who belongs to the phone's
 * client. New complaints are stored as pending and never rewritten: `rowsOf` works out on each
 * reading whether the answer is due. Registration uses that same view to look for duplicates, so a
 * complaint stops blocking its reference once it is answered.
 */
import { subDays } from 'date-fns';
import type { ComplaintRecord } from '#contract';
import type { Context } from '../../core/context.ts';
import { readDate } from '../../core/dates.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { readAmount, toRupees } from '../../core/money.ts';
import { approved, type OperationTable, rows } from '../../core/operations.ts';
import type { Customer } from '../../core/people.ts';
import { accountNumber } from '../../core/products.ts';
import { decline, malformed, refuse } from '../../core/refusals.ts';
import { perBank, perCustomer } from '../../core/state.ts';
import { answeredAt, ASHA } from './service-desk.ts';

/**
 * `row` is what was stored at registration. For a complaint with `received`, the status that goes
 * out comes from `rowsOf`, so don't read it from here.
 */
interface Complaint {
  row: ComplaintRecord;
  /** Seeded complaints have none, and stay as they are. */
  received?: Date;
}

const ANSWER = 'We have looked into your complaint and put the matter right. We are sorry for the trouble.';

/**
 * Counted per bank and raised before use, so the first complaint gets number 5001.
 */
const numbersOf = perBank(() => ({ last: 5000 }));

/** The newest first. */
const complaintsOf = perCustomer((customer, now: Date): Complaint[] => {
  // Every other customer starts with an empty list.
  if (customer.id !== ASHA) return [];
  const daysAgo = (days: number) => subDays(now, days).toISOString();
  const usual = {
    COMPLAINT_TYPE: 'TRANSACTION',
    NEW_ACCOUNT_NUMBER: accountNumber(ASHA, 'savings'),
    RESOLVE_DATE: null,
    RESOLVE_DESCRIPTION: null,
  };
  // The order matters, as new complaints are put in front: 2, 19 and 47 days old. Status spelling
  // and amount types differ between the rows ('PENDING' and 'resolved', '7500' and 1234.5), so
  // compare them with care.
  return [
    {
      ...usual,
      COMPLAINT_STATUS: 'PENDING',
      REFERENCE_NUMBER: 'UTR1001',
      TRANSACTION_AMOUNT: '7500',
      COMPLAINT_DATE: daysAgo(2),
      COMPLAINT_DESCRIPTION: 'My account was debited, but the payee has not received the money.',
    },
    {
      ...usual,
      COMPLAINT_TYPE: 'SERVICE',
      COMPLAINT_STATUS: 'REJECTED',
      REFERENCE_NUMBER: null,
      TRANSACTION_AMOUNT: null,
      COMPLAINT_DATE: daysAgo(19),
      COMPLAINT_DESCRIPTION: 'Please refund the charge for my second cheque book.',
    },
    {
      ...usual,
      COMPLAINT_STATUS: 'resolved',
      REFERENCE_NUMBER: 'ATM4417',
      TRANSACTION_AMOUNT: 1234.5,
      COMPLAINT_DATE: daysAgo(47),
      COMPLAINT_DESCRIPTION: 'One card payment was debited twice.',
      RESOLVE_DATE: daysAgo(44),
    },
  ].map((row) => ({ row }));
});

/**
 * Returns changed copies and leaves the stored rows alone. A complaint received at 10:00 is still
 * PENDING at 10:01; from 10:02 it reads RESOLVED with 10:02 as its RESOLVE_DATE, even when first
 * listed at noon.
 */
function rowsOf(customer: Customer, now: Date): ComplaintRecord[] {
  return complaintsOf(customer, now).map(({ row, received }) => {
    const at = received && answeredAt(received, now);
    if (!at) return row;
    return { ...row, COMPLAINT_STATUS: 'RESOLVED', RESOLVE_DATE: at.toISOString(), RESOLVE_DESCRIPTION: ANSWER };
  });
}

/** Complaints come with the phone's token, which names no customer. The one in the request must be the client's. */
function customerOf(request: { Customer_Id?: unknown }, { client }: Context): Customer {
  // A client can have several users, each with a customer, so all of them are searched. Somebody
  // else's id gets the same refusal as one that does not exist.
  const id = textOf(request, 'Customer_Id');
  return client.users.find(({ customer }) => customer.id === id)?.customer ?? refuse('There is no such customer.');
}

export function complaints(operations: OperationTable): void {
  operations.onBeforeLogin('/api/quandimore/GetComplaintRegister', (request, context) =>
    rows(rowsOf(customerOf(request, context), context.now())),
  );

  operations.onBeforeLogin('/api/quandimore/ComplaintRegister', (request, context) => {
    const customer = customerOf(request, context);
    const now = context.now();
    const account = textOf(request, 'New_Ac_Number');
    // Compares the customer objects themselves. An unknown account yields undefined, which also
    // differs, so it is refused in the same words as another customer's account. These checks have
    // no `return`: they count on `refuse`, `malformed` and `decline` not coming back.
    if (context.bank.account(account)?.customer !== customer) refuse('There is no such account.');
    const kind = textOf(request, 'Complaint_Type');
    if (kind !== 'TRANSACTION' && kind !== 'SERVICE') malformed(`There is no complaint type ${kind}.`);
    // The typed date is only checked; the row below gets the bank's current time.
    if (!readDate(request.Complaint_Date)) malformed('Complaint_Date is not a date.');
    const typedAmount = optionalText(request, 'Transaction_Amount');
    // Without an amount the complaint is still taken, with null. An amount that was typed but can
    // not be read is declined.
    const amount = typedAmount ? (readAmount(typedAmount) ?? decline('The transaction amount is not valid.')) : null;
    const reference = optionalText(request, 'Reference_No');
    const isOpen = (row: ComplaintRecord) => row.REFERENCE_NUMBER === reference && row.COMPLAINT_STATUS === 'PENDING';
    // Searches the rows as they read now, not as stored. A complaint made two minutes ago no
    // longer counts, while the seeded UTR1001 has no `received` and blocks its reference for good.
    // Complaints without a reference are stored with null and do not block one another.
    if (rowsOf(customer, now).some(isOpen)) decline(`A complaint about ${reference} is already pending.`);

    const row = {
      COMPLAINT_TYPE: kind,
      COMPLAINT_STATUS: 'PENDING',
      REFERENCE_NUMBER: reference || null,
      TRANSACTION_AMOUNT: amount && toRupees(amount),
      NEW_ACCOUNT_NUMBER: account,
      COMPLAINT_DATE: now.toISOString(),
      COMPLAINT_DESCRIPTION: optionalText(request, 'Complaint_Description') || null,
      RESOLVE_DATE: null,
      RESOLVE_DESCRIPTION: null,
    };
    // Put in front to keep the newest first. `received` starts the two minutes until the answer.
    complaintsOf(customer, now).unshift({ row, received: now });
    // The number is raised only here, after every check, so a refused complaint uses none up. It
    // appears in this message alone and not in the row.
    return rows([approved(`Your complaint has been registered. Its number is ${++numbersOf(context.bank).last}.`)]);
  });
}
