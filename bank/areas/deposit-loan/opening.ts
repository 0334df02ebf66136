import { add, addMonths, addYears, differenceInDays, differenceInMonths, format } from 'date-fns';
import type { DepositSchemeQuote, GlCodeRecord } from '#contract';
import type { Context } from '../../core/context.ts';
import { dateText, isoMidnight } from '../../core/dates.ts';
import { earningsOf } from '../../core/deposits.ts';
import { amountOf, lookUp, textOf } from '../../core/fields.ts';
import type { Account, Payouts, Terms } from '../../core/ledger.ts';
import { amountText, balanceText, type Paise, rupees, toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { accountNumber, products } from '../../core/products.ts';
import { decline, malformed } from '../../core/refusals.ts';
import { depositOtpReply } from './otp-reply.ts';
import { countOf } from './period.ts';

type Kind = 'fixed' | 'recurring';

interface Scheme {
  id: number;
  kind: Kind;
  name: string;
  /** Percent a year, from a year on. */
  rate: number;
  payouts: Payouts;
  /** "P" leaves it to the customer. */
  renewal: 'P' | 'Y' | 'N';
}

const schemes: Scheme[] = [
  { id: 111, kind: 'fixed', name: 'Dhanvridhi Cumulative Deposit', rate: 7.25, payouts: 0, renewal: 'P' },
  { id: 112, kind: 'fixed', name: 'Quarterly Income Deposit', rate: 7.25, payouts: 4, renewal: 'Y' },
  { id: 113, kind: 'fixed', name: 'Monthly Income Deposit', rate: 7.1, payouts: 12, renewal: 'N' },
  { id: 121, kind: 'recurring', name: 'Monthly Recurring Deposit', rate: 6.75, payouts: 0, renewal: 'N' },
];
/** Percentage points less for a period below a year. */
const shortTermDiscount = 1.5;
const leastAmount: Record<Kind, Paise> = { fixed: rupees(1000), recurring: rupees(100) };
const kinds = { FD: 'fixed', RD: 'recurring' } as const;
const units = { D: 'Days', M: 'Months', Y: 'Years' } as const;

export const depositProducts = (kind: Kind): GlCodeRecord[] => [
  { GL_CODE: products[kind].code, GL_NAME: products[kind].typeName },
];

/** What the customer asks for. In a recurring deposit the amount is paid each month. */
interface Wish {
  amount: Paise;
  count: number;
  unit: (typeof units)[keyof typeof units];
}

const unitOf = (flag: string): Wish['unit'] => lookUp(units, flag) ?? malformed('The unit of the period is unknown.');

/** The terms of a deposit that begins now; nothing when the scheme does not take this amount or period. */
function termsOf(
  scheme: Scheme,
  { amount, count, unit }: Wish,
  now: Date,
  paysTo = '',
  renews = false,
): Terms | undefined {
  const wanted = add(now, { [unit.toLowerCase()]: count });
  const months = { Days: differenceInMonths(wanted, now), Months: count, Years: count * 12 }[unit];
  const recurring = scheme.kind === 'recurring';
  if (amount < leastAmount[scheme.kind] || wanted > addYears(now, 10) || (recurring && !months)) return undefined;
  return {
    rate: months < 12 ? Number((scheme.rate - shortTermDiscount).toFixed(2)) : scheme.rate,
    months,
    amount,
    instalment: recurring ? amount : 0,
    endsOn: recurring ? addMonths(now, months) : wanted, // instalments count whole months
    paysTo,
    scheme: {
      name: scheme.name,
      payouts: scheme.payouts,
      period: recurring ? `${months} Months` : `${count} ${unit}`,
      renews,
    },
  };
}

function quoteRow(scheme: Scheme, terms: Terms, now: Date): DepositSchemeQuote {
  const { maturity, interest, periodic } = earningsOf(terms, now);
  const years = terms.months / 12 + differenceInDays(terms.endsOn, addMonths(now, terms.months)) / 365;
  // The rate of simple interest that would earn the same. A recurring deposit grows each month, so its average balance
  // counts.
  const invested = terms.instalment ? (terms.instalment * (terms.months + 1)) / 2 : terms.amount;
  return {
    GL_CODE: products[scheme.kind].code,
    SCHEME_ID: scheme.id,
    SCHEME_NAME: scheme.name,
    MUTUAL_AMT: toRupees(maturity),
    MUTUAL_DATE: isoMidnight(terms.endsOn),
    INTEREST_RATE: terms.rate,
    PERIODIC_INTEREST: balanceText(periodic),
    YEILD_ROI: Number(((100 * interest) / invested / years).toFixed(2)),
    INTEREST_AMOUNT: toRupees(interest),
    AUTO_RENEW_FLAG: scheme.renewal,
  };
}

export function opening(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_Deposit_EnquiryNew', (request, context) => {
    const kind = lookUp(kinds, textOf(request, 'Flag')) ?? malformed('Flag is unknown.');
    const wish = {
      amount: amountOf(request, 'Amount'),
      count: countOf(request, 'Period_In_Months'),
      unit: unitOf(textOf(request, 'Period_Flag')),
    };
    const now = context.now();
    return rows(
      schemes.flatMap((scheme) => {
        const terms = scheme.kind === kind && termsOf(scheme, wish, now);
        return terms ? [quoteRow(scheme, terms, now)] : [];
      }),
    );
  });

  operations.on('/api/quandimore/OpenBankAccRequest', (request, context) => {
    context.checkTransactionPin(request.TPIN);
    const from = context.debitAccount(textOf(request, 'Debit_Ac_Number'));
    const [code, id] = [textOf(request, 'Depo_Glcode'), textOf(request, 'Scheme_Mst_Id')];
    const scheme =
      schemes.find((one) => String(one.id) === id && products[one.kind].code === code) ??
      decline('There is no such scheme.', '12');
    const renewal = textOf(request, 'Auto_Renewal_Flag');
    if (!(scheme.renewal === 'P' ? ['Y', 'N'] : [scheme.renewal]).includes(renewal))
      decline('This scheme does not allow that kind of renewal.', '12');
    const wish = {
      amount: amountOf(request, 'Deposit_Amt'),
      count: countOf(request, 'Depo_Period'),
      unit: unitOf(textOf(request, 'Depo_Freq')),
    };
    // Checked now, and again when the OTP or the approval comes.
    const agreed = (): Terms => {
      if (from.balance < wish.amount) decline('There is not enough money in this account.', '51');
      const terms = termsOf(scheme, wish, context.now(), from.number, renewal === 'Y');
      return terms ?? decline('This scheme does not take that amount or period.', '13');
    };
    const { endsOn } = agreed();

    let deposit: Account;
    return depositOtpReply(
      context.bank.approvals.request(context, {
        code: 'DEPOOPEN',
        title: `Opening of a ${scheme.kind} deposit`,
        value: amountText(wish.amount),
        details: {
          'Debit Account Number': from.number,
          Scheme: scheme.name,
          Amount: amountText(wish.amount),
          'Maturity Date': dateText(endsOn),
        },
        noun: 'request',
        execute: (by, reference) => void (deposit = openDeposit(by, scheme.kind, agreed(), from, reference)),
        done: () => openingMessage(deposit),
      }),
    );
  });
}

function openDeposit(context: Context, product: Kind, terms: Terms, from: Account, reference: string): Account {
  const { bank, customer } = context;
  let running = 1;
  while (bank.ledger.account(accountNumber(customer.id, product, running))) running++;
  const number = accountNumber(customer.id, product, running);
  const to = bank.ledger.open({ number, product, customer, openedOn: context.now(), openedByMobile: true, terms });
  bank.ledger.transfer({ from, to, amount: terms.amount, narration: `DEPOSIT ${number} OPENED`, reference });
  return to;
}

/** The application splits it at every "-". */
function openingMessage({ number, product, customer, openedOn, terms }: Account): string {
  const parts = [
    '00',
    'Success',
    terms!.scheme!.name,
    `Your account has been opened.!!${products[product].type} Account Number`,
    `${number} on ${format(openedOn, 'dd/MM/yyyy')}`,
    customer!.name,
  ];
  return parts.map((part) => part.replaceAll('-', ' ')).join('-');
}
