import { Component, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { action } from '../../../core/action';
import { writeDate } from '../../../core/format/dates';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { TravelWatermarkComponent } from '../travel-watermark.component';
import { BookingList, TravelBookingGroup, WITH_TIME } from './booking-list';
import { readBookingDate } from './hold-window';

/** The bookings of journeys that are over, a line for each. */
@Component({
  selector: 'page-my-previous-booking',
  imports: [IonButton, TravelFrameComponent, TravelWatermarkComponent],
  template: `
    <travel-frame heading="My Previous Bookings">
      @if (list.groups().length) {
        <section class="card">
          <div class="table">
            <table>
              <thead>
                <tr>
                  <th>Date</th>
                  <th>From</th>
                  <th>To</th>
                  <th>Travel Name</th>
                </tr>
              </thead>
              <tbody>
                @for (booking of list.groups(); track $index) {
                  <tr [class]="$even ? 'even-row-color' : 'odd-row-color'">
                    <td>
                      <button type="button" (click)="getItemOnClick(booking)">{{ booking.DATE_OF_JOURNEY }}</button>
                    </td>
                    <td>{{ booking.SOURCE }}</td>
                    <td>{{ booking.DESTINATION }}</td>
                    <td>{{ booking.TRAVELS }} {{ booking.AGENCY_NAME }}</td>
                  </tr>
                }
              </tbody>
            </table>
          </div>
        </section>
        <ion-button fill="outline" (click)="list.more()">MORE</ion-button>
      }
      @if (list.showWatermark()) {
        <travel-watermark text="No previous bookings as for now!" />
      }
    </travel-frame>
  `,
  styleUrl: './journey-table.scss',
})
export class MyPreviousBookingPage extends TravelPage implements OnInit {
  protected readonly list = new BookingList(this, { key: 'BookInfoPre', groupedBy: 'TRAVEL_TRAN_PRE_ID' });

  ngOnInit(): void {
    void this.list.start();
  }

  /** A previous booking is handed on with its day and time in one text, and without what only a current one needs. */
  protected readonly getItemOnClick = action(async (listed: TravelBookingGroup) => {
    const booking = await this.list.whole(listed);
    if (!booking) return;
    const { BOOKING_TIME: _time, DURATION: _duration, PARTCIALLYCANCELLATIONALLOWED: _partial, ...kept } = booking;
    const BOOKING_DATE = writeDate(readBookingDate(kept.BOOKING_DATE), WITH_TIME) || kept.BOOKING_DATE;
    await this.nav.push('PreviousTicketDetailsPage', { data: { ...kept, BOOKING_DATE }, isFromViewDetail: false });
  });
}
