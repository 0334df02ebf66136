import { Component, input, output } from '@angular/core';
import { BookedPassenger } from './booking-list';

/** The passengers of a booking with their seats. What the page puts in stands beside the heading. */
@Component({
  selector: 'booked-seats',
  template: `
    <h2>{{ heading() }}<ng-content /></h2>
    <div class="rows">
      @for (one of passengers(); track $index) {
        <div>
          <p>
            <b>{{ one.PASSENGER_NAME }}</b><small>{{ one.GENDER }} | {{ one.AGE_OF_PASSENGER }} yrs</small>
          </p>
          <span class="soft"
            >Seat No:<strong>{{ one.SEAT_NUMBER }}</strong></span
          >
          @if (chosen(); as rows) {
            @let isRadioSelect = rows.includes(one);
            <button
              type="button"
              role="checkbox"
              [attr.aria-checked]="isRadioSelect"
              [attr.aria-label]="'Seat ' + one.SEAT_NUMBER"
              (click)="tapped.emit(one)"
            >
              <img
                src="assets/travel-app/imgs/ic_radio_{{ isRadioSelect ? 'check' : 'disable' }}.png"
                alt=""
                width="22"
              />
            </button>
          }
        </div>
      }
    </div>
  `,
  styles: `
    h2,
    .rows > div {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 8px;
    }
    p {
      flex: 1 1 12ch;
      min-width: 0;
    }
    strong {
      margin-inline-start: 4px;
      color: var(--ink);
    }
    button {
      flex: none;
      margin: -4px -12px -4px 0;
      padding: 13px;
      line-height: 0;
    }
  `,
  host: { class: 'card' },
})
export class BookedSeatsComponent {
  readonly heading = input.required<string>();
  readonly passengers = input.required<BookedPassenger[]>();
  /** Without it the rows have nothing to tap. */
  readonly chosen = input<BookedPassenger[]>();
  readonly tapped = output<BookedPassenger>();
}
