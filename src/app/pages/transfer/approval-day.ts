import { shownDate } from '../../core/format/dates';
import { textOf } from '../../core/format/texts';

/** The day on which a request was entered: as the bank wrote it before the time, whatever zone that names. */
export const dayPart = (date: unknown): string =>
  /^\d{2,4}[/-]\d\d[/-]\d{2,4}/.exec(textOf(date))?.[0] ?? (shownDate(date) || textOf(date));
