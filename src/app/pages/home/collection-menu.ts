import {
  bookmarkOutline,
  callOutline,
  documentTextOutline,
  fingerPrintOutline,
  mailOpenOutline,
  powerOutline,
  settingsOutline,
  shareSocialOutline,
  starHalfOutline,
  swapHorizontalOutline,
  trashOutline,
} from 'ionicons/icons';
import type { LoginInfoRecord } from '#contract';
import type { Opening } from '../../core/navigation/page-map';
import type { SideMenuEntry } from './side-menu';

export const settingsEntry: SideMenuEntry = { title: 'Settings', icon: settingsOutline };

/** Outside the core-banking mode, where the application is the merchant's own and not the bank's. */
export const wholeMenu: SideMenuEntry[] = [
  { title: 'Change Language', icon: bookmarkOutline, component: ['ChgLanguagePage'] },
  { title: 'Share App', icon: shareSocialOutline },
  { title: 'Rate Us', icon: starHalfOutline },
  { title: 'Feedback', icon: mailOpenOutline },
  { title: 'Contact Us', icon: callOutline, component: ['ContactUsPage'] },
  { title: 'Close A/c', icon: trashOutline, component: ['CloseAccountPage'] },
  settingsEntry,
  { title: 'Logout', icon: powerOutline },
];

/** Below "Settings". */
export const submenus: SideMenuEntry[] = [
  { title: 'Set Finger Print Device', icon: fingerPrintOutline, component: ['SetFingerprintPage'] },
];

interface Link {
  caption: string;
  icon: string;
  page: Opening;
}
const statement: Link = { caption: 'Statement', icon: documentTextOutline, page: ['StatementPage'] };
const transfer: Link = { caption: 'Fund Transfer', icon: swapHorizontalOutline, page: ['BalTransferPage'] };
const transactions: Link = { caption: 'Transaction Summary', icon: documentTextOutline, page: ['StateChartPage'] };
const clients: Link = { caption: 'Clientwise Summary', icon: documentTextOutline, page: ['ClientSummaryPage'] };
const offices: Link = { caption: 'Corporate Summary', icon: documentTextOutline, page: ['CorporateSummaryPage'] };

interface UserKind {
  links: Link[];
  /** Whether others collect for this user, whose total is shown too. */
  total?: true;
}

/** By `CORPORATE_FLAG`, and for companies `ADMINUSER` and `SUPERUSER`. */
const userKinds: Record<string, UserKind> = {
  I: { links: [statement, transfer, transactions] },
  CNN: { links: [statement, transactions] },
  CYN: { links: [statement, transactions, transfer, offices], total: true },
  CNY: { links: [statement, transactions, clients], total: true },
};

export function userKindOf({ CORPORATE_FLAG, ADMINUSER, SUPERUSER }: LoginInfoRecord): UserKind | undefined {
  return userKinds[CORPORATE_FLAG === 'I' ? 'I' : CORPORATE_FLAG + ADMINUSER + SUPERUSER];
}
