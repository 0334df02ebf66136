export const impsPages = {
  ImpsPage: () => import('./imps.page').then((m) => m.ImpsPage),
  ImpsEntryPage: () => import('./imps-entry.page').then((m) => m.ImpsEntryPage),
  ImpsP2pPage: () => import('./imps-p2p.page').then((m) => m.ImpsP2pPage),
  MmidGenerationPage: () => import('./mmid-generation.page').then((m) => m.MmidGenerationPage),
  QuickPayPage: () => import('./quick-pay.page').then((m) => m.QuickPayPage),
  CompositePayPage: () => import('./composite-pay.page').then((m) => m.CompositePayPage),
  CompositeUpiPage: () => import('./composite-upi.page').then((m) => m.CompositeUpiPage),
} as const;
