import { subDays, subMonths } from 'date-fns';
import { sentDate, writeDate } from '../../core/format/dates';
import { paiseOf } from '../../core/format/money';

export interface AmountFilterResult {
  frmamt: string;
  toamt: string;
}

export interface DurationFilterResult {
  frmdate: string;
  todate: string;
}

export const ALL_AMOUNTS: AmountFilterResult = { frmamt: '0', toamt: '999999' };

/** Why the two amounts are refused, if they are. What is no number counts as empty. */
export function amountProblem({ frmamt, toamt }: AmountFilterResult): ['from' | 'to', string] | undefined {
  const [from, to] = [paiseOf(frmamt), paiseOf(toamt)];
  if (from === undefined) return ['from', 'Enter From Amount'];
  if (to === undefined) return ['to', 'Enter To Amount'];
  const [field, larger] = from > to ? (['from', from] as const) : (['to', to] as const);
  if (larger >= 1_000_000_00n) return [field, 'Your amount cannot exceed 6 characters..'];
  if (larger > 999_999_00n) return [field, 'Your amount cannot exceed than 999999'];
  return from > to ? ['from', 'from amount should not be greater than upto amount'] : undefined;
}

export const todayOnly = (): DurationFilterResult => ({ frmdate: sentDate(new Date()), todate: sentDate(new Date()) });

/** The first day of each ready range. They all end today. */
export const READY_RANGES: Record<string, (today: Date) => string> = {
  '1 Week': (today) => sentDate(subDays(today, 6)),
  '15 Days': (today) => writeDate(subDays(today, 15), 'd/MMM/yyyy'),
  '1 Month': (today) => sentDate(subMonths(today, 1)),
  '3 Month': (today) => sentDate(subMonths(today, 3)),
};
