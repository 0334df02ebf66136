/*
 * Maps page names to functions that load the page. Each dynamic import runs when its function is
 * called, so a page's code is not fetched along with this map. The entries set to later have no
 * import here.
 */
import { later } from '../../core/navigation/page-map';

/**
 * The keys are the names used for navigation, as in openModal('PaymentStatusComponent'), so
 * renaming one breaks its callers.
 */
export const transferPages = {
  TestBankTransferPage: () => import('./test-bank-transfer.page').then((m) => m.TestBankTransferPage),
  PaymentStatusComponent: () => import('./payment-status.component').then((m) => m.PaymentStatusComponent),
  TranViewDetailPage: () => import('./tran-view-detail.page').then((m) => m.TranViewDetailPage),
  TransactionDetailPage: () => import('./transaction-detail.page').then((m) => m.TransactionDetailPage),
  ApprovalPage: () => import('./approval.page').then((m) => m.ApprovalPage),
  ApprovalDetailModelPage: () => import('./approval-detail-model.page').then((m) => m.ApprovalDetailModelPage),
  ReasonModelPage: () => import('./reason-model.page').then((m) => m.ReasonModelPage),
  ApproveSucessPage: () => import('./approve-sucess.page').then((m) => m.ApproveSucessPage),
  NeftPage: later,
  RtgsPage: later,
  OwnPage: later,
  OtherPage: later,
  FundTransferPage: later,
} as const;
