import { booleanAttribute, Component, input, output } from '@angular/core';
import { AmountPipe } from '../../../core/format/money';
import { JourneyEndsComponent } from '../journey-ends.component';
import { AvailableTripRecord } from '../records';

/** One trip: operator, fare, times and free seats. */
@Component({
  selector: 'trip-card',
  imports: [AmountPipe, JourneyEndsComponent],
  template: `
    @let bus = trip();
    <div class="top">
      <img src="assets/travel-app/icon/bus_icon.svg" alt="" width="24" height="24" />
      <div class="operator">
        <h2>
          @if (opens()) {
            <button type="button" class="opener" (click)="opened.emit()">{{ bus.travelsDisplayname }}</button>
          } @else {
            {{ bus.travelsDisplayname }}
          }
        </h2>
        <small>{{ bus.busType }}</small>
        <small class="fine">{{ bus.busRoutes }}</small>
      </div>
      <div class="fare">
        <b>{{ bus.fareValue | amount }}</b>
        @if (opens()) {
          <small class="fine">(including taxes)</small>
        }
        @if (link()) {
          <button type="button" class="link" (click)="linked.emit()">{{ link() }}</button>
        }
      </div>
    </div>
    <journey-ends
      [from]="[bus.departureTime, bus.departureCityDisplay]"
      [to]="[bus.arrivalTime, bus.arrivalCityDisplay]"
    >
      <span class="duration">{{ bus.duration }}</span>
      <span
        >Available Seat - <b>{{ bus.availableSeats }}</b></span
      >
    </journey-ends>
  `,
  styleUrl: './trip-card.component.scss',
})
export class TripCardComponent {
  readonly trip = input.required<AvailableTripRecord>();
  /** In the list of trips: a tap anywhere on it leads on. */
  readonly opens = input(false, { transform: booleanAttribute });
  /** The words of the link below the fare; none without. */
  readonly link = input('');
  readonly opened = output<void>();
  readonly linked = output<void>();
}
