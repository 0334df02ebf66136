import type { Opening } from '../../../core/navigation/page-map';
import type { Flow } from '../flow';

export const transferFlows: Flow[] = [
  { name: 'Transfers, a page for each channel', open: (dashboard) => dashboard.FundTransfer() },
  { name: 'Reversal and card gateway', open: ({ nav }) => nav.open(['SettlementBench'] as unknown as Opening) },
];
