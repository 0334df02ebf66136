import { sentDate, writeDate } from '../../core/dates';
import { paiseOf } from '../../core/money';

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

export const daysFrom = (day: Date, days: number): Date =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + days);

/** The same day some months ago, or the last of that month when it is shorter. */
function monthsBefore(day: Date, months: number): Date {
  const last = new Date(day.getFullYear(), day.getMonth() - months + 1, 0);
  return new Date(last.getFullYear(), last.getMonth(), Math.min(day.getDate(), last.getDate()));
}

/** The first day of each ready range. They all end today. */
export const READY_RANGES: Record<string, (today: Date) => string> = {
  '1 Week': (today) => sentDate(daysFrom(today, -6)),
  '15 Days': (today) => writeDate(daysFrom(today, -15), 'd/MMM/yyyy'),
  '1 Month': (today) => sentDate(monthsBefore(today, 1)),
  '3 Month': (today) => sentDate(monthsBefore(today, 3)),
};
