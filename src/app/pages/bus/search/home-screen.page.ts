/*
 * Collects the two cities and the day of a bus search and opens the list of trips for them. The
 * choices live in signals on this page; search checks them, copies them to the shared
 * homeObjProvider and only then moves on, because the next page is given no arguments. The same
 * provider supplies the last search when the return trip is to be booked. On Android the route is
 * also recorded in a database, without holding up the search.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addDays, isSameDay, startOfToday } from 'date-fns';
import { calendarOutline } from 'ionicons/icons';
import { Pick } from '../../../controls/pick/pick';
import { action } from '../../../core/action';
import { DayPipe, readDate } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { keyboard } from '../../../device/keyboard';
import { platform } from '../../../device/platform';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { BannerSlidesComponent } from './banner-slides.component';
import { TravelDatabase } from './travel-database';

interface City {
  id: string;
  name: string;
  state: string;
}
/**
 * Stands for a city not yet chosen. Its id '0' is what the checks compare with, and a city whose
 * id has no text becomes this one.
 */
const NO_CITY: City = { id: '0', name: '', state: '' };
const cityOf = (id: unknown, name: unknown, state: unknown): City =>
  textOf(id) ? { id: textOf(id), name: textOf(name), state: textOf(state) } : NO_CITY;
/**
 * 'Pune' with the state 'Maharashtra' gives 'Pune, Maharashtra'; an empty state gives 'Pune'
 * without a comma, and NO_CITY gives an empty text.
 */
const fieldText = (city: City) => [city.name, city.state].filter(Boolean).join(', ');

/** The bus search: from where, to where, and on which day. */
@Component({
  selector: 'page-home-screen',
  imports: [BannerSlidesComponent, DayPipe, IonButton, IonIcon, TravelFrameComponent],
  templateUrl: './home-screen.page.html',
  styleUrl: './home-screen.page.scss',
})
export class HomeScreenPage extends TravelPage implements OnInit {
  /** 1: starts with the last search, the other way round. */
  readonly bookReturn = input<number>();

  private readonly pick = inject(Pick);
  private readonly database = inject(TravelDatabase);

  private readonly source = signal(NO_CITY);
  private readonly destination = signal(NO_CITY);
  protected readonly sourceCity = computed(() => fieldText(this.source()));
  protected readonly destinationCity = computed(() => fieldText(this.destination()));
  protected readonly day = signal(startOfToday());
  protected readonly mDayDisplayUI = computed(() => this.globalObj.getWeekDayFullNameDisplay(this.weekDay(this.day())));
  protected readonly daysList = signal<Date[]>([]);
  protected readonly slidesArray = Array<string>(5).fill('banner.svg');
  protected readonly calendar = calendarOutline;
  protected readonly isSameDay = isSameDay;

  ngOnInit(): void {
    const last = this.homeObjProvider;
    if (this.bookReturn() === 1 && last.journeyDay && last.sourceCityID) {
      this.day.set(last.journeyDay);
      this.source.set(cityOf(last.destinationCityID, last.dNameCity, last.dState));
      this.destination.set(cityOf(last.sourceCityID, last.sNameCity, last.sState));
      // Only after both signals are set: it overwrites the provider's fields from which they were
      // just read.
      this.storeRoute();
    } else this.daysList.set([0, 1, 2].map((days) => addDays(this.day(), days)));
    last.clearTranId();
    last.clearSortAndFilterValues();
  }

  override onBack(): void {
    this.travel.goback();
  }

  protected weekDay(day: Date): string {
    return this.globalObj.getWeekDay(day.getDay()) ?? '';
  }

  protected readonly chooseCity = action(async (isFromSource: boolean) => {
    keyboard.hide();
    // Undefined while the source is being chosen, so the check below stops only the choice of a
    // destination without a source.
    const sourceID = isFromSource ? undefined : this.source().id;
    if (sourceID === NO_CITY.id) return dialogs.alert(this.globalObj.error_please_select_the_source);
    const chosen = await this.nav.application.openModal('SelectCityScreenPage', { isFromSource, sourceID });
    // A recent route fills both ends at once, whichever field was tapped. A single city goes to
    // the end named in the answer, and no answer changes nothing.
    if (chosen?.recentFlag) {
      const route = chosen.citiValue;
      this.source.set(cityOf(route.sourceId, route.sourceName, route.stateName));
      this.destination.set(cityOf(route.destinationId, route.destinationName, route.destinationState));
    } else if (chosen) {
      const { id, name, state } = chosen.citiValue;
      (chosen.isFromSource ? this.source : this.destination).set(cityOf(id, name, state));
    }
  });

  protected swap(): void {
    if (!this.routeIsValid()) return;
    const source = this.source();
    this.source.set(this.destination());
    this.destination.set(source);
  }

  protected readonly chooseDay = action(async () => {
    const max = startOfToday();
    // From 15 January this gives 15 June. A day that the target month lacks rolls over, so 30
    // September leads to early March.
    max.setMonth(max.getMonth() + 5);
    const chosen = readDate(await this.pick.day({ value: this.day(), min: new Date(), max }));
    if (chosen) this.day.set(chosen);
  });

  protected readonly search = action(async () => {
    if (!this.routeIsValid()) return;
    this.storeRoute();
    this.homeObjProvider.setJourneyDay(this.day());
    if (platform.isAndroid()) void this._setCityDataToDb(this.source(), this.destination());
    await this.nav.application.push('AllCityListPage');
  });

  private routeIsValid(): boolean {
    const [source, destination] = [this.source().id, this.destination().id];
    const checks: [wrong: boolean, message: string][] = [
      [source === NO_CITY.id, this.globalObj.error_please_select_the_source],
      [destination === NO_CITY.id, this.globalObj.error_please_select_the_destination],
      [source === destination, this.globalObj.choose_diff_source_or_detination],
    ];
    // The first failing check gives the message. With neither city chosen both ids are '0' and the
    // third check fails too, but the customer is asked for the source first.
    const problem = checks.find(([wrong]) => wrong);
    if (problem) dialogs.alert(problem[1]);
    return !problem;
  }

  private storeRoute(): void {
    const search = this.homeObjProvider;
    // The parentheses make this an assignment to the provider's fields; a statement that begins
    // with a brace would be read as a block.
    ({ id: search.sourceCityID, name: search.sNameCity, state: search.sState } = this.source());
    ({ id: search.destinationCityID, name: search.dNameCity, state: search.dState } = this.destination());
  }

  /**
   * Takes the cities as arguments, so a change on the page while the database opens does not alter
   * the route recorded.
   */
  private async _setCityDataToDb(source: City, destination: City): Promise<void> {
    if (!(await this.database.createDB())) return;
    const route = {
      sourceId: source.id,
      destinationId: destination.id,
      sourceName: source.name,
      destinationName: destination.name,
      stateName: source.state,
      destinationState: destination.state,
    };
    await this.database.recordRoute(route).catch(console.error); // the search does not depend on it
  }
}
