export const cardsPages = {
  AtmcardPage: () => import('./debit/atmcard.page').then((m) => m.AtmcardPage),
  GreenPinPage: () => import('./debit/green-pin.page').then((m) => m.GreenPinPage),
  GpApplyCardPage: () => import('./debit/gp-apply-card.page').then((m) => m.GpApplyCardPage),
  GpActivateCardPage: () => import('./debit/gp-activate-card.page').then((m) => m.GpActivateCardPage),
  GpChangeStatusPage: () => import('./debit/gp-change-status.page').then((m) => m.GpChangeStatusPage),
  GpReplaceCardPage: () => import('./debit/gp-replace-card.page').then((m) => m.GpReplaceCardPage),
  GpSetPinPage: () => import('./debit/gp-set-pin.page').then((m) => m.GpSetPinPage),
  GpUpdateLimitPage: () => import('./debit/gp-update-limit.page').then((m) => m.GpUpdateLimitPage),
  GpUpdateIntUsgPage: () => import('./debit/gp-update-int-usg.page').then((m) => m.GpUpdateIntUsgPage),
  GpUpdateContactlessUsagePage: () =>
    import('./debit/gp-update-contactless-usage.page').then((m) => m.GpUpdateContactlessUsagePage),
  CardDashboardPage: () => import('./prepaid/card-dashboard.page').then((m) => m.CardDashboardPage),
  TopupCardPage: () => import('./prepaid/topup-card.page').then((m) => m.TopupCardPage),
  SuccessPopPage: () => import('./prepaid/success-pop.page').then((m) => m.SuccessPopPage),
  CardEnquiryPage: () => import('./prepaid/card-enquiry.page').then((m) => m.CardEnquiryPage),
  CardStatementPage: () => import('./prepaid/card-statement.page').then((m) => m.CardStatementPage),
  CardBlockUnblockPage: () => import('./prepaid/card-block-unblock.page').then((m) => m.CardBlockUnblockPage),
} as const;
