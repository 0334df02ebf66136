import { inject, Injectable } from '@angular/core';
import type { BlockTicketRequest, BookTicketRequest, BusTicketRecord, TravelBookingRow } from '#contract';
import { Gateway } from '../../../controls/gateway/gateway';
import { writeDate } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { OpenPayments } from '../../../core/session/open-payments';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';
import { HomeObjProvider } from '../home-obj.provider';
import { bookingMoment } from './hold-window';
import { SEPARATOR } from './passenger-form';

/** Seats that the travel service keeps for the customer. */
export interface SeatHold {
  readonly id: string;
  /** As the travel service writes them. */
  BookDate?: string | null;
  BookTime?: string | null;
  /** When it began, by the phone's clock; unknown when its time cannot be read. */
  since?: number;
  /** What it was made for. Dropped once it has been booked or refused. */
  choice?: Choice;
  /** It was made for the booking under way, which ends when the customer is back at the search. */
  underWay?: boolean;
  /** The request that books it, once the money has surely been taken. */
  payment?: BookTicketRequest;
  /** The answers to its booking requests, also those still to come: a page may have been released before. */
  bookings?: Promise<BusTicketRecord>[];
}

interface Choice {
  /** The trip, for one user of this phone. */
  trip: string;
  seats: string[];
  /** The whole request, which names the passengers. So it stays in memory, and is unknown after a restart. */
  details?: string;
}

/** What the phone keeps of a hold whose payment has or may have been taken. */
type Note = Pick<SeatHold, 'payment'> & { choice?: Omit<Choice, 'details'> };

const MAYBE_HELD = 'Your seats may be held for you. Look under My Booking, where you can pay for them.';

/** How the gateway knows a hold. */
export const purposeOf = ({ id }: Pick<SeatHold, 'id'>) => `bus ${id}`;

/**
 * The holds of this session. They outlive the pages, and what is known of their payment outlives the application, so that
 * one ticket is paid once.
 */
@Injectable({ providedIn: 'root' })
export class Holds {
  private readonly gateway = inject(Gateway);
  private readonly homeObjProvider = inject(HomeObjProvider);
  private readonly session = inject(UserLoginDataService);
  private readonly payments = new OpenPayments<Note>('busTickets');
  /** Holds that the travel service may have made: their answers were lost. */
  private readonly lost: Pick<SeatHold, 'since' | 'choice'>[] = [];
  private readonly window = inject(GlobalObjService).repayment_timer_duration * 1000;
  private readonly byId = new Map<string, SeatHold>(this.payments.all().map(([id, note]) => [id, { id, ...note }]));

  /** The latest hold for just this choice. One from an earlier search counts only if it may have been paid. */
  madeFor(request: BlockTicketRequest): SeatHold | undefined {
    const [holds, wanted] = [[...this.byId.values()], this.choiceOf(request)];
    if (!this.homeObjProvider.TranPreId) for (const hold of holds) hold.underWay = false;
    return holds.findLast((hold) => hold.choice && isSame(hold.choice, wanted) && (hold.underWay || this.isOpen(hold)));
  }

  /** Keeps a hold that the travel service has just made. */
  keep(request: BlockTicketRequest, made: Pick<SeatHold, 'id' | 'BookDate' | 'BookTime'>): SeatHold {
    return this.note({ ...made, since: Date.now(), choice: this.choiceOf(request), underWay: true });
  }

  /** Remembers a hold whose answer was lost, and gives what the customer must know about it. */
  noteLost(request: BlockTicketRequest): string {
    this.lost.push({ since: Date.now(), choice: this.choiceOf(request) });
    return MAYBE_HELD;
  }

  /** When seats cannot be had because they are held for the customer himself: what he must know. */
  heldFor(request: BlockTicketRequest): string | undefined {
    const wanted = this.choiceOf(request);
    const bars = ({ since, choice }: Pick<SeatHold, 'since' | 'choice'>) =>
      choice?.trip === wanted.trip &&
      choice.seats.some((seat) => wanted.seats.includes(seat)) &&
      !!since &&
      !this.hasLapsed({ since });
    const hold = [...this.byId.values()].findLast(bars);
    if (!hold) return this.lost.some(bars) ? MAYBE_HELD : undefined;
    const until = writeDate(new Date(hold.since! + this.window), 'h:mm a');
    return `Seat no. ${hold.choice!.seats} is held for you until ${until}, with the details that you entered first. You can pay for it under My Booking.`;
  }

  /** The hold behind a current booking, which may be from an earlier session. */
  ofBooking({ TRAVEL_TRAN_PRE_ID, BOOKING_DATE: BookDate, BOOKING_TIME: BookTime }: TravelBookingRow): SeatHold {
    const since = bookingMoment(BookDate, BookTime)?.getTime();
    return this.note({ id: textOf(TRAVEL_TRAN_PRE_ID), BookDate, BookTime, since });
  }

  /** Whether its seats have been given up. One whose time cannot be read is left to the travel service. */
  hasLapsed({ since }: Pick<SeatHold, 'since'>): boolean {
    return !!since && Date.now() >= since + this.window;
  }

  isPaid({ TRAVEL_TRAN_PRE_ID }: TravelBookingRow): boolean {
    return !!this.byId.get(textOf(TRAVEL_TRAN_PRE_ID))?.payment;
  }

  /** Such a booking must not be shown as expired: PAY NOW is the only way to its ticket. */
  mayBePaid({ TRAVEL_TRAN_PRE_ID }: TravelBookingRow): boolean {
    const hold = this.byId.get(textOf(TRAVEL_TRAN_PRE_ID));
    return this.isOpen(hold ?? { id: textOf(TRAVEL_TRAN_PRE_ID) });
  }

  private isOpen(hold: SeatHold): boolean {
    return !!hold.payment || this.gateway.mayBePaid(purposeOf(hold));
  }

  /** The customer has found this ticket and cancels it. The same choice is a new booking from now on. */
  forgetChoice({ TRAVEL_TRAN_PRE_ID }: TravelBookingRow): void {
    const hold = this.byId.get(textOf(TRAVEL_TRAN_PRE_ID));
    if (hold) this.keepPayment(Object.assign(hold, { choice: undefined }));
  }

  /** Keeps on the phone what is known of its payment. */
  keepPayment({ id, choice, payment }: SeatHold): void {
    this.payments.keep(id, { choice: choice && { trip: choice.trip, seats: choice.seats }, payment });
  }

  /** The trip record is left out of the details: pages mark its points, and `TripId` names it. */
  private choiceOf({ busDetails: _trip, ...request }: BlockTicketRequest): Choice {
    const trip = `${request.TripId} ${this.session.loginInfo.INET_USER_ID}`;
    return { trip, seats: request.seatName.split(SEPARATOR), details: JSON.stringify(request) };
  }

  private note(news: SeatHold): SeatHold {
    const hold = Object.assign(this.byId.get(news.id) ?? {}, news);
    this.byId.set(hold.id, hold);
    return hold;
  }
}

const isSame = (made: Choice, wanted: Choice): boolean =>
  made.trip === wanted.trip &&
  (made.details ? made.details === wanted.details : made.seats.join() === wanted.seats.join());
