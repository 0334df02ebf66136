import { Component, input } from '@angular/core';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';

/** A bus list without rows. Its text is shown as it is written. */
@Component({
  selector: 'travel-watermark',
  imports: [EmptyStateComponent],
  template: `
    <empty-state picture="assets/travel-app/imgs/no_journey.svg">
      <div role="status">
        <h2>{{ text() }}</h2>
      </div>
    </empty-state>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class TravelWatermarkComponent {
  readonly text = input.required<string>();
}
