import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { BankInfoRow } from '#contract';
import type { Line } from '../../../controls/pick/pick-list.component';

export type InfoLines = readonly Line<BankInfoRow>[];

/** A card for each branch or ATM, with a "Label : value" line for each field. */
@Component({
  selector: 'info-cards',
  imports: [TranslatePipe],
  template: `
    @for (row of rows(); track row) {
      <section class="card">
        <dl class="lines">
          @for (line of lines(); track line) {
            @if (!line[2] || row[line[1]]) {
              <dt>{{ line[0] | translate }} :</dt>
              <dd>{{ row[line[1]] }}</dd>
            }
          }
        </dl>
      </section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class InfoCardsComponent {
  readonly rows = input.required<readonly BankInfoRow[]>();
  readonly lines = input.required<InfoLines>();
}
