import { Component, input } from '@angular/core';
import { JourneyEndsComponent } from '../journey-ends.component';
import { TravelBookingGroup } from './booking-list';

/**
 * A booking in short. What the page puts in stands between the two cities; `marker` takes the place of the ticket at
 * the top, and `.actions` is the card's last row.
 */
@Component({
  selector: 'booking-card',
  imports: [JourneyEndsComponent],
  template: `
    @let shown = booking();
    <p class="label soft">Booking Date - {{ shown.DATE_OF_JOURNEY }}</p>
    <section class="card">
      <header>
        <img src="assets/travel-app/icon/bus_icon_gray.svg" alt="" width="24" />
        <div>
          <h2>{{ shown.TRAVELS }} {{ shown.AGENCY_NAME }}</h2>
          @if (shown.PNR_NUMBER !== null && shown.PNR_NUMBER !== undefined) {
            <small>PNR: {{ shown.PNR_NUMBER }}</small>
          }
        </div>
        <ng-content select="[marker]"
          ><img src="assets/travel-app/icon/ticket_booked_shape.svg" alt="" width="48"
        /></ng-content>
      </header>
      <journey-ends [from]="[shown.SOURCE, shown.DEPARTURETIME]" [to]="[shown.DESTINATION, shown.ARRIVALTIME]">
        <ng-content />
      </journey-ends>
      <ng-content select=".actions" />
    </section>
  `,
  styles: `
    p {
      margin-bottom: 6px;
    }
    .card {
      gap: 12px;
    }
    header {
      display: grid;
      grid-template-columns: 24px minmax(0, 1fr) auto;
      align-items: start;
      gap: 10px;
    }
    h2 {
      font-size: 17px;
      line-height: 1.3;
    }
  `,
})
export class BookingCardComponent {
  readonly booking = input.required<TravelBookingGroup>();
}
