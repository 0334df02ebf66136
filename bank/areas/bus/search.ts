import { isValid, parse, startOfDay } from 'date-fns';
import type { FareRecord, SentSeatRecord, SentTripRecord, TravelCityRow, TripDetailsReply } from '#contract';
import type { Bank } from '../../core/bank.ts';
import { isoMoment } from '../../core/dates.ts';
import { textOf } from '../../core/fields.ts';
import { balanceText } from '../../core/money.ts';
import { oneOrMany } from '../../core/operations.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { freeOn } from './bookings.ts';
import { cities, cityWithId, destinationsOf } from './cities.ts';
import { done, type TravelHandlers } from './replies.ts';
import { fareOf, type Seat, seatsOf } from './seats.ts';
import { busTypeOf, departureOf, durationOf, hasLeft, policyOf, type Trip, tripsOf, tripWithId } from './timetable.ts';

const city = (id: string): TravelCityRow => cityWithId(id) ?? refuse('There is no such city.');

export const search: TravelHandlers<
  'GetAllSources' | 'GetAllDestination' | 'GetAvailableTrips' | 'GetTripdetails' | 'GetTripdetailsV2'
> = {
  GetAllSources: () => ({ ...done, cities }),

  GetAllDestination(request) {
    const found = destinationsOf(city(textOf(request, 'sourceId')));
    return found.length
      ? { ...done, cities: oneOrMany(found) }
      : { ...done, status: '01', message: 'No buses leave from this city.' };
  },

  GetAvailableTrips(request, { bank }) {
    const day = parse(textOf(request, 'DateOfJourny'), 'yyyy-M-d', 0);
    if (!isValid(day)) malformed('DateOfJourny is not a date.');
    if (day < startOfDay(bank.now())) refuse('This day has passed.');
    const all = tripsOf(city(textOf(request, 'sourceId')), city(textOf(request, 'DestinationId')), day);
    const trips = all.filter((trip) => !hasLeft(trip, bank.now()));
    return trips.length ? { ...done, availableTrips: oneOrMany(trips.map((trip) => tripRecord(bank, trip))) } : done;
  },

  GetTripdetails: (request, { bank }) => layout(bank, textOf(request, 'TripId')),
  GetTripdetailsV2: (request, { bank }) => layout(bank, textOf(request, 'TripId')),
};

function tripRecord(bank: Bank, trip: Trip): SentTripRecord {
  const seats = seatsOf(trip);
  const fares = faresOf(seats);
  return {
    id: trip.id,
    travels: trip.operator,
    busType: busTypeOf(trip),
    busRoutes: [
      trip.source.name,
      ...(trip.destination.name === 'Mumbai' ? ['Panvel'] : []),
      trip.destination.name,
    ].join('-'),
    departureTime: String(trip.departure),
    arrivalTime: String(trip.departure + trip.minutes),
    ...(trip.quirk !== 'noDuration' && { duration: durationOf(trip) }),
    doj: isoMoment(trip.day),
    fareDetails: oneOrMany(fares),
    fares: oneOrMany(fares.map(({ totalFare }) => totalFare)),
    availableSeats: String(seats.filter(freeOn(bank, trip)).length),
    maxSeatsPerTicket: '6',
    AC: String(trip.ac),
    sleeper: String(trip.coach !== 'seater'),
    seater: String(trip.coach !== 'sleeper'),
    boardingTimes: oneOrMany(trip.boarding),
    droppingTimes: oneOrMany(trip.dropping),
    cancellationPolicy: policyOf(trip),
    cancellationCalculationTimestamp: isoMoment(departureOf(trip)),
    partialCancellationAllowed: String(trip.quirk !== 'noPartialCancellation'),
  };
}

/** Each fare once, the lowest first. */
function faresOf(seats: Seat[]): Required<FareRecord>[] {
  const kinds = new Map(seats.map((seat) => [fareOf(seat), seat]));
  return [...kinds]
    .sort(([one], [other]) => one - other)
    .map(([fare, { tax }]) => ({
      baseFare: balanceText(fare - tax),
      gst: balanceText(tax),
      totalFare: balanceText(fare),
    }));
}

function layout(bank: Bank, id: string): TripDetailsReply {
  const trip = tripWithId(id) ?? refuse('There is no such trip.');
  const isFree = freeOn(bank, trip);
  const seats = seatsOf(trip);
  return {
    ...done,
    seats: seats.map((seat) => seatRecord(seat, isFree(seat))),
    fareDetails: oneOrMany(faresOf(seats)),
  };
}

function seatRecord(seat: Seat, isFree: boolean): SentSeatRecord {
  return {
    name: seat.name,
    column: String(seat.column),
    row: String(seat.row),
    zIndex: seat.upper ? '1' : '0',
    length: String(seat.length),
    width: String(seat.width),
    available: String(isFree),
    ladiesSeat: String(seat.ladies),
    fare: balanceText(fareOf(seat)),
    baseFare: balanceText(seat.baseFare),
    markupFareAbsolute: '0',
    markupFarePercentage: '0',
    operatorServiceChargeAbsolute: balanceText(seat.serviceCharge),
    operatorServiceChargePercent: '0',
    serviceTaxAbsolute: balanceText(seat.tax),
    serviceTaxPercentage: seat.tax ? '5' : '0',
  };
}
