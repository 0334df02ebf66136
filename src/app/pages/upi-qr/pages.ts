export const upiQrPages = {
  FixedQrPage: () => import('./merchant-qr/fixed-qr.page').then((m) => m.FixedQrPage),
  QRPage: () => import('./merchant-qr/qr.page').then((m) => m.QRPage),
  QrSharePage: () => import('./merchant-qr/qr-share.page').then((m) => m.QrSharePage),
  TranViewPage: () => import('./collecting/tran-view.page').then((m) => m.TranViewPage),
  UpiCollectionMenuPage: () => import('./collecting/upi-collection-menu.page').then((m) => m.UpiCollectionMenuPage),
  UpiQrPage: () => import('./collecting/upi-qr.page').then((m) => m.UpiQrPage),
  UpiStatusCheckPage: () => import('./collecting/upi-status-check.page').then((m) => m.UpiStatusCheckPage),
  UpiStatusPage: () => import('./collecting/upi-status.page').then((m) => m.UpiStatusPage),
  UpiStatusResultPage: () => import('./collecting/upi-status-result.page').then((m) => m.UpiStatusResultPage),
  UpiTranPage: () => import('./collecting/upi-tran.page').then((m) => m.UpiTranPage),
} as const;
