export const rechargePages = {
  BrowsePlanModalPage: () => import('./browse-plan-modal.page').then((m) => m.BrowsePlanModalPage),
  PrepaidPage: () => import('./prepaid.page').then((m) => m.PrepaidPage),
  RecentTranModalPage: () => import('./recent-tran-modal.page').then((m) => m.RecentTranModalPage),
  UpiPaymentModalPage: () => import('./upi-payment-modal.page').then((m) => m.UpiPaymentModalPage),
} as const;
