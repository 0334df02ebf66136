import { TestBed } from '@angular/core/testing';
import { Navigation } from '../../../core/navigation/navigation';
import { BankError } from '../../../core/server/bank-error';
import { TravelObj } from '../../../core/travel/travel-obj';
import { TripSeatRecord } from '../records';
import { seatWith, showBusPage, tripWith } from '../testing';
import { BusDetailsPage } from './bus-details.page';
import { canBeHad, Deck, lookOf, seperateLowerUpperArray } from './decks';
import { UpdatedFaresPage } from './updated-fares.page';

const at = (name: string, column: number, row: number, own: Partial<TripSeatRecord> = {}) =>
  seatWith(name, { column: String(column), row: String(row), ...own });
const drawn = (deck?: Deck) =>
  deck?.lines
    .map((line) => line.map((cell) => (cell === 'empty' ? '.' : cell === 'covered' ? '-' : cell.name)).join(''))
    .join('/');
const UPPER = { zIndex: '1' };

it.each([
  ['lines from 0 get one more', [at('a', 0, 0), at('b', 1, 2)], '..a/b../...', undefined],
  ['lines from 1 get none', [at('a', 1, 1), at('b', 2, 2)], '.../.a./b..', undefined],
  ['a berth covers the seat behind it', [at('a', 0, 0, { length: '2' }), at('b', 1, 0)], 'a/-/.', undefined],
  [
    'a berth across covers only a gap',
    [at('a', 0, 0, { width: '2' }), at('b', 1, 0, { width: '2' }), at('c', 1, 1)],
    '-a/cb/..',
    undefined,
  ],
  [
    'the upper deck has the bounds of the lower',
    [at('a', 0, 0), at('u', 1, 0, UPPER), at('v', 5, 0, UPPER)],
    'a/.',
    './u',
  ],
  ['or its own, when it is alone', [at('u', 0, 1, UPPER)], undefined, 'u./..'],
])('%s', (_case, seats, lower, upper) => {
  const decks = seperateLowerUpperArray(seats, new TravelObj());
  expect([drawn(decks.lower), drawn(decks.upper)]).toEqual([lower, upper]);
});

it('draws a seat outside the chosen fare as taken, whoever it is for', () => {
  const seat = seatWith('1', { fareFilter: false, ladiesSeat: 'true' });
  expect([canBeHad(seat), lookOf(seat, false).picture]).toEqual([false, 'assets/travel-app/icon/booked_seat.svg']);
});

it('sums the chosen seats in their order, and takes six at most', async () => {
  const seats = [1, 2, 3, 4, 5, 6, 9].map((number) =>
    at(String(number), number, 0, { fare: number === 9 ? '700.50' : '650.00' }),
  );
  const params = { pushBusObj: tripWith({ maxSeatsPerTicket: '10' }) };
  const { tap, read, state, plainAlerts } = await showBusPage(
    BusDetailsPage,
    { GetTripdetails: { seats } },
    { params },
  );
  for (const seat of [5, 2, 9]) await tap(`Seat ${seat}, available`);
  expect(read()).toContain('5,2,9 Book Now ₹ 2000.50');
  await tap('Seat 2, selected');
  await tap('Book Now ₹ 1350.50');
  expect(state).toMatchObject({ selectedSeatArray: [{ name: '5' }, { name: '9' }] });
  for (const seat of [1, 2, 3, 4, 6]) await tap(`Seat ${seat}, available`);
  expect(plainAlerts).toEqual(['You can book maximum 10 only.']);
  expect(read()).toContain('5,9,1,2,3,4 Book');
});

it.each([
  [new BankError('Service down.'), 'Service down.'],
  [{}, 'Something went wrong..Please try again.'],
  [{ seats: [], message: 'The bus is full.' }, 'The bus is full.'],
])('leaves a seat map that could not be read, and says why: %o', async (GetTripdetails, reason) => {
  const params = { pushBusObj: tripWith() };
  const { plainAlerts, opened } = await showBusPage(BusDetailsPage, { GetTripdetails }, { params });
  expect([plainAlerts, opened]).toEqual([[reason], [['back']]]);
});

it('goes back once when the customer does so just as a reply without seats comes', async () => {
  let answer!: (reply: object) => void;
  const GetTripdetails = new Promise((resolve) => (answer = resolve));
  const params = { pushBusObj: tripWith() };
  const page = await showBusPage(BusDetailsPage, { GetTripdetails }, { params });
  // His own move has begun, and ends while the reply is read.
  TestBed.inject(Navigation).canGoBack = async () => {
    page.leave();
    return true;
  };
  answer({});
  await page.settled();
  expect([page.plainAlerts, page.opened]).toEqual([[], []]);
});

it('adds up the parts of a fare that are numbers', async () => {
  const { read } = await showBusPage(
    UpdatedFaresPage,
    {},
    { params: { pushData: { code: 1, base: 500, tax: '25.5', toll: 'free' } } },
  );
  expect(read()).toBe('Fare Details base : ₹500.00 tax : ₹25.50 toll : free TOTAL COST : ₹525.50');
});
