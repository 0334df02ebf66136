import type { LoanEmiRow } from '#contract';
import { shortAmount, sumOf } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';

export type Column = keyof LoanEmiRow;

export interface SortKey {
  column: Column;
  direction: 'ascending' | 'descending';
}

/** The sum of a column as a plain number, without trailing zeros. What is missing adds nothing. */
export function columnSum(rows: readonly LoanEmiRow[], column: Column): string {
  return shortAmount(sumOf(rows.map((row) => row[column])));
}

/** A tap on a column sorts by it upwards, then downwards, then no more. Those tapped earlier decide among equals. */
export function afterTap(keys: readonly SortKey[], column: Column): SortKey[] {
  const others = keys.filter((key) => key.column !== column);
  if (keys[0]?.column !== column) return [{ column, direction: 'ascending' }, ...others];
  return keys[0].direction === 'ascending' ? [{ column, direction: 'descending' }, ...others] : others;
}

/** By value, not by text: 10.5 is more than 10.25. What is no number comes before all numbers. */
export function sortedBy(rows: readonly LoanEmiRow[], keys: readonly SortKey[]): LoanEmiRow[] {
  const valueOf = (cell: unknown) => {
    const value = parseFloat(textOf(cell).replaceAll(',', ''));
    return isNaN(value) ? Number.MIN_SAFE_INTEGER : value;
  };
  const signs = keys.map(({ direction }) => (direction === 'ascending' ? 1 : -1));
  return rows
    .map((row) => ({ row, values: keys.map(({ column }) => valueOf(row[column])) }))
    .sort((one, other) => signs.reduce((order, sign, at) => order || sign * (one.values[at] - other.values[at]), 0))
    .map(({ row }) => row);
}
