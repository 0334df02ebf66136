import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { TravelBookingRow } from '#contract';
import { action } from '../../../core/action';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelLoadingService } from '../travel-loading';
import { TravelPage } from '../travel-page';
import { TravelWatermarkComponent } from '../travel-watermark.component';
import { BookingCardComponent } from './booking-card.component';
import { BookingList, hasPnr, TravelBookingGroup } from './booking-list';
import { secondsLeft } from './hold-window';
import { Holds } from './holds';

/** The journeys that lie ahead, and held seats that can still be paid. */
@Component({
  selector: 'page-my-booking',
  imports: [BookingCardComponent, IonButton, TravelFrameComponent, TravelWatermarkComponent],
  providers: [TravelLoadingService],
  template: `
    <travel-frame heading="My Booking" [wayBack]="standsAlone ? 'arrow' : 'none'">
      @for (booking of list.groups(); track $index) {
        <booking-card [booking]="booking">
          <div marker>
            @if (hasPnr(booking)) {
              <img src="assets/travel-app/icon/ticket_booked_shape.svg" alt="" width="48" />
            } @else {
              <button type="button" class="pay" (click)="btnViewTicketDetails(booking)">
                <img src="assets/travel-app/icon/pay_now_shape.svg" alt="Pay Now" width="48" />
              </button>
            }
          </div>
          <span>Duration - {{ booking.DURATION }}</span>
          @if (hasPnr(booking)) {
            <span class="credit">Paid</span>
          }
          <div class="actions">
            @if (checkTicketExpired(booking)) {
              <p>{{ globalObj.ticket_is_expired_book_another_ticket }}</p>
            } @else {
              <button type="button" (click)="btnViewTicketDetails(booking)">
                {{ globalObj.view_ticket_details }}
                <img src="assets/travel-app/imgs/ic_right_arrow.png" alt="" width="15" height="15" />
              </button>
            }
          </div>
        </booking-card>
      }
      @if (list.groups().length > 2 || list.mayGoOn()) {
        <ion-button fill="outline" (click)="list.more()">MORE</ion-button>
      }
      @if (list.showWatermark()) {
        <travel-watermark text="No current booking as for now!" />
      }
      <ion-button pageFooter fill="clear" (click)="btnMyPreviousBooking()"
        >Click here to check your Previous Travel.</ion-button
      >
    </travel-frame>
  `,
  styles: `
    .pay {
      min-height: 48px;
      margin-top: -8px;
    }
    ion-button[pageFooter] {
      margin-block: -8px;
    }
  `,
})
export class MyBookingPage extends TravelPage {
  private readonly holds = inject(Holds);
  protected readonly list = new BookingList(this, {
    key: 'BookInfo',
    groupedBy: 'TRAVEL_TRAN_PRE_ID',
    keeps: (row) => !this.checkTicketExpired(row),
  });
  protected readonly hasPnr = hasPnr;
  /** After a cancellation it is the only page, without the tabs. */
  protected readonly standsAlone = this.nav === this.nav.application;

  ionViewWillEnter(): void {
    void this.list.start();
  }

  override onBack(): void {
    if (this.standsAlone) this.travel.goback();
  }

  /** What has or may have been paid never expires, also while its ticket is still to come. */
  protected checkTicketExpired(booking: TravelBookingRow): boolean {
    if (hasPnr(booking) || this.holds.mayBePaid(booking)) return false;
    return !secondsLeft(booking.BOOKING_DATE, booking.BOOKING_TIME, this.globalObj.repayment_timer_duration);
  }

  protected readonly btnViewTicketDetails = action(async (booking: TravelBookingGroup) => {
    const data = await this.list.whole(booking);
    if (data) await this.nav.application.push('PreviousTicketDetailsPage', { data, isFromViewDetail: true });
  });

  protected btnMyPreviousBooking(): void {
    void this.nav.application.push('MyPreviousBookingPage');
  }
}
