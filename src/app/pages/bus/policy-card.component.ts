import { Component, input, output } from '@angular/core';
import { BottomCardComponent } from '../../controls/bottom-card/bottom-card.component';
import { PolicyWindowRow } from './policy';

/** What cancelling costs at which time. */
@Component({
  selector: 'policy-card',
  imports: [BottomCardComponent],
  template: `
    <bottom-card heading="Cancellation Policy" (closed)="closed.emit()">
      <table>
        <thead>
          <tr>
            <th>Cancellation Time</th>
            <th class="number">Charges</th>
          </tr>
        </thead>
        <tbody>
          @for (row of windows(); track $index) {
            <tr>
              <td>{{ row.textLabel }}</td>
              <td class="number strong">{{ row.cancellationRate }}%</td>
            </tr>
          }
        </tbody>
      </table>
      @if (partial() !== 'true') {
        <b>Partial cancellation not allowed.</b>
      }
    </bottom-card>
  `,
  styles: `
    table {
      border-bottom: 2px dashed var(--rule);
    }
    tr > :is(th, td) {
      padding-inline: 0;
    }
    .number {
      width: 33%;
    }
    b {
      color: var(--note, inherit);
    }
  `,
})
export class PolicyCardComponent {
  readonly windows = input.required<PolicyWindowRow[]>();
  /** "true" when single seats can be cancelled. */
  readonly partial = input<string | null>();
  readonly closed = output<void>();
}
