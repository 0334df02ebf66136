export const profilePages = {
  BanklistModalPage: () => import('./accounts/banklist-modal.page').then((m) => m.BanklistModalPage),
  BankProfilePage: () => import('./bank-profile.page').then((m) => m.BankProfilePage),
  MasterSearchModalPage: () => import('./tabs/master-search-modal.page').then((m) => m.MasterSearchModalPage),
  SetBankDetailsPage: () => import('./accounts/set-bank-details.page').then((m) => m.SetBankDetailsPage),
  SetBbpsAccountPage: () => import('./accounts/set-bbps-account.page').then((m) => m.SetBbpsAccountPage),
  TabPage: () => import('./tabs/tab.page').then((m) => m.TabPage),
} as const;
