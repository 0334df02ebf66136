/*
 * Checks the PDF's definition as plain data, without rendering it: the file name, the order of the
 * lists, the owner password and the layout of the history. Each case builds its own report, and
 * the moment is fixed so that names can be compared literally.
 */
import { expect, it } from 'vitest';
import { replyWith } from '../testing';
import { fieldRowsOf, paymentGridOf } from './account-block';
import { creditReportPdf, fileNameOf } from './credit-report-pdf';

/**
 * Months count from 0, so this is 5 March 2021, 15:07:09.
 */
const now = new Date(2021, 2, 5, 15, 7, 9);
const report = () =>
  replyWith({
    IDAndContactInfo: {
      PersonalInfo: { Name: { FullName: 'IRA RAO' } },
      IdentityInfo: { PANId: [{ IdNumber: 'ABCPA0101K' }], NationalIDCard: [], VoterID: null },
      PhoneInfo: [{ typeCode: 'H' }, { typeCode: 'M' }],
    },
  });

it('is named after the moment and the customer', () => {
  // "3:07:09 PM" without colons is cut to six characters, "30709 ", hence the blank; a two-digit
  // hour fills all six.
  expect(fileNameOf(report(), now)).toBe('CREDIT_BUREAU_5-3-2021_30709 _IRA RAO.pdf');
  expect(fileNameOf(report(), new Date(2021, 2, 5, 23, 7, 9))).toContain('_110709_');
});

it('lists the last entries first, and leaves the report as it was', () => {
  const data = report();
  const text = JSON.stringify(creditReportPdf(data, now, 'secret'));
  expect(text).toMatch(/VoterID.*\(UID\).*\(PAN\).*MOBILE PHONE.*HOME PHONE/);
  expect(data).toEqual(report());
});

it('an empty report gives a document that no guessable password owns', () => {
  // Both documents have the same input, so only the random fallback can make their owner passwords
  // differ.
  const [one, other] = [1, 2].map(() => creditReportPdf(replyWith({}), now, 'secret'));
  expect(one.ownerPassword).not.toBe(other.ownerPassword);
  expect(JSON.stringify(one)).not.toMatch(/undefined|null|NaN/);
});

it('a history runs from its last entry to its first, fifteen months to a row and the rest in the fourth', () => {
  const History48Months = Array.from({ length: 50 }, (_, at) => ({ key: at ? `M${at}` : '12-20' }));
  expect(paymentGridOf({ History48Months }).map((row) => row.length)).toEqual([15, 15, 15, 5]);
  const rows = fieldRowsOf({ AccountType: 'Consumer Loan', History48Months });
  expect(rows.map((row) => row[3])).toEqual(['-', '-', '-', 'M49', 'December-20']);
  // Without an account type there are six rows but only five dates, so the last text is empty
  // instead of a dash.
  expect(fieldRowsOf({}).map((row) => row[3])).toEqual(['-', '-', '-', '-', '-', '']);
});
