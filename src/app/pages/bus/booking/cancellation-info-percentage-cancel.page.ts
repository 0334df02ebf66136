import { Component, computed, input } from '@angular/core';
import { readDate } from '../../../core/format/dates';
import { policyWindows } from '../policy';
import { PolicyCardComponent } from '../policy-card.component';
import { TravelPopup } from '../travel-popup';
import { TravelBookingGroup } from './booking-list';

/** The policy of a cancelled ticket. The list knows only the journey's day, so the windows count from its midnight. */
@Component({
  selector: 'page-cancellation-info-percentage-cancel',
  imports: [PolicyCardComponent],
  template: `<policy-card
    [windows]="configuredPolicyArray()"
    [partial]="data().PARTCIALLYCANCELLATIONALLOWED"
    (closed)="dismissPopup()"
  />`,
  styles: `
    :host {
      --note: #1558b0;
    }
  `,
})
export class CancellationInfoPercentageCancelPage extends TravelPopup {
  readonly data = input.required<TravelBookingGroup>();

  protected readonly configuredPolicyArray = computed(() =>
    policyWindows(this.data().CANCELLATIONPOLICY, readDate(this.data().DATE_OF_JOURNEY)),
  );
}
