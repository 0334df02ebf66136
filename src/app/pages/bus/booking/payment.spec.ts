import { TestBed } from '@angular/core/testing';
import { NEVER, of, throwError } from 'rxjs';
import { Hold } from '../../../core/hold';
import { ApiService } from '../../../core/server/api.service';
import { BankError, MAYBE_PAID } from '../../../core/server/bank-error';
import { paymentBrowser } from '../../../device/payment-browser';
import { showBusPage, tripWith } from '../testing';
import { checkTicketTimeOut } from './hold-window';
import { CancelBookedTicketPage } from './cancel-booked-ticket.page';
import { MyBookingPage } from './my-booking.page';
import { PaymentModeSelectionPage } from './payment-mode-selection.page';

const NOW = new Date(2024, 2, 5, 15, 0, 10);
const CHOICE = {
  seatName: 'L4',
  transactionAmount: 1200,
  transactionName: 'Asha',
  transactionMobile: '98',
  transactionEmail: 'a@b.in',
  busDetails: tripWith(),
};
const BOOKING = {
  TRAVEL_TRAN_PRE_ID: '7',
  TOTAL_AMOUNT: '550.50',
  BOOKING_DATE: '03-05-2024',
  BOOKING_TIME: '03:00:00 PM',
  passDetails: [{ PASSENGER_NAME: 'Ravi' }],
};
const held = (id: string) => ({ status: '00', TranPreId: `${id}|03-05-2024|15:00:00` });
const EXPIRED = 'Ticket expired, please book another ticket.';

beforeEach(() => vi.useFakeTimers({ now: NOW, toFake: ['Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});
const later = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);

const LOST = new BankError('No connection.', false);
const WARNED = `No connection. ${MAYBE_PAID}`;
const BOOKED = { bookticket: { status: 'BOOKED' } };
const TICKET_PAGES = ['TicketBookedPopupPage', 'PreviewConfirmTicketPage'];

/** The address at which the gateway closes: before any result, sent back without one, and on its result page. */
const [CLOSED, RETURNED, RESULT] = ['/card', '/failure', '/transactionPgResponse'];
/** The bank's answers to the checks, in turn; after them it says "not paid". */
type Checks = (string | Error)[];

async function summary(
  paramObj: object,
  lastAddress: string,
  checks: Checks = [],
  answers: Parameters<typeof showBusPage>[1] = {},
  lose?: 'ReferenceNo' | 'pgEncrypt' | 'Get_Account' | 'all accounts',
) {
  const [addresses, checked, encrypted] = [[] as string[], [] as string[], [] as object[]];
  const codes = [...checks];
  let isFirst = true;
  vi.spyOn(paymentBrowser, 'open').mockImplementation((address) => {
    addresses.push(address);
    const closed = Promise.resolve('customer' as const);
    return { reached: of(lastAddress), loaded: NEVER, closed, close: () => undefined, markup: async () => '' };
  });
  const shown = await showBusPage(
    PaymentModeSelectionPage,
    { blockTicket: [held('1'), held('2')], ...answers },
    {
      params: { paramObj },
      bank: {
        '/api/quandimore/Get_Account': () => {
          if (lose === 'all accounts')
            return { cursor1: [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'The accounts rest.' }] as never };
          const isLost = lose === 'Get_Account' && isFirst;
          isFirst = false;
          return isLost ? LOST : { cursor1: [{ ACCOUNT_NUMBER: '1011' }] as never };
        },
        '/api/quandimore/GetTranOTPRequest': new BankError('Wrong PIN.'),
        '/api/axisbbps/GetPGMerchantMaster': { data: [{ MARCHENT_MST_ID: 11 }] },
        '/api/quandimore/ReferenceNo': () =>
          lose === 'ReferenceNo' ? LOST : { msg: 'Success', result: `PG${addresses.length}` },
        '/api/axisbbps/checkPGResponce': ({ Reference_No }) => {
          checked.push(Reference_No);
          const code = codes.shift() ?? '01';
          return code instanceof Error ? code : { msg: 'Success', data: [{ RESPONSE_CODE: code }] };
        },
        '/apiMB/redBus/getRedBusHelp': { msg: 'Success', cursor1: [{ ...BOOKING, DESTINATION: 'Nashik' }] },
      },
    },
  );
  Object.assign(TestBed.inject(ApiService), {
    sendToServerForEncrypt: (_path: string, { incrdata }: { incrdata: object }) => {
      encrypted.push(incrdata);
      return lose === 'pgEncrypt' ? throwError(() => LOST) : of({ code: 1, msg: 'Success', data: ['x', 'y', 'z'] });
    },
  });
  return {
    ...shown,
    addresses,
    checked,
    encrypted,
    pay: () => shown.tap('PAY NOW'),
    pages: () => shown.opened.map(([name]) => name),
    bookings: () => shown.sent.filter(({ Method_Name }) => Method_Name === 'bookticket'),
    debits: () => shown.asked.filter(([path]) => path === '/api/quandimore/GetTranOTPRequest'),
    chooseAccount: (TPIN = '445566') => {
      shown.page['onPaymentMethodChange']('bank');
      shown.page['TPIN'].set(TPIN);
    },
  };
}

it.each<[string, string, Checks, unknown[], string[]]>([
  ['is closed', CLOSED, [], ['You have cancelled this transaction.'], ['PreviewTicketForPaymentPage']],
  ['sends the customer back', RETURNED, [], [], ['PreviewTicketForPaymentPage']],
  ['was not paid', RESULT, ['01'], [expect.stringContaining('tansaction has been failed')], ['HomeMainPage']],
  ['cannot be checked', RESULT, [LOST, LOST], [WARNED], []],
  ['was paid', RESULT, ['00'], [], TICKET_PAGES],
  ['was paid and closed before it said so', CLOSED, ['00'], [], TICKET_PAGES],
])('a gateway that %s', async (_case, address, checks, alerts, pages) => {
  const page = await summary(CHOICE, address, checks, BOOKED);
  await page.pay();
  expect([[...page.plainAlerts, ...page.alerts], page.pages()]).toEqual([alerts, pages]);
  expect(page.addresses).toEqual(['?11|y|z']);
  expect(page.encrypted).toMatchObject([
    {
      TRANSACTION_AMOUNT: '1200',
      ORDER_DETAILS: '1~98~MOBILE',
      PAYER_DETAILS: 'Asha~98~a@b.in',
      TRANSACTION_TIME: '030010',
    },
  ]);
});

it.each(['ReferenceNo', 'pgEncrypt'] as const)('a lost %s brings no warning: nothing has been paid', async (lose) => {
  const page = await summary(CHOICE, RESULT, [], {}, lose);
  await page.pay();
  expect([page.alerts, page.addresses]).toEqual([['No connection.'], []]);
});

describe('a card payment whose result was not read', () => {
  it.each<[string, object, string, Checks, (page: Awaited<ReturnType<typeof summary>>) => void]>([
    ['a closed gateway', CHOICE, CLOSED, ['01', '00'], () => undefined],
    ['a returned gateway, with the account chosen', CHOICE, RETURNED, [LOST, '00'], (page) => page.chooseAccount()],
    ['a lost check, when the hold has lapsed', BOOKING, RESULT, [LOST, LOST, '00'], () => later(600)],
    ['a closed gateway and a new search', CHOICE, CLOSED, ['01', '00'], (page) => page.state.clearFromHomeTab()],
  ])('becomes the ticket after %s', async (_case, paramObj, address, checks, meanwhile) => {
    const page = await summary(paramObj, address, checks, BOOKED);
    await page.pay();
    meanwhile(page);
    await page.pay();
    expect([page.addresses.length, page.debits(), page.checked.at(-1)]).toEqual([1, [], 'PG0']);
    const BlockKey = paramObj === CHOICE ? '1' : '7';
    expect(page.bookings()).toMatchObject([{ BlockKey, TransRefId: 'PG0', KAVUREFNO: 'PG0', RRN: '' }]);
    expect(page.pages().slice(-2)).toEqual(TICKET_PAGES);
  });

  it.each<[string, string, Checks, string[]]>([
    ['closed, and not paid', CLOSED, ['01'], [MAYBE_PAID.toString(), 'Wrong PIN.']],
    ['closed, and the check is lost', CLOSED, [LOST, LOST, LOST], [MAYBE_PAID.toString(), 'Wrong PIN.']],
    ['unknown, and then not paid', RESULT, [LOST, LOST, '01'], ['Wrong PIN.', 'Wrong PIN.']],
  ])('%s: the account pays when that is safe, or after one warning', async (_case, address, checks, alerts) => {
    const page = await summary(CHOICE, address, checks);
    await page.pay();
    page.chooseAccount();
    page.alerts.length = 0;
    await page.pay();
    await page.pay();
    expect([page.alerts, page.bookings()]).toEqual([alerts, []]);
    expect(page.debits()).toHaveLength(alerts.filter((text) => text === 'Wrong PIN.').length);
  });

  it('is looked up by the reference of the latest visit', async () => {
    const page = await summary(CHOICE, CLOSED, ['01', '01', '01', '01', '00'], BOOKED);
    for (let taps = 0; taps < 4; taps++) await page.pay();
    expect(page.checked).toEqual(['PG0', 'PG0', 'PG0', 'PG1', 'PG1']);
    expect(page.bookings()).toMatchObject([{ TransRefId: 'PG1' }]);
  });

  it('is not forgotten over a later visit while its charge may be under way', async () => {
    const page = await summary(CHOICE, CLOSED, ['01', '01', '01', '01', '01', '00'], BOOKED);
    for (let taps = 0; taps < 4; taps++) await page.pay();
    expect([page.checked, page.addresses.length]).toEqual([['PG0', 'PG0', 'PG0', 'PG1', 'PG1', 'PG0'], 2]);
    expect(page.bookings()).toMatchObject([{ TransRefId: 'PG0' }]);
  });

  it('keeps its lapsed hold among the bookings until the bank says that it was not paid', async () => {
    const page = await summary(BOOKING, CLOSED);
    const isListed = async () => {
      const list = TestBed.createComponent(MyBookingPage);
      list.componentInstance.ionViewWillEnter();
      await page.settled();
      return list.nativeElement.textContent.includes('Nashik');
    };
    await page.pay();
    later(600);
    expect(await isListed()).toBe(true);
    await page.pay();
    expect([page.plainAlerts.at(-1), await isListed()]).toEqual([EXPIRED, false]);
  });
});

it('books anew for a choice whose ticket came without an answer, and was cancelled', async () => {
  const page = await summary(CHOICE, RESULT, ['00'], { bookticket: LOST, cancelticket: { refundAmount: '1080' } });
  await page.pay();
  const { componentRef, componentInstance } = TestBed.createComponent(CancelBookedTicketPage);
  componentRef.setInput('data', { TRAVEL_TRAN_PRE_ID: '1', passDetails: [{ SEAT_NUMBER: 'L4' }] });
  await componentInstance['btnCancelTicket']();
  await page.pay();
  expect([page.addresses.length, page.bookings().length]).toEqual([2, 1]);
});

it('pays the same hold for the same choice, and holds anew for another choice, search or user', async () => {
  const choice = { ...CHOICE };
  const page = await summary(choice, RETURNED, [], { blockTicket: ['1', '2', '3', '4'].map(held) });
  await page.pay();
  await page.pay();
  choice.seatName = 'L5';
  await page.pay();
  page.state.clearFromHomeTab();
  await page.pay();
  page.session.loginInfo.INET_USER_ID = 'Z'; // another user of this phone
  await page.pay();
  expect(page.encrypted).toMatchObject(['1', '1', '2', '3', '4'].map((id) => ({ ORDER_DETAILS: `${id}~98~MOBILE` })));
});

it.each([
  ['', 'Enter TPIN.'],
  ['4455', 'Enter Valid 6 digit TPIN.'],
])('with the PIN "%s" no seat is held and no PIN is checked', async (TPIN, message) => {
  const page = await summary(CHOICE, CLOSED);
  page.chooseAccount(TPIN);
  await page.pay();
  expect([page.alerts, page.sent, page.debits()]).toEqual([[message], [], []]);
});

it('debits the account although it could not be read at first', async () => {
  const page = await summary(CHOICE, CLOSED, [], {}, 'Get_Account');
  page.chooseAccount();
  await page.pay();
  expect(page.debits()).toMatchObject([[expect.anything(), { Account_No: '1011' }]]);
});

it('debits nothing while the bank refuses to name the account', async () => {
  const page = await summary(CHOICE, CLOSED, [], {}, 'all accounts');
  page.chooseAccount();
  await page.pay();
  expect([page.debits(), page.alerts]).toEqual([[], ['The accounts rest.', 'The accounts rest.']]);
});

describe('seats that are held for the customer himself', () => {
  const SEAT_LOST = { status: '01', response: 'Error: Seat is no longer available.' };
  const HELD =
    'Seat no. L4 is held for you until 3:05 PM, with the details that you entered first. You can pay for it under My Booking.';
  const MAYBE_HELD = 'Your seats may be held for you. Look under My Booking, where you can pay for them.';

  it.each([
    ['a corrected name', held('1'), { name: 'Asha K' }, [HELD]],
    ['a seat more', held('1'), { seatName: 'L5~L4' }, [HELD]],
    ['a lost answer', LOST, {}, [`No connection. ${MAYBE_HELD}`, MAYBE_HELD]],
    ['another seat', held('1'), { seatName: 'L5' }, [SEAT_LOST.response]],
    ['another trip', held('1'), { TripId: 'T2' }, [SEAT_LOST.response]],
  ])('are named after %s', async (_case, first, change, messages) => {
    const choice = { ...CHOICE };
    const page = await summary(choice, RETURNED, [], { blockTicket: [first, SEAT_LOST] });
    const back = vi.fn(async () => true);
    Object.assign(page.page['nav'], { popTo: back });
    await page.pay();
    Object.assign(choice, change);
    await page.pay();
    expect(page.plainAlerts).toEqual(messages);
    expect(back, 'his entries stay').toHaveBeenCalledTimes(messages[0] === SEAT_LOST.response ? 1 : 0);
  });
});

it.each([
  ['a new hold', CHOICE, 300],
  ['a repayment', BOOKING, 290],
])('takes no money for %s that has lapsed', async (_case, paramObj, seconds) => {
  const page = await summary(paramObj, RETURNED);
  await page.pay();
  later(seconds);
  await page.pay();
  expect([page.addresses.length, page.plainAlerts, page.pages().at(-1)]).toEqual([1, [EXPIRED], 'HomeMainPage']);
});

it.each([
  ['no answer', LOST],
  ['an answer that says nothing', {}],
])('after %s it only asks for the ticket again, however old the hold', async (_case, first) => {
  const page = await summary(BOOKING, RESULT, ['00'], { bookticket: [first, { status: 'BOOKED' }] });
  await page.pay();
  expect([page.alerts, page.pages()]).toEqual([
    [expect.stringMatching(/\. The amount has been debited, but .* You will not be charged again\.$/)],
    [],
  ]);
  expect(await TestBed.inject(Hold).beforeInterruption()).toBe(page.alerts[0]);
  later(600);
  page.state.clearFromHomeTab();
  await page.pay();
  expect(page.addresses).toHaveLength(1);
  expect(page.sent[0]).toMatchObject({
    BlockKey: '7',
    TotalAmount: '550.50',
    TransRefId: 'PG0',
    KAVUREFNO: 'PG0',
    RRN: '',
    Status: 'Y',
  });
  expect(page.sent[1]).toEqual(page.sent[0]);
  expect(page.pages()).toContain('PreviewConfirmTicketPage');
});

it('a booking that is answered after the page was released is shown by PAY NOW, and not paid again', async () => {
  let answer!: (reply: object) => void;
  const bookticket = [new Promise((resolve) => (answer = resolve)), BOOKED.bookticket];
  const page = await summary(CHOICE, RESULT, ['00', '00'], { bookticket });
  vi.useFakeTimers({ now: NOW });
  void page.page['btnPayNow']();
  await vi.advanceTimersByTimeAsync(120_000);
  answer(BOOKED.bookticket);
  await vi.advanceTimersByTimeAsync(1000);
  expect(page.alerts).toEqual([
    expect.stringContaining('Tap PAY NOW'),
    'Your payment at 3:00 PM: Ticket has been booked succesfully.',
  ]);
  await page.page['btnPayNow']();
  expect([page.addresses.length, page.pages()]).toEqual([1, TICKET_PAGES]);
});

it.each([
  ['after PAY NOW was refused because of it', { status: 'FAILED' }, BOOKED.bookticket],
  ['while PAY NOW waits', new Promise(() => {}), BOOKED.bookticket],
])('a booking that is answered %s is shown once', async (_, second, first) => {
  let answer!: (reply: object) => void;
  const bookticket = [new Promise((resolve) => (answer = resolve)), second];
  const page = await summary(CHOICE, RESULT, ['00', '00'], { bookticket });
  vi.useFakeTimers({ now: NOW });
  void page.page['btnPayNow']();
  await vi.advanceTimersByTimeAsync(120_000);
  void page.page['btnPayNow']();
  await vi.advanceTimersByTimeAsync(1000);
  answer(first);
  await vi.advanceTimersByTimeAsync(1000);
  expect([page.pages(), page.alerts]).toEqual([TICKET_PAGES, [expect.stringContaining('Tap PAY NOW')]]);
});

it('after a restart the same user finds the ticket that he has paid for, and the phone names no passenger', async () => {
  const details = { address: 'Laxmi Road', name: 'Asha', idNumber: '729400100101' };
  const request = { ...CHOICE, ...details, TripId: 'T1' };
  const page = await summary(request, RESULT, ['00'], { bookticket: LOST });
  await page.pay();
  expect(Object.entries(localStorage).join()).not.toMatch(/Laxmi|Asha|7294|a@b|98/);

  for (const [INET_USER_ID, cards] of [
    ['Z', 1],
    [undefined, 0],
  ] as const) {
    TestBed.resetTestingModule();
    const restarted = await summary({ ...request, name: 'typed anew' }, CLOSED, [], {
      ...BOOKED,
      blockTicket: held('9'),
    });
    restarted.session.loginInfo.INET_USER_ID = INET_USER_ID!;
    await restarted.pay();
    expect([restarted.addresses.length, restarted.bookings().length]).toEqual([cards, 1 - cards]);
  }
});

it('the same choice after a refused booking is a new one', async () => {
  const page = await summary(CHOICE, RESULT, ['00', '00'], { bookticket: { status: 'FAILED' } });
  await page.pay();
  await page.pay();
  expect(page.bookings()).toMatchObject([{ BlockKey: '1' }, { BlockKey: '2' }]);
});

it('says that the money is gone when the booking is refused', async () => {
  const page = await summary(CHOICE, RESULT, ['00'], { bookticket: { status: 'FAILED', response: 'No seat.' } });
  await page.pay();
  expect(page.plainAlerts).toEqual([
    'No seat. The amount has been debited. Please contact the bank with reference PG0.',
  ]);
  expect(page.pages()).toEqual(['HomeMainPage']);
});

it.each([new BankError('Not now.'), { status: '01', response: 'Not now.' }])(
  'stays when the hold ends in %o',
  async (blockTicket) => {
    const page = await summary(CHOICE, RESULT, ['00'], { blockTicket });
    await page.pay();
    expect([page.plainAlerts, page.addresses, page.pages()]).toEqual([['Not now.'], [], []]);
  },
);

it.each([
  ['03-05-2024', '15:00:00', 290], // March, not May
  ['2024-03-05', '02:55:11 PM', 1],
  ['03-05-2024', '14:55:10', 0],
  ['03-05-2024', '15:00:10', 0],
  ['03-05-2024', '15:01:50', 200],
  ['03-05-2024', undefined, 0],
])('a hold of %s %s has %i seconds left', (date, time, left) => {
  expect(checkTicketTimeOut(date, time, 300)).toBe(left);
});
