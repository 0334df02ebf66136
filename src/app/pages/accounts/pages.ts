import { later } from '../../core/navigation/page-map';

export const accountsPages = {
  NewaccountlistshowPage: later,
  NewministatementPage: later,
  AccountStatementsDetailsPage: later,
  AllTransactionsPage: later,
  AccountDetailsPage: later,
  AccountStatementPage: later,
  NewaccountshowPage: later,
  NewAccountDetailsPage: later,
  OperativeAccPage: later,
  MiniStatementPage: later,
} as const;
