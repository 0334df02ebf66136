import { Component, input, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { TravelBookingRow } from '#contract';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { checkTicketTimeOut, RepaymentTimer } from './hold-window';
import { Order } from './order';
import { TicketCardComponent } from './ticket-card.component';

/** Held seats that the gateway has not paid, and the time that is left to try again. */
@Component({
  selector: 'page-preview-ticket-for-payment',
  imports: [IonButton, TicketCardComponent, TravelFrameComponent],
  template: `
    <travel-frame heading="Preview Ticket">
      <ticket-card [ticket]="data().ticket">
        <b>{{ data().operatorDisplay }}</b>
        <small class="whole">Journey Date : {{ data().doj }}</small>
        <span class="label">{{ data().busType }}</span>
      </ticket-card>
      <ion-button pageFooter (click)="btnRetryPayment()">Retry Payment within {{ timer.displayTime() }}</ion-button>
    </travel-frame>
  `,
  styleUrl: './ticket-page.scss',
})
export class PreviewTicketForPaymentPage extends TravelPage implements OnInit {
  readonly data = input.required<Order & Pick<TravelBookingRow, 'BOOKING_DATE' | 'BOOKING_TIME'>>();
  readonly isFromTicket = input<boolean>();

  protected readonly timer = new RepaymentTimer();

  ngOnInit(): void {
    const { BOOKING_DATE, BOOKING_TIME } = this.data();
    const left = checkTicketTimeOut(BOOKING_DATE, BOOKING_TIME, this.globalObj.repayment_timer_duration);
    this.timer.start(left, () => this.pressedBackButton());
  }

  override onBack(): void {
    this.pressedBackButton();
  }

  protected btnRetryPayment(): void {
    this.timer.stop();
    void this.nav.pop();
  }

  private pressedBackButton(): void {
    this.timer.stop();
    void this.nav.setRoot('HomeMainPage');
  }
}
