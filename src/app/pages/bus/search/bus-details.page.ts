/*
 * Shows the seats of one trip on up to two decks, keeps the customer's selection and hands it on
 * to the choice of boarding and dropping points. Opening the page puts the trip and its points
 * into the shared homeObjProvider and asks for the layout; the reply becomes fresh seat records,
 * split into decks and published through signals. A tap changes the status on the seat record
 * itself and replaces the selection list, from which the names and the amount are computed. With
 * refreshBusDetailsPage set in the provider, entering the page drops the selection and asks again.
 */
import { Component, computed, input, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { action, latest } from '../../../core/action';
import { amountOf, sumOf } from '../../../core/format/money';
import { BankError } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { reasonAmong } from '../../../core/server/replies';
import { opening } from '../../../core/opening';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { AvailableTripRecord, TripSeatRecord } from '../records';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { Deck, seperateLowerUpperArray } from './decks';
import { SeatDeckComponent } from './seat-deck.component';
import { TripCardComponent } from './trip-card.component';

/** Whatever the trip says: its own figure only stands in the message. */
const MOST_SEATS = 6;

/** The seat map of one trip. */
@Component({
  selector: 'page-bus-details',
  imports: [
    FormsModule,
    IonButton,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    SeatDeckComponent,
    TravelFrameComponent,
    TripCardComponent,
  ],
  templateUrl: './bus-details.page.html',
  styleUrl: './bus-details.page.scss',
})
export class BusDetailsPage extends TravelPage implements OnInit {
  readonly pushBusObj = input.required<AvailableTripRecord>();
  readonly sNameCity = input<string>();
  readonly dNameCity = input<string>();

  /** Other than "0", they ask for the seats that are free between these two points. */
  private readonly bordingID: string = '0';
  private readonly dropingID: string = '0';

  protected readonly decks = signal<{ lower?: Deck; upper?: Deck }>({});
  protected readonly shownDeck = signal<'lower' | 'upper'>('lower');
  protected readonly hasFareDetails = signal(false);
  /** In the order in which they were chosen. */
  protected readonly selectedSeatArray = signal<TripSeatRecord[]>([]);
  protected readonly finalCommaSeatDisplay = computed(
    () =>
      this.selectedSeatArray()
        .map(({ name }) => name)
        .join(',') || 'No Seat Select',
  );
  protected readonly finalBookingAmount = computed(() =>
    amountOf(sumOf(this.selectedSeatArray().map(({ fare }) => fare))),
  );

  /**
   * Required inputs cannot be read in the constructor, so the work starts here. The point lists
   * must be stored before BpDpPointDetailsPage is opened, since its constructor walks them.
   */
  ngOnInit(): void {
    const trip = this.pushBusObj();
    this.homeObjProvider.pushBusObj = trip;
    this.homeObjProvider.allBPList = listOf(trip.boardingTimes);
    this.homeObjProvider.allDPList = listOf(trip.droppingTimes);
    void this.getBusDetailsService();
  }

  ionViewDidEnter(): void {
    if (!this.homeObjProvider.refreshBusDetailsPage) return;
    this.homeObjProvider.refreshBusDetailsPage = false;
    this.homeObjProvider.selectedSeatArray = [];
    for (const seat of this.selectedSeatArray()) seat.status = this.globalObj.not_booked_seat;
    this.selectedSeatArray.set([]);
    void this.getBusDetailsService();
  }

  protected selectSeat(seat: TripSeatRecord): void {
    const { booked_seat, not_booked_seat } = this.globalObj;
    const chosen = this.selectedSeatArray();
    // Any status other than not_booked_seat counts as chosen. Giving a seat back comes before the
    // limit, so it still works with six chosen, while a seventh seat only brings the message.
    if (seat.status !== not_booked_seat) {
      seat.status = not_booked_seat;
      this.selectedSeatArray.set(chosen.filter((other) => other !== seat));
    } else if (chosen.length < MOST_SEATS) {
      seat.status = booked_seat;
      // A new array rather than a push: a signal compares by identity, so the computed names and
      // amount would not follow a change inside the same array. The list that btnBookNow has
      // stored also keeps its members this way.
      this.selectedSeatArray.set([...chosen, seat]);
    } else dialogs.alert(`You can book maximum ${this.pushBusObj().maxSeatsPerTicket ?? MOST_SEATS} only.`);
  }

  protected readonly btnBookNow = action(async () => {
    if (!this.selectedSeatArray().length) return dialogs.alert(this.globalObj.please_select_at_least_one_seat);
    this.homeObjProvider.selectedSeatArray = this.selectedSeatArray();
    await this.nav.push('BpDpPointDetailsPage', {
      pushBusObj: this.pushBusObj(),
      sNameCity: this.sNameCity(),
      dNameCity: this.dNameCity(),
    });
  });

  protected btnSeatInformation(): void {
    void this.nav.openModal('SeatInfoPopPage');
  }

  protected showFaresDetails(): void {
    void this.nav.openModal('FareBreakUpDetailPopupPage', { data: this.pushBusObj() });
  }

  private readonly getBusDetailsService = latest({
    ask: () => opening(this, () => this.askLayout()),
    take: (reply) => {
      const unchosen = { status: this.globalObj.not_booked_seat, fareFilter: true, rowUnused: '1', colUnused: '1' };
      // The defaults come last, so they win over fields of the same name in the reply. Splitting
      // into decks then sets rowUnused and colUnused anew for the seats that are drawn.
      const seats = listOf(reply.seats).map((seat) => ({ ...seat, name: textOf(seat.name), ...unchosen }));
      const decks = seperateLowerUpperArray(seats, this.globalObj);
      this.decks.set(decks);
      // The old selection holds seat records of the previous reply, and selectSeat compares by
      // identity, so none of them could be matched with the new ones.
      this.selectedSeatArray.set([]);
      // Keeps the deck in view if it still has seats. With seats only above, lower is undefined
      // and the view turns to upper.
      if (!decks[this.shownDeck()]) this.shownDeck.set(decks.upper ? 'upper' : 'lower');
      this.hasFareDetails.set(!!reply.fareDetails);
    },
    fail: (message) => dialogs.alert(message),
  });

  private async askLayout() {
    const [TripId, bpId, dpId] = [this.pushBusObj().id, this.bordingID, this.dropingID];
    // With both ids at '0' the first test holds, and GetTripdetails is asked with TripId alone.
    const reply = await (bpId === '0' || (!bpId && dpId === '0')
      ? this.travel.ask('GetTripdetails', { TripId }, this)
      : this.travel.ask('GetTripdetailsV2', { TripId, bpId, dpId }, this));
    // An answer without seats is thrown as an error, so it does not reach take and the decks on
    // show stay as they were.
    if (!listOf(reply.seats).length)
      throw new BankError(reasonAmong(reply.message) || this.globalObj.somethingWentWrongTryAgain);
    return reply;
  }
}
