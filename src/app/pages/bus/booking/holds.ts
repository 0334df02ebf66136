import { inject, Injectable } from '@angular/core';
import type { BlockTicketRequest, BookTicketRequest } from '#contract';
import { HomeObjProvider } from '../home-obj.provider';

/** Seats that the travel service keeps for the customer. */
export interface SeatHold {
  id: string;
  /** As the travel service writes them. */
  BookDate?: string | null;
  BookTime?: string | null;
  /** When it began, by the phone's clock; unknown when its time cannot be read. */
  since?: number;
}

/** The trip record is left out: pages mark its points, and `TripId` names it. */
const choiceOf = ({ busDetails: _trip, ...choice }: BlockTicketRequest) => JSON.stringify(choice);

/** The holds of this session, and which of them have been paid. It sees to it that one ticket is paid once. */
@Injectable({ providedIn: 'root' })
export class Holds {
  private readonly homeObjProvider = inject(HomeObjProvider);
  private readonly byChoice = new Map<string, SeatHold>();
  private readonly payments = new Map<string, BookTicketRequest>();

  /**
   * The hold that was made for just this trip, seats, points and passengers. An unpaid one counts only for the booking
   * under way, which ends when the customer is back at the search.
   */
  madeFor(request: BlockTicketRequest): SeatHold | undefined {
    if (!this.homeObjProvider.TranPreId) this.forget((hold) => !this.payments.has(hold.id));
    return this.byChoice.get(choiceOf(request));
  }

  keep(request: BlockTicketRequest, hold: SeatHold): void {
    this.byChoice.set(choiceOf(request), hold);
  }

  /** The request that books a paid hold; nothing for one that has not been paid in this session. */
  paymentOf(id: string | null | undefined): BookTicketRequest | undefined {
    return this.payments.get(id ?? '');
  }

  notePayment(payment: BookTicketRequest): void {
    this.payments.set(payment.BlockKey, payment);
  }

  /** The hold has been booked or refused: the same choice again is a new booking. */
  end(id: string): void {
    this.forget((hold) => hold.id === id);
  }

  private forget(isOver: (hold: SeatHold) => boolean): void {
    for (const [choice, hold] of this.byChoice) if (isOver(hold)) this.byChoice.delete(choice);
  }
}
