import type { Flow } from '../flow';

export const transferFlows: Flow[] = [
  { name: 'Transfers, a page for each channel', open: (dashboard) => dashboard.FundTransfer() },
];
