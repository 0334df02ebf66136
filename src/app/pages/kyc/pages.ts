export const kycPages = {
  AddressProofPage: () => import('./opening/address-proof.page').then((m) => m.AddressProofPage),
  BankSelectorPage: () => import('./opening/bank-selector.page').then((m) => m.BankSelectorPage),
  CustomerKycPagenewPage: () => import('./update/customer-kyc-pagenew.page').then((m) => m.CustomerKycPagenewPage),
  DocumentMasterPage: () => import('./opening/document-master.page').then((m) => m.DocumentMasterPage),
  ManuallypanVerifyPage: () => import('./opening/manuallypan-verify.page').then((m) => m.ManuallypanVerifyPage),
  MessageBoxPage: () => import('./opening/message-box.page').then((m) => m.MessageBoxPage),
  PanOcrPage: () => import('./opening/pan-ocr.page').then((m) => m.PanOcrPage),
  PreviewDetailPage: () => import('./opening/preview-detail.page').then((m) => m.PreviewDetailPage),
  SearchModalComponent: () => import('./update/search-modal.component').then((m) => m.SearchModalComponent),
} as const;
