import { PdfDelivery } from '../../core/documents/pdf-delivery';
import { BankError } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { AllTransactionsPage } from './all-transactions.page';

const params = {
  allTrans: [{ SRNO: 0, PARTICULAR: 'Rent', MAX_CUMVOUCH_DET_ID: 512 }],
  said: 'Record found.',
  accountData: { ACCOUNT_NUMBER: '0011', fromDate: '01/Jan/2026', toDate: '31/Jan/2026' },
};

type Case = [name: string, answer: object, problem?: string];
const ENDS = [
  'No Record(s) Found',
  'No transactions found for the selected period.',
  'No more records',
  'No entries found',
  'Record not Found.',
];
const FAILURES = [
  'No response from CBS, transaction timed out',
  'No connection to database',
  'No data received from host',
  'Session record not found',
];

beforeEach(() => vi.stubGlobal('cancelIdleCallback', () => undefined));
afterEach(() => vi.restoreAllMocks());

it.each<Case>([
  ...ENDS.map((text): Case => [`"${text}"`, new BankError(text)]),
  ...FAILURES.map((text): Case => [`"${text}"`, new BankError(text), text]),
  ['no list', {}],
  ['a list that is null', { msg: 'No data found', cursor1: null }],
  ['an empty list beside the usual sentence', { msg: 'Record found.', cursor1: [] }],
  ['a row without a number', { msg: 'Request processed.', cursor1: [{ SRNO: null }] }],
  ['a row without a number that says so', { cursor1: [{ RESPONSE_CODE: '0', RESPONSE_MESSAGE: 'Success' }] }],
  ['the same entries again', { cursor1: params.allTrans }],
  ['another text', { msg: 'CBS not responding', cursor1: [] }, 'CBS not responding'],
  ['a row that refuses', { cursor1: [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Host down' }] }, 'Host down'],
  ['a row that refuses without a reason', { cursor1: [{ RESPONSE_CODE: '91' }] }, 'Please Contact to Administrator.'],
  ['a failure', new BankError('Later', false), 'Later'],
])('when the second page is %s, a statement is printed only if it is whole', async (_, answer, problem) => {
  const deliver = vi.spyOn(PdfDelivery.prototype, 'deliver').mockResolvedValue();
  const bank = { '/api/quandimore/Ac_Statement ': answer };
  const { tap, alerts, read } = await showPage(AllTransactionsPage, { params, bank });
  await tap('Download');
  await vi.waitFor(() => expect([deliver.mock.calls.length, alerts]).toEqual(problem ? [0, [problem]] : [1, []]));
  await vi.waitFor(() => expect(read().includes('Next')).toBe(!!problem));
});
