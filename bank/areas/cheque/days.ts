import { format } from 'date-fns';
import { readDate } from '../../core/dates.ts';
import { textOf } from '../../core/fields.ts';
import { malformed } from '../../core/refusals.ts';

/** A field that must be a date. */
export const dayOf = <K extends string>(request: { [F in K]?: unknown }, field: K): Date =>
  readDate(textOf(request, field)) ?? malformed(`${field} is not a date.`);

/** A day as these operations send it. */
export const isoDay = (date: Date): string => format(date, "yyyy-MM-dd'T00:00:00'");
