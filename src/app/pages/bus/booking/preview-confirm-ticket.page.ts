import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { BusTicketRecord } from '#contract';
import { listOf } from '../../../core/server/lists';
import { JourneyEndsComponent } from '../journey-ends.component';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { configureTicketDetails } from './ticket';

/** The booked ticket in short, and the ways on: its details, the return journey, the search. */
@Component({
  selector: 'page-preview-confirm-ticket',
  imports: [IonButton, JourneyEndsComponent, TravelFrameComponent],
  template: `
    <travel-frame heading="Booking Confirmed" wayBack="none">
      <p class="centered soft">
        @if (data().inventoryItems) {
          Details sent Via email to {{ primary()?.email }} & SMS sent on {{ primary()?.mobile }}
        }
      </p>
      <img class="mark" src="assets/travel-app/icon/ticket_booked_shape.svg" alt="" width="84" />
      <section class="card">
        <header>
          <img src="assets/travel-app/icon/bus_icon.svg" alt="" width="24" />
          <p>
            <b>{{ ticket().busName }}</b><small>PNR: {{ ticket().pnr }}</small>
          </p>
        </header>
        <journey-ends class="ticket" [from]="ticket().from.slice(0, 2)" [to]="ticket().to.slice(0, 2)" />
        <div class="actions">
          <button type="button" (click)="btnViewTicketDetails()">
            View Tickets Details <img src="assets/travel-app/imgs/ic_right_arrow.png" alt="" width="15" height="15" />
          </button>
        </div>
      </section>
      @if (knowsRoute) {
        <section class="card">
          <h2>Book Return Ticket</h2>
          <div class="return">
            <b>
              {{ data().sourceCity }}
              <img src="assets/travel-app/icon/left_arrow.svg" alt="" width="24" />
              {{ data().destinationCity }}
            </b>
            <ion-button fill="outline" class="short" (click)="bookNowReturn()">Book Return</ion-button>
          </div>
        </section>
      }
      <ion-button pageFooter (click)="goHome()">GO HOME</ion-button>
    </travel-frame>
  `,
  styles: `
    .mark {
      align-self: center;
    }
    header,
    .return {
      display: flex;
      align-items: center;
      gap: 10px;
    }
    header p {
      display: grid;
    }
    .return {
      flex-wrap: wrap;
      justify-content: space-between;
    }
    .card > .actions {
      border-top: 2px dashed var(--rule);
      background: none;
    }
  `,
})
export class PreviewConfirmTicketPage extends TravelPage {
  readonly data = input.required<BusTicketRecord>();

  /** Not known for a booking that was paid later, and is not of the last search. */
  protected readonly knowsRoute = !!this.homeObjProvider.sourceCityID;
  protected readonly ticket = computed(() => configureTicketDetails(this.data()));
  /** Any text marks a passenger, and the last one marked counts. */
  protected readonly primary = computed(
    () => listOf(this.data().inventoryItems).findLast((item) => item.passenger?.primary)?.passenger,
  );

  override onBack(): void {
    void this.nav.setRoot('HomeMainPage');
  }

  protected btnViewTicketDetails(): void {
    void this.nav.push('ConfirmTicketDetailsPage', { data: this.data() });
  }

  protected bookNowReturn(): void {
    void this.nav.setRoot('HomeMainPage', { bookReturn: 1 });
  }

  protected goHome(): void {
    void this.nav.setRoot('HomeMainPage', { bookReturn: 0 });
  }
}
