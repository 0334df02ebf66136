export const upiQrPages = {
  FixedQrPage: () => import('./fixed-qr.page').then((m) => m.FixedQrPage),
  QRPage: () => import('./qr.page').then((m) => m.QRPage),
  QrSharePage: () => import('./qr-share.page').then((m) => m.QrSharePage),
  TranViewPage: () => import('./tran-view.page').then((m) => m.TranViewPage),
  UpiCollectionMenuPage: () => import('./upi-collection-menu.page').then((m) => m.UpiCollectionMenuPage),
  UpiQrPage: () => import('./upi-qr.page').then((m) => m.UpiQrPage),
  UpiStatusCheckPage: () => import('./upi-status-check.page').then((m) => m.UpiStatusCheckPage),
  UpiStatusPage: () => import('./upi-status.page').then((m) => m.UpiStatusPage),
  UpiStatusResultPage: () => import('./upi-status-result.page').then((m) => m.UpiStatusResultPage),
  UpiTranPage: () => import('./upi-tran.page').then((m) => m.UpiTranPage),
} as const;
