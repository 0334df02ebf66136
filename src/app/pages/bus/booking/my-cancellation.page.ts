import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { action } from '../../../core/action';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelLoadingService } from '../travel-loading';
import { TravelPage } from '../travel-page';
import { TravelWatermarkComponent } from '../travel-watermark.component';
import { BookingCardComponent } from './booking-card.component';
import { BookingList, TravelBookingGroup } from './booking-list';

/** The cancelled tickets, a card for each PNR. */
@Component({
  selector: 'page-my-cancellation',
  imports: [BookingCardComponent, IonButton, TravelFrameComponent, TravelWatermarkComponent],
  providers: [TravelLoadingService],
  template: `
    <travel-frame heading="My Cancellation" wayBack="none">
      @for (booking of list.groups(); track $index) {
        <booking-card [booking]="booking">
          <button type="button" class="link" (click)="cancellationInfo(booking)">
            <img src="assets/travel-app/icon/help_icon.svg" alt="" width="16" />Cancellation policy
          </button>
          <div class="actions">
            <button type="button" (click)="btnTicketDetailsClick(booking)">
              View Details <img src="assets/travel-app/imgs/ic_right_arrow.png" alt="" width="15" height="15" />
            </button>
          </div>
        </booking-card>
      }
      @if (list.groups().length) {
        <ion-button fill="outline" (click)="list.more()">MORE</ion-button>
      }
      @if (list.showWatermark()) {
        <travel-watermark text="No cancellation as for now!" />
      }
    </travel-frame>
  `,
  styles: `
    .link {
      justify-content: center;
      gap: 4px;
      margin-block: -2px;
    }
  `,
})
export class MyCancellationPage extends TravelPage {
  protected readonly list = new BookingList(this, { key: 'CancelTicket', groupedBy: 'PNR_NUMBER' });

  ionViewWillEnter(): void {
    void this.list.start();
  }

  protected cancellationInfo(data: TravelBookingGroup): void {
    if (data.CANCELLATIONPOLICY == null) dialogs.alert(this.globalObj.error_no_policy_available);
    else void this.nav.application.openModal('CancellationInfoPercentageCancelPage', { data });
  }

  protected readonly btnTicketDetailsClick = action(async (booking: TravelBookingGroup) => {
    const data = await this.list.whole(booking);
    if (data) await this.nav.push('CancelTicketDetailPage', { data });
  });
}
