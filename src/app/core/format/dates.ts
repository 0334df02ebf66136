import { Pipe, PipeTransform } from '@angular/core';
import { textOf } from './texts';

// No date library here: the first page needs this file, and its load must stay small.
export const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
// prettier-ignore
export const FULL_MONTHS = ['January', 'February', 'March', 'April', 'May', 'June', 'July', 'August', 'September', 'October', 'November', 'December'];

/** "07/Sep/2026", "07-SEP-26", "07 September 2026", "07/09/2026", alone or with a time behind it. */
const DAY_FIRST = /^(\d{1,2})([/. -])(\d{1,2}|[a-z]{3,9})\2(\d{4}|\d\d)(?=$|[T, ])/i;
/** "2026-09-07", alone or with a time behind it. */
const YEAR_FIRST = /^(\d{4})([/-])(\d\d)\2(\d\d)(?=$|[T ])/;
/** "10:30", "10:30:05.123", "10.30.05 PM" */
const TIME = /(\d{1,2})[:.](\d\d)(?:[:.](\d\d))?[.\d]* ?([ap]m)?/i;
/** A moment that names its time zone: "2026-09-07T18:30:00.000Z". */
const WITH_ZONE = /^\d{4}-.*:.*(Z|[+-]\d\d:?\d\d)$/;
/** Since 1970: ten digits are seconds, more are milliseconds. */
const TIME_STAMP = /^-?\d{10,13}$/;

/** Reads a date in any form that the bank or a picker gives. Unreadable ones give undefined, never an exception. */
export function readDate(value: unknown): Date | undefined {
  if (value instanceof Date) return isNaN(+value) ? undefined : value;
  const text = String(value ?? '').trim();
  if (TIME_STAMP.test(text)) return new Date(Number(text) * (/^\d{10}$/.test(text) ? 1000 : 1));
  const dayFirst = DAY_FIRST.exec(text);
  if (dayFirst) {
    const [written, day, , month, year] = dayFirst;
    return atTime(dayOf(yearOf(year), monthOf(month), day), text.slice(written.length));
  }
  const yearFirst = YEAR_FIRST.exec(text);
  if (!yearFirst) return undefined;
  const [written, year, , month, day] = yearFirst;
  const date = atTime(dayOf(year, Number(month), day), text.slice(written.length));
  return date && WITH_ZONE.test(text) ? (readDate(new Date(text)) ?? date) : date;
}

const monthOf = (text: string) =>
  Number(text) || 1 + MONTHS.findIndex((name) => text.toLowerCase().startsWith(name.toLowerCase()));

/** Two digits stand for a year from 1950 to 2049. */
const yearOf = (text: string) => (text.length > 2 ? text : (Number(text) < 50 ? '20' : '19') + text);

/** The day at the time that the text names, if it names one. */
function atTime(day: Date | undefined, text: string): Date | undefined {
  const time = TIME.exec(text);
  if (!day || !time) return day;
  const [, hour, minute, second = '0', half] = time;
  const hours = half ? (Number(hour) % 12) + (/p/i.test(half) ? 12 : 0) : Number(hour);
  if (hours < 24) day.setHours(hours, Number(minute), Number(second));
  return day;
}

/** Midnight of that day, if it exists: 31 February and the year 26 do not. */
function dayOf(year: unknown, month: number, day: unknown): Date | undefined {
  const date = new Date(2000, 0, 1);
  date.setFullYear(Number(year), month - 1, Number(day)); // the constructor takes the year 1 for 1901
  return date.getMonth() === month - 1 && date.getFullYear() > 1900 ? date : undefined;
}

/** What the letters of a form stand for. */
const PARTS: Record<string, (date: Date) => string | number> = {
  yyyy: (date) => date.getFullYear(),
  yy: (date) => twoDigits(date.getFullYear() % 100),
  MMMM: (date) => FULL_MONTHS[date.getMonth()] ?? '',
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
const LETTERS = /yyyy|yy|M{1,4}|dd?|HH?|hh?|mm|ss|a/g;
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

/** What some servers write for "no date", in either order. */
const NO_DATE = /^(0001\D01\D01|01\D(01|Jan)\D0001)(?!\d)/i;

/** A date of the bank's, for a screen or a document: one that cannot be read stands as it came. */
export function dateAsRead(value: unknown, form = 'dd-MMM-yyyy'): string {
  const text = textOf(value);
  return writeDate(value, form) || (NO_DATE.test(text) ? '' : text);
}

/** `{{ row.TRAN_DATE | day }}`, or with a form of its own: `{{ row.TRAN_DATE | day: 'dd/MM/yyyy' }}` */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  transform(value: unknown, form?: string): string {
    return dateAsRead(value, form);
  }
}
