import { later } from '../../core/navigation/page-map';

export const depositLoanPages = {
  FDRDAccountPage: later,
  CloseInvestmentPage: later,
  EnquiryPage: later,
  LoanApplicationPage: later,
} as const;
