import type { Flow } from '../flow';

export const upiQrFlows: Flow[] = [
  { name: 'UPI collection', phone: 'shop', open: ({ nav }) => nav.push('UpiCollectionMenuPage') },
  { name: 'UPI collect request', phone: 'shop', open: (dashboard) => dashboard.showRecieve(2) },
  { name: 'QR for one amount', phone: 'shop', open: (dashboard) => dashboard.showRecieve(3) },
  { name: 'Fixed QR', phone: 'shop', open: (dashboard) => dashboard.showRecieve(5) },
];
