import { inject, Injectable } from '@angular/core';
import type { BlockTicketRequest, BookTicketRequest, BusTicketRecord, TravelBookingRow } from '#contract';
import { Gateway } from '../../../controls/gateway/gateway';
import { OpenPayments } from '../../../controls/gateway/open-payments';
import { textOf } from '../../../core/format/texts';
import { HomeObjProvider } from '../home-obj.provider';
import { bookingMoment } from './hold-window';

/** Seats that the travel service keeps for the customer. */
export interface SeatHold {
  readonly id: string;
  /** As the travel service writes them. */
  BookDate?: string | null;
  BookTime?: string | null;
  /** When it began, by the phone's clock; unknown when its time cannot be read. */
  since?: number;
  /** The trip, seats, points and passengers that it was made for. Dropped once it has been booked or refused. */
  choice?: string;
  /** It was made for the booking under way, which ends when the customer is back at the search. */
  underWay?: boolean;
  /** The request that books it, once the money has surely been taken. */
  payment?: BookTicketRequest;
  /** The booking request that is under way, perhaps since before its page was released. */
  booking?: Promise<BusTicketRecord>;
}

/** The trip record is left out: pages mark its points, and `TripId` names it. */
const choiceOf = ({ busDetails: _trip, ...choice }: BlockTicketRequest) => JSON.stringify(choice);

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
  private readonly payments = new OpenPayments<SeatHold>('busPayments');
  private readonly byId = new Map(this.payments.all().map(([id, hold]) => [id, hold]));

  /** The latest hold for just this choice. One from an earlier search counts only if it may have been paid. */
  madeFor(request: BlockTicketRequest): SeatHold | undefined {
    const [holds, choice] = [[...this.byId.values()], choiceOf(request)];
    if (!this.homeObjProvider.TranPreId) for (const hold of holds) hold.underWay = false;
    return holds.findLast((hold) => hold.choice === choice && (hold.underWay || this.isOpen(hold)));
  }

  /** Keeps a hold that the travel service has just made. */
  keep(request: BlockTicketRequest, made: Pick<SeatHold, 'id' | 'BookDate' | 'BookTime'>): SeatHold {
    return this.note({ ...made, since: Date.now(), choice: choiceOf(request), underWay: true });
  }

  /** The hold behind a current booking, which may be from an earlier session. */
  ofBooking({ TRAVEL_TRAN_PRE_ID, BOOKING_DATE: BookDate, BOOKING_TIME: BookTime }: TravelBookingRow): SeatHold {
    const since = bookingMoment(BookDate, BookTime)?.getTime();
    return this.note({ id: textOf(TRAVEL_TRAN_PRE_ID), BookDate, BookTime, since });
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
    this.payments.keep(id, { id, choice, payment });
  }

  private note(news: SeatHold): SeatHold {
    const hold = Object.assign(this.byId.get(news.id) ?? {}, news);
    this.byId.set(hold.id, hold);
    return hold;
  }
}
