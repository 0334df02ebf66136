import type { InetTransactionRequest } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { TransactionDetailPage } from './transaction-detail.page';

const toTop = vi.spyOn(PageFrameComponent.prototype, 'toTop').mockReturnValue();
beforeEach(() => void toTop.mockClear());

async function openPage(...answers: (number | 'fails')[]) {
  const Get_InetTransaction = () => {
    const answer = answers.shift();
    if (answer === 'fails') return new BankError('No service');
    return { cursor1: Array.from({ length: answer ?? 0 }, () => ({ TRAN_CONFIRM_FLAG: 'Y' })) as never[] };
  };
  const { page, asked } = await showPage(TransactionDetailPage, {
    params: { KEY: 'FUND_NEFT' },
    bank: { '/api/quandimore/Get_InetTransaction': Get_InetTransaction },
  });
  page['whichPage'].set('trans');
  const search = (day: string) => {
    page['lblFDate'].set(day);
    page['lblTDate'].set(day);
    return page['dateValidate']();
  };
  const pages = () => asked.map(([, request]) => request as InetTransactionRequest).map(({ From_Date, Count }) => [From_Date, Count]); // prettier-ignore
  return { page, search, pages };
}

const JANUARY = '10/Jan/2026';
const FEBRUARY = '10/Feb/2026';

it('turns the pages of the days that are shown, and a failed page is asked for again', async () => {
  const { page, search, pages } = await openPage(0, 50, 'fails', 50, 12);
  await search(JANUARY);
  page['lblFDate'].set(FEBRUARY);
  for (let time = 0; time < 3; time++) await page['turn'](1);
  expect(pages().slice(1)).toEqual([1, 2, 2, 3].map((count) => [JANUARY, count]));
  expect([page['rows']()?.length, page['hasNext'](), page['page']()]).toEqual([12, false, 3]);
  expect(toTop).toHaveBeenCalledTimes(2); // each new page is read from its beginning
});

it.each([
  [0, []],
  ['fails', undefined], // nothing says that there are none
] as const)('a new search shows nothing of the one before: %s', async (answer, rows) => {
  const { page, search, pages } = await openPage(0, 50, 50, answer);
  await search(JANUARY);
  await page['turn'](1);
  await search(FEBRUARY);
  expect(pages().at(-1)).toEqual([FEBRUARY, 1]);
  expect([page['rows'](), page['page']()]).toEqual([rows, 1]);
});

it.each([
  [0, 'No Record Available'],
  [2, 'Bene A/c Name'],
])('brings the beginning of %i transfers into sight, which may lie below the dates', async (count, text) => {
  const scrolled = vi.spyOn(Element.prototype, 'scrollIntoView');
  const { search } = await openPage(0, count);
  await search(JANUARY);
  await vi.waitFor(() => expect(scrolled).toHaveBeenCalledOnce());
  expect(scrolled.mock.contexts[0]).toHaveProperty('textContent', expect.stringContaining(text));
  scrolled.mockRestore();
});

const REFUSED: object = REFUSING.cursor1[0];

it.each([
  ['a failed transfer', { ...REFUSED, TRANSACTION_DATE: '2026-01-10' }, 1, []],
  ['no refusal', REFUSED, undefined, ['Core system down']],
])('lists %s', async (_, row, count, said) => {
  const bank = { '/api/quandimore/Get_InetTransaction': { cursor1: [row] as never[] } };
  const { page, alerts } = await showPage(TransactionDetailPage, { params: { KEY: 'FUND_NEFT' }, bank });
  expect([page['rows']()?.length, alerts]).toEqual([count, said]);
});
