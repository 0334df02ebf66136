import { Component, computed, input } from '@angular/core';
import { readDate } from '../../../core/format/dates';
import { convertTime12to24 } from '../../../core/travel/travel-times';
import { policyWindows } from '../policy';
import { PolicyCardComponent } from '../policy-card.component';
import { AvailableTripRecord } from '../records';
import { TravelPopup } from '../travel-popup';

function departureOf({ doj, departureTime }: AvailableTripRecord): Date | undefined {
  const day = readDate(doj);
  const [hours, minutes] = convertTime12to24(departureTime).split(':');
  return day && minutes ? new Date(day.setHours(Number(hours), Number(minutes))) : undefined;
}

/** What cancelling a trip would cost, before it is booked. */
@Component({
  selector: 'page-cancellation-info-percentage',
  imports: [PolicyCardComponent],
  template: `<policy-card
    [windows]="configuredPolicyArray()"
    [partial]="data().partialCancellationAllowed"
    (closed)="dismissPopup()"
  />`,
})
export class CancellationInfoPercentagePage extends TravelPopup {
  readonly data = input.required<AvailableTripRecord>();
  /** True: the windows count back from the departure; else from the moment that the trip names for it. */
  readonly isBeforeTicketBooked = input<boolean>();

  protected readonly configuredPolicyArray = computed(() => {
    const trip = this.data();
    const anchor = this.isBeforeTicketBooked() ? departureOf(trip) : readDate(trip.cancellationCalculationTimestamp);
    return policyWindows(trip.cancellationPolicy, anchor);
  });
}
