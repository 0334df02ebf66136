import type { StatementLineRecord } from '#contract';
import { statementFile, statementPdf } from './statement-pdf';
import { problemWithDates, problemWithRange } from './statement-range';

const line = {
  SRNO: 0,
  TRAN_DATE: '2021-01-05T18:30:00',
  PARTICULAR: 'UPI-ANIL SHINDE',
  CHEQUE_NUMBER: '',
  CR_AMOUNT: 0,
  DR_AMOUNT: '1250.5',
  LINE_BALANCE: 5860.555,
  DR_CR: 'CR',
  MAX_CUMVOUCH_DET_ID: 512,
} satisfies StatementLineRecord;

/** What stands in a document's cells and paragraphs, in order. */
function textsOf(part: unknown): string[] {
  if (typeof part === 'string') return [part];
  if (Array.isArray(part)) return part.flatMap(textsOf);
  const { text, table } = part as { text?: unknown; table?: { body: unknown } };
  return textsOf(text ?? table?.body ?? []);
}

it('prints an entry with its number, its day and two decimals', () => {
  const document = statementPdf({
    rows: [line],
    account: { ACCOUNT_NUMBER: '003011001011', ACCOUNT_NAME: 'Asha Kulkarni' },
    period: ' Recent Transaction',
    now: new Date(2021, 0, 5, 15, 7, 9),
  });
  const texts = textsOf(document.content);
  const heads = texts.indexOf('CR/DR');
  expect(texts.slice(heads + 1, heads + 9)).toEqual([
    '1',
    '05/Jan/2021',
    'UPI-ANIL SHINDE',
    '',
    '0.00',
    '1250.50',
    '5860.56',
    'CR',
  ]);
  expect(texts).toContain('Account Number:-  003011001011');
  expect(texts.at(-1)).toBe('   Generation Date & Time :- 5-1-2021 3:07:09 PM');
});

it('prints an untidy entry as it came, and invents no figure', () => {
  const untidy = { ...line, SRNO: '10', TRAN_DATE: 'Value date', CR_AMOUNT: null, LINE_BALANCE: '1250.50 Cr' };
  const texts = textsOf(statementPdf({ rows: [untidy as never], account: {}, period: '' }).content);
  const [number, day, , , credit, , balance] = texts.slice(texts.indexOf('CR/DR') + 1);
  expect([number, day, credit, balance]).toEqual(['11', 'Value date', '', '1250.50 Cr']);
});

it('names the file after its days, with today for a day that was not chosen', () => {
  vi.useFakeTimers({ now: new Date(2021, 1, 1) });
  expect(statementFile('05/Jan/2021', '31/Jan/2021')).toBe('Account_Statement05-Jan-2021-31-Jan-2021.pdf');
  expect(statementFile()).toBe('Account_Statement01-Feb-2021-01-Feb-2021.pdf');
  vi.useRealTimers();
});

const REVERSED = 'From Date should not be less than or same as upto Date.';

it.each([
  [undefined, undefined, 'Please select from date & to date', 'Select From Date'],
  ['05/Jan/2021', undefined, 'Please select to date', 'Select To Date'],
  [undefined, '05/Jan/2021', 'Please select from date', 'Select From Date'],
  ['05/Feb/2021', '10/Jan/2021', REVERSED, REVERSED],
  ['10/Jan/2021', '05/Feb/2021', undefined, undefined], // as texts they would stand the other way round
  ['05/Jan/2021', '05/Jan/2021', undefined, undefined],
])('from %s to %s the customer reads: %s', (from, to, message, olderMessage) => {
  expect(problemWithRange(from, to)).toBe(message);
  expect(problemWithDates(from, to)).toBe(olderMessage);
});
