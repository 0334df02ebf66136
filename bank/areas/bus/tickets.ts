import { format } from 'date-fns';
import type { BusTicketRecord, SeatAmounts } from '#contract';
import type { Context } from '../../core/context.ts';
import { isoMoment } from '../../core/dates.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { amountText, balanceText, type Paise, readAmount } from '../../core/money.ts';
import { oneOrMany } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import type { Customer } from '../../core/people.ts';
import { breakDown, malformed, refuse } from '../../core/refusals.ts';
import {
  type Booking,
  bookingsOf,
  freeOn,
  isHeld,
  nextBookingId,
  type Passenger,
  serviceChargeOf,
  type Ticket,
  ticketFor,
  totalOf,
  travellers,
} from './bookings.ts';
import { BOOKING_DAY, done, type TravelHandlers } from './replies.ts';
import { fareOf, seatsOf } from './seats.ts';
import { busTypeOf, departureOf, hasLeft, POLICY, tripWithId } from './timetable.ts';

const SEAT_GONE = 'Error: Seat is no longer available.';
const WRONG_FARE = 'Error: Seat no longer available or invalid seat fare in booking request.';
const NO_TICKET = 'Error: There is no such ticket.';
/** One entry for each seat, joined by "~". */
const LISTS = ['seatName', 'fare', 'name', 'age', 'gender', 'title', 'primary', 'LadiesSeat', 'baseFare'] as const;

const said = (response: string, status?: string) => ({ ...done, ...(status && { status }), response });

/** Travel requests carry the token of the phone only. Money moves only for whoever is logged in on it. */
const customerOn = ({ phone }: Context): Customer => phone.session?.user.customer ?? refuse('SE');
export const ownBookings = ({ bank, client }: Context): Booking[] =>
  bookingsOf(bank).filter(({ owner }) => owner === client.loginId);

export const tickets: TravelHandlers<'blockTicket' | 'bookticket' | 'cancellationdata' | 'cancelticket'> = {
  blockTicket(request, context) {
    const trip = tripWithId(textOf(request, 'TripId')) ?? refuse('There is no such trip.');
    if (hasLeft(trip, context.now())) return said('Error: This bus has left.', '01');
    const boarding = trip.boarding.find(({ bpId }) => bpId === request.boardingPointId);
    const dropping = trip.dropping.find(({ bpId }) => bpId === request.destinationPointId);
    if (!boarding || !dropping) return said('Error: This bus does not stop there.', '01');

    const entries = (list: (typeof LISTS)[number]) => textOf(request, list).split('~');
    const names = entries('seatName');
    if (new Set(names).size !== names.length || LISTS.some((list) => entries(list).length !== names.length))
      return said('Error: The passengers do not match the seats.', '01');

    const mobile = textOf(request, 'mobile');
    const free = seatsOf(trip).filter(freeOn(context.bank, trip));
    const passengers: Passenger[] = [];
    for (const [at, name] of names.entries()) {
      const seat = free.find((one) => one.name === name);
      if (!seat || outcomeOf(mobile) === 'stopsEarly') return said(SEAT_GONE, '01');
      if (readAmount(entries('fare')[at]) !== fareOf(seat)) return said(WRONG_FARE, '01');
      const own = (list: (typeof LISTS)[number]) => entries(list)[at]!;
      passengers.push({
        seat,
        name: own('name'),
        age: own('age'),
        gender: own('gender'),
        primary: own('primary') === 'true',
      });
    }

    const bookings = bookingsOf(context.bank);
    const [id, heldAt] = [nextBookingId(bookings), context.now()];
    const [email, idType, idNumber] = [
      textOf(request, 'email'),
      textOf(request, 'idType'),
      textOf(request, 'idNumber'),
    ];
    bookings.push({
      id,
      owner: context.client.loginId,
      trip,
      boarding,
      dropping,
      heldAt,
      mobile,
      email,
      idType,
      idNumber,
      passengers,
    });
    return { ...done, status: '00', TranPreId: `${id}|${format(heldAt, `${BOOKING_DAY}|HH:mm:ss`)}` };
  },

  bookticket(request, context) {
    const booking = ownBookings(context).find(({ id }) => id === textOf(request, 'BlockKey'));
    const reference = textOf(request, 'TransRefId');
    if (booking?.ticket)
      return booking.ticket.payment === reference
        ? ticketRecord(booking, booking.ticket)
        : said('Error: These seats have been booked already.', 'FAILED');
    if (!booking || !isHeld(booking, context.now()) || hasLeft(booking.trip, context.now()))
      return said('Error: The seats are no longer held.', 'FAILED');

    const total = totalOf(booking.passengers);
    const payment = context.bank.forwarded.find({ customer: customerOn(context) }, reference);
    if (payment?.state !== 'open' || payment.amount !== total || amountOf(request, 'TotalAmount') !== total)
      return said('Error: There is no payment for these seats.', 'FAILED');

    const outcome = outcomeOf(booking.mobile);
    if (outcome === 'refused') return said('Error: The operator has refused the booking.', 'FAILED');
    const fault = booking.faultPlayed ? undefined : outcome;
    booking.faultPlayed = true;
    if (fault === 'unanswered') breakDown();

    context.bank.forwarded.pay(payment);
    booking.ticket = {
      ...ticketFor(booking, context.now(), reference),
      paidFrom: payment.from.customer && payment.from,
    };
    const { trip, passengers } = booking;
    context.sms(
      `Bus ticket ${booking.ticket.pnr}: ${trip.source.name} to ${trip.destination.name} on ${format(departureOf(trip), 'd MMM, h:mm a')}, ` +
        `seat ${passengers.map(({ seat }) => seat.name).join(', ')}, ${amountText(total)}.`,
    );
    if (fault === 'paidUnanswered') breakDown();
    return ticketRecord(booking, booking.ticket);
  },

  cancellationdata(request, context) {
    const booking = bookingWithTin(context, optionalText(request, 'tin'));
    if (!booking) return said(NO_TICKET);
    if (!isCancellable(booking, context.now())) return { ...done, cancellable: 'false' };
    const bySeat = (amount: (one: Passenger) => Paise): SeatAmounts => ({
      entry: oneOrMany(travellers(booking).map((one) => ({ key: one.seat.name, value: balanceText(amount(one)) }))),
    });
    return {
      ...done,
      cancellable: 'true',
      cancellationCharges: bySeat((one) => chargeFor(one, booking, context.now())),
      fares: bySeat(({ seat }) => fareOf(seat)),
    };
  },

  cancelticket(request, context) {
    const booking = bookingWithTin(context, textOf(request, 'tin'));
    if (!booking?.ticket) return said(NO_TICKET);
    if (!isCancellable(booking, context.now())) return said('Error: This ticket can not be cancelled.');
    const names = new Set(textOf(request, 'seatsToCancel').split(','));
    const leaving = travellers(booking).filter(({ seat }) => names.has(seat.name));
    if (leaving.length !== names.size) return said('Error: This seat has been cancelled already.');
    if (booking.trip.quirk === 'noPartialCancellation' && leaving.length < travellers(booking).length)
      return said('Error: This operator cancels only whole tickets.');

    const { ledger } = context.bank;
    const customer = customerOn(context);
    const account =
      booking.ticket.paidFrom ??
      ledger.accountsOf(customer).find(({ product }) => product === 'savings' || product === 'current') ??
      malformed('There is no account for the refund.');
    let refund = 0;
    for (const one of leaving) {
      one.refund = fareOf(one.seat) - chargeFor(one, booking, context.now());
      refund += one.refund;
    }
    const narration = `Refund for bus ticket ${booking.ticket.pnr}`;
    ledger.post({ narration, reference: booking.ticket.tin, legs: [[ledger.own.clearing, -refund], [account, refund]] }); // prettier-ignore
    const charge = totalOf(leaving) - refund;
    return { ...said('Cancelled.'), refundAmount: balanceText(refund), cancellationCharge: balanceText(charge) };
  },
};

const bookingWithTin = (context: Context, tin: string) =>
  ownBookings(context).find(({ ticket }) => ticket?.tin === tin);

const isCancellable = (booking: Booking, now: Date): boolean =>
  booking.trip.quirk !== 'notCancellable' && !hasLeft(booking.trip, now) && travellers(booking).length > 0;

function chargeFor({ seat }: Passenger, { trip }: Booking, now: Date): Paise {
  const hoursAhead = (+departureOf(trip) - +now) / 3_600_000;
  const percent = trip.quirk === 'noPolicy' ? 0 : POLICY.findLast(([from]) => hoursAhead >= from)![2];
  return Math.round((fareOf(seat) * percent) / 100);
}

function ticketRecord(booking: Booking, ticket: Ticket): BusTicketRecord {
  const { trip, boarding, dropping, passengers, mobile, email } = booking;
  return {
    ...done,
    status: 'BOOKED',
    tin: ticket.tin,
    pnr: ticket.pnr,
    busType: busTypeOf(trip),
    sourceCity: trip.source.name,
    destinationCity: trip.destination.name,
    pickupLocation: boarding.bpName,
    dropLocation: dropping.bpName,
    pickupTime: boarding.time,
    dropTime: dropping.time,
    doj: isoMoment(departureOf(trip)),
    dateOfIssue: isoMoment(ticket.issuedAt),
    serviceCharge: balanceText(serviceChargeOf(passengers)),
    inventoryItems: oneOrMany(
      passengers.map(({ seat, name, gender, age, primary }) => ({
        fare: balanceText(fareOf(seat)),
        seatName: seat.name,
        passenger: { name, gender, age, mobile, email, primary: primary ? 'true' : '' },
      })),
    ),
  };
}
