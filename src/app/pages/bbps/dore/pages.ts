export const bbpsDorePages = {
  DoreBbpsBankModalPage: () => import('./twins').then((m) => m.DoreBbpsBankModalPage),
  DoreBbpsPage: () => import('./dore-bbps.page').then((m) => m.DoreBbpsPage),
  DoreBbpsTranAccountModalPage: () => import('./twins').then((m) => m.DoreBbpsTranAccountModalPage),
  DoreBbpsTransactionPage: () => import('./dore-bbps-transaction.page').then((m) => m.DoreBbpsTransactionPage),
  DoreComplaintStatusPage: () => import('./dore-complaint-status.page').then((m) => m.DoreComplaintStatusPage),
  DoreProviderModalPage: () => import('./dore-provider-modal.page').then((m) => m.DoreProviderModalPage),
  DoreRegisterComplaintPage: () => import('./dore-register-complaint.page').then((m) => m.DoreRegisterComplaintPage),
  DoreTransactionDataModalPage: () => import('./twins').then((m) => m.DoreTransactionDataModalPage),
  DoreTransactionHistoryPage: () => import('./twins').then((m) => m.DoreTransactionHistoryPage),
  DoreTransactionSearchPage: () => import('./twins').then((m) => m.DoreTransactionSearchPage),
} as const;
