import { FirstPage } from './first.page';

export const startPages = {
  BankSearchModalPage: () => import('./bank-search-modal.page').then((m) => m.BankSearchModalPage),
  FirstPage: () => Promise.resolve(FirstPage), // comes with the application: every start needs it
  InfoPopUpPage: () => import('./info-pop-up.page').then((m) => m.InfoPopUpPage),
  GpsLocationPage: () => import('./gps-location.page').then((m) => m.GpsLocationPage),
  LocationModalPage: () => import('./location-modal.page').then((m) => m.LocationModalPage),
  InternetConnectionPage: () => import('./internet-connection.page').then((m) => m.InternetConnectionPage),
  TermsConditionsPage: () => import('./terms-conditions.page').then((m) => m.TermsConditionsPage),
} as const;
