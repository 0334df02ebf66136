import type { Flow } from '../flow';

export const depositLoanFlows: Flow[] = [
  {
    name: 'Schemes of a loan type',
    open: ({ nav }) => nav.openModal('LoanSearchModalPage', { Type: 'scheme', glCode: 21 }),
  },
  {
    name: 'Directors who recommend a loan',
    open: ({ nav }) => nav.openModal('LoanSearchModalPage', { Type: 'recom' }),
  },
];
