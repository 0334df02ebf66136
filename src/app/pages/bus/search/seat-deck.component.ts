import { Component, input, output } from '@angular/core';
import { TripSeatRecord } from '../records';
import { canBeHad, Cell, CHOSEN_PICTURES, lookOf } from './decks';

/** One deck of a bus, seen from above. */
@Component({
  selector: 'seat-deck',
  template: `
    <div class="bus">
      <div class="front">
        <img src="assets/travel-app/icon/entry_icon.svg" alt="Entry" width="26" height="26" />
        <img src="assets/travel-app/icon/steering_icon.svg" alt="Driver" width="32" height="32" />
      </div>
      <table role="presentation" data-fast-taps>
        @for (line of lines(); track $index) {
          <tr>
            @for (cell of line; track $index) {
              @if (cell === 'empty') {
                <td></td>
              } @else if (cell !== 'covered') {
                <td [attr.rowspan]="cell.rowUnused" [attr.colspan]="cell.colUnused">
                  @if (cell.name) {
                    @let look = lookOf(cell, chosen().includes(cell));
                    <button
                      type="button"
                      [class]="look.shape"
                      [class.soft]="!look.dark"
                      [disabled]="!canBeHad(cell)"
                      [attr.aria-label]="look.spoken"
                      (click)="tapped.emit(cell)"
                    >
                      <img [src]="look.picture" alt="" />{{ cell.name }}
                    </button>
                  }
                </td>
              }
            }
          </tr>
        }
      </table>
    </div>
    <!-- Fetched now, so that a tapped seat shows at once. -->
    @for (picture of chosenPictures; track picture) {
      <img [src]="picture" alt="" hidden />
    }
  `,
  styleUrl: './seat-deck.component.scss',
  host: { role: 'group' },
})
export class SeatDeckComponent {
  readonly lines = input.required<Cell[][]>();
  readonly chosen = input.required<TripSeatRecord[]>();
  readonly tapped = output<TripSeatRecord>();

  protected readonly lookOf = lookOf;
  protected readonly canBeHad = canBeHad;
  protected readonly chosenPictures = CHOSEN_PICTURES;
}
