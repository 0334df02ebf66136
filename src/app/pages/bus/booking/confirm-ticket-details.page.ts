import { Component, computed, inject, input, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { BusTicketRecord, CancellationDataReply } from '#contract';
import { action } from '../../../core/action';
import { aside, type CallingPage, coverWhileOut } from '../../../core/server/api.service';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { configureMergeCancelChargFare } from './cancel-charges';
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
  /** Read beforehand, while the ticket can be looked at. Brings nothing when that failed. */
  private policy?: Promise<CancellationDataReply | undefined>;

  ngOnInit(): void {
    this.policy = this.getCancellationDetails(aside(this)).catch(() => undefined);
    void this.policy.then((reply) => reply?.response && dialogs.alert(reply.response));
  }

  protected readonly btnDownload = action(() => this.eTicket.download(this.ticket()));
  protected readonly btnShare = action(() => this.eTicket.share(this.ticket()));

  protected readonly openCancellationPolicy = action(async () => {
    let reply = await this.policy?.finally(coverWhileOut(this));
    if (!reply) this.policy = Promise.resolve((reply = await this.getCancellationDetails(this)));
    const cancelChargesArray = reply.response ? [] : configureMergeCancelChargFare(reply);
    if (cancelChargesArray.length)
      await this.nav.openModal('CancellationPolicyDetailsPopupPage', { cancelChargesArray });
    else dialogs.alert(reply.response || this.globalObj.error_no_policy_available);
  });

  private getCancellationDetails(caller: CallingPage): Promise<CancellationDataReply> {
    return this.travel.ask('cancellationdata', { tin: this.data().tin }, caller);
  }
}
