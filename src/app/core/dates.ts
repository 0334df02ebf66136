import { Pipe, PipeTransform } from '@angular/core';

// Own, and small: the very first page compares the phone's date with the bank's.
export const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** "07/Sep/2026", "07-SEP-2026", "07/09/2026", "07-09-2026" */
const DAY_FIRST = /^(\d{1,2})([/-])(\d{1,2}|[a-z]{3})\2(\d{4})$/i;
/** "2026-09-07", alone or with a time behind it. */
const YEAR_FIRST = /^(\d{4})-(\d\d)-(\d\d)(?=$|[T ])/;

/** Reads a date in any form that the bank or a picker gives. Unreadable ones give undefined, never an exception. */
export function readDate(value: unknown): Date | undefined {
  if (value instanceof Date) return isNaN(+value) ? undefined : value;
  const text = String(value ?? '').trim();
  const dayFirst = DAY_FIRST.exec(text);
  if (dayFirst) return dayOf(dayFirst[4], monthOf(dayFirst[3]!), dayFirst[1]);
  const yearFirst = YEAR_FIRST.exec(text);
  if (!yearFirst) return undefined;
  const day = dayOf(yearFirst[1], Number(yearFirst[2]), yearFirst[3]);
  return day && text !== yearFirst[0] ? readDate(new Date(text)) : day;
}

const monthOf = (text: string) => Number(text) || 1 + MONTHS.findIndex((name) => name === capitalised(text));
const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

/** Midnight of a day that there is: not of 31 February, nor of the year 26. */
function dayOf(year: unknown, month: number, day: unknown): Date | undefined {
  const date = new Date(Number(year), month - 1, Number(day));
  return date.getMonth() === month - 1 && date.getFullYear() > 1900 ? date : undefined;
}

/** What the letters of a form stand for. */
const PARTS: Record<string, (date: Date) => string | number> = {
  yyyy: (date) => date.getFullYear(),
  MMM: (date) => MONTHS[date.getMonth()] ?? '',
  MM: (date) => twoDigits(date.getMonth() + 1),
  M: (date) => date.getMonth() + 1,
  dd: (date) => twoDigits(date.getDate()),
  d: (date) => date.getDate(),
  HH: (date) => twoDigits(date.getHours()),
  H: (date) => date.getHours(),
  hh: (date) => twoDigits(date.getHours() % 12 || 12),
  h: (date) => date.getHours() % 12 || 12,
  mm: (date) => twoDigits(date.getMinutes()),
  ss: (date) => twoDigits(date.getSeconds()),
  a: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
};
const LETTERS = /yyyy|MMM|MM?|dd?|HH?|hh?|mm|ss|a/g;
export const twoDigits = (figure: number) => String(figure).padStart(2, '0');

/**
 * A date in a form such as "dd/MMM/yyyy" or "h:mm:ss a", with English months whatever the phone's language; nothing for
 * an unreadable one.
 */
export function writeDate(value: unknown, form: string): string {
  const date = readDate(value);
  return date ? form.replace(LETTERS, (letters) => String(PARTS[letters]?.(date))) : '';
}

/** "07/Sep/2026", as the bank's requests carry dates. */
export const sentDate = (value: unknown) => writeDate(value, 'dd/MMM/yyyy');
/** "07-Sep-2026", as dates are shown and stand in file names. */
export const shownDate = (value: unknown) => writeDate(value, 'dd-MMM-yyyy');

/** `{{ row.TRAN_DATE | day }}`, or with a form of its own: `{{ row.TRAN_DATE | day: 'dd/MM/yyyy' }}` */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  transform(value: unknown, form = 'dd-MMM-yyyy'): string {
    return writeDate(value, form);
  }
}
