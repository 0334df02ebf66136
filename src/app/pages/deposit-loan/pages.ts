export const depositLoanPages = {
  FDRDAccountPage: () => import('./fdrd-account.page').then((m) => m.FDRDAccountPage),
  FDRDAccountSchemeModelPage: () =>
    import('./fdrd-account-scheme-model.page').then((m) => m.FDRDAccountSchemeModelPage),
  FDRDAcSavePage: () => import('./fdrd-ac-save.page').then((m) => m.FDRDAcSavePage),
  CommonModelPage: () => import('./common-model.page').then((m) => m.CommonModelPage),
  CloseInvestmentPage: () => import('./close-investment.page').then((m) => m.CloseInvestmentPage),
  EnquiryPage: () => import('./enquiry.page').then((m) => m.EnquiryPage),
  LoanApplicationPage: () => import('./loan-application.page').then((m) => m.LoanApplicationPage),
  AddGurantorPage: () => import('./add-gurantor.page').then((m) => m.AddGurantorPage),
  LoanSearchModalPage: () => import('./loan-search-modal.page').then((m) => m.LoanSearchModalPage),
  LoanStatusPage: () => import('./loan-status.page').then((m) => m.LoanStatusPage),
} as const;
