/*
 * Lets the customer pick one boarding and one dropping point from the two lists in
 * homeObjProvider, shown one at a time under two tabs. Creating the page drops earlier choices and
 * stamps each point with its kind, which a later tap relies on. A tap stores its point as bpObject
 * or dpObject in that shared provider, then either opens the passenger page or shows the tab whose
 * choice is still due. The lists must be in the provider before this page is created.
 */
import { Component, input, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { AvailableTripRecord, BpDpPointRow } from '../records';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';

/** Where the customer gets on and off. With both chosen it leads on by itself. */
@Component({
  selector: 'page-bp-dp-point-details',
  imports: [FormsModule, IonLabel, IonSegment, IonSegmentButton, TravelFrameComponent],
  template: `
    @let boarding = tab() === 'boarding';
    <travel-frame heading="Boarding-Dropping Point">
      <ion-segment pageTop [(ngModel)]="tab">
        <ion-segment-button value="boarding"><ion-label>Boarding Point</ion-label></ion-segment-button>
        <ion-segment-button value="dropping"><ion-label>Dropping Point</ion-label></ion-segment-button>
      </ion-segment>
      <div class="rows menu" role="radiogroup" [attr.aria-label]="boarding ? 'Boarding Point' : 'Dropping Point'">
        @for (point of boarding ? homeObjProvider.allBPList : homeObjProvider.allDPList; track point) {
          <button type="button" role="radio" [attr.aria-checked]="point.isSelected" (click)="onItemClick(point)">
            <img src="assets/travel-app/imgs/ic_radio_{{ point.isSelected ? 'check' : 'uncheck' }}.png" alt="" />
            <span>
              <strong>{{ point.bpName }}</strong>
              <small>{{ point.contactNumber }}</small>
              <b>{{ boarding ? 'Pick up time: ' : 'Drop time: ' }}{{ point.time }}</b>
              <small>Address: {{ point.address }}</small>
              <small>Location: {{ point.location }} / Landmark: {{ point.landmark }}</small>
            </span>
          </button>
        }
      </div>
    </travel-frame>
  `,
  styles: `
    .rows.menu:not(#_) {
      margin-top: -17px;
    }
    .rows.menu > button {
      align-items: start;
    }
    span {
      min-width: 0;
    }
    strong {
      display: block;
    }
  `,
})
export class BpDpPointDetailsPage extends TravelPage {
  readonly pushBusObj = input<AvailableTripRecord>();
  readonly sNameCity = input<string>();
  readonly dNameCity = input<string>();

  private readonly frame = viewChild.required(TravelFrameComponent);
  protected readonly tab = signal<'boarding' | 'dropping'>('boarding');

  constructor() {
    super();
    // Runs once for each page instance. On an instance that is shown again both choices still
    // stand, and a single tap leads on at once.
    this.clearBpDpDetailsFromProvider();
  }

  protected onItemClick(tapped: BpDpPointRow): void {
    const booking = this.homeObjProvider;
    const points = tapped.isBP ? booking.allBPList : booking.allDPList;
    for (const point of points) point.isSelected = point.bpId === tapped.bpId;
    // Points that share a bpId are all ticked, and the last of them is stored: with ids 7, 9, 9, a
    // tap on either 9 ticks both and stores the third point.
    booking[tapped.isBP ? 'bpObject' : 'dpObject'] = points.findLast((point) => point.isSelected);
    this.btnContinue();
  }

  private btnContinue(): void {
    const { bpObject, dpObject } = this.homeObjProvider;
    if (bpObject && dpObject) void this.nav.push('PassengerDetailsPage');
    else {
      // A dropping point tapped first leaves bpObject empty, so the tab goes back to boarding; a
      // boarding point tapped first leads to dropping.
      this.tab.set(bpObject ? 'dropping' : 'boarding');
      this.frame().toTop();
    }
  }

  private clearBpDpDetailsFromProvider(): void {
    const booking = this.homeObjProvider;
    // isBP must be set before the first tap: without it onItemClick would look for a boarding
    // point among the dropping points.
    for (const point of booking.allBPList)
      Object.assign(point, { isSelected: false, isBP: true, isDP: false, displayTimeBP: point.time });
    for (const point of booking.allDPList)
      Object.assign(point, { isSelected: false, isBP: false, isDP: true, displayTimeDP: point.time });
    booking.bpObject = booking.dpObject = undefined;
  }
}
