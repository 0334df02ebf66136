import { platform } from '../../../device/platform';
import { HomeObjProvider } from '../home-obj.provider';
import { showBusPage, tripWith } from '../testing';
import { AllCityListPage } from './all-city-list.page';
import { BOARDING_POINTS, BUS_OPERATORS, Checklist } from './checklist';
import { SelectCityScreenPage } from './select-city-screen.page';
import { TravelDatabase } from './travel-database';
import { configureMainArray } from './travel-date-screen.page';
import { _applySorting, containing, filtered, mainListsOf } from './trips';

const point = (bpId: string) => ({ bpId, bpName: bpId, time: '60' });
const trips = () => [
  tripWith({ id: 'a', travels: 'one', AC: 'true', fareDetails: { totalFare: '900' }, boardingTimes: point('p') }),
  tripWith({
    id: 'b',
    travels: 'two',
    AC: 'true',
    fareDetails: [{ totalFare: '1000' }],
    duration: '12:45 hrs',
    departureTime: '15',
  }),
  tripWith({
    id: 'c',
    travels: 'two',
    AC: 'false',
    fareDetails: { totalFare: '900' },
    duration: '5:30 hrs',
    boardingTimes: [point('p'), point('q')],
  }),
];
const ids = (list: { id: string }[]) => list.map(({ id }) => id).join('');
const chosen = (choices: object) => Object.assign(new HomeObjProvider(), choices);

it.each([
  [{ isAscendingFare: true }, 'acb'],
  [{ isDescendingFare: true }, 'bac'], // equal fares keep their order
  [{ isShortTime: true }, 'cba'],
  [{ isLongTime: true }, 'bca'], // without a duration: last both ways
  [{ isDescendingFare: true, isAc: true }, 'ba'],
  [{ isNight: true }, 'ac'],
  [{ busOperatorFilterList: [{ name: 'two' }], boardingPointFilterList: [point('p')] }, 'c'],
  [{ droppingPointFilterList: [point('p')] }, ''],
])('with %j the trips are %s', (choices, order) => {
  expect(ids(_applySorting(filtered(trips(), chosen(choices)), chosen(choices)))).toBe(order);
});

it('finds trips by fare or operator', () => {
  expect([ids(containing(trips(), '100')), ids(containing(trips(), 'ONE')), ids(containing(trips(), ' '))]).toEqual([
    'b',
    'a',
    'abc',
  ]);
});

describe('the checklists', () => {
  it('keep a stored operator whose row was not loaded, but not a tick that was never applied', () => {
    const rows = Array.from({ length: 23 }, (_, at) => ({ name: `operator ${at}`, isChecked: at === 22 }));
    const state = chosen({ busOperatorFilterList: [{ name: 'operator 21', isChecked: true }] });
    const list = new Checklist(BUS_OPERATORS, rows, state);
    rows[3].isChecked = true;
    list.apply(20);
    expect(state.busOperatorFilterList).toEqual([rows[3], rows[21]]);
  });

  it('offer only the points that a chosen operator was the first to list', () => {
    const state = chosen({ busOperatorFilterList: [{ name: 'two' }] });
    expect(new Checklist(BOARDING_POINTS, mainListsOf(trips()).boardingPointMainList, state).rows).toMatchObject([
      { bpId: 'q' },
    ]);
  });
});

it('the stored cities can be searched while newer ones are awaited, which are kept even if he has chosen by then', async () => {
  vi.spyOn(platform, 'isAndroid').mockReturnValue(true);
  const storeCities = vi.fn(async () => undefined);
  let answer!: (reply: object) => void;
  const database = {
    storeCities,
    createDB: async () => true,
    recentRoutes: async () => [],
    storedCities: async () => 'due',
    citiesContaining: async () => [{ id: '1', name: 'Pune', state: 'Maharashtra' }],
  };
  const { page, read, settled, sent, leave } = await showBusPage(
    SelectCityScreenPage,
    { GetAllSources: new Promise((resolve) => (answer = resolve)) },
    { params: { isFromSource: true }, providers: [{ provide: TravelDatabase, useValue: database }] },
  );
  page['getItems']('pun');
  await settled();
  expect([sent.length, read()]).toEqual([1, expect.stringContaining('Pune')]);
  leave();
  const cities = [{ id: '2', name: 'Nashik' }];
  answer({ cities });
  await new Promise((resolve) => setTimeout(resolve));
  expect(storeCities).toHaveBeenCalledWith(cities, expect.any(Date));
  vi.restoreAllMocks();
});

it.each([
  [{ status: '05', message: 'The service is closed.' }, 'The service is closed.'],
  [{ msg: 'The service is closed.', cities: null }, 'The service is closed.'],
  [{ message: 'Cities fetched successfully', cities: [] }, 'Something went wrong..Please try again.'],
  [{ msg: 'Request processed.', cities: { id: '2', name: 'Nashik' } }, undefined],
])('destinations that come as %j read "%s"', async (answer, said) => {
  const { plainAlerts, read } = await showBusPage(
    SelectCityScreenPage,
    { GetAllDestination: answer },
    { params: { isFromSource: false, sourceID: '1' } },
  );
  expect([plainAlerts, read().includes('Nashik')]).toEqual(said ? [[said], false] : [[], true]);
});

describe('in January', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date(2024, 0, 15, 10), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  it('the arrows end on 30 June, and the day that they reach is the day of the booking', async () => {
    const state = new HomeObjProvider();
    state.setJourneyDay(new Date(2024, 5, 29));
    const lone = { id: '1', travels: 'blue line', departureTime: 60, availableSeats: 0, busRoutes: null };
    const { tap, read, sent, plainAlerts } = await showBusPage(
      AllCityListPage,
      { GetAvailableTrips: [{ message: 'None' }, { availableTrips: lone }] },
      { state },
    );
    expect(read()).toContain('No bus found');
    await tap('Next day');
    await tap('Next day');
    expect(sent.map((request) => request['DateOfJourny'])).toEqual(['2024-6-29', '2024-6-30']);
    expect(state).toMatchObject({ travelDate: '2024-6-30', travelDay: 30, travelWeekDay: 'Sun' });
    expect(read()).toMatch(/Sun, 30th Jun 2024.*1:00 AM/);
    await tap('Blue Line');
    expect(plainAlerts).toEqual(['All seats are full please search for another bus.']);
  });

  it('a filter that is applied while a search is out counts for its trips, and an empty list is no empty page', async () => {
    const state = new HomeObjProvider();
    state.setJourneyDay(new Date(2024, 0, 16));
    const trip = (travels: string, AC: string) => ({ id: travels, travels, AC, departureTime: 60, availableSeats: 9 });
    let answer!: (reply: object) => void;
    const searches = [
      { availableTrips: [trip('blue line', 'true'), trip('red line', 'false')] },
      new Promise((resolve) => (answer = resolve)),
      { availableTrips: [] },
    ];
    const page = await showBusPage(AllCityListPage, { GetAvailableTrips: searches }, { state });
    await page.tap('Next day');
    await page.tap('Sort & Filter');
    state.isAc = true;
    (page.opened.at(-1)![1] as { decided(result: string): void }).decided('A');
    answer({ availableTrips: [trip('green line', 'true'), trip('grey line', 'false')] });
    await page.settled();
    expect(page.read()).toMatch(/Green Line/);
    expect(page.read()).not.toMatch(/Grey Line/);
    await page.tap('Next day');
    expect(page.read()).toContain('Sorry, no buses are available');
  });

  it('a text that is typed while the first search is out finds its trips', async () => {
    let answer!: (reply: object) => void;
    const GetAvailableTrips = [new Promise((resolve) => (answer = resolve))];
    const page = await showBusPage(AllCityListPage, { GetAvailableTrips });
    page.page['getItems']('gre');
    const trip = (travels: string) => ({ id: travels, travels, departureTime: 60, availableSeats: 9 });
    answer({ availableTrips: [trip('green line'), trip('blue line')] });
    await page.settled();
    expect(page.read()).toMatch(/Green Line/);
    expect(page.read()).not.toMatch(/Blue Line/);
  });

  it('the calendar runs from today to June, in whole weeks', () => {
    const months = configureMainArray(new Date(), 6);
    expect(months.at(-1)?.headerMonth).toBe('June');
    expect(months.flatMap((month) => month.daysInThisMonth).filter((day) => day.isDisable)).toHaveLength(14);
    expect(months[0].daysInLastMonth).toEqual([31]);
    expect(months[0].daysInNextMonth).toHaveLength(10);
  });
});
