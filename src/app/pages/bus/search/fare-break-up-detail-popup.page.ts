/*
 * Lists the fares of one trip in a bottom card, with base fare, tax and total for each as they
 * came with the trip, without a request or a sum of its own. For a trip without fareDetails
 * nothing is drawn, and the sheet closes itself once it has been entered.
 */
import { Component, computed, input } from '@angular/core';
import { BottomCardComponent } from '../../../controls/bottom-card/bottom-card.component';
import { listOf } from '../../../core/server/lists';
import { AvailableTripRecord } from '../records';
import { TravelPopup } from '../travel-popup';

/** What each fare of a trip is made of, as the travel service writes it. */
@Component({
  selector: 'page-fare-break-up-detail-popup',
  imports: [BottomCardComponent],
  template: `
    @if (data()?.fareDetails) {
      <bottom-card heading="Fare Breakup Details" (closed)="dismissPopup()">
        @for (fare of fareArray(); track $index) {
          <h3>For Amount ₹{{ fare.baseFare }}</h3>
          <dl class="values">
            <div>
              <dt>Ticket Cost:</dt>
              <dd>₹ {{ fare.baseFare }}</dd>
            </div>
            <div>
              <dt>Bus GST:</dt>
              <dd>₹ {{ fare.gst }}</dd>
            </div>
            <div class="total">
              <dt>Total Fare</dt>
              <dd>₹ {{ fare.totalFare }}</dd>
            </div>
          </dl>
        }
      </bottom-card>
    }
  `,
  styles: `
    dl + h3 {
      margin-top: 8px;
    }
  `,
})
export class FareBreakUpDetailPopupPage extends TravelPopup {
  readonly data = input<AvailableTripRecord>();

  protected readonly fareArray = computed(() => listOf(this.data()?.fareDetails));

  /**
   * Without fareDetails the card and its closing control are not drawn, so the customer would be
   * left with an empty sheet.
   */
  ionViewDidEnter(): void {
    if (!this.data()?.fareDetails) this.dismissPopup();
  }
}
