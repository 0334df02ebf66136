import type { BlockTicketRequest } from '#contract';
import { dateAsRead } from '../../../core/format/dates';
import { withPaise } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';
import { getSuffixe } from '../../../core/travel/travel-times';
import { HomeObjProvider } from '../home-obj.provider';
import { TravelBookingGroup } from './booking-list';
import { Ticket, travellerOf } from './ticket';

/** What is to be paid, whether it has just been chosen or comes from the current bookings. */
export interface Order {
  ticket: Ticket;
  amount: string;
  operator: string;
  /** The operator as the list of trips has written it. */
  operatorDisplay: string;
  busType: string;
  /** The day and time for the summary, and the day alone for the preview. */
  journey: string;
  doj: string;
  payer: { name: string; mobile: string; email: string };
}

export function orderOfChoice(request: BlockTicketRequest, chosen: HomeObjProvider): Order {
  const trip = request.busDetails;
  const amount = withPaise(request.transactionAmount);
  const day = `${chosen.travelDay}${getSuffixe(chosen.travelDay ?? 0)}`;
  return {
    ticket: {
      from: [chosen.sNameCity, trip.departureTime, chosen.bpObject?.bpName],
      to: [chosen.dNameCity, trip.arrivalTime, chosen.dpObject?.bpName],
      duration: trip.duration,
      total: amount,
      travellers: chosen.selectedSeatArray.map((seat) => ({
        name: seat.passengerName,
        gender: seat.passengerGender,
        age: seat.passengerAge,
        seat: seat.name,
      })),
    },
    amount,
    operator: textOf(trip.travels),
    operatorDisplay: textOf(trip.travelsDisplayname),
    busType: textOf(trip.busType),
    journey: `${chosen.travelWeekDay}, ${day} ${chosen.travelMonth}, ${chosen.travelYear} ,${trip.departureTime}`,
    doj: dateAsRead(trip.doj),
    payer: { name: request.transactionName, mobile: request.transactionMobile, email: request.transactionEmail },
  };
}

export function orderOfBooking(booking: TravelBookingGroup): Order {
  const people = booking.passDetails;
  const payer = people.length === 1 ? people[0] : people.find((one) => one.PRIMARY_PASSENGER === 'Y');
  return {
    ticket: {
      from: [booking.SOURCE, booking.DEPARTURETIME, booking.BOARDING_LOCATION],
      to: [booking.DESTINATION, booking.ARRIVALTIME, booking.DROPPING_LOCATION],
      duration: booking.DURATION,
      total: booking.TOTAL_AMOUNT,
      travellers: people.map(travellerOf),
    },
    amount: textOf(booking.TOTAL_AMOUNT),
    operator: textOf(booking.TRAVELS),
    operatorDisplay: textOf(booking.TRAVELS),
    busType: textOf(booking.AGENCY_NAME),
    journey: `${textOf(booking.DATE_OF_JOURNEY)}, ${textOf(booking.DEPARTURETIME)}`,
    doj: dateAsRead(booking.DATE_OF_JOURNEY),
    payer: {
      name: textOf(payer?.PASSENGER_NAME),
      mobile: textOf(payer?.MOBILE_NUMBER),
      email: textOf(payer?.EMAIL_ID),
    },
  };
}
