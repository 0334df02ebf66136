import type { Alignment, Content, TableCell } from 'pdfmake/interfaces';
import type { DepositInterestRow } from '#contract';
import { writeDate } from '../../core/format/dates';
import type { PdfDocument } from '../../core/documents/pdf-delivery';
import { amountOf, paiseOf, withPaise } from '../../core/format/money';
import { textOf } from '../../core/format/texts';
import { INK, type Letterhead, printedDate, watermarkAt } from './letterhead';

type Column = [head: string, width: number, alignment: Alignment, cell: (row: DepositInterestRow) => string];

const COLUMNS: Column[] = [
  ['GLCode', 50, 'center', (row) => textOf(row.GLCODE)],
  ['Account No.', 100, 'center', (row) => `${textOf(row.NEW_AC_NUMBER)} - ${textOf(row.SUB_AC_NUMBER)}`],
  ['Deposit Amt.', 50, 'center', (row) => withPaise(row.DEPO_AMT)],
  ['Deposit Date', 60, 'center', (row) => printedDate(row.DEPOSIT_DATE)],
  ['Int. Rate', 50, 'center', (row) => withPaise(row.INTEREST_RATE)],
  ['Maturity Amt.', 60, 'right', (row) => withPaise(row.MAT_AMT)],
  ['Maturity Date', 50, 'right', (row) => printedDate(row.MATURITY_DATE)],
  ['Interest Amt.', 50, 'left', (row) => withPaise(row.PAYABLE_AMT)],
  ['Accrued Interest', 50, 'left', (row) => withPaise(row.ACCRUED_INT)],
  ['D', 50, 'center', (row) => textOf(row.PERIOD_DAYS)],
  ['M', 30, 'center', (row) => textOf(row.PERIOD_MONTHS)],
  ['Y', 30, 'center', (row) => textOf(row.PERIOD_YEARS)],
];
/** The columns from here on stand under "Period". */
const PERIOD = 9;

/** Empty without figures, or with one that cannot be read: a total that is too low must not reach the tax office. */
export function interestTotals(rows: DepositInterestRow[]) {
  const total = (...fields: ('PAYABLE_AMT' | 'ACCRUED_INT')[]): string => {
    const texts = rows.flatMap((row) => fields.map((field) => textOf(row[field]).trim()));
    const figures = texts.filter((text) => text).map((text) => paiseOf(text));
    if (!figures.length || figures.includes(undefined)) return '';
    return amountOf(figures.reduce<bigint>((sum, paise) => sum + paise!, 0n));
  };
  return {
    totalInterestBal: total('PAYABLE_AMT'),
    totalAssrIntBal: total('ACCRUED_INT'),
    addiAssrIntrestBal: total('PAYABLE_AMT', 'ACCRUED_INT'),
  };
}

export function depositCertificate(rows: DepositInterestRow[], bank: Letterhead, now = new Date()): PdfDocument {
  const { CUSTOMER_NAME, FROM_DATE, UPTO_DATE } = rows[0]!;
  const [from, upto, today] = [FROM_DATE, UPTO_DATE, now].map(printedDate);
  const totals = interestTotals(rows);
  const certified = `This is to Certify that Interest Rs.    ${totals.addiAssrIntrestBal}  is / will be paid / accrued During the Period ${from} to ${upto}`;
  return {
    pageSize: 'A4',
    pageOrientation: 'landscape',
    pageMargins: [40, 60, 40, 60],
    numbered: true,
    background: watermarkAt(bank, 350, 230),
    defaultStyle: { fontSize: 8, color: INK },
    content: [
      { image: bank.logo, width: 200, alignment: 'center', marginBottom: 10 },
      { text: `Date :   ${today}`, alignment: 'right' },
      { stack: ['From,', bank.name, bank.address], marginBottom: 15 },
      { stack: ['To,', textOf(CUSTOMER_NAME)] },
      {
        text: `SUBJECT :Interest Certificate for the Period ${from} To ${upto}`,
        bold: true,
        decoration: 'underline',
        lineHeight: 1.5,
        marginTop: 20,
      },
      { text: 'Dear Sir/Madam,', margin: [0, 20, 0, 2] },
      {
        text: 'We Thank You for your continued patronage of maintaining Term Deposit account(s) with us.',
        marginLeft: 15,
      },
      'Interest paid/accrued on deposits held with the Bank is as follows:',
      { columns: [{ text: certified, width: 500 }], margin: [0, 5, 0, 10] },
      depositTable(rows),
      // The closing line never stands on a page alone.
      {
        unbreakable: true,
        stack: [
          totalsTable(totals),
          `Interest Certificate Generation Date & Time :-   ${today}   &  ${writeDate(now, 'h:mm:ss a')}`,
          {
            text: '** This is system generated statement signature is not mandatory. **',
            bold: true,
            alignment: 'center',
            marginTop: 30,
          },
        ],
      },
    ],
  };
}

function depositTable(rows: DepositInterestRow[]): Content {
  const heads = COLUMNS.slice(0, PERIOD).map(([text], index): TableCell => ({
    text,
    alignment: index < 2 ? 'center' : 'left',
  }));
  const body: TableCell[][] = [
    [...heads, { text: 'Period', alignment: 'center', colSpan: 3 }, '', ''],
    COLUMNS.map(([text], index) => (index < PERIOD ? '' : { text, alignment: 'center' })),
    ...rows.map((row) => COLUMNS.map(([, , alignment, cell]) => ({ text: cell(row), alignment }))),
  ];
  return { table: { headerRows: 2, widths: COLUMNS.map(([, width]) => width), body }, layout: 'dottedHead' };
}

function totalsTable({ totalInterestBal, totalAssrIntBal }: ReturnType<typeof interestTotals>): Content {
  const empty = () => ['', '', '', ''];
  const sums: TableCell[] = [
    { text: 'Total', alignment: 'right' },
    { text: totalInterestBal, alignment: 'center' },
    totalAssrIntBal,
    '',
  ];
  return {
    table: { widths: [450, 70, 60, '*'], body: [empty(), sums, empty()] },
    layout: 'dottedHead',
  };
}
