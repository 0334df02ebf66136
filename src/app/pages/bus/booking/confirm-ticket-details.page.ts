import { Component, computed, inject, input, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { BusTicketRecord } from '#contract';
import { action } from '../../../core/action';
import { coverWhileOut, aside } from '../../../core/server/api.service';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { CancelChargeRow, configureMergeCancelChargFare } from './cancel-charges';
import { ETicket } from './e-ticket';
import { configureTicketDetails } from './ticket';
import { TicketCardComponent } from './ticket-card.component';

/** The whole ticket that has just been booked, to be saved or shared. */
@Component({
  selector: 'page-confirm-ticket-details',
  imports: [IonButton, TicketCardComponent, TravelFrameComponent],
  template: `
    <travel-frame heading="Ticket Details">
      <ticket-card [ticket]="ticket()">
        <small class="whole">Ticket Issue Date : {{ ticket().issued }}</small>
        <span class="label">{{ ticket().busName }}</span>
        <small
          >PNR : <b>{{ ticket().pnr }}</b></small
        >
        <p belowTotal>
          <small>Seat Cancellation</small>
          <button type="button" class="link" (click)="openCancellationPolicy()">Cancellation Policy</button>
        </p>
      </ticket-card>
      <ion-button pageFooter fill="outline" (click)="btnDownload()">Download</ion-button>
      <ion-button pageFooter (click)="btnShare()">Share</ion-button>
    </travel-frame>
  `,
  styleUrl: './ticket-page.scss',
})
export class ConfirmTicketDetailsPage extends TravelPage implements OnInit {
  readonly data = input.required<BusTicketRecord>();

  private readonly eTicket = inject(ETicket);
  protected readonly ticket = computed(() => configureTicketDetails(this.data()));
  private cancelChargesArray: CancelChargeRow[] = [];
  private cancelResponse = '';
  /** Ends when the policy is known. The ticket can be read meanwhile. */
  private asked?: Promise<void>;

  ngOnInit(): void {
    this.asked = this.getCancellationDetails();
  }

  protected readonly btnDownload = action(() => this.eTicket.download(this.ticket()));
  protected readonly btnShare = action(() => this.eTicket.share(this.ticket()));

  protected readonly openCancellationPolicy = action(async () => {
    await this.asked?.finally(coverWhileOut(this));
    const { cancelChargesArray } = this;
    if (cancelChargesArray.length)
      await this.nav.openModal('CancellationPolicyDetailsPopupPage', { cancelChargesArray });
    else dialogs.alert(this.cancelResponse || this.globalObj.error_no_policy_available);
  });

  private async getCancellationDetails(): Promise<void> {
    const reply = await this.travel
      .ask('cancellationdata', { tin: this.data().tin }, aside(this))
      .catch(() => undefined);
    this.cancelResponse = reply?.response ?? '';
    if (this.cancelResponse) dialogs.alert(this.cancelResponse);
    else if (reply) this.cancelChargesArray = configureMergeCancelChargFare(reply);
  }
}
