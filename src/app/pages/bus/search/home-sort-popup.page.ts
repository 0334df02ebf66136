/*
 * Lets the customer switch sort and filter toggles and open the three checklists, then reports one
 * result for the trips. The toggles are held in a signal of this sheet and reach the shared
 * HomeObjProvider through btnApply. The checklists work differently: HomeFilterPopupPage writes to
 * that provider itself, and this sheet merely counts the entries again. Applying and clearing both
 * end in closeWith, which calls the opener's decided function, if there is one, before closing.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { action } from '../../../core/action';
import { ModalPage } from '../../../core/page';
import { FLAG_GROUPS, HomeObjProvider, SortFlag } from '../home-obj.provider';
import { BpDpPointRow, BusOperatorRow } from '../records';
import { TravelFrameComponent } from '../travel-frame.component';
import { BOARDING_POINTS, BUS_OPERATORS, DROPPING_POINTS, FilterMenu } from './checklist';

/**
 * The flag is both the key of the toggle in HomeObjProvider and what switchFlags gets; hours is a
 * second line, drawn only where given.
 */
type Tile = [flag: SortFlag, icon: string, text: string, hours?: string];

/**
 * Sections only arrange the tiles on the sheet. Which toggles exclude each other is settled by
 * FLAG_GROUPS.
 */
const SECTIONS: { label?: string; tiles: Tile[] }[] = [
  {
    tiles: [
      ['isAscendingFare', 'ascending_icon', 'Ascending'],
      ['isDescendingFare', 'dcending_icon', 'Descending'],
      ['isShortTime', 'short_time', 'Short Time'],
      ['isLongTime', 'long_time', 'Long Time'],
    ],
  },
  {
    label: 'Time from departure city',
    tiles: [
      ['isEarlyMorning', 'early_morning_icon', 'Early Morning', '(12AM - 6AM)'],
      ['isMorning', 'morning_icon', 'Morning', '(6AM - 12PM)'],
      ['isAfternoon', 'afternoon_icon', 'Afternoon', '(12PM - 6PM)'],
      ['isNight', 'night_icon', 'Night', '(6PM - 12AM)'],
    ],
  },
  {
    label: 'Bus Type',
    tiles: [
      ['isAc', 'ac_icon', 'AC'],
      ['isNonAc', 'non_ac', 'Non-AC'],
      ['isSleeper', 'sleeper_icon', 'Sleeper'],
      ['isSeater', 'seater_icon', 'Seater'],
    ],
  },
];

/**
 * Either way the provider has been updated before the result is given; 'C' lets the opener tell
 * clearing from applying.
 */
export type SortResult = 'C' | { data: HomeObjProvider };

/** How the trips are to be sorted and filtered. It closes with "C" when all has been cleared. */
@Component({
  selector: 'page-home-sort-popup',
  imports: [IonButton, TravelFrameComponent],
  template: `
    <travel-frame heading="Sort & Filters" wayBack="cross">
      <button pageBarEnd type="button" class="clear strong" (click)="clear()">Clear</button>
      @for (section of sections; track section) {
        @if (section.label) {
          <h2 class="label">{{ section.label }}</h2>
        }
        <div class="toggles">
          @for (tile of section.tiles; track tile) {
            <button type="button" [attr.aria-pressed]="flags().includes(tile[0])" (click)="switchFlags(tile[0])">
              <img src="assets/travel-app/icon/{{ tile[1] }}.svg" alt="" />
              {{ tile[2] }}
              @if (tile[3]) {
                <small>{{ tile[3] }}</small>
              }
            </button>
          }
        </div>
      }
      <div class="rows menu">
        @for (menu of menus(); track menu.id) {
          <button type="button" (click)="openFilterMenu(menu.id)">
            <span>{{ menu.text }}</span>
            @if (menu.count) {
              <b>{{ menu.count }}</b>
            }
            <img src="assets/travel-app/imgs/ic_right_active.png" alt="" />
          </button>
        }
      </div>
      <ion-button pageFooter (click)="btnApply()">APPLY FILTER</ion-button>
    </travel-frame>
  `,
  styleUrl: './home-sort-popup.page.scss',
})
export class HomeSortPopupPage extends ModalPage<SortResult> {
  readonly busOperatorOriginalList = input.required<BusOperatorRow[]>();
  readonly boardingPointOriginalList = input.required<BpDpPointRow[]>();
  readonly droppingPointOriginalList = input.required<BpDpPointRow[]>();
  /** Gets the result at the tap, so that the trips stand ready when the sheet has slid away. */
  readonly decided = input<(result: SortResult) => void>();

  /**
   * Must stay above flags and menus: fields are initialised in order, and both read the provider
   * for their first value.
   */
  private readonly homeObjProvider = inject(HomeObjProvider);
  protected readonly sections = SECTIONS;
  /** The toggles that are on. They are the sheet's own until it is applied. */
  protected readonly flags = signal(FLAG_GROUPS.flat().filter((flag) => this.homeObjProvider[flag]));
  protected readonly menus = signal(this.countedMenus());

  /**
   * After a tap at most one toggle of its group is on: turning on a second drops the first, and
   * tapping one that is on leaves the group with none. Each flag must belong to a group, since the
   * first reading and btnApply walk FLAG_GROUPS too.
   */
  protected switchFlags(flag: SortFlag): void {
    const group: readonly SortFlag[] = FLAG_GROUPS.find((flags: readonly SortFlag[]) => flags.includes(flag)) ?? [];
    this.flags.update((on) => [...on.filter((other) => !group.includes(other)), ...(on.includes(flag) ? [] : [flag])]);
  }

  protected readonly openFilterMenu = action(async (menuId: FilterMenu) => {
    const applied = await this.nav.openModal('HomeFilterPopupPage', {
      menuId,
      busOperatorOriginalList: this.busOperatorOriginalList(),
      boardingPointOriginalList: this.boardingPointOriginalList(),
      droppingPointOriginalList: this.droppingPointOriginalList(),
    });
    // The counts are read again only after Apply. By then the checklist has stored its rows, and
    // they stay stored even if this sheet is left without applying.
    if (applied) this.menus.set(this.countedMenus());
  });

  protected btnApply(): void {
    // Writes false as well as true, so that a toggle switched off here does not stay on in the
    // provider.
    for (const flag of FLAG_GROUPS.flat()) this.homeObjProvider[flag] = this.flags().includes(flag);
    this.closeWith({ data: this.homeObjProvider });
  }

  protected clear(): void {
    this.homeObjProvider.clearSortAndFilterValues();
    this.closeWith('C');
  }

  private closeWith(result: SortResult): void {
    this.decided()?.(result);
    this.close(result);
  }

  /**
   * Called while the fields are set up and again after each applied checklist; a count of 0 draws
   * no number.
   */
  private countedMenus(): { id: FilterMenu; text: string; count: number }[] {
    const chosen = this.homeObjProvider;
    return [
      { id: BUS_OPERATORS, text: 'Bus Operators', count: chosen.busOperatorFilterList.length },
      { id: BOARDING_POINTS, text: 'Boarding Points', count: chosen.boardingPointFilterList.length },
      { id: DROPPING_POINTS, text: 'Dropping Points', count: chosen.droppingPointFilterList.length },
    ];
  }
}
