/** What kinds of accounts there are, as customers and the core banking system call them. */
export const products = {
  savings: { code: '01', type: 'SB', typeName: 'Savings Account', name: 'Savings Bank' },
  current: { code: '02', type: 'CA', typeName: 'Current Account', name: 'Current Deposit' },
  fixed: { code: '11', type: 'FD', typeName: 'Fixed Deposit', name: 'Dhanvridhi Fixed Deposit' },
  recurring: { code: '12', type: 'RD', typeName: 'Recurring Deposit', name: 'Monthly Recurring Deposit' },
  loan: { code: '21', type: 'LN', typeName: 'Loan Account', name: 'Housing Loan' },
  shares: { code: '31', type: 'SH', typeName: 'Share Account', name: 'Member Shares' },
  internal: { code: '99', type: 'GL', typeName: 'General Ledger', name: 'General Ledger' },
} as const;

export type Product = keyof typeof products;

const branch = '003';

/** Branch, product, customer and a running number: 003011001011. */
export const accountNumber = (customerId: string, product: Product, running = 1): string =>
  `${branch}${products[product].code}${customerId}${running}`;

export const customerIdOfAccount = (number: string): string => number.slice(5, 11);
