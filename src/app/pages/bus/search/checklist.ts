import { HomeObjProvider } from '../home-obj.provider';
import { BpDpPointRow, BusOperatorRow } from '../records';

export const BUS_OPERATORS = 13;
export const BOARDING_POINTS = 14;
export const DROPPING_POINTS = 15;
export type FilterMenu = typeof BUS_OPERATORS | typeof BOARDING_POINTS | typeof DROPPING_POINTS;

export type ChecklistRow = BusOperatorRow | BpDpPointRow;

const STORED_IN = {
  [BUS_OPERATORS]: 'busOperatorFilterList',
  [BOARDING_POINTS]: 'boardingPointFilterList',
  [DROPPING_POINTS]: 'droppingPointFilterList',
} as const;

/** Rows are told by this, not by their record: another day's trips bring new records of the same operators and points. */
const keyOf = (row: ChecklistRow) => ('bpId' in row ? row.bpId : row.name);

/** One of the three filter lists while it is open. The ticks stand on the rows themselves, and stay when it is closed. */
export class Checklist {
  readonly rows: ChecklistRow[];

  constructor(
    private readonly menuId: FilterMenu,
    all: ChecklistRow[],
    private readonly chosen: HomeObjProvider,
  ) {
    const operators = menuId === BUS_OPERATORS ? [] : chosen.busOperatorFilterList;
    const pointsOf = ({ name }: BusOperatorRow) => all.filter((row) => 'bpId' in row && row.operatorName === name);
    this.rows = operators.length ? operators.flatMap(pointsOf) : all;
    this.mark();
  }

  /** Stores what is ticked among the rows on show. A stored choice further down, which nobody has seen, stays. */
  apply(shown: number): void {
    this.stored = this.rows.filter((row, at) => row.isChecked && (at < shown || this.entryOf(row)));
  }

  private mark(): void {
    const nothingStored = !this.stored.length;
    for (const row of this.rows) row.isChecked = nothingStored ? false : (this.entryOf(row) ?? row).isChecked;
    if (this.menuId === BUS_OPERATORS) return;
    const listed = new Set(this.rows.map(keyOf));
    this.stored = this.stored.filter((entry) => entry.isChecked || !listed.has(keyOf(entry)));
  }

  private entryOf(row: ChecklistRow): ChecklistRow | undefined {
    return this.stored.find((entry) => keyOf(entry) === keyOf(row));
  }

  private get stored(): ChecklistRow[] {
    return this.chosen[STORED_IN[this.menuId]];
  }

  private set stored(rows: ChecklistRow[]) {
    Object.assign(this.chosen, { [STORED_IN[this.menuId]]: rows });
  }
}
