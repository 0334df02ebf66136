import type { Flow } from './flow';
import { bankingPages } from './single/banking';
import { billPages } from './single/bbps';
import { busPages } from './single/bus';
import { creditReportPages } from './single/credit-report';
import { kycPages } from './single/kyc';
import { profilePages } from './single/profile';
import { settingsPages } from './single/settings';
import { supportPages } from './single/support';

/** The pages, and other ways into a flow, that no control opens; by name. */
export const singlePages: Flow[] = [
  ...bankingPages,
  ...billPages,
  ...busPages,
  ...creditReportPages,
  ...kycPages,
  ...profilePages,
  ...settingsPages,
  ...supportPages,
].sort((a, b) => a.name.localeCompare(b.name));
