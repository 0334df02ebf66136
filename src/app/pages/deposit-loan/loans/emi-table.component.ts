import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChildren,
} from '@angular/core';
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
 * near those in sight: laying out all 360 of a housing loan takes a slow phone several frames. Its rows are grids of
 * their own, since a browser's table measures every row again whenever one comes or goes.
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
  private readonly life = inject(DestroyRef);
  private readonly heads = viewChildren<ElementRef<HTMLElement>>('head');
  protected readonly columns = COLUMNS;
  protected readonly Totalemi = computed(() => columnSum(this.rows(), 'EMI'));
  protected readonly principlSum = computed(() => columnSum(this.rows(), 'PRINCIPAL_AMOUNT'));

  protected readonly keys = linkedSignal({ source: this.rows, computation: (): SortKey[] => [] });
  private readonly sorted = computed(() => sortedBy(this.rows(), this.keys()));
  protected readonly first = signal(0);
  /** A row that leaves at one end is used again at the other, in the same place. */
  protected readonly drawn = computed(() =>
    this.sorted()
      .slice(this.first(), this.first() + DRAWN)
      .map((row, at) => ({ row, index: this.first() + at, place: (this.first() + at) % DRAWN })),
  );
  protected readonly above = computed(() => this.first() * ROW_HEIGHT);
  protected readonly below = computed(() => Math.max(0, this.rows().length - this.first() - DRAWN) * ROW_HEIGHT);
  protected readonly foot = computed(() => ['Total', this.Totalemi(), this.principlSum(), '', '']);
  /** The longest text of each column stands unseen in its head, so that its width fits whichever rows are drawn. */
  protected readonly longest = computed(() =>
    COLUMNS.map(({ column }, at) =>
      this.rows()
        .map((row) => textOf(row[column]))
        .reduce((longest, text) => (text.length > longest.length ? text : longest), this.foot()[at]),
    ),
  );

  constructor() {
    effect(() => {
      this.sorted(); // another loan or another order is read from its top
      this.element.scrollTop = 0;
      this.first.set(0);
    });
    afterNextRender(() => this.alignColumns());
  }

  /** Gives the rows the widths of the heads, now and whenever these change. */
  private alignColumns(): void {
    if (typeof ResizeObserver === 'undefined') return;
    const heads = this.heads().map(({ nativeElement }) => nativeElement);
    const sizes = new ResizeObserver(() => {
      const widths = heads.map((head) => `${head.getBoundingClientRect().width}px`);
      this.element.style.setProperty('--columns', widths.join(' '));
    });
    for (const head of heads) sizes.observe(head);
    this.life.onDestroy(() => sizes.disconnect());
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
