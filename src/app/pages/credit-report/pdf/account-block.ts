/*
 * Turns one account of the bureau's report into pdfmake content: a grid of labelled fields, then
 * the payment history as rows of months. accountBlock lays out the plain texts that fieldRowsOf
 * and paymentGridOf compute, so those two can be checked without any layout. The kind of account
 * decides how many field rows there are, because fieldRowsOf maps over the pairs from amountsOf.
 */
import type { Column, Content } from 'pdfmake/interfaces';
import type { BureauAccount, BureauMonth } from '#contract';
import { asText, maskedNumber, toArray } from '../bureau-report';
import { blue, printed, row, rule } from './parts';

type Pair = [label: string, value: string];

const MONTH_NAMES = 'January February March April May June July August September October November December'.split(' ');
const EMPTY: Pair = ['', ''];
/**
 * Label and value widths of the three pairs in a row. They add up to 410 points, or 440 with the
 * five gaps of 6.
 */
const WIDTHS = [65, 65, 75, 65, 75, 65];
const MONTHS_IN_ROW = 15;

/** "03-19" becomes "March-19". */
const monthNameOf = (month: BureauMonth | undefined) =>
  printed(month?.key).replace(/^(0[1-9]|1[0-2])/, (number) => MONTH_NAMES[Number(number) - 1]);

/** The third pair of each row, which depends on the kind of account. */
function amountsOf(account: BureauAccount): Pair[] {
  // The length of the returned list is the number of printed rows, so a kind with two amounts is
  // padded with EMPTY to five; with fewer, some of the five dates would be lost.
  const sanctioned: Pair = ['SANCTIONED AMOUNT:', printed(account.SanctionAmount)];
  const balance: Pair = ['CURRENT BALANCE: ', printed(account.Balance)];
  const monthly: Pair = ['PMT FREQ :  ', 'Monthly'];
  const overdue: Pair = ['OVERDUE AMOUNT:', printed(account.PastDueAmount)];
  switch (account.AccountType) {
    case 'Consumer Loan':
      return [sanctioned, balance, EMPTY, EMPTY, EMPTY];
    case 'Other':
      return [
        sanctioned,
        balance,
        monthly,
        ['REPAYMENT TENURE:  ', printed(account.RepaymentTenure)],
        overdue,
        ['EMI: ', '-'],
      ];
    case 'Credit Card':
      return [
        ['HIGH CREDIT:', printed(account.HighCredit)],
        balance,
        ['CREDIT LIMIT:   ', printed(account.CreditLimit)],
        ['CASH LIMIT:   ', '-'],
        ['OVERDUE AMOUNT:', '-'],
        ['EMI: ', '-'],
      ];
    default:
      return [sanctioned, balance, monthly, ['- ', '-'], overdue, ['-: ', '-']];
  }
}

export function fieldRowsOf(account: BureauAccount): string[][] {
  // The list is read as newest first: its last entry is the start of the history and its first
  // entry the end.
  const months = toArray(account.History48Months);
  const names: Pair[] = [
    ['MEMBER NAME:', 'NOT DISCLOSED'],
    ['ACCOUNT NUMBER :', maskedNumber(account, 'XXXX-')],
    ['TYPE:', printed(account.AccountType)],
    ['OWNERSHIP:', printed(account.OwnershipType)],
  ];
  const dates: Pair[] = [
    ['OPENED:', printed(account.DateOpened)],
    ['LAST PAYMENT:', printed(account.LastPaymentDate)],
    ['REPORTED AND CERTIFIED:', printed(account.DateReported)],
    ['PMT HIST START :', monthNameOf(months.at(-1))],
    ['PMT HIST END:', monthNameOf(months[0])],
  ];
  // There are four names and five dates, so the fifth row begins with an empty pair and a sixth
  // with two. The padding keeps the amounts in their own columns.
  return amountsOf(account).map((amount, at) => [...(names[at] ?? EMPTY), ...(dates[at] ?? EMPTY), ...amount]);
}

/** Three rows of fifteen months, and all the others in a fourth. */
export function paymentGridOf(account: BureauAccount): string[][] {
  const cells = toArray(account.History48Months).map(
    ({ PaymentStatus, key }) => ` ${printed(PaymentStatus)}\n${asText(key)}`,
  );
  // Twenty months give rows of 15 and 5, and the two empty slices are dropped. Fifteen cells of 35
  // points take 525, just within the rule's 530.
  return [0, 1, 2, 3]
    .map((at) => cells.slice(at * MONTHS_IN_ROW, at < 3 ? (at + 1) * MONTHS_IN_ROW : undefined))
    .filter((cellsOfRow) => cellsOfRow.length);
}

export const accountBlock = (account: BureauAccount): Content[] => [
  row(...['ACCOUNT ', 'DATES  ', 'AMOUNTS', 'STATUS'].map((head) => blue(head))),
  ...fieldRowsOf(account).map((texts): Content => ({
    columns: texts.map((text, at): Column => ({ text, width: WIDTHS[at], ...(at % 2 === 0 && { color: '#716d6d' }) })),
    columnGap: 6,
    marginBottom: 2,
  })),
  rule(),
  blue('DAYS PAST DUE/ASSET CLASSIFICATION (UP TO 48 MONTHS LEFT TO RIGHT)', { fontSize: 10, marginTop: 10 }),
  ...paymentGridOf(account).map((cells): Content => ({
    columns: cells.map((text): Column => ({ text, width: 35, alignment: 'center' })),
    marginTop: 5,
  })),
  rule('grey'),
];
