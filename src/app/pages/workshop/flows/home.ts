import type { Flow } from '../flow';

export const homeFlows: Flow[] = [
  { name: 'Accounts by group', open: ({ nav }) => nav.push('NewaccountshowPage') },
  { name: 'All kinds of bills', open: (dashboard) => dashboard.morePage() },
];
