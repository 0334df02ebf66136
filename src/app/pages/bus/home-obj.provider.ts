import { Injectable } from '@angular/core';
import { writeDate } from '../../core/format/dates';
import { getIntMonth, getWeekDay, getWordMonth } from '../../core/travel/travel-times';
import { AvailableTripRecord, BpDpPointRow, BusOperatorRow, SeatedPassenger, TripSeatRecord } from './records';

/** The sort and filter toggles. Of each group at most one is set. */
export const FLAG_GROUPS = [
  ['isAscendingFare', 'isDescendingFare', 'isShortTime', 'isLongTime'],
  ['isEarlyMorning', 'isMorning', 'isAfternoon', 'isNight'],
  ['isAc', 'isNonAc'],
  ['isSleeper', 'isSeater'],
] as const;
export type SortFlag = (typeof FLAG_GROUPS)[number][number];

/** "2024-3-5", as the travel service takes a day. */
export const travelDateOf = (day: Date) => writeDate(day, 'yyyy-M-d');

/**
 * What the bus pages have decided so far: each writes its part here, and the next one reads it. It holds the very
 * records that the pages show, not copies.
 */
@Injectable({ providedIn: 'root' })
export class HomeObjProvider {
  // The last search.
  sNameCity?: string;
  sourceCityID?: string;
  sState?: string;
  dNameCity?: string;
  destinationCityID?: string;
  dState?: string;
  travelDate?: string;
  travelDay?: number;
  travelMonth?: string;
  travelYear?: number;
  travelWeekDay?: string;

  // The booking under way.
  pushBusObj?: AvailableTripRecord;
  selectedSeatArray: (TripSeatRecord & SeatedPassenger)[] = [];
  allBPList: BpDpPointRow[] = [];
  allDPList: BpDpPointRow[] = [];
  bpObject?: BpDpPointRow;
  dpObject?: BpDpPointRow;
  /** Asks the seat map to start anew when it is next entered. */
  refreshBusDetailsPage = false;
  /** The id of the hold. */
  TranPreId = '';

  // How the trips are sorted and filtered.
  isAscendingFare = false;
  isDescendingFare = false;
  isShortTime = false;
  isLongTime = false;
  isEarlyMorning = false;
  isMorning = false;
  isAfternoon = false;
  isNight = false;
  isAc = false;
  isNonAc = false;
  isSleeper = false;
  isSeater = false;
  filterReset = false;
  busOperatorFilterList: BusOperatorRow[] = [];
  boardingPointFilterList: BpDpPointRow[] = [];
  droppingPointFilterList: BpDpPointRow[] = [];
  busOperatorMainList: BusOperatorRow[] = [];
  boardingPointMainList: BpDpPointRow[] = [];
  droppingPointMainList: BpDpPointRow[] = [];

  /** Midnight of the day of the last search. */
  get journeyDay(): Date | undefined {
    const month = getIntMonth(this.travelMonth ?? '');
    return month && this.travelYear ? new Date(this.travelYear, month - 1, this.travelDay) : undefined;
  }

  /** Writes all five fields of the day, so that no page names another day than the one searched. */
  setJourneyDay(day: Date): void {
    this.travelDate = travelDateOf(day);
    this.travelDay = day.getDate();
    this.travelMonth = getWordMonth(day.getMonth() + 1);
    this.travelYear = day.getFullYear();
    this.travelWeekDay = getWeekDay(day.getDay());
  }

  /** For a booking that is paid later. If it is not of the last search, its cities' ids are not known. */
  takeBooking(source: string, destination: string): void {
    if (source !== this.sNameCity || destination !== this.dNameCity)
      this.sourceCityID = this.destinationCityID = undefined;
    Object.assign(this, { sNameCity: source, dNameCity: destination });
  }

  /** Forgets the booking under way. Route and day stay, for the return journey. */
  clearFromHomeTab(): void {
    this.pushBusObj = this.bpObject = this.dpObject = undefined;
    this.selectedSeatArray = [];
    this.allBPList = [];
    this.allDPList = [];
    this.TranPreId = '';
  }

  clearFromBusDetails(): void {
    this.clearFromHomeTab();
  }

  clearTranId(): void {
    this.TranPreId = '';
  }

  clearSortAndFilterValues(): void {
    for (const flag of FLAG_GROUPS.flat()) this[flag] = false;
    this.busOperatorFilterList = [];
    this.boardingPointFilterList = [];
    this.droppingPointFilterList = [];
  }
}
