import { later } from '../../core/navigation/page-map';

export const transferPages = {
  TestBankTransferPage: later,
  TranViewDetailPage: later,
  TransactionDetailPage: later,
  ApprovalPage: later,
  ApprovalDetailModelPage: later,
  ApproveSucessPage: later,
  NeftPage: later,
  RtgsPage: later,
  OwnPage: later,
  OtherPage: later,
  FundTransferPage: later,
} as const;
