import { later } from '../../core/navigation/page-map';

export const transferPages = {
  TestBankTransferPage: () => import('./test-bank-transfer.page').then((m) => m.TestBankTransferPage),
  PaymentStatusComponent: () => import('./payment-status.component').then((m) => m.PaymentStatusComponent),
  TranViewDetailPage: () => import('./tran-view-detail.page').then((m) => m.TranViewDetailPage),
  TransactionDetailPage: () => import('./transaction-detail.page').then((m) => m.TransactionDetailPage),
  ApprovalPage: later,
  ApprovalDetailModelPage: later,
  ApproveSucessPage: later,
  NeftPage: later,
  RtgsPage: later,
  OwnPage: later,
  OtherPage: later,
  FundTransferPage: later,
} as const;
