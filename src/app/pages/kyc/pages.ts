import { later } from '../../core/navigation/page-map';

export const kycPages = {
  CustomerKycPagenewPage: later,
} as const;
