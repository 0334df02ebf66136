import { EMPTY, SAMPLE, type Flow } from '../flow';

export const busPages: Flow[] = [
  { name: 'Bus tickets: splash', open: ({ nav }) => nav.push('SplashScreenPage') },
  { name: 'Bus tickets: calendar', open: ({ nav }) => nav.openModal('TravelDateScreenPage') },
  { name: 'Bus tickets: cancel this seat?', open: ({ nav }) => nav.openModal('CancelSeatConfirmationPopupPage') },
  {
    name: 'Bus tickets: updated fares',
    hint: SAMPLE,
    open: ({ nav }) => nav.openModal('UpdatedFaresPage', { pushData: { code: 1, 'Base fare': 500, GST: '25.5' } }),
  },
  { name: 'Bus tickets: retry or home', hint: EMPTY, open: ({ nav }) => nav.push('RetryPaymentOrHomeButtonPopupPage') },
];
