export const collectionPages = {
  AmountModalPage: () => import('./amount-modal.page').then((m) => m.AmountModalPage),
  BalTransferPage: () => import('./bal-transfer.page').then((m) => m.BalTransferPage),
  ClientSummaryPage: () => import('./client-summary.page').then((m) => m.ClientSummaryPage),
  CorporateSummaryPage: () => import('./corporate-summary.page').then((m) => m.CorporateSummaryPage),
  DurationModalPage: () => import('./duration-modal.page').then((m) => m.DurationModalPage),
  HintModalPage: () => import('./hint-modal.page').then((m) => m.HintModalPage),
  PaymentGatewayPage: () => import('./payment-gateway.page').then((m) => m.PaymentGatewayPage),
  StateChartPage: () => import('./state-chart.page').then((m) => m.StateChartPage),
  StatementDetailsPage: () => import('./statement-details.page').then((m) => m.StatementDetailsPage),
  StatementPage: () => import('./statement.page').then((m) => m.StatementPage),
} as const;
