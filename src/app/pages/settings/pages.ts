import { later } from '../../core/navigation/page-map';

export const settingsPages = {
  SetTransactionPinPage: () => import('./set-transaction-pin.page').then((m) => m.SetTransactionPinPage),
  UnlockTpinPage: () => import('./unlock-tpin.page').then((m) => m.UnlockTpinPage),
  ChangePasswordPage: () => import('./change-password.page').then((m) => m.ChangePasswordPage),
  SetFingerprintPage: () => import('./set-fingerprint.page').then((m) => m.SetFingerprintPage),
  ChgLanguagePage: () => import('./chg-language.page').then((m) => m.ChgLanguagePage),
  FeedbackPage: later,
  NotificationAlertPage: later,
  ChatAppPage: later,
  ComplaintPage: later,
  BankInfoDetailsPage: later,
} as const;
