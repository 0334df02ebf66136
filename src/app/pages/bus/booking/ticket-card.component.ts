import { Component, input } from '@angular/core';
import { AmountPipe } from '../../../core/format/money';
import { JourneyEndsComponent } from '../journey-ends.component';
import { Ticket } from './ticket';

/** A ticket on the screen. The page puts in its head, and `belowTotal` what follows the amount. */
@Component({
  selector: 'ticket-card',
  imports: [AmountPipe, JourneyEndsComponent],
  template: `
    @let shown = ticket();
    <header><ng-content /></header>
    <hr />
    <journey-ends class="ticket" [from]="shown.from" [to]="shown.to">
      <span class="duration">{{ shown.duration }}</span>
    </journey-ends>
    @if (shown.journeyDate !== undefined) {
      <dl class="facts">
        <div>
          <dt>Date of Journey</dt>
          <dd>{{ shown.journeyDate }}</dd>
        </div>
        <div>
          <dt>Service Charge</dt>
          <dd>{{ shown.serviceCharge | amount }}</dd>
        </div>
      </dl>
    }
    <dl class="values">
      <div class="total">
        <dt>Total Amount</dt>
        <dd>{{ shown.total | amount }}</dd>
      </div>
    </dl>
    <ng-content select="[belowTotal]" />
    <div class="tear"></div>
    <h2>Passenger Information</h2>
    <ul [class.ruled]="shown.travellers.length > 1">
      @for (one of shown.travellers; track $index) {
        <li>
          <p>
            <b>{{ one.name }}</b><small>{{ one.gender }} | {{ one.age }} yrs</small>
          </p>
          <p>
            <small
              >Seat No : <b class="seat">{{ one.seat }}</b></small
            >
            @if (one.fare) {
              <b>{{ one.fare | amount }}</b>
            }
          </p>
        </li>
      }
    </ul>
  `,
  styleUrl: './ticket-card.component.scss',
  host: { class: 'card' },
})
export class TicketCardComponent {
  readonly ticket = input.required<Ticket>();
}
