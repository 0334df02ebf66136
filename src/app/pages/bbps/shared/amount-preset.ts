import type { BbpsTag } from '#contract';
import { writeDate } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';

export const BASE = 'Base Bill Amount';
export const EARLY = 'Early Payment Amount';
export const LATE = 'Late Payment Amount';
export const EARLY_DATE = 'Early Payment Date';
export type AmountLabel = typeof BASE | typeof EARLY | typeof LATE;

interface BillDates {
  early: unknown;
  due: unknown;
  /** Whether the early date itself is still early. */
  earlyDayCounts: boolean;
}

/** A day in the form that can be compared as text; "" when it cannot be read. */
export const isoDay = (date: unknown): string => writeDate(date, 'yyyy-MM-dd');

/** Which of a bill's amounts is owed today. No rule applies on the due date itself, nor to an unreadable one. */
export function amountOwed({ early, due, earlyDayCounts }: BillDates, now: Date): AmountLabel | undefined {
  const [today, earlyDay, dueDay] = [now, early, due].map(isoDay) as [string, string, string];
  if (today < earlyDay || (earlyDayCounts && today === earlyDay)) return EARLY;
  if (!dueDay || today === dueDay) return undefined;
  return today < dueDay ? BASE : LATE;
}

/** The value of the first tag with this name; "" without one. */
export const tagValue = (tags: readonly BbpsTag[], name: string | undefined): string =>
  textOf(tags.find((tag) => name && tag.name === name)?.value);

export const byName = (tags: readonly BbpsTag[]): BbpsTag[] =>
  [...tags].sort((one, other) => textOf(one.name).toLowerCase().localeCompare(textOf(other.name).toLowerCase(), 'en'));
