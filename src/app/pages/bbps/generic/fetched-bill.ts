import type { BbpsFee, BbpsFetchedBill, BbpsMethodReply, BbpsTag } from '#contract';
import { textOf } from '../../../core/format/texts';
import { listOf } from '../../../core/server/lists';
import { AmountLabel, amountOwed, BASE, byName, EARLY_DATE, tagValue } from '../shared/amount-preset';

/** A bill as the page shows and pays it. */
export interface FetchedBill {
  referenceId?: string;
  details: BbpsFetchedBill;
  approvalRefNum?: string;
  /** Amounts and dates, by name. */
  rows: BbpsTag[];
  additionfetchbillInfo: BbpsTag[];
  Amount: string;
  amountLabel: AmountLabel;
}

/** "Bill Amount (Rs.)=980.00" is the row "Bill Amount" with 980.00. */
function rowOf(tag: BbpsTag): BbpsTag {
  const [name = '', value = ''] = textOf(tag.value).split('=');
  return { name: name.replace(/\s*\([^)]*\)\s*/g, ' ').trim(), value };
}

export function readBill(reply: BbpsMethodReply<'FetchBill'>, details: BbpsFetchedBill, now = new Date()): FetchedBill {
  const amounts = listOf(details.tags).map(rowOf);
  const info = listOf(reply.additionalInfo?.tags);
  const earlyDates = info.filter((tag) => tag.name === EARLY_DATE);
  const owed = amountOwed({ early: earlyDates[0]?.value, due: details.dueDate, earlyDayCounts: false }, now);
  const special = tagValue(amounts, owed);
  return {
    referenceId: reply.refId,
    details,
    approvalRefNum: reply.reason?.approvalRefNum,
    rows: byName([
      ...amounts,
      { name: 'Bill Date', value: details.billDate },
      ...earlyDates,
      { name: 'Late Payment Date', value: details.dueDate },
    ]),
    additionfetchbillInfo: info.filter((tag) => tag.name !== EARLY_DATE),
    Amount: special || tagValue(amounts, 'Bill Amount') || textOf(amounts[0]?.value),
    amountLabel: (special && owed) || BASE,
  };
}

/** A fee with its taxes. The bill service expects each part without its paise. */
export const feeOf = (fee: BbpsFee | null | undefined): number =>
  [fee?.amount, fee?.cgst?.value, fee?.igst?.value, fee?.sutgst?.value].reduce<number>(
    (sum, part) => sum + (parseInt(textOf(part)) || 0),
    0,
  );
