import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { ModalPage } from '../../../core/page';
import { TravelNoticeComponent } from '../travel-notice.component';

/** Asks whether a seat is to be cancelled: 1 is yes. */
@Component({
  selector: 'page-cancel-seat-confirmation-popup',
  imports: [IonButton, TravelNoticeComponent],
  template: `
    <travel-notice picture="ic_error.png" [text]="message1">
      <ion-button fill="outline" (click)="btnNegative()">No</ion-button>
      <ion-button (click)="btnPositive()">Yes</ion-button>
    </travel-notice>
  `,
})
export class CancelSeatConfirmationPopupPage extends ModalPage<0 | 1> {
  static override readonly overPage = true;

  /** The ticket. The question is the same whether or not its seats can be cancelled one by one. */
  readonly singleObject = input<{ partialCancellationAllowed?: string }>();

  protected readonly message1 = inject(GlobalObjService).confirm_are_you_sure_want_to_delete_seats;

  override onBack(): void {
    this.btnNegative();
  }

  protected btnPositive(): void {
    this.close(1);
  }

  protected btnNegative(): void {
    this.close(0);
  }
}
