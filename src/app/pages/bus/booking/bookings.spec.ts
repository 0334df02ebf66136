import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { RedBusHelpRequest, TravelBookingRow } from '#contract';
import { writeDate } from '../../../core/format/dates';
import { Navigation } from '../../../core/navigation/navigation';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { REFUSING } from '../../../core/testing/show-page';
import { inFront } from '../../../core/testing/otp-and-pin';
import { HomeObjProvider } from '../home-obj.provider';
import { showBusPage } from '../testing';
import { configureListData, TravelBookingGroup } from './booking-list';
import { CancelBookedTicketPage } from './cancel-booked-ticket.page';
import { configureMergeCancelChargFare } from './cancel-charges';
import { ConfirmTicketDetailsPage } from './confirm-ticket-details.page';
import { createPdf } from './e-ticket';
import { MyBookingPage } from './my-booking.page';
import { MyCancellationPage } from './my-cancellation.page';
import { MyPreviousBookingPage } from './my-previous-booking.page';
import { MyVisitPage } from './my-visit.page';
import { PreviewConfirmTicketPage } from './preview-confirm-ticket.page';
import { PreviousTicketDetailsPage } from './previous-ticket-details.page';
import { configureTicketDetails } from './ticket';

const row = (id: string, seat: number, own: TravelBookingRow = {}): TravelBookingRow => ({
  TRAVEL_TRAN_PRE_ID: id,
  PNR_NUMBER: `PNR-${id}`,
  SEAT_NUMBER: String(seat),
  SOURCE: 'Pune',
  DESTINATION: id,
  DATE_OF_JOURNEY: '2024-03-07T21:30:00',
  ...own,
});
const seats = (id: string, from: number, to: number, own?: TravelBookingRow) =>
  Array.from({ length: to - from + 1 }, (_, at) => row(id, from + at, own));
function bookedAgo(seconds: number): TravelBookingRow {
  const moment = new Date(Date.now() - seconds * 1000);
  return { BOOKING_DATE: writeDate(moment, 'MM-dd-yyyy'), BOOKING_TIME: writeDate(moment, 'HH:mm:ss') };
}

/** What the service answers: rows, a message in their place, or nothing. */
type Answer = TravelBookingRow[] | string | Error;

async function listed<P extends object>(page: Type<P>, ...replies: (Answer | Promise<Answer>)[]) {
  inFront();
  const keywords: string[] = [];
  const list = async ({ Keyword }: RedBusHelpRequest) => {
    const reply = await replies[keywords.push(Keyword) - 1];
    if (reply instanceof Error) return reply;
    const msg = keywords.length === 1 ? 'Success' : undefined; // a list may come without a word
    return typeof reply === 'string' ? { msg: reply } : { msg, cursor1: reply };
  };
  const shown = await showBusPage(page, {}, { bank: { '/apiMB/redBus/getRedBusHelp': list } });
  const nav = TestBed.inject(Navigation);
  Object.assign(nav, { application: nav });
  const enter = () => {
    (shown.page as { ionViewWillEnter?(): void }).ionViewWillEnter?.();
    return shown.settled();
  };
  await enter();
  return { ...shown, keywords, enter };
}

describe('the lists', () => {
  it('join only rows that follow one another, but into every booking with their key', () => {
    const groups = configureListData([row('A', 1), row('B', 2), row('A', 3), row('A', 4)], 'PNR_NUMBER');
    expect(groups.map(({ passDetails }) => passDetails.map((one) => one.SEAT_NUMBER).join())).toEqual([
      '1,4',
      '2',
      '3,4',
    ]);
  });

  it('drop lapsed holds, count them all the same, and never call a paid ticket expired', async () => {
    const unpaid = (id: string, age: number) => row(id, 1, { PNR_NUMBER: null, ...bookedAgo(age) });
    const first = [unpaid('lapsed', 301), unpaid('held', 100), row('A', 1, bookedAgo(9000)), row('B', 1)];
    const { read, tap, keywords, element } = await listed(MyBookingPage, first, [row('B', 2), row('C', 1)], []);
    await tap('MORE');
    await tap('MORE');
    expect(keywords).toEqual(['BookInfo|1', 'BookInfo|4', 'BookInfo|6']);
    expect(element.querySelectorAll('booking-card')).toHaveLength(4);
    expect(read()).not.toMatch(/lapsed|expired/);
    expect(read()).toContain('Booking Date - 07 March 2024');
  });

  it.each([
    ['two tickets', [...seats('A', 1, 6), ...seats('B', 1, 4)]],
    ['lapsed holds', seats('A', 1, 10, { PNR_NUMBER: null, ...bookedAgo(301) })],
  ])('reach a ticket behind a reply that is full of %s', async (_, first) => {
    const { read, tap } = await listed(MyBookingPage, first, [row('C', 1)]);
    expect(read()).not.toContain('No current booking');
    await tap('MORE');
    expect(read()).toContain('PNR-C');
  });

  it.each([MyBookingPage, MyPreviousBookingPage, MyCancellationPage, MyVisitPage])(
    'say why they stay empty: %o',
    async (page) => {
      const { plainAlerts, enter } = await listed<object>(page, new BankError('Service unavailable', false), []);
      expect(plainAlerts).toEqual(['Service unavailable']);
      await enter();
      expect(plainAlerts).toHaveLength(1);
    },
  );

  it('are empty, without an alert, when the service refuses because there is no record', async () => {
    const { plainAlerts, read } = await listed(MyBookingPage, new BankError('No Record Found'));
    expect([plainAlerts, read()]).toEqual([[], expect.stringContaining('No current booking')]);
  });

  it('take a lone row with an error code for a refusal, not for a booking', async () => {
    const { plainAlerts, element } = await listed(MyBookingPage, REFUSING.cursor1);
    expect([plainAlerts, element.querySelector('booking-card')]).toEqual([['Core system down'], null]);
  });

  describe.each<[string, Type<object>, string]>([
    ['current bookings', MyBookingPage, 'View Ticket Details'],
    ['previous bookings', MyPreviousBookingPage, '07 March 2024'],
    ['cancellations', MyCancellationPage, 'View Details'],
  ])('open a booking with all its passengers, among the %s', (_, page, link) => {
    const full = [...seats('A', 1, 6, { DATE_OF_JOURNEY: '2024-03-01' }), ...seats('B', 1, 4)];

    it.each<[string, Answer, number[], string[]]>([
      ['the rest of it', [...seats('B', 5, 6), row('C', 1)], [6], []],
      ['nothing', [], [4], []],
      ['the same rows again', full, [4], []],
      ['a word that there is no more', 'No Record Found', [4], []],
      ['a refusal', 'Down for maintenance', [], ['1 Down for maintenance']],
      ['a failure', new BankError('No connection.', false), [], ['No connection.']],
    ])('when %s follows a full reply', async (_, next, passengers, messages) => {
      const { element, settled, opened, alerts, plainAlerts, keywords } = await listed(page, full, next);
      [...element.querySelectorAll('button')].findLast((button) => button.textContent.trim() === link)!.click();
      await settled();
      const handedOn = opened.map(([, params]) => (params as { data: TravelBookingGroup }).data.passDetails.length);
      expect([handedOn, [...alerts, ...plainAlerts], keywords.length]).toEqual([passengers, messages, 2]);
    });

    it('unless the customer has moved on to another tab meanwhile', async () => {
      let answer!: (rows: TravelBookingRow[]) => void;
      const { element, settled, opened } = await listed(page, full, new Promise((resolve) => (answer = resolve)));
      [...element.querySelectorAll('button')].findLast((button) => button.textContent.trim() === link)!.click();
      inFront().mockReturnValue(false);
      answer([]);
      await settled();
      expect(opened).toEqual([]);
    });
  });

  it('drop the reply to an earlier load', async () => {
    let answer!: (rows: TravelBookingRow[]) => void;
    const { read, enter, settled } = await listed(MyBookingPage, new Promise((resolve) => (answer = resolve)), []);
    await enter();
    answer([row('stale', 1)]);
    await settled();
    expect(read()).toContain('No current booking as for now!');
  });

  it('do not double a lone passenger, and hand a previous booking on day first', async () => {
    const lone = [row('A', 1, { BOOKING_DATE: '2024-03-05T15:00:00', BOOKING_TIME: '15:00:00' })];
    const { tap, opened } = await listed(MyPreviousBookingPage, lone, lone);
    await tap('MORE');
    await tap('07 March 2024');
    expect(opened).toMatchObject([
      ['PreviousTicketDetailsPage', { data: { BOOKING_DATE: '05-03-2024  03:00:00 PM', passDetails: [{}] } }],
    ]);
  });

  it('sort visits by their day, unreadable ones last', async () => {
    const on = (to: string, DATE_OF_JOURNEY: string) => row(to, 1, { DATE_OF_JOURNEY });
    const { read } = await listed(MyVisitPage, [
      on('C', 'soon'),
      on('B', '2023-01-02'),
      row('X', 1, { SOURCE: null }),
      on('A', '2024-01-02'),
    ]);
    expect(read()).toMatch(/Travel Name 02-01-2024 Pune-A 02-01-2023 Pune-B soon Pune-C$/);
  });
});

describe('a booking', () => {
  const groupOf = (...rows: TravelBookingRow[]) => configureListData(rows, 'TRAVEL_TRAN_PRE_ID')[0];
  afterEach(() => vi.useRealTimers());

  it.each([
    ['true', 'P', true, /Download Cancel Ticket$/],
    [undefined, 'P', true, /Download$/],
    ['false', null, true, /Pay Now 03:(20|19)$/],
    ['false', null, false, /Download$/],
    ['perhaps', 'P', true, /Seat No : 1$/],
  ])('that is cancellable: %s, with PNR %s, current: %s', async (cancellable, PNR_NUMBER, isFromViewDetail, footer) => {
    const params = { data: groupOf(row('A', 1, { PNR_NUMBER, ...bookedAgo(100) })), isFromViewDetail };
    expect(
      (await showBusPage(PreviousTicketDetailsPage, { cancellationdata: { cancellable } }, { params })).read(),
    ).toMatch(footer);
  });

  it.each([
    ['true', [['CancelBookedTicketPage', expect.anything()]], []],
    ['false', [], ['This ticket is not cancellable.']],
  ])('asks again for a lost status: %s', async (cancellable, opened, alerts) => {
    const params = { data: groupOf(row('A', 1)), isFromViewDetail: true };
    const cancellationdata = [new BankError('Down'), { cancellable }];
    const page = await showBusPage(PreviousTicketDetailsPage, { cancellationdata }, { params });
    await page.tap('Cancel Ticket');
    expect([page.opened, page.plainAlerts]).toEqual([opened, alerts]);
  });

  it.each([
    [null, ['Ticket Expired, please book another ticket.']],
    ['P', []],
  ])('with PNR %s says %j when its five minutes are over', async (PNR_NUMBER, alerts) => {
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const params = { data: groupOf(row('A', 1, { PNR_NUMBER, ...bookedAgo(100) })), isFromViewDetail: true };
    const { plainAlerts, page, element } = await showBusPage(PreviousTicketDetailsPage, {}, { params });
    page['nav'].page = element;
    vi.advanceTimersByTime(201_000);
    expect(plainAlerts).toEqual(alerts);
  });

  it.each([
    [
      { refundAmount: '450', response: 'Done' },
      [],
      ['Your seat no. 2 has been cancelled successfully with refund Amount Rs.450'],
    ],
    [{}, [MAYBE_DONE.toString()], []],
    [{ msg: 'Request processed.' }, [MAYBE_DONE.toString()], []],
    [
      { refundAmount: 0, msg: 'No refund.', response: 'Cancelled without refund.' },
      [],
      ['Your seat no. 2 has been cancelled successfully with refund Amount Rs.0'],
    ],
    [{ response: 'Too late.' }, ['Too late.'], []],
    [new BankError('Refused.'), ['Refused.'], []],
    [new BankError('No connection.', false), [`No connection. ${MAYBE_DONE}`], []],
  ])('whose cancellation ends in %o', async (cancelticket, refusals, successes) => {
    const params = { data: groupOf(row('A', 1, { PARTCIALLYCANCELLATIONALLOWED: 'true' }), row('A', 2)) };
    const page = await showBusPage(
      CancelBookedTicketPage,
      { cancellationdata: { cancellable: 'true' }, cancelticket },
      { params },
    );
    for (const words of ['Select All', 'Seat 1', 'CANCEL TICKET']) await page.tap(words);
    expect(page.sent.at(-1)).toMatchObject({ seatsToCancel: '2', seats: { cancellable: 'true' } });
    expect([page.plainAlerts, page.alerts]).toEqual([refusals, successes]);
    expect(page.opened).toEqual(successes.map(() => ['MyBookingPage']));
    expect(page.session.debitCount, 'a refund makes the balance outdated').toBe(refusals[0] === 'Refused.' ? 0 : 1);
  });
});

describe('a new ticket', () => {
  it('has its total with paise on the screen, and short in the document', async () => {
    const data = {
      code: 1,
      msg: '',
      inventoryItems: ['500.00', '525.50', '525.50'].map((fare) => ({ fare, seatName: '1' })),
    };
    const { read, tap, plainAlerts, alerts } = await showBusPage(
      ConfirmTicketDetailsPage,
      { cancellationdata: [new BankError('Down'), new BankError('Down'), {}] },
      { params: { data } },
    );
    expect(read()).toContain('Total Amount ₹1,551.00');
    expect(JSON.stringify(createPdf(configureTicketDetails(data)))).toContain('"₹1551"');
    for (let taps = 0; taps < 3; taps++) await tap('Cancellation Policy');
    expect([alerts, plainAlerts]).toEqual([['Down'], ['No policy', 'No policy']]);
  });

  it('offers the way back between its own two cities', async () => {
    const data = { code: 1, msg: '', sourceCity: 'Nashik', destinationCity: 'Mumbai' };
    const state = Object.assign(new HomeObjProvider(), { sourceCityID: '7' });
    const { read } = await showBusPage(PreviewConfirmTicketPage, {}, { params: { data }, state });
    expect(read()).toContain('Book Return Ticket Nashik Mumbai Book Return');
  });

  it('offers no way back for a route that was not searched: the search would be empty', async () => {
    const { read } = await showBusPage(PreviewConfirmTicketPage, {}, { params: { data: { code: 1, msg: '' } } });
    expect(read()).not.toContain('Book Return');
  });

  const amounts = (...seats: string[]) => ({ entry: seats.map((key) => ({ key, value: '9' })) });
  it.each([
    [
      { cancellationCharges: { entry: { key: 'L4', value: '1' } }, fares: { entry: { key: 'L4', value: '9' } } },
      ['L4 1 9'],
    ],
    [{ cancellationCharges: amounts('L4', 'L5'), fares: amounts('L5') }, ['L5 9 9']],
    [{ cancellationCharges: amounts('L4', 'L5') }, ['L4 9 ', 'L5 9 ']],
  ])('pairs charges and fares: %j', (reply, rows) => {
    expect(
      configureMergeCancelChargFare({ code: 1, msg: '', ...reply }).map((one) => Object.values(one).join(' ')),
    ).toEqual(rows);
  });
});
