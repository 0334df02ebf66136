export const depositLoanPages = {
  FDRDAccountPage: () => import('./deposits/fdrd-account.page').then((m) => m.FDRDAccountPage),
  FDRDAccountSchemeModelPage: () =>
    import('./deposits/fdrd-account-scheme-model.page').then((m) => m.FDRDAccountSchemeModelPage),
  FDRDAcSavePage: () => import('./deposits/fdrd-ac-save.page').then((m) => m.FDRDAcSavePage),
  CommonModelPage: () => import('./deposits/common-model.page').then((m) => m.CommonModelPage),
  CloseInvestmentPage: () => import('./deposits/close-investment.page').then((m) => m.CloseInvestmentPage),
  EnquiryPage: () => import('./enquiry.page').then((m) => m.EnquiryPage),
  LoanApplicationPage: () => import('./loans/loan-application.page').then((m) => m.LoanApplicationPage),
  AddGurantorPage: () => import('./loans/add-gurantor.page').then((m) => m.AddGurantorPage),
  LoanSearchModalPage: () => import('./loans/loan-search-modal.page').then((m) => m.LoanSearchModalPage),
  LoanStatusPage: () => import('./loans/loan-status.page').then((m) => m.LoanStatusPage),
} as const;
