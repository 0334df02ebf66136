import { later } from '../../core/navigation/page-map';

export const rechargePages = {
  PrepaidPage: later,
} as const;
