import type { CardDetailsRequest, CardManageRequest } from '#contract';
import { reasonAmong } from '../../../core/server/replies';
import type { Form } from './switch-requests';

/** What the customer reads when the bank has no details of the card, and when the switch refuses a change. */
interface FailureTexts {
  noDetails: string;
  refused(row: { RESPONSE_MESSAGE?: unknown } | undefined): string;
}

const WITH_REASON: FailureTexts = {
  noDetails: 'No Record Found',
  refused: (row) => (row ? reasonAmong(row.RESPONSE_MESSAGE) || 'No record found' : 'No Record Found'),
};
const WITHOUT_REASON: FailureTexts = { noDetails: 'Record not found.', refused: () => 'No record found' };

export interface CardActionRow {
  heading: string;
  button: string;
  /** The layout of its requests. */
  form: Form;
  failures: FailureTexts;
  /** The keyword with which the details are asked for. */
  details: CardDetailsRequest['Keyword'];
}

export interface CardChangeRow extends CardActionRow {
  change: CardManageRequest['Keyword'];
  done: string;
  /** The page stays, and reads the card again to show what has become of it. */
  showsNewState?: true;
}

/** What differs between the pages that act on a card at the switch. */
export const CARD_ACTIONS = {
  apply: {
    heading: 'Apply New Card',
    button: 'Apply',
    form: 'full',
    failures: WITH_REASON,
    details: 'ADDCUSTOMER',
    change: 'ADDCUSTOMER',
    done: 'Your card apply request processed successfully.',
  },
  activate: {
    heading: 'Activate Card',
    button: 'Activate',
    form: 'full',
    failures: WITH_REASON,
    details: 'ACTIVATECARD',
    change: 'ACTIVATECARD',
    done: 'Your card activation request processed successfully.',
  },
  status: {
    heading: 'Change Card Status',
    button: 'Change ',
    form: 'short',
    failures: WITHOUT_REASON,
    details: 'GETCARDSTATUS',
    change: 'CHANGECARDSTATUS',
    done: 'Your change card status request processed successfully.',
    showsNewState: true,
  },
  replace: {
    heading: 'Replace Card ',
    button: 'Replace',
    form: 'short',
    failures: WITHOUT_REASON,
    details: 'REPLACECARD',
    change: 'REPLACECARD',
    done: 'Your card replace request processed successfully.',
  },
  // The bank has no keywords of their own for the details of the PIN page and the contactless page.
  pin: { heading: 'Set PIN', button: 'Set', form: 'full', failures: WITH_REASON, details: 'GETINTLUSAGE' },
  limits: {
    heading: 'Update Card Limit',
    button: 'Update',
    form: 'full',
    failures: WITH_REASON,
    details: 'GETLIMIT',
    change: 'UPDATELIMIT',
    done: 'Your card Limit request processed successfully',
  },
  international: {
    heading: 'Update International Usage',
    button: 'Update',
    form: 'short',
    failures: WITHOUT_REASON,
    details: 'GETINTLUSAGE',
    change: 'UPDATEINTLUSAGE',
    done: 'Your International card usage request processed successfully',
  },
  contactless: {
    heading: 'Update Contactless Usage',
    button: 'Update',
    form: 'full',
    failures: WITH_REASON,
    details: 'GETINTLUSAGE',
    change: 'UPDATECTLSUSAGE',
    done: 'Your contactless usage updation request processed successfully.',
  },
} satisfies Record<string, CardActionRow | CardChangeRow>;
