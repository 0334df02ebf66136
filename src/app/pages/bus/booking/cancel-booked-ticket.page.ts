import { Component, computed, inject, input, linkedSignal, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { CancellationDataReply } from '#contract';
import { saving } from '../../../core/action';
import { isRefusal, MAYBE_DONE, savingFailure } from '../../../core/server/bank-error';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { BookedSeatsComponent } from './booked-seats.component';
import { BookingCardComponent } from './booking-card.component';
import { BookedPassenger, TravelBookingGroup } from './booking-list';
import { Holds } from './holds';

/** Cancels one, several or all seats of a ticket. */
@Component({
  selector: 'page-cancel-booked-ticket',
  imports: [BookedSeatsComponent, BookingCardComponent, IonButton, TravelFrameComponent],
  template: `
    @let partial = data().PARTCIALLYCANCELLATIONALLOWED;
    <travel-frame heading="Ticket Details">
      <booking-card [booking]="data()" />
      <booked-seats
        heading="Passenger Information"
        [passengers]="passengers()"
        [chosen]="partial ? chosen() : undefined"
        (tapped)="btnRadioClick($event)"
      >
        @if (partial === 'true' && passengers().length > 1) {
          <button type="button" class="link" (click)="btnSelectAll()">Select All</button>
        }
      </booked-seats>
      @if (chosen().length) {
        <ion-button pageFooter (click)="btnCancelTicket()">CANCEL TICKET</ion-button>
      }
    </travel-frame>
  `,
  styles: `
    .link {
      margin-block: -12px;
    }
  `,
})
export class CancelBookedTicketPage extends TravelPage implements OnInit {
  readonly data = input.required<TravelBookingGroup>();

  protected readonly passengers = computed(() => this.data().passDetails);
  /** In the booking's order. A sole passenger is always chosen. */
  protected readonly chosen = linkedSignal(() => (this.passengers().length === 1 ? this.passengers() : []));
  private readonly holds = inject(Holds);
  private seatsObject?: CancellationDataReply;

  ngOnInit(): void {
    void this.getCancellationDetails();
  }

  protected btnSelectAll(): void {
    this.chosen.set(this.passengers());
  }

  protected btnRadioClick(tapped: BookedPassenger): void {
    if (this.passengers().length === 1) return;
    this.chosen.update((chosen) => this.passengers().filter((one) => chosen.includes(one) !== (one === tapped)));
  }

  protected readonly btnCancelTicket = saving(async () => {
    const several = this.chosen().length > 1;
    const seatsToCancel = this.chosen()
      .map((one) => one.SEAT_NUMBER)
      .join(',');
    const request = { tin: this.data().TIN, seatsToCancel, seats: this.seatsObject };
    this.holds.forgetChoice(this.data());
    const reply = await this.travel.ask('cancelticket', request, this).catch((error: unknown) => {
      if (!isRefusal(error)) this.userlogindata.noteDebit(); // it may have been cancelled
      dialogs.alert(savingFailure(error));
    });
    if (!reply) return;
    this.userlogindata.noteDebit(); // the refund changes the balance too
    const [refund, charge] = [textOf(reply.refundAmount), textOf(reply.cancellationCharge)];
    // Only a cancelled ticket has these amounts, be they 0. Beside them `response` may say anything.
    if (!refund && !charge) return dialogs.alert(reasonAmong(reply.response) || MAYBE_DONE.toString());

    const charges = several ? `cancellation charges Rs.${charge}, ` : '';
    const message = `Your seat no. ${seatsToCancel} has been cancelled successfully with ${charges}refund Amount Rs.${refund}`;
    await this.alertCtrl.insist(message, 'Request Success', 'OK');
    if (!this.life.destroyed) await (several ? this.nav.setRoot('HomeScreenPage') : this.nav.setRoot('MyBookingPage'));
  });

  /** It only informs: the travel service decides when it is asked to cancel. */
  private async getCancellationDetails(): Promise<void> {
    const reply = await this.travel.ask('cancellationdata', { tin: this.data().TIN }, this).catch(() => undefined);
    this.seatsObject = reply;
    if (reply?.response) dialogs.alert(reply.response);
    else if (reply && reply.cancellable !== 'true') dialogs.alert('This ticket is not cancellable.');
  }
}
