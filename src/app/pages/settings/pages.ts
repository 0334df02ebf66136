import { later } from '../../core/navigation/page-map';

export const settingsPages = {
  SetTransactionPinPage: later,
  UnlockTpinPage: later,
  ChangePasswordPage: later,
  SetFingerprintPage: later,
  ChgLanguagePage: later,
  FeedbackPage: later,
  NotificationAlertPage: later,
  ChatAppPage: later,
  ComplaintPage: later,
  BankInfoDetailsPage: later,
} as const;
