import { TestBed } from '@angular/core/testing';
import type { InetTransactionRecord, InetTransactionRequest } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/format/language';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { TransactionDetailPage } from './transaction-detail.page';

type Answer = number | 'fails';

async function openPage(...answers: Answer[]) {
  const asked: unknown[] = [];
  const ask = async (_path: string, request: InetTransactionRequest) => {
    asked.push([request.From_Date, request.Count]);
    const answer = answers.shift();
    if (answer === 'fails') throw new BankError('No service');
    const cursor1 = Array.from({ length: answer ?? 0 }, () => ({ TRAN_CONFIRM_FLAG: 'Y' }) as InetTransactionRecord);
    return { code: 1, msg: 'Success', cursor1 };
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Navigation, useValue: {} },
      { provide: Language, useValue: {} },
      { provide: ApiService, useValue: { ask, CBS: 'Y' } },
      { provide: AlertService, useValue: { showToastBottom: () => undefined } },
    ],
  });
  TestBed.overrideComponent(TransactionDetailPage, { set: { template: '', imports: [] } });
  const fixture = TestBed.createComponent(TransactionDetailPage);
  fixture.componentRef.setInput('KEY', 'FUND_NEFT');
  await fixture.whenStable();
  const page = fixture.componentInstance;
  page['whichPage'].set('trans');
  const search = (day: string) => {
    page['lblFDate'].set(day);
    page['lblTDate'].set(day);
    return page['dateValidate']();
  };
  return { page, search, asked };
}

const JANUARY = '10/Jan/2026';
const FEBRUARY = '10/Feb/2026';

it('turns the pages of the days that are shown, and a failed page is asked for again', async () => {
  const { page, search, asked } = await openPage(0, 50, 'fails', 50, 12);
  await search(JANUARY);
  page['lblFDate'].set(FEBRUARY);
  for (let time = 0; time < 3; time++) await page['turn'](1);
  expect(asked.slice(1)).toEqual([1, 2, 2, 3].map((count) => [JANUARY, count]));
  expect([page['rows']().length, page['hasNext'](), page['page']()]).toEqual([12, false, 3]);
});

it('begins a new search on its first page and shows nothing of the one before', async () => {
  const { page, search, asked } = await openPage(0, 50, 50, 0);
  await search(JANUARY);
  await page['turn'](1);
  await search(FEBRUARY);
  expect(asked.at(-1)).toEqual([FEBRUARY, 1]);
  expect([page['rows'](), page['page']()]).toEqual([[], 1]);
});
