import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { action } from '../../../core/action';
import { writeDate } from '../../../core/format/dates';
import { aside, type CallingPage } from '../../../core/server/api.service';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { hasPnr, TravelBookingGroup } from './booking-list';
import { ETicket } from './e-ticket';
import { checkTicketTimeOut, readBookingDate, RepaymentTimer } from './hold-window';
import { Holds } from './holds';
import { Ticket, ticketOfBooking } from './ticket';
import { TicketCardComponent } from './ticket-card.component';

const EXPIRED = 'Ticket Expired, please book another ticket.';

/** One booking from the lists: a ticket to be saved or cancelled, or held seats to be paid. */
@Component({
  selector: 'page-previous-ticket-details',
  imports: [IonButton, TicketCardComponent, TravelFrameComponent],
  template: `
    <travel-frame wayBack="pop" [heading]="isFromViewDetail() ? 'Ticket Details' : 'Previous Ticket Details'">
      <ticket-card [ticket]="ticket()">
        <span class="label">{{ ticket().busName }}</span>
        @if (!pnrNull()) {
          <small
            >PNR : <b>{{ ticket().pnr }}</b></small
          >
        }
        <small class="whole">Ticket Issue Date : {{ BOOKING_DATES() }} {{ data().BOOKING_TIME }}</small>
      </ticket-card>
      @if (mayBeCancelled()) {
        <ion-button pageFooter fill="outline" (click)="btnCancelTicket()">Cancel Ticket</ion-button>
      }
      @if (mayBeCancelled() || (cancellableStatus() === 'false' && !pnrNull())) {
        <ion-button pageFooter (click)="btnDownload()">Download</ion-button>
      }
      @if (cancellableStatus() === 'false' && pnrNull()) {
        <ion-button pageFooter (click)="btnPayNow()">Pay Now {{ timer.displayTime() }}</ion-button>
      }
    </travel-frame>
  `,
  styleUrl: './ticket-page.scss',
})
export class PreviousTicketDetailsPage extends TravelPage implements OnInit {
  readonly data = input.required<TravelBookingGroup>();
  /** True from the current bookings, false from the previous ones. */
  readonly isFromViewDetail = input.required<boolean>();

  private readonly eTicket = inject(ETicket);
  private readonly holds = inject(Holds);
  protected readonly timer = new RepaymentTimer();
  protected readonly cancellableStatus = signal('false');
  /** Whether the status could not be read. It is then asked for again when it is needed. */
  private readonly isUnread = signal(false);
  protected readonly mayBeCancelled = computed(
    () => this.cancellableStatus() === 'true' || (this.isUnread() && this.isFromViewDetail() && hasPnr(this.data())),
  );
  protected readonly pnrNull = computed(() => this.isFromViewDetail() && !hasPnr(this.data()));
  /** The screen names the times of the bus, where the document names those at the customer's points. */
  protected readonly ticket = computed((): Ticket => {
    const booking = this.data();
    return {
      ...ticketOfBooking(booking),
      from: [booking.SOURCE, booking.DEPARTURETIME, booking.BOARDING_LOCATION],
      to: [booking.DESTINATION, booking.ARRIVALTIME, booking.DROPPING_LOCATION],
    };
  });
  /** A previous booking brings its date day first already. */
  protected readonly BOOKING_DATES = computed(() => {
    const date = this.data().BOOKING_DATE;
    return (this.isFromViewDetail() && writeDate(readBookingDate(date), 'dd-MM-yyyy')) || date;
  });

  ngOnInit(): void {
    this.getCancellationDetails(aside(this)).catch(() => this.isUnread.set(true));
    const { BOOKING_DATE, BOOKING_TIME } = this.data();
    const left = checkTicketTimeOut(BOOKING_DATE, BOOKING_TIME, this.globalObj.repayment_timer_duration);
    if (left && this.pnrNull() && !this.holds.isPaid(this.data()))
      this.timer.start(left, () => this.showScreenDismiss());
  }

  override onBack(): void {
    // Only the arrow leaves this page.
  }

  protected readonly btnDownload = action(() => this.eTicket.download(ticketOfBooking(this.data())));

  protected readonly btnCancelTicket = action(async () => {
    if (this.isUnread()) await this.getCancellationDetails(this);
    if (this.cancellableStatus() === 'true') await this.nav.push('CancelBookedTicketPage', { data: this.data() });
    else dialogs.alert('This ticket is not cancellable.');
  });

  protected btnPayNow(): void {
    if (this.timer.displayTime() === '00:00' && this.canExpire()) dialogs.alert(EXPIRED);
    else void this.nav.push('PaymentModeSelectionPage', { paramObj: this.data(), isFromTicketDetails: true });
  }

  private canExpire(): boolean {
    return this.pnrNull() && !this.holds.mayBePaid(this.data());
  }

  private showScreenDismiss(): void {
    if (this.nav.page !== this.pageElement || !this.canExpire()) return;
    dialogs.alert(EXPIRED);
    void this.nav.pop();
  }

  private async getCancellationDetails(caller: CallingPage): Promise<void> {
    const { cancellable } = await this.travel.ask('cancellationdata', { tin: this.data().TIN }, caller);
    this.isUnread.set(false);
    this.cancellableStatus.set(textOf(cancellable) || 'false');
  }
}
