import { format } from 'date-fns';

/** A day as these operations send it. */
export const isoDay = (date: Date): string => format(date, "yyyy-MM-dd'T00:00:00'");
