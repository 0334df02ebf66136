import { later } from '../../core/navigation/page-map';

export const collectionPages = {
  StatementPage: later,
  ClientSummaryPage: later,
  CorporateSummaryPage: later,
  StateChartPage: later,
  BalTransferPage: later,
  PaymentGatewayPage: later,
} as const;
