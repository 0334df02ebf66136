import type { TDocumentDefinitions } from 'pdfmake/interfaces';
import type { AccountRecord, DepositSchemeQuote } from '#contract';
import { dateAsRead, writeDate } from '../../../core/format/dates';
import { advice, captionTable, notNegotiable } from '../../../core/documents/advice';
import { withPaise } from '../../../core/format/money';
import { sentences } from '../../../core/server/bank-error';
import { textOf } from '../../../core/format/texts';
import { shownRate } from '../figures';

/** What the customer has confirmed. */
export interface DepositOpening {
  rateDetail: DepositSchemeQuote;
  periodCaption: string;
  Deposit_Amt: string;
  Depo_Period: string;
  /** The debit account. */
  FromAccDetailsData: AccountRecord;
}

/** What the bank says about the deposit that it has opened. */
export interface DepositOpeningMessage {
  product: string;
  success: string;
  /** Of the account number. */
  caption: string;
  accountNumber: string;
  holder: string;
}

/**
 * Reads "…-…-product-success!!caption-number and more-holder". The bank escapes nothing, so a "-" in a name ends it.
 * A message of another form stands whole as the success text.
 */
export function readOpeningMessage(message: unknown): DepositOpeningMessage {
  const whole = textOf(message);
  const parts = whole.split('-');
  const [, , product = '', result = '', number = '', holder = ''] = parts;
  const [success, caption] = result.split('!!');
  return {
    product,
    success: parts.length >= 6 && caption !== undefined ? success : whole,
    caption: caption ?? '',
    accountNumber: number.trim().split(' ')[0],
    holder,
  };
}

/** The same message for an alert: "Your account has been opened. FD Account Number 003111001013." */
export function openingInWords(message: string): string {
  const { success, caption, accountNumber } = readOpeningMessage(message);
  return success === message ? message : sentences(success, `${caption} ${accountNumber}.`);
}

const DATE = 'dd-MM-yyyy';

export function adviceRows(opening: DepositOpening, opened: DepositOpeningMessage, today: Date): [string, unknown][] {
  const { rateDetail: quote, FromAccDetailsData: debited } = opening;
  return [
    ['Branch Name:-', debited.BRANCH_NAME],
    ['FD Account Number:-', opened.accountNumber],
    ['Product Category:-', opened.product],
    ['Product Code:-', quote.SCHEME_ID],
    ['Product Description:-', debited.GL_NAME],
    ['Account Holder Name:-', opened.holder],
    ['Account Creation Date:-', writeDate(today, DATE)],
    ['Tenure:-', `${opening.Depo_Period} ${opening.periodCaption}`],
    ['Maturity Date:-', dateAsRead(quote.MATURITY_DATE ?? quote.MUTUAL_DATE, DATE)],
    ['Rate of Interest (%) :-', shownRate(quote.INTEREST_RATE, ' %')],
    ['Principal Amount:-', opening.Deposit_Amt],
    ['Maturity Amount:-', withPaise(quote.MATURITY_AMOUNT ?? quote.MUTUAL_AMT)],
    ['Periodic Interest:-', withPaise(quote.PERODIC_INTEREST ?? quote.PERIODIC_INTEREST)],
    ['Yield Rate: -', quote.YEILDROI ?? quote.YEILD_ROI],
  ];
}

const TERMS = [
  'The interest proceeds on the Term Deposit will be credited by default to the account from which the Term Deposit was funded',
  'TDS will be applicable as per rules if 15 H/G not submitted by depositor. (Not applicable for NRI customers.)',
  'e-FD status will be lost if e-FD receipt is printed from home branch. In such case payment will be made by home branch only.',
];

/** The e-FD advice of a deposit that has just been opened. Its texts are English in every language. */
export const openingAdvice = (title: string, rows: [string, unknown][], logo?: string): TDocumentDefinitions =>
  advice({
    logo,
    title,
    content: [
      captionTable(rows),
      notNegotiable,
      { text: '\n\nTerms and Conditions for eTerm Deposit:', bold: true, lineHeight: 1.3 },
      { ol: [...TERMS], lineHeight: 1.3 },
    ],
  });
