import { readDate } from '../../core/format/dates';

/** One day is a range too. */
const isReversed = (from: string, to: string): boolean => readDate(from)! > readDate(to)!;

const REVERSED = 'From Date should not be less than or same as upto Date.';

/** What the customer has still to mend before a statement can be asked for. */
export function problemWithRange(from?: string, to?: string): string | undefined {
  if (!from && !to) return 'Please select from date & to date';
  if (!to) return 'Please select to date';
  if (!from) return 'Please select from date';
  return isReversed(from, to) ? REVERSED : undefined;
}

/** The same in the words of the older statement page. */
export function problemWithDates(from?: string, to?: string): string | undefined {
  if (!from) return 'Select From Date';
  if (!to) return 'Select To Date';
  return isReversed(from, to) ? REVERSED : undefined;
}
