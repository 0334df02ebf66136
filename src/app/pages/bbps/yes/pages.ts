export const bbpsYesPages = {
  YesBbpsBankModalPage: () => import('./twins').then((m) => m.YesBbpsBankModalPage),
  YesBbpsPage: () => import('./yes-bbps.page').then((m) => m.YesBbpsPage),
  YesBbpsTranAccountModalPage: () => import('./twins').then((m) => m.YesBbpsTranAccountModalPage),
  YesBbpsTransactionPage: () => import('./yes-bbps-transaction.page').then((m) => m.YesBbpsTransactionPage),
  YesComplaintStatusPage: () => import('./yes-complaint-status.page').then((m) => m.YesComplaintStatusPage),
  YesMasterModalForAllPage: () => import('./twins').then((m) => m.YesMasterModalForAllPage),
  YesProviderModalPage: () => import('./yes-provider-modal.page').then((m) => m.YesProviderModalPage),
  YesRegisterComplaintPage: () => import('./yes-register-complaint.page').then((m) => m.YesRegisterComplaintPage),
  YesTransactionDataModalPage: () => import('./twins').then((m) => m.YesTransactionDataModalPage),
  YesTransactionHistoryPage: () => import('./twins').then((m) => m.YesTransactionHistoryPage),
  YesTransactionSearchPage: () => import('./twins').then((m) => m.YesTransactionSearchPage),
  YesUserHistoryPage: () => import('./yes-user-history.page').then((m) => m.YesUserHistoryPage),
} as const;
