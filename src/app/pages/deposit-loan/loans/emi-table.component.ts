import { Component, computed, effect, ElementRef, inject, input, linkedSignal, signal } from '@angular/core';
import type { LoanEmiRow } from '#contract';
import { textOf } from '../../../core/format/texts';
import { afterTap, Column, columnSum, sortedBy, SortKey } from './schedule';

const COLUMNS: readonly { column: Column; caption: string }[] = [
  { column: 'SRNO', caption: 'Sr.No.' },
  { column: 'EMI', caption: 'EMI' },
  { column: 'PRINCIPAL_AMOUNT', caption: 'Principal Amt.' },
  { column: 'INTEREST_AMOUNT', caption: 'Interest Amt.' },
  { column: 'OUTSTANDING_AMOUNT', caption: 'Outstanding Amt.' },
];

/** Pixels, as in the styles. */
const ROW_HEIGHT = 40;
/** How many rows are drawn above and below the ten in sight. */
const SPARE = 5;
const DRAWN = 10 + 2 * SPARE;

/**
 * The instalments of a loan, sorted by a tap on a column's head. It scrolls within itself and draws only the rows
 * near those in sight: laying out all 360 of a housing loan takes a slow phone several frames.
 */
@Component({
  selector: 'emi-table',
  templateUrl: './emi-table.component.html',
  styleUrl: './emi-table.component.scss',
  host: { class: 'table', '(scroll)': 'onScroll()' },
})
export class EmiTableComponent {
  readonly rows = input.required<readonly LoanEmiRow[]>();

  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  protected readonly columns = COLUMNS;
  /** A row that leaves at one end is used again at the other. */
  protected readonly DRAWN = DRAWN;
  protected readonly Totalemi = computed(() => columnSum(this.rows(), 'EMI'));
  protected readonly principlSum = computed(() => columnSum(this.rows(), 'PRINCIPAL_AMOUNT'));

  protected readonly keys = linkedSignal({ source: this.rows, computation: (): SortKey[] => [] });
  private readonly sorted = computed(() => sortedBy(this.rows(), this.keys()));
  protected readonly first = signal(0);
  protected readonly drawn = computed(() => this.sorted().slice(this.first(), this.first() + DRAWN));
  protected readonly above = computed(() => this.first() * ROW_HEIGHT);
  protected readonly below = computed(() => Math.max(0, this.rows().length - this.first() - DRAWN) * ROW_HEIGHT);
  /** The longest text of each column keeps its width the same, whichever rows are drawn. */
  protected readonly longest = computed(() =>
    COLUMNS.map(({ column }) =>
      this.rows()
        .map((row) => textOf(row[column]))
        .reduce((longest, text) => (text.length > longest.length ? text : longest), ''),
    ),
  );

  constructor() {
    effect(() => {
      this.sorted(); // another loan or another order is read from its top
      this.element.scrollTop = 0;
      this.first.set(0);
    });
  }

  protected onScroll(): void {
    this.first.set(Math.max(0, Math.floor(this.element.scrollTop / ROW_HEIGHT) - SPARE));
  }

  protected sort(column: Column): void {
    this.keys.update((keys) => afterTap(keys, column));
  }

  protected directionOf(column: Column): SortKey['direction'] | undefined {
    return this.keys().find((key) => key.column === column)?.direction;
  }
}
