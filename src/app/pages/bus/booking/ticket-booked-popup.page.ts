import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { TravelNoticeComponent } from '../travel-notice.component';
import { TravelPopup } from '../travel-popup';

/** Says that the ticket is booked. */
@Component({
  selector: 'page-ticket-booked-popup',
  imports: [IonButton, TravelNoticeComponent],
  template: `
    <travel-notice [picture]="showImage() ? 'ic_boom.gif' : 'ic_success.png'" [text]="message1">
      <ion-button (click)="dismissPopup()">View Ticket</ion-button>
    </travel-notice>
  `,
})
export class TicketBookedPopupPage extends TravelPopup {
  protected readonly message1 = inject(GlobalObjService).success_ticket_is_booked;
  protected readonly showImage = signal(true);

  constructor() {
    super();
    const timer = setTimeout(() => this.showImage.set(false), 3000);
    this.life.onDestroy(() => clearTimeout(timer));
  }
}
