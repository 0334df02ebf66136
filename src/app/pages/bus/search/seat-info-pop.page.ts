import { Component } from '@angular/core';
import { BottomCardComponent } from '../../../controls/bottom-card/bottom-card.component';
import { TravelPopup } from '../travel-popup';

/** What the pictures of the seat map mean. */
@Component({
  selector: 'page-seat-info-pop',
  imports: [BottomCardComponent],
  template: `
    <bottom-card spoken="Seat pictures" (closed)="dismissPopup()">
      <ul>
        @for (row of legend; track row) {
          <li><img src="assets/travel-app/icon/{{ row[0] }}.svg" alt="" width="38" height="36" />{{ row[1] }}</li>
        }
      </ul>
    </bottom-card>
  `,
  styles: `
    ul {
      margin: -12px -16px;
    }
    li {
      display: flex;
      align-items: center;
      gap: 20px;
      padding: 10px 48px 10px 20px;
    }
    li + li {
      border-top: 1px solid var(--rule);
    }
  `,
})
export class SeatInfoPopPage extends TravelPopup {
  protected readonly legend = [
    ['available_seat', 'Available Seat'],
    ['seat_selected', 'Selected Seat'],
    ['women_reserved_seat', 'Women Reserved Seat'],
    ['seat_booked_Women', 'Booked By Women'],
    ['booked_seat', 'Booked Seat'],
    ['block_seat', 'Blocked Seat'],
  ];
}
