/*
 * Shows one of three checklists, picked by menuId, and writes the ticked rows to the shared
 * HomeObjProvider when Apply is tapped. A Checklist built at the start chooses the rows and sets
 * their ticks; the page draws the first of them and adds the rest once the customer reaches the
 * end. A tap changes the row alone, and btnApply carries the ticks over to the stored choice
 * before it closes with the provider as result.
 */
import { Component, effect, ElementRef, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ModalPage } from '../../../core/page';
import { HomeObjProvider } from '../home-obj.provider';
import { BpDpPointRow, BusOperatorRow } from '../records';
import { TravelFrameComponent } from '../travel-frame.component';
import { BOARDING_POINTS, BUS_OPERATORS, Checklist, ChecklistRow, DROPPING_POINTS, FilterMenu } from './checklist';

const TITLES = {
  [BUS_OPERATORS]: 'Bus Operator',
  [BOARDING_POINTS]: 'Boarding Points',
  [DROPPING_POINTS]: 'Dropping Points',
};
/**
 * Rows drawn at first. Of 50 rows, 20 are drawn with the spinner below them; with 20 or fewer
 * there is no spinner and nothing to wait for.
 */
const FIRST_ROWS = 20;

/** The operators, boarding points or dropping points of the trips, to be ticked. */
@Component({
  selector: 'page-home-filter-popup',
  imports: [IonButton, IonSpinner, TravelFrameComponent],
  template: `
    <travel-frame [heading]="titles[menuId()]" wayBack="cross">
      <div class="rows">
        @for (row of list.rows.slice(0, shown()); track row) {
          @let lines = linesOf(row);
          <div [class.operator]="lines.length === 1">
            <label>
              <input
                type="checkbox"
                [attr.aria-label]="lines.join(', ')"
                [checked]="row.isChecked"
                (change)="onItemClick(row)"
              />
            </label>
            <p aria-hidden="true">
              <b>{{ lines[0] }}</b>
              <small>{{ lines[1] }}</small>
            </p>
          </div>
        }
      </div>
      @if (shown() < list.rows.length) {
        <div #more class="centered" role="status" aria-label="Loading more"><ion-spinner aria-hidden="true" /></div>
      }
      <ion-button pageFooter (click)="btnApply()">Apply</ion-button>
    </travel-frame>
  `,
  styles: `
    .rows > div {
      display: flex;
      align-items: center;
      gap: 4px;
      min-height: 56px;
      padding: 4px 16px 4px 4px;
    }
    .rows > .operator {
      flex-direction: row-reverse;
      padding-inline: 16px 4px;
    }
    p {
      flex: 1;
      min-width: 0;
    }
    label {
      display: grid;
      padding: 13px;
    }
    input {
      width: 22px;
      height: 22px;
      margin: 0;
      accent-color: var(--accent);
    }
  `,
})
export class HomeFilterPopupPage extends ModalPage<{ data: HomeObjProvider }> implements OnInit {
  readonly menuId = input.required<FilterMenu>();
  readonly busOperatorOriginalList = input.required<BusOperatorRow[]>();
  readonly boardingPointOriginalList = input.required<BpDpPointRow[]>();
  readonly droppingPointOriginalList = input.required<BpDpPointRow[]>();

  private readonly homeObjProvider = inject(HomeObjProvider);
  private readonly more = viewChild<ElementRef<HTMLElement>>('more');
  protected readonly titles = TITLES;
  protected readonly shown = signal(FIRST_ROWS);
  /**
   * Set in ngOnInit, before the template first reads it; the required inputs it is built from
   * cannot be read in the constructor.
   */
  protected list!: Checklist;

  constructor() {
    super();
    // The spinner stands in the template only while rows are held back. When it goes, or the page
    // is destroyed, the cleanup ends the watch and its timer.
    effect((onCleanup) => {
      const more = this.more()?.nativeElement;
      if (more) onCleanup(this.doInfinite(more));
    });
  }

  ngOnInit(): void {
    const all = {
      [BUS_OPERATORS]: this.busOperatorOriginalList(),
      [BOARDING_POINTS]: this.boardingPointOriginalList(),
      [DROPPING_POINTS]: this.droppingPointOriginalList(),
    };
    this.list = new Checklist(this.menuId(), all[this.menuId()], this.homeObjProvider);
  }

  /**
   * One line for an operator, two for a point; the template tells the two layouts apart by that
   * number.
   */
  protected linesOf(row: ChecklistRow): string[] {
    return 'bpId' in row ? [row.bpName, row.time] : [row.name];
  }

  protected onItemClick(row: ChecklistRow): void {
    row.isChecked = !row.isChecked;
  }

  protected btnApply(): void {
    // The number of rows drawn goes along, because a ticked row further down counts only if it was
    // stored before.
    this.list.apply(this.shown());
    this.close({ data: this.homeObjProvider });
  }

  /** Shows the other rows a second after the customer has scrolled to their place. Gives what ends the watch. */
  private doInfinite(place: HTMLElement): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const watch = new IntersectionObserver((seen) => {
      // The first sighting starts the timer; later ones do not restart it, and scrolling away does
      // not stop it. Infinity then makes slice give all rows, and the spinner goes.
      if (seen.some(({ isIntersecting }) => isIntersecting)) timer ??= setTimeout(() => this.shown.set(Infinity), 1000);
    });
    watch.observe(place);
    return () => {
      watch.disconnect();
      clearTimeout(timer);
    };
  }
}
