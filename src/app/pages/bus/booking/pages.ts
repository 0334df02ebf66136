export const busBookingPages = {
  PassengerDetailsPage: () => import('./passenger-details.page').then((m) => m.PassengerDetailsPage),
  PaymentModeSelectionPage: () => import('./payment-mode-selection.page').then((m) => m.PaymentModeSelectionPage),
  TicketBookedPopupPage: () => import('./ticket-booked-popup.page').then((m) => m.TicketBookedPopupPage),
  RetryPaymentOrHomeButtonPopupPage: () =>
    import('./retry-payment-or-home-button-popup.page').then((m) => m.RetryPaymentOrHomeButtonPopupPage),
  PreviewConfirmTicketPage: () => import('./preview-confirm-ticket.page').then((m) => m.PreviewConfirmTicketPage),
  PreviewTicketForPaymentPage: () =>
    import('./preview-ticket-for-payment.page').then((m) => m.PreviewTicketForPaymentPage),
  ConfirmTicketDetailsPage: () => import('./confirm-ticket-details.page').then((m) => m.ConfirmTicketDetailsPage),
  CancellationPolicyDetailsPopupPage: () =>
    import('./cancellation-policy-details-popup.page').then((m) => m.CancellationPolicyDetailsPopupPage),
  CancellationInfoPercentageCancelPage: () =>
    import('./cancellation-info-percentage-cancel.page').then((m) => m.CancellationInfoPercentageCancelPage),
  MyBookingPage: () => import('./my-booking.page').then((m) => m.MyBookingPage),
  MyPreviousBookingPage: () => import('./my-previous-booking.page').then((m) => m.MyPreviousBookingPage),
  PreviousTicketDetailsPage: () => import('./previous-ticket-details.page').then((m) => m.PreviousTicketDetailsPage),
  CancelBookedTicketPage: () => import('./cancel-booked-ticket.page').then((m) => m.CancelBookedTicketPage),
  CancelTicketDetailPage: () => import('./cancel-ticket-detail.page').then((m) => m.CancelTicketDetailPage),
  MyCancellationPage: () => import('./my-cancellation.page').then((m) => m.MyCancellationPage),
  MyVisitPage: () => import('./my-visit.page').then((m) => m.MyVisitPage),
} as const;
