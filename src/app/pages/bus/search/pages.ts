export const busSearchPages = {
  HomeMainPage: () => import('../home-main.page').then((m) => m.HomeMainPage),
  SplashScreenPage: () => import('./splash-screen.page').then((m) => m.SplashScreenPage),
  HomeScreenPage: () => import('./home-screen.page').then((m) => m.HomeScreenPage),
  TravelDateScreenPage: () => import('./travel-date-screen.page').then((m) => m.TravelDateScreenPage),
  SelectCityScreenPage: () => import('./select-city-screen.page').then((m) => m.SelectCityScreenPage),
  AllCityListPage: () => import('./all-city-list.page').then((m) => m.AllCityListPage),
  HomeSortPopupPage: () => import('./home-sort-popup.page').then((m) => m.HomeSortPopupPage),
  HomeFilterPopupPage: () => import('./home-filter-popup.page').then((m) => m.HomeFilterPopupPage),
  BusDetailsPage: () => import('./bus-details.page').then((m) => m.BusDetailsPage),
  BpDpPointDetailsPage: () => import('./bp-dp-point-details.page').then((m) => m.BpDpPointDetailsPage),
  SeatInfoPopPage: () => import('./seat-info-pop.page').then((m) => m.SeatInfoPopPage),
  FareBreakUpDetailPopupPage: () =>
    import('./fare-break-up-detail-popup.page').then((m) => m.FareBreakUpDetailPopupPage),
  CancellationInfoPercentagePage: () =>
    import('./cancellation-info-percentage.page').then((m) => m.CancellationInfoPercentagePage),
  CancelSeatConfirmationPopupPage: () =>
    import('./cancel-seat-confirmation-popup.page').then((m) => m.CancelSeatConfirmationPopupPage),
  UpdatedFaresPage: () => import('./updated-fares.page').then((m) => m.UpdatedFaresPage),
} as const;
