/** What each tab of the statement asks for, and how it shows its entries. */
export const TABS = [
  { caption: 'Received', flag: 'S', recpayflag: 'R', mark: 'ok' },
  { caption: 'Paid', flag: 'S', recpayflag: 'P', mark: 'ok', alwaysCustomer: true, bankReply: true },
  // The blank belongs to the flag.
  { caption: 'Pending', flag: 'x ', recpayflag: 'P', mark: 'waiting', alwaysCustomer: true },
  { caption: 'Failed', flag: 'F', recpayflag: 'F', mark: 'failed', billAndReply: true },
  { caption: 'Payment', flag: 'PAY', recpayflag: 'PAY', mark: 'ok', alwaysCustomer: true, billAndReply: true },
];

export type StatementTab = (typeof TABS)[number];

export const DATE_FORM = 'dd MMM yyyy H:mm';
