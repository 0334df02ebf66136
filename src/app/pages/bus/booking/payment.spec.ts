import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { Gateway, GatewayOutcome, GatewayPayment } from '../../../controls/gateway/gateway';
import { Settlement } from '../../../controls/debit/settlement';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { BankError } from '../../../core/server/bank-error';
import { showBusPage, tripWith } from '../testing';
import { checkTicketTimeOut } from './hold-window';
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
afterEach(() => vi.useRealTimers());
const later = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);

/** The page in front of a gateway that ends in this way. */
async function summary(
  paramObj: object,
  ended: GatewayOutcome['ended'],
  answers: Parameters<typeof showBusPage>[1] = {},
) {
  const addresses: string[] = [];
  const encrypted: object[] = [];
  const gateway = {
    referenceNo: async () => `PG${addresses.length}`,
    pay: async (page: CallingPage, { address, plan }: GatewayPayment<unknown>) => {
      addresses.push(address);
      return {
        ended,
        text: 'Not known',
        ending: ended === 'settled' && (await TestBed.inject(Settlement).run(page, plan)),
      };
    },
  };
  const shown = await showBusPage(
    PaymentModeSelectionPage,
    { blockTicket: [held('1'), held('2')], ...answers },
    {
      params: { paramObj },
      providers: [{ provide: Gateway, useValue: gateway }],
      bank: {
        '/api/quandimore/Get_Account': { cursor1: [] },
        '/api/axisbbps/GetPGMerchantMaster': { data: [{ MARCHENT_MST_ID: 11 }] },
      },
    },
  );
  Object.assign(TestBed.inject(ApiService), {
    sendToServerForEncrypt: (_path: string, { incrdata }: { incrdata: object }) => {
      encrypted.push(incrdata);
      return of({ code: 1, msg: 'Success', data: ['x', 'y', 'z'] });
    },
  });
  return {
    ...shown,
    addresses,
    encrypted,
    pay: () => shown.tap('PAY NOW'),
    pages: () => shown.opened.map(([name]) => name),
  };
}

it.each([
  ['closed', ['You have cancelled this transaction.'], ['PreviewTicketForPaymentPage']],
  ['returned', [], ['PreviewTicketForPaymentPage']],
  ['unpaid', [expect.stringContaining('tansaction has been failed')], ['HomeMainPage']],
  ['unknown', [], []],
  ['settled', [], ['TicketBookedPopupPage', 'PreviewConfirmTicketPage']],
] as const)('a gateway that ends %s', async (ended, alerts, pages) => {
  const page = await summary(CHOICE, ended, { bookticket: { status: 'BOOKED' } });
  await page.pay();
  expect([page.plainAlerts, page.pages()]).toEqual([alerts, pages]);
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

it('pays the same hold for the same choice, and holds anew for another or after a new search', async () => {
  const choice = { ...CHOICE };
  const page = await summary(choice, 'returned', { blockTicket: [held('1'), held('2'), held('3')] });
  await page.pay();
  await page.pay();
  choice.seatName = 'L5';
  await page.pay();
  page.state.clearFromHomeTab();
  await page.pay();
  expect(page.encrypted).toMatchObject(['1', '1', '2', '3'].map((id) => ({ ORDER_DETAILS: `${id}~98~MOBILE` })));
});

it.each([
  ['a new hold', CHOICE, 300],
  ['a repayment', BOOKING, 290],
])('takes no money for %s that has lapsed', async (_case, paramObj, seconds) => {
  const page = await summary(paramObj, 'returned');
  await page.pay();
  later(seconds);
  await page.pay();
  expect([page.addresses.length, page.plainAlerts, page.pages().at(-1)]).toEqual([1, [EXPIRED], 'HomeMainPage']);
});

it.each([
  ['no answer', new BankError('No connection.', false)],
  ['an answer that says nothing', {}],
])('after %s it only asks for the ticket again, however old the hold', async (_case, first) => {
  const page = await summary(BOOKING, 'settled', { bookticket: [first, { status: 'BOOKED' }] });
  await page.pay();
  expect([page.alerts, page.pages()]).toEqual([[expect.stringContaining('may have been made')], []]);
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

it('says that the money is gone when the booking is refused', async () => {
  const page = await summary(CHOICE, 'settled', { bookticket: { status: 'FAILED', response: 'No seat.' } });
  await page.pay();
  expect(page.plainAlerts).toEqual([
    'No seat. The amount has been debited. Please contact the bank with reference PG0.',
  ]);
  expect(page.pages()).toEqual(['HomeMainPage']);
});

it.each([new BankError('Not now.'), { status: '01', response: 'Not now.' }])(
  'stays when the hold ends in %o',
  async (blockTicket) => {
    const page = await summary(CHOICE, 'settled', { blockTicket });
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
