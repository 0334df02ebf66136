import type { Content, TableCell } from 'pdfmake/interfaces';
import type { AccountRecord, StatementLineRecord } from '#contract';
import type { PdfDocument } from '../../core/documents/pdf-delivery';
import { dateAsRead, readDate, shownDate, writeDate } from '../../core/format/dates';
import { withPaise } from '../../core/format/money';
import { textOf } from '../../core/format/texts';

/** What a statement is printed with. */
export interface StatementPdfLayout {
  rows: StatementLineRecord[];
  account: Partial<AccountRecord>;
  /** What is printed above the table, with a blank in front. */
  period: string;
  /** The bank's logo as a picture address. */
  logo?: string;
  address?: string;
  /** Behind the column headings. */
  fill?: string;
  now?: Date;
}

/** An account's statement as the bank prints it. Sizes are points. */
export function statementPdf(statement: StatementPdfLayout): PdfDocument {
  const { account, period, logo, address, now = new Date() } = statement;
  return {
    pageMargins: [30, 60, 30, 30],
    header: logo ? { image: logo, fit: [950, 50], alignment: 'center', margin: [0, 5, 0, 10] } : undefined,
    numbered: true,
    content: [
      { text: address ?? '', style: 'small', alignment: 'center', marginBottom: 9 },
      accountBlock(account),
      { text: `\n${period}`, style: 'details' },
      transactions(statement),
      { text: `   ${HYPHENS} -: Statement End :- ${HYPHENS}`, style: 'closing', noWrap: true },
      { text: `   Generation Date & Time :- ${writeDate(now, 'd-M-yyyy h:mm:ss a')}`, style: 'closing' },
    ],
  };
}

/** A day that was not chosen is today. */
export const statementFile = (from?: string, to?: string): string => `Account_Statement${dayOf(from)}-${dayOf(to)}.pdf`;

const dayOf = (text?: string) => shownDate(readDate(text) ?? new Date());

const HYPHENS = '-'.repeat(67);

function accountBlock(account: Partial<AccountRecord>): Content {
  const lines = [
    ['Name :-', account.ACCOUNT_NAME],
    ['Account Number:-', account.ACCOUNT_NUMBER],
    ['IFSC Code:-', account.IFSC_CODE],
    ['Product Name:-', account.GL_NAME],
    ['Branch Name:-', account.BRANCH_NAME],
  ];
  const body = lines.map(([caption, value], index): TableCell[] => [
    { text: index === 2 ? 'Statement Of Account' : '', alignment: 'center', border: [false, false, false, false] },
    { text: `${caption}  ${value ?? ''}`, fillColor: '#eeeeff', border: [true, false, false, false] },
  ]);
  return { table: { widths: ['30%', '70%'], body }, style: 'details' };
}

const HEADINGS = ['Sr No.', 'Date', 'Particular', 'Cheque No.', 'Recipt', 'Payment', 'Balance', 'CR/DR'];
const WIDTHS = [25, 75, 0, 40, 40, 40, 75, 40];
const NARRATION = 2;
/** What the paper leaves for all columns, without margins, rules and the cells' padding. */
const ROOM = 462;
const AMOUNTS = [4, 5, 6];
const FIGURES = [0, ...AMOUNTS];

function transactions({ rows, fill = '#00B899' }: StatementPdfLayout): Content {
  const lines = rows.map((row, index) => [
    String(1 + (/^\d+$/.test(textOf(row.SRNO)) ? Number(row.SRNO) : index)),
    dateAsRead(row.TRAN_DATE, 'dd/MMM/yyyy'),
    textOf(row.PARTICULAR),
    textOf(row.CHEQUE_NUMBER),
    withPaise(row.CR_AMOUNT),
    withPaise(row.DR_AMOUNT),
    withPaise(row.LINE_BALANCE),
    textOf(row.DR_CR),
  ]);
  // A figure that is too long for its column would be broken into two lines.
  const widths = WIDTHS.map((width, column) =>
    FIGURES.includes(column) ? Math.min(Math.max(width, 5.1 * longest(lines, column)), 75) : width,
  );
  // Not '*': such a column grows with its longest word, and pushes the others off the paper.
  widths[NARRATION] = ROOM - widths.reduce((sum, width) => sum + width);
  const heads = HEADINGS.map((text): TableCell => ({ text, style: 'tableHeader', fillColor: fill }));
  const cells = lines.map((line) =>
    line.map((text, column): TableCell => ({ text, alignment: AMOUNTS.includes(column) ? 'right' : 'center' })),
  );
  return { table: { widths, body: [heads, ...cells], dontBreakRows: true }, style: 'table' };
}

const longest = (lines: string[][], column: number): number =>
  lines.reduce((most, line) => Math.max(most, line[column]!.length), 0);
