import { later } from '../../../core/navigation/page-map';

export const bbpsDorePages = {
  DoreBbpsPage: later,
  DoreComplaintStatusPage: later,
  DoreRegisterComplaintPage: later,
} as const;
