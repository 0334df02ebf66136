import { Component, input } from '@angular/core';
import { BottomCardComponent } from '../../../controls/bottom-card/bottom-card.component';
import { AmountPipe } from '../../../core/format/money';
import { TravelPopup } from '../travel-popup';
import { CancelChargeRow } from './cancel-charges';

/** What cancelling each seat of a ticket would cost now. */
@Component({
  selector: 'page-cancellation-policy-details-popup',
  imports: [AmountPipe, BottomCardComponent],
  template: `
    <bottom-card spoken="Cancellation charges" (closed)="dismissPopup()">
      @for (row of cancelChargesArray(); track $index) {
        <div class="seat">
          <p>
            <small>Seat No.</small><b>{{ row.name }}</b>
          </p>
          <div>
            @if (row.charges) {
              <p>
                Cancel Charge: <b>{{ row.charges | amount }}</b>
              </p>
            }
            @if (row.fares) {
              <p>
                Total Fares: <b>{{ row.fares | amount }}</b>
              </p>
            }
          </div>
        </div>
      }
    </bottom-card>
  `,
  styles: `
    .seat {
      display: grid;
      grid-template-columns: 1fr 2fr;
      gap: 12px;
      padding-inline-end: 32px;
    }
    .seat + .seat {
      padding-top: 12px;
      border-top: 1px solid var(--rule);
    }
    small {
      display: block;
    }
  `,
})
export class CancellationPolicyDetailsPopupPage extends TravelPopup {
  readonly cancelChargesArray = input.required<CancelChargeRow[]>();
}
