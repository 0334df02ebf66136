/*
 * Converts bureau accounts into the titles, pairs and histories that a section of the report
 * shows. entriesOf picks the accounts and their fields by the section's name, and historyOf adds
 * the months for the two sections that can unfold. Figures such as delays, age and utilization
 * come from the figures module.
 */
import type { BureauAccount } from '#contract';
import { dateAsRead } from '../../../core/format/dates';
import { asText, isCard, isOpen, maskedNumber } from '../bureau-report';
import { Block, blocksOf, STATUSES } from './blocks';
import { accountAgeOf, delaysOf, utilizationOf } from './figures';

/** An account as a section lists it. */
export interface AccountEntry {
  title: string;
  subtitle?: string;
  /**
   * The label may be empty, as for the number of delays.
   */
  pairs: [label: string, value: string][];
  /** With it a tap on the entry opens the months. */
  history?: Block[];
  /**
   * Text only: the tap is handled by the whole entry, which needs a history for it.
   */
  link?: string;
}

type Translate = (text: string) => string;

const titleOf = (account: BureauAccount, dash = ' -') => asText(account.Institution) + dash + maskedNumber(account);

/**
 * Without a translate function the labels stay as they are. Translated labels become the keys of
 * an object, so two that translate to the same text would merge into one line.
 */
function historyOf(account: BureauAccount, translate: Translate = (text) => text): Block[] {
  const labels = Object.entries({ Key: 'key', ...STATUSES } as const).map(
    ([label, field]) => [translate(label), field] as const,
  );
  // The heading comes first even when there are no months, so the list is never empty.
  return [
    { heading: translate('History 48 Months') },
    ...blocksOf(account.History48Months, Object.fromEntries(labels)),
  ];
}

/** The accounts that a section lists. Only "Your Borrowings" has the closed ones too, and only it is translated. */
export function entriesOf(section: string, accounts: BureauAccount[], now: Date, translate: Translate): AccountEntry[] {
  const open = accounts.filter(isOpen);
  // The names are compared literally and must match the sections of CibilDataPage.
  switch (section) {
    case 'Your Borrowings':
      return accounts.map((account) => ({
        title: asText(account.Institution),
        subtitle: asText(account.AccountType),
        pairs: [
          [translate('Account Number'), maskedNumber(account)],
          [translate('Account Status'), translate(isOpen(account) ? 'Open Active' : 'Closed')],
        ],
        history: historyOf(account, translate),
      }));
    case 'Payment History':
      return open.map((account) => ({
        title: titleOf(account, ' - '),
        pairs: [
          ['Account Type', asText(account.AccountType)],
          ['', `${delaysOf(account)} Delayed`],
        ],
        history: historyOf(account),
        link: 'History of 48 Months',
      }));
    // The age is measured against the caller's moment, so the result depends on the arguments
    // alone.
    case 'Portfolio Age':
      return open.map((account) => ({
        title: titleOf(account),
        subtitle: asText(account.AccountType),
        pairs: [
          ['Date Opened', dateAsRead(account.DateOpened, 'd MMM yyyy')],
          ['Age of Account', accountAgeOf(account, now)],
        ],
      }));
    case 'Mix of Borrowings':
      return open.map((account) => ({
        title: titleOf(account),
        pairs: [
          ['Product Type', asText(account.AccountType)],
          ['Borrowing Type', isCard(account) ? 'Unsecured' : 'Secured'],
        ],
      }));
    case 'Card Utilization':
      return open.filter(isCard).map((card) => ({
        title: titleOf(card),
        subtitle: asText(card.AccountType),
        pairs: [['Utilization', utilizationOf(card)]],
      }));
    // "Enquiries" ends here too, as it lists no accounts.
    default:
      return [];
  }
}
