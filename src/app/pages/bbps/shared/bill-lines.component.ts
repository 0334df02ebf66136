import { Component, input } from '@angular/core';
import { EARLY, LATE } from './amount-preset';

/** A line of a fetched bill, ready to show. The total stands between ledger rules. */
export type BillLine = readonly [label: unknown, value: unknown, look?: 'total' | 'early' | 'late' | 'large'];

/** How the line of one of the bill's amounts looks, by its name. */
export const lookOfTag = (name: unknown): BillLine[2] => (name === EARLY ? 'early' : name === LATE ? 'late' : 'large');

/** A fetched bill. */
@Component({
  selector: 'bill-lines',
  template: `
    <h2>{{ heading() }}</h2>
    <dl>
      @for (line of lines(); track $index) {
        <div [class]="line[2]">
          <dt>{{ line[0] }}<span aria-hidden="true">:</span></dt>
          <dd>{{ line[1] }}</dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './bill-lines.component.scss',
  host: { class: 'card' },
})
export class BillLinesComponent {
  readonly heading = input('Consumer Details');
  readonly lines = input.required<readonly BillLine[]>();
}
