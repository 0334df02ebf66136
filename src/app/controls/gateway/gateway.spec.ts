import { TestBed } from '@angular/core/testing';
import { NEVER, Subject } from 'rxjs';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { ApiService } from '../../core/server/api.service';
import { BankError, MAYBE_PAID } from '../../core/server/bank-error';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { paymentBrowser } from '../../device/payment-browser';
import { Gateway } from './gateway';

const checked = (...data: object[]) => ({ code: 1, msg: 'SUCCESS', data });
const PAID = checked({ RESPONSE_CODE: '00' });
const NOT_PAID = checked({ RESPONSE_CODE: '01' });
const LOST = new BankError('Lost.', false);
const RESULT = 'https://any.example/transactionPgResponse';
/** In place of an address: the customer taps the close button. */
const CLOSE = 'close';

/** The bank takes half a second for each reply, and gives the last one again. */
function setUp(replies: object[]) {
  const ask = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    const reply = replies.length > 1 ? replies.shift()! : replies[0];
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

/** The customer comes to these addresses, or closes the gateway. */
function playGateway(addresses: string[]) {
  const reached = new Subject<string>();
  let close!: () => void;
  let dismiss!: () => void;
  const closed = new Promise<'app' | 'customer'>((resolve) => {
    close = () => resolve('app');
    dismiss = () => resolve('customer');
  });
  vi.spyOn(paymentBrowser, 'open').mockReturnValue({ reached, loaded: NEVER, closed, close, markup: async () => '' });
  return {
    closed,
    play: () => addresses.forEach((address) => (address === CLOSE ? dismiss() : reached.next(address))),
  };
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const NO_ROW = checked();
const saying = (RESPONSE_MESSAGE: string) => checked({ RESPONSE_CODE: '09', RESPONSE_MESSAGE });
const PENDING = saying('Payment pending');
const SAYS_NO_ROW = checked({ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'No record found' });

it.each<[addresses: string[], checks: object[], ended: string, closedAfter: number]>([
  [[RESULT], [PAID], 'settled', 3000],
  [[RESULT, RESULT, '/failure'], [PAID], 'settled', 0],
  [[RESULT, CLOSE], [PAID], 'settled', 0],
  [[RESULT], [checked({ RESPONSE_CODE: '00 ' })], 'settled', 3000],
  [[RESULT], [{ ...PAID, msg: null }], 'settled', 3000],
  [[`${RESULT}?failure`], [NOT_PAID, NOT_PAID], 'unpaid', 3000],
  [[RESULT], [NOT_PAID, PAID], 'settled', 3000], // noted while the result was shown
  [[RESULT], [NOT_PAID, LOST], 'unpaid', 3000],
  [[RESULT], [NOT_PAID, PENDING], 'unknown', 3000],
  [[RESULT], [PENDING, NOT_PAID], 'unpaid', 3000],
  [[RESULT], [checked({ RESPONSE_CODE: '' }), PENDING], 'unknown', 3000],
  [[RESULT], [NO_ROW, SAYS_NO_ROW], 'unknown', 3000],
  [
    [RESULT],
    [
      { ...PAID, msg: 'FAILED' },
      { ...NOT_PAID, msg: 'Core system down' },
    ],
    'unknown',
    3000,
  ],
  [[RESULT], [LOST, PAID], 'settled', 3000],
  [[RESULT], [NO_ROW, PAID], 'settled', 3000],
  [[RESULT], [NO_ROW, NOT_PAID], 'unpaid', 3000],
  [['/Reply', '/ReadRunTimeReturnURL'], [NOT_PAID], 'returned', 1000],
  [['/failure'], [LOST], 'returned', 0],
  [['/card', '/Reply?failure', CLOSE], [NOT_PAID], 'closed', 0],
  [[CLOSE], [NO_ROW], 'closed', 0],
  [[CLOSE], [new BankError('No Record Found')], 'closed', 0],
  [[CLOSE], [PENDING], 'unknown', 0], // he has paid, and must not read that he has cancelled
  [[CLOSE], [LOST], 'unknown', 0],
  [[CLOSE], [PAID], 'settled', 0],
])('%j, checked with %j, ends %s', async (addresses, checks, ended, closedAfter) => {
  const { ask, gateway, page } = setUp([...checks]);
  const { closed, play } = playGateway(addresses);
  const start = Date.now();
  const openFor = closed.then(() => Date.now() - start);
  const provider = vi.fn(async () => undefined);

  const outcome = gateway.pay(page, {
    purpose: 'P',
    address: '/gateway/',
    reference: 'R',
    plan: { reference: 'R', ask: provider },
  });
  expect(TestBed.inject(Hold).active).toBe(true);
  play();
  await vi.advanceTimersByTimeAsync(5000);

  expect((await outcome).ended).toBe(ended);
  expect(await openFor).toBe(closedAfter);
  expect(ask).toHaveBeenCalledTimes(checks.length);
  expect(provider).toHaveBeenCalledTimes(ended === 'settled' ? 1 : 0);
  expect(TestBed.inject(Hold).active).toBe(false);
});

/** The gateway shows its result page. */
async function payWith(replies: object[], ...then: string[]) {
  const { gateway, page } = setUp(replies);
  const { play } = playGateway([RESULT, ...then]);
  const payment = { purpose: 'P', address: '/gateway/', reference: 'R', plan: { reference: 'R', ask: async () => 1 } };
  const outcome = gateway.pay(page, payment);
  play();
  await vi.advanceTimersByTimeAsync(5000);
  return { gateway, ended: (await outcome).ended };
}

it.each([
  ['Bank confirmation awaited', 'unknown'],
  ['Authorisation pending at your bank', 'unknown'],
  ['Payment failed. Refund will be initiated', 'unpaid'],
  ['Error while processing the card', 'unpaid'],
  ['Invalid card details submitted', 'unpaid'],
  ['Card blocked: KYC pending', 'unpaid'],
  ['Issuer response: insufficient funds. Refund initiated', 'unpaid'],
])('an error code with "%s" ends %s', async (text, ended) => {
  expect((await payWith([saying(text)])).ended).toBe(ended);
});

it.each<[checks: object[], then: string[], asked: boolean]>([
  [[NOT_PAID, NOT_PAID], [], false],
  [[NOT_PAID, LOST], [], true],
  [[PENDING, NOT_PAID], [], true],
  [[NOT_PAID, NOT_PAID], [CLOSE], true], // so soon that the bank may not have noted it yet
])('after the checks %j %j the bank is asked again before the next payment: %s', async (checks, then, asked) => {
  const { gateway, ended } = await payWith(checks, ...then);
  expect([ended, gateway.mayBePaid('P')]).toEqual(['unpaid', asked]);
});

describe('before the same thing is paid again', () => {
  const settled = async <T>(work: Promise<T>) => {
    await vi.advanceTimersByTimeAsync(1000);
    return work;
  };
  const checkOf = (reference: string) => ({ reference, plan: { reference, ask: async () => undefined } });
  const [PAY, WARNED] = ['pay', MAYBE_PAID.toString()];

  it.each<[left: string[], minutes: number, answers: object[], tries: string[]]>([
    [[CLOSE], 0, [NOT_PAID], [WARNED, PAY, PAY]],
    [[CLOSE], 0, [NO_ROW], [WARNED, PAY]],
    [[CLOSE], 0, [checked({ RESPONSE_CODE: '' })], [WARNED, PAY]],
    [[CLOSE], 0, [new BankError('No Record Found')], [WARNED, PAY]],
    [[CLOSE], 0, [NOT_PAID, NOT_PAID, PAID], [WARNED, PAY, 'settled']], // charged late
    [[CLOSE], 5, [NOT_PAID], [PAY]],
    [[CLOSE], 0, [PAID], ['settled', PAY]],
    [[CLOSE], 0, [LOST, LOST, PAID], [WARNED, PAY, 'settled']],
    [[CLOSE], 5, [PENDING], [WARNED, PAY, PAY]],
    [[CLOSE], 5, [SAYS_NO_ROW], [WARNED, PAY, PAY]],
    [[RESULT], 0, [PAID], ['settled']], // noted late
    [[RESULT], 0, [new BankError('Your session expired.'), PAID], [WARNED, 'settled']],
    [['/failure'], 0, [NOT_PAID], [PAY]],
    [[RESULT], 0, [NOT_PAID], [PAY]],
    [[RESULT], 0, [{ ...PAID, msg: 'FAILED' }], [WARNED, PAY]],
    [[], 0, [NOT_PAID], [WARNED, PAY]], // the application has ended with the gateway open
  ])('a gateway left by %j %i minutes ago, with the answers %j, gives %j', async (left, minutes, answers, tries) => {
    const { gateway, page } = setUp([left.includes(CLOSE) ? NOT_PAID : LOST]);
    const { play } = playGateway(left);
    void gateway.pay(page, { ...checkOf('R'), purpose: 'P', address: '/gateway/' });
    play();
    await vi.advanceTimersByTimeAsync(5000 + minutes * 60_000);

    TestBed.resetTestingModule(); // only what is on the phone remains
    const restarted = setUp(answers);
    for (const expected of tries) {
      const outcome = await settled(restarted.gateway.resume(restarted.page, 'P', checkOf));
      expect(!outcome ? PAY : 'text' in outcome ? outcome.text : outcome.ended).toEqual(expected);
    }
    expect(await settled(restarted.gateway.resume(restarted.page, 'another', checkOf))).toBeUndefined();
  });
});

it('remembers no visit when the gateway could not be opened', async () => {
  const { gateway, page } = setUp([NOT_PAID]);
  playGateway([]);
  vi.mocked(paymentBrowser.open).mockImplementation(() => ({
    ...{ reached: NEVER, loaded: NEVER, close: () => undefined, markup: async () => '' },
    closed: Promise.reject(new Error('No web view')),
  }));
  const payment = { purpose: 'P', address: '/gateway/', reference: 'R', plan: { reference: 'R', ask: async () => 1 } };
  await expect(gateway.pay(page, payment)).rejects.toThrow('No web view');
  expect(gateway.mayBePaid('P')).toBe(false);
});

it.each([
  ['Success', 'PG1'],
  [undefined, 'PG1'],
  ['SUCCESS', 'refused'],
])('a reference that comes with "%s" gives %s', async (msg, result) => {
  const { gateway, page } = setUp([{ code: 1, msg, result: 'PG1' }]);
  const reference = gateway.referenceNo(page).catch(() => 'refused');
  await vi.advanceTimersByTimeAsync(500);
  expect(await reference).toBe(result);
});
