export const accountsPages = {
  NewaccountlistshowPage: () => import('./newaccountlistshow.page').then((m) => m.NewaccountlistshowPage),
  NewministatementPage: () => import('./newministatement.page').then((m) => m.NewministatementPage),
  AccountStatementsDetailsPage: () =>
    import('./account-statements-details.page').then((m) => m.AccountStatementsDetailsPage),
  AllTransactionsPage: () => import('./all-transactions.page').then((m) => m.AllTransactionsPage),
  AccountDetailsPage: () => import('./account-details.page').then((m) => m.AccountDetailsPage),
  AccountStatementPage: () => import('./account-statement.page').then((m) => m.AccountStatementPage),
  NewaccountshowPage: () => import('./newaccountshow.page').then((m) => m.NewaccountshowPage),
  NewAccountDetailsPage: () => import('./new-account-details.page').then((m) => m.NewAccountDetailsPage),
  OperativeAccPage: () => import('./operative-acc.page').then((m) => m.OperativeAccPage),
  MiniStatementPage: () => import('./mini-statement.page').then((m) => m.MiniStatementPage),
} as const;
