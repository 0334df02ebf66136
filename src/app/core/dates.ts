import { Pipe, PipeTransform } from '@angular/core';
import { format, isValid, parse, parseISO } from 'date-fns';

const FORMS = ['dd/MMM/yyyy', 'dd-MMM-yyyy', 'dd/MM/yyyy', 'dd-MM-yyyy'];

/** Reads a date in any form that the bank or a picker gives. Unreadable ones give undefined, never an exception. */
export function readDate(value: unknown): Date | undefined {
  if (value instanceof Date) return isValid(value) ? value : undefined;
  const text = String(value ?? '').trim();
  if (/^\d{4}-\d\d-\d\d/.test(text)) return readDate(parseISO(text));
  const tries = FORMS.map((form) => parse(text, form, new Date(0)));
  return tries.find((date) => isValid(date) && date.getFullYear() > 1900);
}

/** A date in a form of date-fns, with English months whatever the phone's language; nothing for an unreadable one. */
export function writeDate(value: unknown, form: string): string {
  const date = readDate(value);
  return date ? format(date, form) : '';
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
