import { writeDate } from '../../core/format/dates';
import { textOf } from '../../core/format/texts';

const masked = (value: unknown, hides: (at: number, length: number) => boolean): string =>
  [...textOf(value)].map((character, at, { length }) => (hides(at, length) ? '*' : character)).join('');

export const maskStart = (value: unknown, count: number) => masked(value, (at) => at < count);

export const maskMiddle = (value: unknown) => masked(value, (at, length) => at > 0 && at < length - 1);

/** Leaves the last digit of day and month. A date that cannot be read cannot be masked, and stays empty. */
export const maskDate = (value: unknown) =>
  masked(writeDate(value, 'dd/MM/yyyy'), (at) => at === 0 || at === 3 || at > 5);
