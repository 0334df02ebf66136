import type { BusTicketRecord } from '#contract';
import { dateAsRead } from '../../../core/format/dates';
import { shortAmount, sumOf } from '../../../core/format/money';
import { listOf } from '../../../core/server/lists';
import { makeTimeIn12hrs } from '../../../core/travel/travel-times';
import { BookedPassenger, TravelBookingGroup, WITH_TIME } from './booking-list';

type Text = string | null | undefined;
type End = [city: Text, time: Text, place: Text];

export interface Traveller {
  name: Text;
  gender: Text;
  age: Text;
  seat: Text;
  fare?: Text;
}

/** What a ticket says, on the screen and as a document. */
export interface Ticket {
  issued?: Text;
  busName?: Text;
  pnr?: Text;
  from: End;
  to: End;
  duration?: Text;
  journeyDate?: Text;
  serviceCharge?: Text;
  total: Text;
  travellers: Traveller[];
}

/** The ticket that has just been booked. */
export function configureTicketDetails(data: BusTicketRecord): Ticket {
  const items = listOf(data.inventoryItems);
  return {
    issued: dateAsRead(data.dateOfIssue, WITH_TIME),
    busName: data.busType,
    pnr: data.pnr,
    from: [data.sourceCity, makeTimeIn12hrs(data.pickupTime), data.pickupLocation],
    to: [data.destinationCity, makeTimeIn12hrs(data.dropTime), data.dropLocation],
    journeyDate: dateAsRead(data.doj, WITH_TIME),
    serviceCharge: data.serviceCharge,
    total: items.length ? shortAmount(sumOf(items.map(({ fare }) => fare))) : '',
    travellers: items.map(({ passenger, seatName }) => ({
      name: passenger?.name,
      gender: passenger?.gender,
      age: passenger?.age,
      seat: seatName,
    })),
  };
}

export const travellerOf = (passenger: BookedPassenger): Traveller => ({
  name: passenger.PASSENGER_NAME,
  gender: passenger.GENDER,
  age: passenger.AGE_OF_PASSENGER,
  seat: passenger.SEAT_NUMBER,
});

/** The ticket of a booking from the lists, as it is printed: with the times at the customer's own two points. */
export const ticketOfBooking = (booking: TravelBookingGroup): Ticket => ({
  issued: `${booking.BOOKING_DATE ?? ''} ${booking.BOOKING_TIME ?? ''}`,
  busName: `${booking.TRAVELS ?? ''} ${booking.AGENCY_NAME ?? ''}`,
  pnr: booking.PNR_NUMBER,
  from: [booking.SOURCE, booking.BOARDING_TIME, booking.BOARDING_LOCATION],
  to: [booking.DESTINATION, booking.DROPPING_TIME, booking.DROPPING_LOCATION],
  duration: booking.DURATION,
  journeyDate: booking.DATE_OF_JOURNEY,
  serviceCharge: booking.SERVICE_CHARGE,
  total: booking.TOTAL_AMOUNT,
  travellers: booking.passDetails.map((passenger) => ({ ...travellerOf(passenger), fare: passenger.TICKET_CHARGES })),
});
