import {
  appsOutline,
  chatbubblesOutline,
  fingerPrintOutline,
  globeOutline,
  informationCircleOutline,
  keyOutline,
  locateOutline,
  lockOpenOutline,
  logOutOutline,
  mailOutline,
  notificationsOutline,
  pinOutline,
} from 'ionicons/icons';
import type { LoginInfoRecord } from '#contract';
import type { SideMenuEntry } from './side-menu';

const language: SideMenuEntry = { title: 'Change Language', icon: globeOutline, component: ['ChgLanguagePage'] };
const setPin: SideMenuEntry = { title: 'Set Transaction PIN', icon: keyOutline, component: ['SetTransactionPinPage'] };
const unlockPin: SideMenuEntry = {
  title: 'Unlock Transaction PIN',
  icon: lockOpenOutline,
  component: ['UnlockTpinPage'],
};
const website: SideMenuEntry = { title: 'About Us', icon: informationCircleOutline };
const fingerprint: SideMenuEntry = {
  title: 'Set Finger Print',
  icon: fingerPrintOutline,
  component: ['SetFingerprintPage'],
};
const logout: SideMenuEntry = { title: 'Logout', icon: logOutOutline };

const usual: SideMenuEntry[] = [
  language,
  { title: 'Change Login Password', icon: appsOutline, component: ['ChangePasswordPage'] },
  setPin,
  unlockPin,
  { title: 'Feedback', icon: chatbubblesOutline, component: ['FeedbackPage'] },
  website,
  fingerprint,
  logout,
];

/** A page about the bank, which shows what the title says. */
const aboutBank = (title: string, icon: string): SideMenuEntry => ({
  title,
  icon,
  component: ['BankInfoDetailsPage', { PAGE: { title } }],
});

/** Banks whose customers get a menu of their own, by their codes. */
const ownMenus: Record<string, SideMenuEntry[]> = {
  KRELB: [
    { title: 'Notifications', icon: notificationsOutline, component: ['NotificationAlertPage'] },
    language,
    setPin,
    unlockPin,
    aboutBank('Branch Locator', pinOutline),
    aboutBank('ATM Locator', locateOutline),
    aboutBank('Contact Us', mailOutline),
    website,
    logout,
  ],
};

/** The entries for this customer: without what he or the bank has no use for. */
export function bankSideMenuEntries(
  bankCode: string,
  { MOBILE_BANK_TRAN_FLAG, fingureEnableDevice }: LoginInfoRecord,
  bankWebsite: string | undefined,
): SideMenuEntry[] {
  const unused = [
    bankWebsite ? undefined : website,
    MOBILE_BANK_TRAN_FLAG === 'T' ? undefined : setPin,
    fingureEnableDevice === 'Y' ? undefined : fingerprint,
  ];
  return (ownMenus[bankCode] ?? usual).filter((entry) => !unused.includes(entry));
}
