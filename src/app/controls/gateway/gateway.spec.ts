import { TestBed } from '@angular/core/testing';
import { NEVER, Subject } from 'rxjs';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { ApiService } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { paymentBrowser } from '../../device/payment-browser';
import { Gateway } from './gateway';

const checked = (...data: object[]) => ({ code: 1, msg: 'SUCCESS', data });
const PAID = checked({ RESPONSE_CODE: '00' });
const RESULT = 'https://any.example/transactionPgResponse';
/** In place of an address: the customer taps the close button. */
const CLOSE = 'close';

/** The bank takes half a second for each reply. */
function setUp(reply: object) {
  const ask = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    if (reply instanceof Error) throw reply;
    return reply;
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: { ask } },
      { provide: AlertService, useValue: {} },
      { provide: UserLoginDataService, useValue: { loginInfo: {} } },
    ],
  });
  return { ask, gateway: TestBed.inject(Gateway), page: {} };
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it.each<[addresses: string[], check: object | undefined, ended: string, closedAfter: number]>([
  [[RESULT], PAID, 'settled', 3000],
  [[RESULT, RESULT, '/failure'], PAID, 'settled', 0],
  [[RESULT, CLOSE], PAID, 'settled', 0],
  [[`${RESULT}?failure`], checked({ RESPONSE_CODE: '01' }), 'unpaid', 3000],
  [[RESULT], checked({ RESPONSE_CODE: '' }), 'unknown', 3000],
  [[RESULT], checked(), 'unknown', 3000],
  [[RESULT], { ...PAID, msg: 'FAILED' }, 'unknown', 3000],
  [[RESULT], new BankError('Lost.', false), 'unknown', 3000],
  [['/Reply', '/ReadRunTimeReturnURL'], undefined, 'returned', 1000],
  [['/failure'], undefined, 'returned', 0],
  [['/card', '/Reply?failure', CLOSE], undefined, 'closed', 0],
])('%j, checked with %j, ends %s', async (addresses, check, ended, closedAfter) => {
  const { ask, gateway, page } = setUp(check ?? {});
  const reached = new Subject<string>();
  let close!: () => void;
  const closed = new Promise<'app'>((resolve) => (close = () => resolve('app')));
  const start = Date.now();
  const openFor = closed.then(() => Date.now() - start);
  vi.spyOn(paymentBrowser, 'open').mockReturnValue({ reached, loaded: NEVER, closed, close, markup: async () => '' });
  const provider = vi.fn(async () => undefined);

  const outcome = gateway.pay(page, {
    purpose: 'P',
    address: '/gateway/',
    reference: 'R',
    plan: { reference: 'R', ask: provider },
  });
  expect(TestBed.inject(Hold).active).toBe(true);
  for (const address of addresses)
    if (address === CLOSE) close();
    else reached.next(address);
  await vi.advanceTimersByTimeAsync(5000);

  expect((await outcome).ended).toBe(ended);
  expect(await openFor).toBe(closedAfter);
  expect(ask).toHaveBeenCalledTimes(check ? 1 : 0);
  expect(provider).toHaveBeenCalledTimes(ended === 'settled' ? 1 : 0);
  expect(TestBed.inject(Hold).active).toBe(false);
});

it.each([
  ['Success', 'PG1'],
  ['SUCCESS', 'refused'],
])('a reference that comes with "%s" gives %s', async (msg, result) => {
  const { gateway, page } = setUp({ code: 1, msg, result: 'PG1' });
  const reference = gateway.referenceNo(page).catch(() => 'refused');
  await vi.advanceTimersByTimeAsync(500);
  expect(await reference).toBe(result);
});
