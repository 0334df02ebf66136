import type { CollectionStatementRow } from '#contract';
import { saidOutcome } from '../../controls/debit/said-outcome';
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

/** The tab's mark. In a tab that mixes outcomes the entry's own reply decides: a shopkeeper goes by the mark. */
export function markOf(tab: StatementTab | undefined, { RESPONSE }: CollectionStatementRow): string | undefined {
  const said = tab?.mixed && saidOutcome(textOf(RESPONSE));
  return said ? { failed: 'failed', underWay: 'waiting' }[said] : tab?.mark;
}

export const DATE_FORM = 'dd MMM yyyy H:mm';
