import { format, isValid, parse } from 'date-fns';

export const dateText = (date: Date): string => format(date, 'dd-MMM-yyyy');
export const timeText = (date: Date): string => format(date, 'HH:mm:ss');
export const isoDay = (date: Date): string => format(date, 'yyyy-MM-dd');
/** A day as the core banking system sends it: with a time that says nothing. */
export const isoMidnight = (date: Date): string => `${isoDay(date)}T00:00:00`;
export const isoMoment = (date: Date): string => `${isoDay(date)}T${timeText(date)}`;

const forms = ['dd/MMM/yyyy', 'dd-MMM-yyyy', 'dd/MM/yyyy', 'dd-MM-yyyy', 'yyyy-MM-dd'];

/** A date in any form that the application sends, or nothing. */
export function readDate(value: unknown): Date | undefined {
  const text = String(value ?? '').trim();
  const dates = forms.map((form) => parse(text, form, new Date(2000, 0, 1)));
  return dates.find((date) => isValid(date) && date.getFullYear() > 1900);
}

export const sameDay = (one: Date, other: Date): boolean => dateText(one) === dateText(other);
