import type { Opening } from '../../core/navigation/page-map';
import { SAMPLE, type Flow } from '../flow';

export const bankingPages: Flow[] = [
  { name: 'Accounts by group', open: ({ nav }) => nav.push('NewaccountshowPage') },
  { name: 'Transfers, a page for each channel', open: (dashboard) => dashboard.FundTransfer() },
  { name: 'Reversal and card gateway', open: ({ nav }) => nav.open(['SettlementBench'] as unknown as Opening) },
  {
    name: 'Schemes of a loan type',
    open: ({ nav }) => nav.openModal('LoanSearchModalPage', { Type: 'scheme', glCode: 21 }),
  },
  {
    name: 'Directors who recommend a loan',
    open: ({ nav }) => nav.openModal('LoanSearchModalPage', { Type: 'recom' }),
  },
  { name: 'Mobile recharge: status check', hint: SAMPLE, open: ({ nav }) => nav.openModal('RecentTranModalPage') },
  { name: 'UPI collect request', phones: ['shop'], open: (dashboard) => dashboard.showRecieve(2) },
  { name: 'QR for one amount', phones: ['shop'], open: (dashboard) => dashboard.showRecieve(3) },
  { name: 'Fixed QR', phones: ['shop'], open: (dashboard) => dashboard.showRecieve(5) },
];
