/*
 * Keeps each bank's bus bookings and derives from them which seats are free and what passengers
 * pay. A booking begins as a hold that lapses by itself after five minutes, and a ticket makes it
 * last. Cancelled passengers stay in the booking, marked by their refund, and no longer occupy a
 * seat. Nothing records a seat as taken: freeOn works it out from the list, so the list must hold
 * every booking.
 */
import { addDays, startOfDay, subDays } from 'date-fns';
import type { SentPointRow } from '#contract';
import type { Bank } from '../../core/bank.ts';
import { panOf } from '../../core/id-register.ts';
import type { Account } from '../../core/ledger.ts';
import type { Paise } from '../../core/money.ts';
import { perBank } from '../../core/state.ts';
import { cityNamed } from './cities.ts';
import { fareOf, type Seat, seatsOf } from './seats.ts';
import { type Trip, tripsOf } from './timetable.ts';

export interface Passenger {
  seat: Seat;
  name: string;
  age: string;
  gender: string;
  primary: boolean;
  /** Set when the seat has been cancelled. */
  refund?: Paise;
}

/** Seats that are held and, once there is a ticket, booked. */
export interface Booking {
  id: string;
  /** The login of the client whose it is. */
  owner: string;
  trip: Trip;
  boarding: SentPointRow;
  dropping: SentPointRow;
  heldAt: Date;
  mobile: string;
  email: string;
  idType: string;
  idNumber: string;
  passengers: Passenger[];
  ticket?: Ticket;
  /** A fault that the mobile number asks for is played only once. */
  faultPlayed?: boolean;
}

export interface Ticket {
  pnr: string;
  tin: string;
  issuedAt: Date;
  /** The reference of its payment, and the customer's account if it came from one. */
  payment: string;
  paidFrom?: Account | undefined;
}

const HOLD_TIME = 300_000;

/** Oldest first. */
export const bookingsOf = perBank(seedBookings);

/**
 * The plus signs turn the dates into milliseconds. The limit itself is outside: at exactly 300,000
 * milliseconds the hold has lapsed.
 */
export const isHeld = (booking: Booking, now: Date): boolean => +now - +booking.heldAt < HOLD_TIME;
/**
 * The test is for undefined and not for a falsy value, so a seat cancelled with a refund of 0 also
 * counts as cancelled.
 */
export const travellers = (booking: Booking): Passenger[] =>
  booking.passengers.filter(({ refund }) => refund === undefined);
export const totalOf = (passengers: Passenger[]): Paise => passengers.reduce((sum, { seat }) => sum + fareOf(seat), 0);
export const serviceChargeOf = (passengers: Passenger[]): Paise =>
  passengers.reduce((sum, { seat }) => sum + seat.serviceCharge, 0);

/** Whether a seat of this trip can be had now. */
export function freeOn(bank: Bank, trip: Trip): (seat: Seat) => boolean {
  // The taken seats are gathered once, when freeOn is called. The function it returns does not see
  // later bookings, so ask for a new one after a change.
  const taken = bookingsOf(bank)
    .filter((booking) => booking.trip.id === trip.id && (booking.ticket || isHeld(booking, bank.now())))
    .flatMap((booking) => travellers(booking).map(({ seat }) => seat.name));
  return (seat) => !seat.soldElsewhere && !taken.includes(seat.name);
}

/**
 * The first booking gets 710001. The number follows from the length, so it is unique only as long
 * as no booking is taken out of the list.
 */
export const nextBookingId = (bookings: Booking[]): string => String(710_001 + bookings.length);

export function ticketFor({ id }: Booking, issuedAt: Date, payment: string): Ticket {
  // Both numbers derive from the id alone and come out the same each time: 710001 gives 'TSBGZRY9'
  // and 'TIN710001'.
  return { pnr: `TS${(Number(id) * 977).toString(36).toUpperCase()}`, tin: `TIN${id}`, issuedAt, payment };
}

type Person = [name: string, age: string, gender: string];
const ASHA = '9800000101';
const KIRAN = '9800000115';
const KULKARNIS: Person[] = [
  ['Asha Kulkarni', '38', 'FEMALE'],
  ['Suresh Kulkarni', '41', 'MALE'],
  ['Meera Kulkarni', '12', 'FEMALE'],
];

function seedBookings(bank: Bank): Booking[] {
  const bookings: Booking[] = [];
  const book = (owner: string, from: string, to: string, daysAhead: number, people: Person[]) => {
    const day = addDays(startOfDay(bank.now()), daysAhead);
    const trip = tripsOf(cityNamed(from), cityNamed(to), day)[0]!;
    const seats = seatsOf(trip).filter((seat) => !seat.soldElsewhere && !seat.ladies);
    // Seats were held three days before a past trip, or three days ago for a coming one: daysAhead
    // -25 gives 28 days ago, 12 gives 3.
    const booking: Booking = {
      id: nextBookingId(bookings),
      owner,
      trip,
      boarding: trip.boarding[0]!,
      dropping: trip.dropping.at(-1)!,
      heldAt: subDays(bank.now(), Math.max(-daysAhead, 0) + 3),
      mobile: owner,
      email: `${people[0]![0].split(' ')[0]!.toLowerCase()}@mail.example`,
      idType: 'PAN',
      idNumber: panOf(bank.customerOfMobile(owner)!),
      passengers: people.map(([name, age, gender], at) => ({ seat: seats[at]!, name, age, gender, primary: at === 0 })),
    };
    booking.ticket = ticketFor(booking, booking.heldAt, '');
    bookings.push(booking);
    return booking;
  };

  const visited = ['Mumbai', 'Kolhapur', 'Panaji', 'Bengaluru'];
  // Twelve trips, 25 days apart and oldest first: 12 means Mumbai 300 days ago, 11 means Bengaluru
  // 275 days ago.
  for (let ago = 12; ago > 0; ago--)
    book(ASHA, 'Pune', visited[ago % visited.length]!, -ago * 25, KULKARNIS.slice(0, 1));
  book(KIRAN, 'Bengaluru', 'Mysuru', -40, [['Kiran Gowda', '29', 'MALE']]);
  // This trip is cancelled as a whole with 90 percent refunded, rounded to whole paise.
  for (const passenger of book(ASHA, 'Pune', 'Shirdi', 12, KULKARNIS.slice(0, 1)).passengers)
    passenger.refund = Math.round(fareOf(passenger.seat) * 0.9);
  book(ASHA, 'Pune', 'Mumbai', 7, KULKARNIS);
  return bookings;
}
