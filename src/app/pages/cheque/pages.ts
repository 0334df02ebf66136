export const chequePages = {
  ChequeBookIntemationPage: () => import('./cheque-book-intemation.page').then((m) => m.ChequeBookIntemationPage),
  ChequeListPage: () => import('./cheque-list.page').then((m) => m.ChequeListPage),
  ChqBookReqPage: () => import('./chq-book-req.page').then((m) => m.ChqBookReqPage),
  InterestCertiPage: () => import('./interest-certi.page').then((m) => m.InterestCertiPage),
  StandingOrderTransactionDetPage: () =>
    import('./standing-order-transaction-det.page').then((m) => m.StandingOrderTransactionDetPage),
  StdExecutionPage: () => import('./std-execution.page').then((m) => m.StdExecutionPage),
  StopPayReqPage: () => import('./stop-pay-req.page').then((m) => m.StopPayReqPage),
} as const;
