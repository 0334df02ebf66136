import { Component, input } from '@angular/core';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { BookedSeatsComponent } from './booked-seats.component';
import { BookingCardComponent } from './booking-card.component';
import { TravelBookingGroup } from './booking-list';

/** A cancelled ticket with its passengers. */
@Component({
  selector: 'page-cancel-ticket-detail',
  imports: [BookedSeatsComponent, BookingCardComponent, TravelFrameComponent],
  template: `
    <travel-frame heading="Cancelled Ticket">
      <booking-card [booking]="data()">
        <span>- DURATION -</span>
        <span>{{ data().DURATION }}</span>
      </booking-card>
      <booked-seats heading="Cancelled Passenger Information" [passengers]="data().passDetails" />
    </travel-frame>
  `,
})
export class CancelTicketDetailPage extends TravelPage {
  readonly data = input.required<TravelBookingGroup>();
}
