import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ChargeSlabRow } from '#contract';
import { GlobalObjService } from '../../core/session/global-obj.service';
import { AmountPipe, shownAmount } from '../../core/format/money';

/** What a slab costs: rupees, or a share of the transfer. */
export function chargeOf({ COMMISSION_FLAG, COMMISSION_AMOUNT }: ChargeSlabRow): string {
  return COMMISSION_FLAG === 'P' ? `${COMMISSION_AMOUNT}%` : shownAmount(COMMISSION_AMOUNT);
}

/** The charges and hours of a transfer channel. */
@Component({
  selector: 'charges-slabs',
  imports: [AmountPipe, TranslatePipe],
  template: `
    @if (rows()[0]; as first) {
      @if (first.START_TIME) {
        <section class="card">
          <h2>{{ 'Timings' | translate }}</h2>
          <p>{{ 'From' | translate }} {{ first.START_TIME }} - {{ 'to' | translate }} {{ first.END_TIME }}</p>
        </section>
      }
    }
    <section class="card">
      <h2>{{ 'Charges Slabs' | translate }}</h2>
      <div class="table">
        <table>
          <tr>
            <th class="number">{{ 'From Amount' | translate }}</th>
            <th class="number">{{ 'To Amount' | translate }}</th>
            <th class="number">{{ 'Charges' | translate }}</th>
          </tr>
          @for (row of slabs(); track row) {
            <tr>
              <td class="number">{{ row.FROM_AMOUNT | amount }}</td>
              <td class="number">{{ row.TO_AMOUNT | amount }}</td>
              <td class="number">{{ row.charge }}</td>
            </tr>
          }
        </table>
      </div>
    </section>
    @if (notes()) {
      <section class="card">
        <h2>{{ 'NOTE' | translate }}</h2>
        <ul>
          <li>{{ globalObj.bullet_note_1 }}</li>
          <li>{{ globalObj.bullet_note_2 }}</li>
        </ul>
      </section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    ul {
      display: grid;
      gap: 8px;
      margin: 0;
      padding-inline-start: 20px;
      list-style: disc;
    }
  `,
})
export class ChargesComponent {
  readonly rows = input.required<readonly ChargeSlabRow[]>();
  /** Whether the notes on NEFT and RTGS stand below the charges. */
  readonly notes = input(false);

  protected readonly globalObj = inject(GlobalObjService);
  protected readonly slabs = computed(() => this.rows().map((row) => ({ ...row, charge: chargeOf(row) })));
}
