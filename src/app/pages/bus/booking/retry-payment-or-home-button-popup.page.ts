import { Component, input } from '@angular/core';
import type { BusTicketRecord } from '#contract';
import { Page } from '../../../core/page';
import { TravelFrameComponent } from '../travel-frame.component';

/** A page with nothing but its title and the way back. */
@Component({
  selector: 'page-retry-payment-or-home-button-popup',
  imports: [TravelFrameComponent],
  template: `<travel-frame heading="RetryPaymentOrHomeButtonPopup" />`,
})
export class RetryPaymentOrHomeButtonPopupPage extends Page {
  readonly data = input<BusTicketRecord>();
}
