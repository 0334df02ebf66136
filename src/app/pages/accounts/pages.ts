import { later } from '../../core/navigation/page-map';

export const accountsPages = {
  NewaccountlistshowPage: () => import('./newaccountlistshow.page').then((m) => m.NewaccountlistshowPage),
  NewministatementPage: later,
  AccountStatementsDetailsPage: later,
  AllTransactionsPage: later,
  AccountDetailsPage: () => import('./account-details.page').then((m) => m.AccountDetailsPage),
  AccountStatementPage: later,
  NewaccountshowPage: () => import('./newaccountshow.page').then((m) => m.NewaccountshowPage),
  NewAccountDetailsPage: () => import('./new-account-details.page').then((m) => m.NewAccountDetailsPage),
  OperativeAccPage: () => import('./operative-acc.page').then((m) => m.OperativeAccPage),
  MiniStatementPage: later,
} as const;
