import type { CollectionStatementRow } from '#contract';
import { isUnderWay } from '../../controls/debit/under-way';
import { textOf } from '../../core/format/texts';

/** What each tab of the statement asks for, and how it shows its entries. */
export const TABS = [
  { caption: 'Received', flag: 'S', recpayflag: 'R', mark: 'ok' },
  { caption: 'Paid', flag: 'S', recpayflag: 'P', mark: 'ok', alwaysCustomer: true, bankReply: true },
  // The blank belongs to the flag.
  { caption: 'Pending', flag: 'x ', recpayflag: 'P', mark: 'waiting', alwaysCustomer: true },
  { caption: 'Failed', flag: 'F', recpayflag: 'F', mark: 'failed', billAndReply: true },
  {
    caption: 'Payment',
    flag: 'PAY',
    recpayflag: 'PAY',
    mark: 'ok',
    mixed: true,
    alwaysCustomer: true,
    billAndReply: true,
  },
];

export type StatementTab = (typeof TABS)[number];

/** "No error" is a success. */
const FAILED =
  /declin|fail|reject|cancel|unsuccess|not (success|paid|honou?r)|(?<!\bno )error|expired|denied|abort|invalid|insufficient/i;

/** The tab's mark. In a tab that mixes outcomes the entry's own reply decides: a shopkeeper goes by the mark. */
export function markOf(tab: StatementTab | undefined, { RESPONSE }: CollectionStatementRow): string | undefined {
  if (!tab?.mixed) return tab?.mark;
  const said = textOf(RESPONSE);
  if (isUnderWay(said)) return 'waiting';
  return FAILED.test(said) ? 'failed' : tab.mark;
}

export const DATE_FORM = 'dd MMM yyyy H:mm';
