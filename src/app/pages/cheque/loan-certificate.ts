import type { Content } from 'pdfmake/interfaces';
import type { LoanInterestRow } from '#contract';
import type { PdfDocument } from '../../core/documents/pdf-delivery';
import { withPaise } from '../../core/format/money';
import { textOf } from '../../core/format/texts';
import { INK, type Letterhead, printedDate, watermarkAt } from './letterhead';

const paragraph = (text: string, above: number, below: number): Content => ({
  text,
  alignment: 'justify',
  margin: [0, above, 0, below],
});

const component = (caption: string, amount: unknown, above: number, below: number): Content => ({
  columns: [
    { text: caption, width: 180, alignment: 'center' },
    { text: withPaise(amount), width: 200 },
  ],
  margin: [0, above, 0, below],
});

export function loanCertificate(loan: LoanInterestRow, bank: Letterhead, now = new Date()): PdfDocument {
  const [from, to, today] = [loan.FROMDT, loan.TODT, now].map(printedDate);
  const kind = textOf(loan.GLTITLE);
  const heading: Content = {
    text: 'TO WHOMSOEVER IT MAY CONCERN',
    fontSize: 13,
    decoration: 'underline',
    decorationStyle: 'dashed',
    lineHeight: 2,
  };
  return {
    pageSize: 'A4',
    pageMargins: 40,
    numbered: true,
    background: watermarkAt(bank, 230, 330),
    defaultStyle: { fontSize: 11, color: INK, columnGap: 20 },
    content: [
      { image: bank.logo, width: 200, alignment: 'center' },
      { columns: [{ text: `Date :   ${today}`, width: 150, fontSize: 9 }, heading], margin: [0, 20, 0, 15] },
      { text: `TYPE : ${kind} `, margin: [0, 10, 0, 20] },
      paragraph(
        `\t\t\t       ACTUAL STATEMENT for claiming deduction under Sections 24(b) of the INCOME-TAX ACT,1961 for the period ${from} to ${to} `,
        10,
        20,
      ),
      paragraph(`This is to certify that ${textOf(loan.ACCOUNT_NAME)} `, 10, 5),
      paragraph(
        `(Loan account number ${textOf(loan.NEW_AC_NUMBER)} ) has/have been granted a  ${kind} of Rs. ${withPaise(loan.SANCTION_AMOUNT)} ROI ${textOf(loan.INTEREST_RATE)} % per annum in respect of the following property :`,
        20,
        5,
      ),
      paragraph(`${textOf(loan.ADDRESS)} `, 2, 5),
      paragraph(
        `The above loan is REPAYABLE in Equated Monthly Instalments (EMIs) comprising Principal and Interest. The total amount of EMIs payable from ${from} to ${to} is Rs. ${withPaise(loan.INSTAMT)}. The break-up of the amount into Principal and Interest is given below : `,
        20,
        5,
      ),
      component('INTEREST COMPONENT  Rs. ', loan.INTEREST_COMPONENT, 10, 2),
      component('PRINCIPLE COMPONENT Rs. ', loan.PRICIPLE_COMPONENT, 2, 35),
      '\n\nNotes :',
      notes(today),
      { text: 'THIS STATEMENT BEING PROVISIONAL IN NATURE REQUIRES NO AUTHORISATION FROM BANK.', marginTop: 10 },
    ],
  };
}

const notes = (today: string | undefined): Content => ({
  ol: [
    'Interest is calculated on monthly rests. Principal repayments are  credited at the end of each month.',
    'Interest and Principal figures are subject to change in case of  prepayment/s and/or change in repayment schedule. ',
    `Principal repayments through EMIs and/or Prepayments qualify for  deduction under Section 80C,if the amounts are ACTUALLY PAID by ${today}`,
    'Interest payable on the loan ( including Pre-EMI Interest, if any ) is allowed as a deduction under Section 24(b).',
    'Deduction under Section 80C can be claimed only if :',
    {
      type: 'upper-roman',
      separator: ['(', ')'],
      ol: [
        ' The repayment of the loan is made out of income chargeable to tax and',
        'The property for which the loan is taken is not transferred before the expiry of 5 years from the end of the financial year in which the possession of such property is obtained. \n THESE CONDITIONS HAVE NOT BEEN VERIFIED BY BANK. ',
      ],
    },
  ],
});
