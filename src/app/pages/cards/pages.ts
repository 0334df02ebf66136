import { later } from '../../core/navigation/page-map';

export const cardsPages = {
  CardDashboardPage: later,
  AtmcardPage: later,
  TopupCardPage: later,
  GreenPinPage: later,
  CardEnquiryPage: later,
  CardStatementPage: later,
  CardBlockUnblockPage: later,
} as const;
