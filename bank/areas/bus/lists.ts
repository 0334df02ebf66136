import { addMinutes, format, startOfDay } from 'date-fns';
import type { TravelBookingRow, TravelListKey } from '#contract';
import { isoMoment, timeText } from '../../core/dates.ts';
import { lookUp, textOf } from '../../core/fields.ts';
import { balanceText } from '../../core/money.ts';
import type { Handler } from '../../core/operations.ts';
import { malformed } from '../../core/refusals.ts';
import { type Booking, type Passenger, serviceChargeOf, totalOf, travellers } from './bookings.ts';
import { BOOKING_DAY, done } from './replies.ts';
import { fareOf } from './seats.ts';
import { ownBookings } from './tickets.ts';
import { busTypeOf, departureOf, durationOf, policyOf } from './timetable.ts';

const ROWS_A_TIME = 10;
/** A lapsed hold is listed for an hour: the application has to leave it out by itself. */
const HOLD_LISTED = 3_600_000;

const isOver = ({ trip }: Booking, now: Date) => trip.day < startOfDay(now);
const travelled = (booking: Booking, now: Date) => (booking.ticket && isOver(booking, now) ? travellers(booking) : []);

/** Which passengers of a booking each list shows. */
const LISTS: Record<TravelListKey, (booking: Booking, now: Date) => Passenger[]> = {
  BookInfo: (booking, now) =>
    (booking.ticket ? isOver(booking, now) : +now - +booking.heldAt > HOLD_LISTED) ? [] : travellers(booking),
  BookInfoPre: travelled,
  VisitHist: (booking, now) => travelled(booking, now).slice(0, 1),
  CancelTicket: ({ passengers }) => passengers.filter(({ refund }) => refund !== undefined),
};

/** The newest booking first. "|1" asks for the first rows, any other number for those after that many. */
export const travelHelp: Handler<'/apiMB/redBus/getRedBusHelp'> = (request, context) => {
  const [, key = '', read] = /^(\w+)\|(\d+)$/.exec(textOf(request, 'Keyword')) ?? [];
  const shownOf = lookUp(LISTS, key) ?? malformed('There is no such list.');
  const rows = ownBookings(context)
    .toReversed()
    .flatMap((booking) => {
      const shown = shownOf(booking, context.now());
      const head = bookingFields(
        booking,
        shown,
        key === 'BookInfo' ? format(booking.heldAt, BOOKING_DAY) : isoMoment(booking.heldAt),
      );
      return shown.map((one) => ({ ...head, ...passengerFields(one, booking) }));
    });
  const first = read === '1' ? 0 : Number(read);
  return { ...done, cursor1: rows.slice(first, first + ROWS_A_TIME) };
};

function bookingFields(booking: Booking, shown: Passenger[], bookingDate: string): TravelBookingRow {
  const { trip, ticket, boarding, dropping } = booking;
  return {
    TRAVEL_TRAN_PRE_ID: booking.id,
    PNR_NUMBER: ticket?.pnr ?? null,
    TIN: ticket?.tin ?? null,
    BOOKING_DATE: bookingDate,
    BOOKING_TIME: timeText(booking.heldAt),
    DATE_OF_JOURNEY: isoMoment(departureOf(trip)),
    SOURCE: trip.source.name,
    DESTINATION: trip.destination.name,
    TRAVELS: trip.operator,
    AGENCY_NAME: busTypeOf(trip),
    DEPARTURETIME: format(departureOf(trip), 'h:mm a'),
    ARRIVALTIME: format(addMinutes(departureOf(trip), trip.minutes), 'h:mm a'),
    DURATION: trip.quirk === 'noDuration' ? null : durationOf(trip),
    BOARDING_TIME: boarding.time,
    BOARDING_LOCATION: boarding.bpName,
    DROPPING_TIME: dropping.time,
    DROPPING_LOCATION: dropping.bpName,
    SERVICE_CHARGE: balanceText(serviceChargeOf(shown)),
    TOTAL_AMOUNT: balanceText(totalOf(shown)),
    REFUND_AMOUNT: balanceText(shown.reduce((sum, { refund = 0 }) => sum + refund, 0)),
    PAYMENT_FLAG: ticket ? 'Y' : 'N',
    PARTCIALLYCANCELLATIONALLOWED: String(trip.quirk !== 'noPartialCancellation'),
    CANCELLATIONPOLICY: policyOf(trip) || null,
    DOCUMENT_TYPE: booking.idType,
    DOCUMENT_NUMBER: booking.idNumber,
  };
}

const passengerFields = (one: Passenger, { mobile, email }: Booking): TravelBookingRow => ({
  PASSENGER_NAME: one.name,
  AGE_OF_PASSENGER: one.age,
  GENDER: one.gender,
  SEAT_NUMBER: one.seat.name,
  TICKET_CHARGES: balanceText(fareOf(one.seat)),
  MOBILE_NUMBER: mobile,
  EMAIL_ID: email,
  PRIMARY_PASSENGER: one.primary ? 'Y' : 'N',
});
