export const supportPages = {
  ComplaintPage: () => import('./complaints/complaint.page').then((m) => m.ComplaintPage),
  ComplaintHistoryPage: () => import('./complaints/complaint-history.page').then((m) => m.ComplaintHistoryPage),
  FeedbackPage: () => import('./complaints/feedback.page').then((m) => m.FeedbackPage),
  BankInfoDetailsPage: () => import('./information/bank-info-details.page').then((m) => m.BankInfoDetailsPage),
  BankOnMapPage: () => import('./information/bank-on-map.page').then((m) => m.BankOnMapPage),
  InterestRatePage: () => import('./information/interest-rate.page').then((m) => m.InterestRatePage),
  NotificationAlertPage: () => import('./information/notification-alert.page').then((m) => m.NotificationAlertPage),
  ChatAppPage: () => import('./chat/chat-app.page').then((m) => m.ChatAppPage),
} as const;
