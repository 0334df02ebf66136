import type { Listed, SentPointRow, SentTripRecord } from '#contract';
import { listOf } from '../../../core/server/lists';
import { textOf } from '../../../core/format/texts';
import * as times from '../../../core/travel/travel-times';
import { HomeObjProvider, SortFlag } from '../home-obj.provider';
import { AvailableTripRecord, BpDpPointRow, BusOperatorRow } from '../records';

type Trip = AvailableTripRecord;

/** A trip as all later pages read it, and as the hold sends it back. The cities stand in where it names no route. */
export function completeTrip(sent: SentTripRecord, sNameCity: string, dNameCity: string): Trip {
  const departureTime = times.makeTimeIn12hrs(sent.departureTime);
  const places = sent.busRoutes ? textOf(sent.busRoutes).split('-') : [sNameCity, dNameCity];
  const point = (row: SentPointRow): BpDpPointRow => ({
    ...row,
    time: times.makeTimeIn12hrs(row.time),
    isChecked: false,
    operatorName: sent.travels,
  });
  const points = (rows?: Listed<SentPointRow>) => (Array.isArray(rows) ? listOf(rows).map(point) : rows && point(rows));
  return {
    ...sent,
    departureTime,
    arrivalTime: times.makeTimeIn12hrs(sent.arrivalTime),
    boardingTimes: points(sent.boardingTimes),
    droppingTimes: points(sent.droppingTimes),
    d24HrTime: times.convertTime12to24(departureTime),
    durationValue: sent.duration
      ? textOf(sent.duration)
          .split(' ')[0]
          .replace(/^.{4}$/, '0$&')
          .replace(':', '.')
      : undefined,
    fareValue: listOf(sent.fareDetails)[0]?.totalFare,
    departureCityDisplay: places[0],
    arrivalCityDisplay: places[places.length - 1],
    travelsDisplayname: sent.travels && textOf(sent.travels).replace(/(^| )./g, (start) => start.toUpperCase()),
  };
}

/** What the trips can be filtered by, each once, as the first trip that has it lists it. */
export function mainListsOf(trips: Trip[]) {
  const operators = trips.flatMap(({ travels }): BusOperatorRow[] =>
    travels ? [{ name: travels, isChecked: false }] : [],
  );
  return {
    busOperatorMainList: firstOfEach(operators, 'name'),
    boardingPointMainList: firstOfEach(
      trips.flatMap((trip) => listOf(trip.boardingTimes)),
      'bpId',
    ),
    droppingPointMainList: firstOfEach(
      trips.flatMap((trip) => listOf(trip.droppingTimes)),
      'bpId',
    ),
  };
}

function firstOfEach<Row>(rows: Row[], key: keyof Row): Row[] {
  const seen = new Set<unknown>();
  return rows.filter((row) => !seen.has(row[key]) && seen.add(row[key]));
}

type Test = (trip: Trip) => boolean;

const TYPES: [SortFlag, Test][] = [
  ['isAc', (trip) => trip.AC === 'true'],
  ['isNonAc', (trip) => trip.AC === 'false'],
  ['isSeater', (trip) => trip.seater === 'true'],
  ['isSleeper', (trip) => trip.sleeper === 'true'],
];
const SLOTS: [SortFlag, (time: string) => boolean][] = [
  ['isEarlyMorning', times.checkEarlyMorningTrip],
  ['isMorning', times.checkMorningTrip],
  ['isAfternoon', times.checkAfternoonTrip],
  ['isNight', times.checkNightTrip],
];
const ORDERS: [SortFlag, by: 'fareValue' | 'durationValue', direction: 1 | -1][] = [
  ['isAscendingFare', 'fareValue', 1],
  ['isDescendingFare', 'fareValue', -1],
  ['isShortTime', 'durationValue', 1],
  ['isLongTime', 'durationValue', -1],
];

/** The trips that pass all chosen filters; without any filter, the very list that was given. */
export function filtered(trips: Trip[], chosen: HomeObjProvider): Trip[] {
  const tests = TYPES.filter(([flag]) => chosen[flag]).map(([, test]) => test);
  const oneOf = <Choice>(choices: Choice[], passes: (trip: Trip, choice: Choice) => boolean) => {
    if (choices.length) tests.push((trip) => choices.some((choice) => passes(trip, choice)));
  };
  const stopsAt = (points: Trip['boardingTimes'], { bpId }: BpDpPointRow) =>
    listOf(points).some((point) => point.bpId === bpId);
  oneOf(chosen.busOperatorFilterList, (trip, { name }) => trip.travels === name);
  oneOf(chosen.boardingPointFilterList, (trip, point) => stopsAt(trip.boardingTimes, point));
  oneOf(chosen.droppingPointFilterList, (trip, point) => stopsAt(trip.droppingTimes, point));
  oneOf(
    SLOTS.filter(([flag]) => chosen[flag]),
    (trip, [, inSlot]) => inSlot(trip.d24HrTime),
  );
  return tests.length ? trips.filter((trip) => tests.every((test) => test(trip))) : trips;
}

/** Orders the list itself. Trips without the figure go last, whichever the direction. */
export function _applySorting(trips: Trip[], chosen: HomeObjProvider): Trip[] {
  const order = ORDERS.find(([flag]) => chosen[flag]);
  if (!order) return trips;
  const [, by, direction] = order;
  const rank = (trip: Trip) => {
    const figure = parseFloat(textOf(trip[by]));
    return isNaN(figure) ? Number.MAX_VALUE : figure * direction;
  };
  return trips.sort((one, other) => rank(one) - rank(other));
}

/** The trips in whose fare, operator or bus type the text stands. */
export function containing(trips: Trip[], typed: string): Trip[] {
  if (!typed.trim()) return trips;
  const has = (field: unknown) => textOf(field).toLowerCase().includes(typed.toLowerCase());
  return trips.filter((trip) => [trip.fareValue, trip.travels, trip.busType].some(has));
}
