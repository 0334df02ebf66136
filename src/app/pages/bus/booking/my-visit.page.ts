import { Component, computed, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { TravelBookingRow } from '#contract';
import { DayPipe, readDate } from '../../../core/format/dates';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelLoadingService } from '../travel-loading';
import { TravelPage } from '../travel-page';
import { TravelWatermarkComponent } from '../travel-watermark.component';
import { BookingList, FULL_REPLY } from './booking-list';

/** A day that cannot be read goes last. */
const timeOf = (visit: TravelBookingRow) => readDate(visit.DATE_OF_JOURNEY)?.getTime() ?? 0;

/** Where the customer has travelled, the latest journey first. */
@Component({
  selector: 'page-my-visit',
  imports: [DayPipe, IonButton, TravelFrameComponent, TravelWatermarkComponent],
  providers: [TravelLoadingService],
  template: `
    <travel-frame heading="My Visit" wayBack="none">
      @if (visits().length) {
        <section class="card">
          <div class="table">
            <table>
              <thead>
                <tr>
                  <th>Journey Date</th>
                  <th>From-To</th>
                  <th>Travel Name</th>
                </tr>
              </thead>
              <tbody>
                @for (visit of visits(); track visit) {
                  <tr [class]="$even ? 'even-row-color' : 'odd-row-color'">
                    <td class="day">{{ visit.DATE_OF_JOURNEY | day: 'dd-MM-yyyy' }}</td>
                    <td>{{ visit.SOURCE }}-{{ visit.DESTINATION }}</td>
                    <td>{{ visit.TRAVELS }} {{ visit.AGENCY_NAME }}</td>
                  </tr>
                }
              </tbody>
            </table>
          </div>
        </section>
      }
      @if (visits().length ? !isLoadMoreButton() : list.mayGoOn()) {
        <ion-button fill="outline" (click)="loadMoreBtnClick()">MORE</ion-button>
      }
      @if (list.showWatermark()) {
        <travel-watermark text="No visits as for now!" />
      }
    </travel-frame>
  `,
  styleUrl: './journey-table.scss',
})
export class MyVisitPage extends TravelPage {
  protected readonly list = new BookingList(this, {
    key: 'VisitHist',
    keeps: (row) => row.SOURCE != null && row.DESTINATION != null,
  });
  protected readonly visits = computed(() => this.list.rows().toSorted((one, other) => timeOf(other) - timeOf(one)));
  /** True hides the button. */
  protected readonly isLoadMoreButton = signal(true);

  async ionViewWillEnter(): Promise<void> {
    this.offerMore(await this.list.start());
  }

  protected async loadMoreBtnClick(): Promise<void> {
    this.offerMore(await this.list.more());
  }

  private offerMore(rows: number | undefined): void {
    if (rows === 0) this.isLoadMoreButton.set(true);
    else if (rows && rows >= FULL_REPLY) this.isLoadMoreButton.set(false);
  }
}
