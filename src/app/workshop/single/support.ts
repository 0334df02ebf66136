import type { Flow } from '../flow';

export const supportPages: Flow[] = [
  ...['Branch Locator', 'ATM Locator', 'Interest Rates', 'Contact Us'].map((title): Flow => ({
    name: `Bank information: ${title}`,
    open: ({ nav }) => nav.push('BankInfoDetailsPage', { PAGE: { title } }),
  })),
  { name: 'Rate sheets', open: ({ nav }) => nav.push('InterestRatePage') },
  { name: 'SMS alerts', open: ({ nav }) => nav.push('NotificationAlertPage') },
];
