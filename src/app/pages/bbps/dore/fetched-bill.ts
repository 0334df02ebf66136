import type { BbpsTag, DoreBillRecord, DoreTags } from '#contract';
import { withPaise } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';
import { listOf } from '../../../core/server/lists';
import { AmountLabel, amountOwed, BASE, byName, EARLY_DATE, tagValue } from '../shared/amount-preset';

/** A bill as the page shows and pays it. */
export interface FetchedBill {
  DisplayBillData: DoreBillRecord;
  /** The amounts that are shown under the bill's own. */
  fetchbillresponseAllTag: BbpsTag[];
  additionfetchbillInfo: BbpsTag[];
  BillAmount: string;
  amountLabel: AmountLabel;
  /** The name that the consumer's link then gets, for good. */
  linkName?: string;
}

const tagsOf = (tags: DoreTags | undefined): BbpsTag[] => listOf(tags ? tags.tag : undefined);

/** Where no rule names another amount, the bill's own is owed. */
export function readBill(bill: DoreBillRecord, now = new Date()): FetchedBill {
  const [amounts, info] = [tagsOf(bill.amount), tagsOf(bill.addnlInfo)];
  const rows = [...amounts, ...info.filter((tag) => tag.name === EARLY_DATE)];
  const hasRules = !!bill.addnlInfo && rows.length > 0;
  const owed = hasRules
    ? amountOwed({ early: tagValue(rows, EARLY_DATE), due: bill.expiryDate, earlyDayCounts: true }, now)
    : BASE;
  const special = owed === BASE ? '' : tagValue(rows, owed);
  return {
    DisplayBillData: bill,
    fetchbillresponseAllTag: hasRules && amounts.length ? byName(rows) : amounts,
    additionfetchbillInfo: info.filter((tag) => tag.name !== EARLY_DATE),
    BillAmount: withPaise(special || textOf(bill.atm)),
    amountLabel: (special && owed) || BASE,
    linkName: (hasRules && bill.custName) || undefined,
  };
}
