import type { Flow } from '../flow';

export const collectionFlows: Flow[] = [
  { name: 'Collections: reports and transfer', phone: 'shop', open: ({ nav }) => nav.push('SideMenuPage') },
  { name: 'Collections: by card gateway', phone: 'shop', open: (dashboard) => dashboard.showRecieve(4) },
];
