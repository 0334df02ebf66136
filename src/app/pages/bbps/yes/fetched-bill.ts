import type { BbpsTag, YesBillRecord } from '#contract';
import { withPaise } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';
import { listOf } from '../../../core/server/lists';
import { AmountLabel, amountOwed, BASE, EARLY, EARLY_DATE, tagValue } from '../shared/amount-preset';
import { rupeesOfPaise } from '../shared/paise';

/** Which of a bill's amounts is taken. */
export interface Preset {
  /** Rupees. */
  Amount: string;
  /** As the bill names it: its own amount in rupees, an early or late one in paise. */
  BillAmount: number | string;
  amountLabel: AmountLabel;
}

export const ownAmount = ({ amount }: YesBillRecord): Preset => ({
  Amount: withPaise(amount),
  BillAmount: amount ?? '',
  amountLabel: BASE,
});

/** A bill that is never due, such as a toll account's, says so with this date. */
export const isNeverDue = ({ dueDate }: YesBillRecord) => textOf(dueDate).startsWith('1900-01-01');

/** The amount that the bill's dates ask for today; nothing when no rule applies. */
export function presetOf(
  bill: YesBillRecord,
  info: readonly BbpsTag[],
  categoryName: string,
  now = new Date(),
): Preset | undefined {
  if (!info.length) return undefined;
  const early = tagValue(info, EARLY_DATE);
  const owed = amountOwed({ early, due: bill.dueDate, earlyDayCounts: true }, now);
  if (early && owed !== EARLY && categoryName === 'Fastag' && isNeverDue(bill))
    return { ...ownAmount(bill), Amount: textOf(bill.amount) };
  if (owed === BASE) return ownAmount(bill);
  const paise = listOf(bill.billTags).find((tag) => owed && tag.name === owed)?.value;
  return owed && paise ? { Amount: rupeesOfPaise(paise), BillAmount: paise, amountLabel: owed } : undefined;
}
