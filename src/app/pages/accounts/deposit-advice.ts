import type { TDocumentDefinitions } from 'pdfmake/interfaces';
import type { AccountCaptionRow } from '#contract';
import { advice, captionTable, notNegotiable } from '../../core/documents/advice';

/** What the advice lists, each line with the caption under which the bank sends it. */
const LINES = {
  'Account Open From': 'Account Open From',
  'Branch Name': 'Branch Name',
  Product: 'Product',
  Scheme: 'Scheme',
  'Account Number': 'New Ac Number',
  'Sub Account Number': 'Sub Ac Number',
  'Account Name': 'Account Name',
  'Mode Of Operation': 'Mode Of Operation',
  'Deposit Date': 'Deposit Date',
  'Deposit Period': 'Depo Period',
  'Maturity Date': 'Maturity Date',
  'Deposit Amount': 'Deposit Amount',
  'Interest Rate': 'Interest Rate',
  'Maturity Amount': 'Maturity Amount',
  'Periodic Interest': 'Periodic Interest',
  'Auto Renewal': 'Auto Renewal',
  'Account Status': 'Account Status',
};

/** The lines with their values; one that the bank did not send stays empty. */
export const adviceLines = (rows: AccountCaptionRow[]): [caption: string, value: string][] =>
  Object.entries(LINES).map(([printed, caption]) => [
    printed,
    rows.findLast(({ CAPTION }) => CAPTION === caption)?.CAPTION_DATA ?? '',
  ]);

/** The customer's paper on a term deposit. */
export const depositAdvice = (rows: AccountCaptionRow[], logo?: string): TDocumentDefinitions =>
  advice({ logo, title: 'e Term Deposit Advice', content: [captionTable(adviceLines(rows), ''), notNegotiable] });
