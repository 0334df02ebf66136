/**
 * Maps each page's name to a function that imports its module when called, so a page's code is
 * loaded on demand; CibilDataPage opens 'CibilModalPage' by such a name.
 */
export const creditReportPages = {
  CheckCibilPage: () => import('./request/check-cibil.page').then((m) => m.CheckCibilPage),
  CibilDataPage: () => import('./report/cibil-data.page').then((m) => m.CibilDataPage),
  CibilKarzaModalPage: () => import('./identity/cibil-karza-modal.page').then((m) => m.CibilKarzaModalPage),
  CibilModalPage: () => import('./report/cibil-modal.page').then((m) => m.CibilModalPage),
  CibilOtpModalPage: () => import('./request/cibil-otp-modal.page').then((m) => m.CibilOtpModalPage),
} as const;
