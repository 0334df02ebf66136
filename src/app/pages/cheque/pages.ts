import { later } from '../../core/navigation/page-map';

export const chequePages = {
  ChqBookReqPage: later,
  StopPayReqPage: later,
  StdExecutionPage: later,
  InterestCertiPage: later,
  ChequeBookIntemationPage: later,
} as const;
