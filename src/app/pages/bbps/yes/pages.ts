import { later } from '../../../core/navigation/page-map';

export const bbpsYesPages = {
  YesBbpsPage: later,
  YesRegisterComplaintPage: later,
  YesComplaintStatusPage: later,
} as const;
