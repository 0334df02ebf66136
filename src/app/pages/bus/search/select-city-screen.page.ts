import { Component, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { swapHorizontal } from 'ionicons/icons';
import type { TravelCityRow } from '#contract';
import { delayedFocus } from '../../../controls/field/focus-soon';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { gradually } from '../../../core/timing/gradually';
import { ModalPage } from '../../../core/page';
import { CallingPage } from '../../../core/server/api.service';
import { messageOf } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { reasonAmong, saysFound } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { platform } from '../../../device/platform';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelLoadingService } from '../travel-loading';
import { TravelWatermarkComponent } from '../travel-watermark.component';
import { TravelService } from '../travel.service';
import { SearchBoxComponent } from './search-box.component';
import { alertFailure, RecentSearchRow, TravelDatabase } from './travel-database';

export type CityPickResult = { isFromSource: boolean } & (
  { citiValue: TravelCityRow; recentFlag?: undefined } | { citiValue: RecentSearchRow; recentFlag: true }
);

const LEAST_LETTERS = 3;

/** The choice of the city to leave from or to go to. On a phone the first comes from a stored list, with recent routes. */
@Component({
  selector: 'page-select-city-screen',
  imports: [IonButton, IonIcon, SearchBoxComponent, TravelFrameComponent, TravelWatermarkComponent],
  providers: [TravelLoadingService],
  templateUrl: './select-city-screen.page.html',
  styleUrl: './select-city-screen.page.scss',
})
export class SelectCityScreenPage extends ModalPage<CityPickResult> implements OnInit {
  readonly isFromSource = input.required<boolean>();
  /** For the destinations: where the journey starts. */
  readonly sourceID = input<string>();

  override readonly loadingService = inject(TravelLoadingService);
  readonly firstReq = true;
  private readonly travel = inject(TravelService);
  private readonly database = inject(TravelDatabase);
  private readonly globalObj = inject(GlobalObjService);
  private readonly focusSoon = delayedFocus();
  private readonly box = viewChild.required(SearchBoxComponent);

  private cities: TravelCityRow[] = [];
  private searchValue = '';
  /** On a phone: ends when the stored cities can be searched, with whether the database has opened. */
  private stored?: Promise<boolean>;
  protected readonly citiesCopy = signal<TravelCityRow[]>([]);
  protected readonly shown = gradually(this.citiesCopy, { first: 12, step: 40 });
  protected readonly noMatch = signal(false);
  protected readonly _recentsearchesList = signal<RecentSearchRow[]>([]);
  protected readonly swap = swapHorizontal;

  ngOnInit(): void {
    if (!this.isFromSource()) void this.getDestinationList();
    else if (platform.isAndroid()) this.stored = this.createDB();
    else void this.getSourceOldList();
  }

  protected getItems(typed: string): void {
    this.searchValue = typed.trim().length < LEAST_LETTERS ? '' : typed;
    const wanted = this.searchValue.toLowerCase();
    this.noMatch.set(false);
    if (!wanted) this.citiesCopy.set([]);
    else if (this.stored) void this.getAllSourceCitiesRows(typed);
    else if (this.cities.length)
      this.show(this.cities.filter(({ name }) => textOf(name).toLowerCase().includes(wanted)));
  }

  private show(found: TravelCityRow[]): void {
    this.citiesCopy.set(found);
    this.noMatch.set(!found.length);
  }

  protected onItemClick(citiValue: TravelCityRow | RecentSearchRow | undefined): void {
    const isFromSource = this.isFromSource();
    if (!citiValue) dialogs.alert(this.globalObj.somethingWentWrongTryAgain);
    else
      this.close('myDate' in citiValue ? { citiValue, isFromSource, recentFlag: true } : { citiValue, isFromSource });
  }

  protected clearDb(): Promise<void> {
    return this.inDatabase(async () => {
      await this.database.clearRoutes();
      this._recentsearchesList.set([]);
    });
  }

  private async createDB(): Promise<boolean> {
    if (!(await this.database.createDB())) return false;
    void this._recentSearchList();
    await this.checkDateIsPassOrNot();
    return true;
  }

  /**
   * Only the first download is waited for. Later the old cities serve until the new ones are there. Both go on without
   * the page, for whoever is quicker than the download would otherwise start it anew each time.
   */
  private async checkDateIsPassOrNot(): Promise<void> {
    const { CBS, firstReq, loadingService } = this;
    const stored = await this.database.storedCities().catch(() => 'current');
    if (stored === 'none') await this.refill({ CBS, firstReq, loadingService });
    if (stored === 'due') void this.refill({ CBS, firstReq });
  }

  private async refill(caller: CallingPage): Promise<void> {
    const started = new Date();
    const cities = await this.getSourceList(caller);
    if (cities.length) await this.insertSourcesListInLocalDB(cities, started);
  }

  private insertSourcesListInLocalDB(cities: TravelCityRow[], started: Date): Promise<void> {
    return this.inDatabase(() => this.database.storeCities(cities, started));
  }

  private async _recentSearchList(): Promise<void> {
    await this.database.recentRoutes().then(
      (routes) => this._recentsearchesList.set(routes),
      (failure) => alertFailure('error ', failure),
    );
  }

  private async getAllSourceCitiesRows(text: string): Promise<void> {
    const isStillTyped = () => text === this.searchValue;
    if (!(await this.stored) || !isStillTyped()) return;
    await this.inDatabase(async () => {
      const found = await this.database.citiesContaining(text);
      if (isStillTyped()) this.show(found);
    });
  }

  private async getSourceOldList(): Promise<void> {
    this.cities = await this.getSourceList();
    this.getItems(this.searchValue); // what was typed while they came
  }

  /** None when the download has failed; the customer has then read why. */
  private async getSourceList(caller: CallingPage = this): Promise<TravelCityRow[]> {
    try {
      const { cities, msg } = await this.travel.ask('GetAllSources', {}, caller);
      if (!this.life.destroyed) this.focusSoon(() => this.box().focus());
      if (Array.isArray(cities) && cities.length) return listOf(cities);
      this.tell(reasonAmong(msg) || this.globalObj.somethingWentWrongTryAgain);
    } catch (error) {
      this.tell(messageOf(error));
    }
    return [];
  }

  private async getDestinationList(): Promise<void> {
    try {
      const reply = await this.travel.ask('GetAllDestination', { sourceId: this.sourceID() ?? '' }, this);
      if (reply.status === '01') {
        dialogs.alert(textOf(reply.message));
        return this.close();
      }
      this.cities = listOf(reply.cities);
      if (!this.cities.length) {
        const reason = reasonAmong(reply.message, reply.msg);
        dialogs.alert(reason && !saysFound(reason) ? reason : this.globalObj.somethingWentWrongTryAgain);
      }
      if (Array.isArray(reply.cities)) this.getItems(this.searchValue);
      else this.citiesCopy.set(this.cities); // the only destination needs no typing
      this.focusSoon(() => this.box().focus());
    } catch (error) {
      dialogs.alert(messageOf(error));
    }
  }

  private async inDatabase(work: () => Promise<void>): Promise<void> {
    const uncover = this.loadingService.cover();
    await work().catch((failure) => {
      if (!this.life.destroyed) alertFailure('error ', failure);
    });
    uncover();
  }

  /** Whoever has left does not wait for the cities any more. */
  private tell(text: string): void {
    if (!this.life.destroyed) dialogs.alert(text);
  }
}
