import { Component, computed, OnInit, signal, viewChild } from '@angular/core';
import { addDays, startOfToday } from 'date-fns';
import { action, latest } from '../../../core/action';
import { writeDate } from '../../../core/format/dates';
import { listOf } from '../../../core/server/lists';
import { gradually } from '../../../core/timing/gradually';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { travelDateOf } from '../home-obj.provider';
import { AvailableTripRecord } from '../records';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelLoadingService } from '../travel-loading';
import { TravelPage } from '../travel-page';
import { TravelWatermarkComponent } from '../travel-watermark.component';
import { TravelReply } from '../travel.service';
import { SearchBoxComponent } from './search-box.component';
import { TripCardComponent } from './trip-card.component';
import { _applySorting, completeTrip, containing, filtered, mainListsOf } from './trips';

const NONE_LEFT = 'Oops! Seems like no bus journeys are available';

/** The trips of one route on one day, to be sorted, filtered and searched. */
@Component({
  selector: 'page-all-city-list',
  imports: [SearchBoxComponent, TravelFrameComponent, TravelWatermarkComponent, TripCardComponent],
  providers: [TravelLoadingService],
  templateUrl: './all-city-list.page.html',
  styleUrl: './all-city-list.page.scss',
})
export class AllCityListPage extends TravelPage implements OnInit {
  protected readonly sNameCity = this.homeObjProvider.sNameCity ?? '';
  protected readonly dNameCity = this.homeObjProvider.dNameCity ?? '';
  private readonly sourceCityID = this.homeObjProvider.sourceCityID ?? '';
  private readonly destinationCityID = this.homeObjProvider.destinationCityID ?? '';
  private readonly frame = viewChild.required(TravelFrameComponent);

  private readonly todayDate = startOfToday();
  private readonly lastDateofTheMonth = new Date(
    this.todayDate.getFullYear(),
    this.todayDate.getMonth() + this.globalObj.travelDateMonthSlot,
    0,
  );
  /** The day in the date line, and the day to which the trips belong. They differ while a search is under way. */
  private readonly displayDate = signal(this.homeObjProvider.journeyDay ?? this.todayDate);
  private readonly tripsDate = signal(this.displayDate());
  protected readonly waiting = computed(() => this.displayDate() !== this.tripsDate());
  protected readonly showLeftArrow = computed(() => this.displayDate() > this.todayDate);
  protected readonly showRightArrow = computed(() => this.displayDate() < this.lastDateofTheMonth);
  protected readonly dateToDisplay = computed(() => {
    const day = this.displayDate();
    const date = day.getDate() + this.globalObj.getSuffixe(day.getDate());
    return `${this.globalObj.getWeekDay(day.getDay())}, ${date} ${writeDate(day, 'MMM yyyy')}`;
  });

  /** What was typed or filtered while a search was under way. It is meant for the trips that are to come. */
  private awaited?: () => void;
  private availableTripsMain?: AvailableTripRecord[];
  protected readonly availableTrips = signal<AvailableTripRecord[] | undefined>(undefined);
  protected readonly shown = gradually(
    computed(() => this.availableTrips() ?? []),
    { first: 8, step: 16 },
  );
  protected readonly watermark = signal('');

  ngOnInit(): void {
    void this.getAllSearchedBuses();
  }

  protected changeDateArrow(forward: boolean): void {
    this.displayDate.update((day) => addDays(day, forward ? 1 : -1));
    void this.getAllSearchedBuses();
  }

  protected getItems(searchString: string): void {
    const find = () => this.show(containing(this.availableTripsMain ?? [], searchString), NONE_LEFT);
    if (!this.availableTripsMain || this.waiting()) this.awaited = find;
    else find();
  }

  protected readonly openSortMenu = action(async () => {
    await this.nav.openModal('HomeSortPopupPage', {
      busOperatorOriginalList: this.homeObjProvider.busOperatorMainList,
      boardingPointOriginalList: this.homeObjProvider.boardingPointMainList,
      droppingPointOriginalList: this.homeObjProvider.droppingPointMainList,
      decided: (result) => {
        const apply = () => (result === 'C' ? this.show(this.availableTripsMain ?? [], '') : this.applyFilter());
        if (this.waiting()) this.awaited = apply;
        else apply();
      },
    });
  });

  protected readonly onItemClick = action(async (trip: AvailableTripRecord) => {
    if (textOf(trip.availableSeats) === '0') return dialogs.alert(this.globalObj.zero_seates);
    await this.nav.push('BusDetailsPage', { pushBusObj: trip, sNameCity: this.sNameCity, dNameCity: this.dNameCity });
  });

  protected cancellationInfo(trip: AvailableTripRecord): void {
    void this.nav.openModal('CancellationInfoPercentagePage', { isBeforeTicketBooked: true, data: trip });
  }

  private readonly getAllSearchedBuses = latest({
    ask: () => {
      const search = {
        DateOfJourny: travelDateOf(this.displayDate()),
        sourceId: this.sourceCityID,
        DestinationId: this.destinationCityID,
      };
      return this.travel.ask('GetAvailableTrips', search, this);
    },
    take: (reply) => this.takeTrips(reply, this.displayDate()),
    fail: (message) => {
      this.displayDate.set(this.tripsDate());
      this.applyAwaited();
      dialogs.alert(JSON.stringify(message));
    },
  });

  private takeTrips({ availableTrips, message }: TravelReply<'GetAvailableTrips'>, day: Date): void {
    const trips = listOf(availableTrips).map((trip) => completeTrip(trip, this.sNameCity, this.dNameCity));
    this.homeObjProvider.setJourneyDay(day);
    if (availableTrips) Object.assign(this.homeObjProvider, mainListsOf(trips));
    this.tripsDate.set(day);
    this.availableTripsMain = trips;
    this.show(trips, message && !availableTrips ? 'No bus found' : this.globalObj.no_bus_on_this_route);
    this.applyAwaited();
    void this.nav.prepare('BusDetailsPage', 'HomeSortPopupPage');
  }

  private applyAwaited(): void {
    if (this.availableTripsMain?.length) this.awaited?.();
    this.awaited = undefined;
  }

  private applyFilter(): void {
    const [all, chosen] = [this.availableTripsMain ?? [], this.homeObjProvider];
    const trips = _applySorting(filtered(all, chosen), chosen);
    const lists = [chosen.busOperatorFilterList, chosen.boardingPointFilterList, chosen.droppingPointFilterList];
    const isReset = chosen.filterReset && lists.every((list) => !list.length);
    this.show(isReset ? all : trips, `${NONE_LEFT} for the filters you selected`);
  }

  private show(trips: AvailableTripRecord[], whenNone: string): void {
    this.availableTrips.set([...trips]);
    this.watermark.set(trips.length ? '' : whenNone);
    this.frame().toTop();
  }
}
