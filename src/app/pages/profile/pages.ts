import { later } from '../../core/navigation/page-map';

export const profilePages = {
  TabPage: later,
  BankProfilePage: later,
  SetBankDetailsPage: later,
} as const;
