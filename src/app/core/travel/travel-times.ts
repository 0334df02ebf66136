import { FULL_MONTHS, MONTHS, readDate, twoDigits } from '../format/dates';

// How the bus pages write days and times. Thursday is spelt as their customers know it.
const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thus', 'Fri', 'Sat'];
const FULL_WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thusday', 'Friday', 'Saturday'];

/** The stored cities are downloaded again when they are more than this many days old. */
export const table_refill_days_diff = 7;

export const getWordMonth = (month: number): string | undefined => MONTHS[month - 1];
export const getIntMonth = (short: string): number | undefined => MONTHS.indexOf(short) + 1 || undefined;
export const getFullMonth = (short: string): string | undefined => FULL_MONTHS[MONTHS.indexOf(short)];
export const getWeekDay = (index: number): string | undefined => WEEKDAYS[index];
export const getWeekDayFullNameDisplay = (short: string): string | undefined => FULL_WEEKDAYS[WEEKDAYS.indexOf(short)];

export function getSuffixe(day: number | string): string {
  return { 1: 'st', 21: 'st', 31: 'st', 2: 'nd', 22: 'nd', 3: 'rd', 23: 'rd' }[Number(day)] ?? 'th';
}

/** Minutes after midnight as "9:30 PM"; those of a later day wrap round. What is no number is left as it came. */
export function makeTimeIn12hrs(minutes: unknown): string {
  const count = parseInt(String(minutes), 10);
  if (isNaN(count)) return String(minutes ?? '');
  const hour = Math.floor(count / 60) % 24;
  return `${hour % 12 || 12}:${twoDigits(count % 60)} ${hour < 12 ? 'AM' : 'PM'}`;
}

/** "6:05 PM" as "18:05". Only the hour after midnight gets a leading zero. */
export function convertTime12to24(time: string): string {
  const [, hour, minutes, period] = /^(\d+):(\d+) ?(\w*)/.exec(time) ?? [];
  if (!hour) return '';
  const morning = hour === '12' ? '00' : hour;
  return `${period === 'PM' ? Number(morning) + 12 : morning}:${minutes}`;
}

/** Six hours of the day, and the full hour at which they end. */
const slot = (from: number) => (time: string) => {
  const hour = parseInt(time, 10);
  return (hour >= from && hour < from + 6) || time === `${from + 6}:00`;
};
export const checkEarlyMorningTrip = slot(0);
export const checkMorningTrip = slot(6);
export const checkAfternoonTrip = slot(12);
export const checkNightTrip = slot(18);

/** Whether the stored cities are due, also when the phone's clock has been put back or the date cannot be read. */
export function isCurrentDateGreaterThanLastDate(lastDate: unknown): boolean {
  const last = readDate(lastDate);
  return !last || Math.floor(Math.abs(Date.now() - +last) / 86_400_000) > table_refill_days_diff;
}
