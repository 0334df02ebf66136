import { Component, computed, input } from '@angular/core';
import { BottomCardComponent } from '../../../controls/bottom-card/bottom-card.component';
import { amountOf, AmountPipe, sumOf } from '../../../core/format/money';
import { TravelPopup } from '../travel-popup';

/** The parts of a fare and their sum. */
@Component({
  selector: 'page-updated-fares',
  imports: [AmountPipe, BottomCardComponent],
  template: `
    <bottom-card heading="Fare Details" (closed)="dismissPopup()">
      <dl class="values">
        @for (part of finalArray(); track part.name) {
          <div>
            <dt>{{ part.name }} :</dt>
            <dd>{{ part.value | amount }}</dd>
          </div>
        }
        <div class="total">
          <dt><b>TOTAL COST :</b></dt>
          <dd>{{ totalCost() | amount }}</dd>
        </div>
      </dl>
    </bottom-card>
  `,
})
export class UpdatedFaresPage extends TravelPopup {
  /** Amounts by their names. It may be a reply, whose `code` is none of them. */
  readonly pushData = input.required<Record<string, unknown>>();

  protected readonly finalArray = computed(() =>
    Object.entries(this.pushData()).flatMap(([name, value]) => (name === 'code' ? [] : [{ name, value }])),
  );
  protected readonly totalCost = computed(() => amountOf(sumOf(this.finalArray().map(({ value }) => value))));
}
