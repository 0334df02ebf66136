/** Money is counted in paise, whole numbers only. */
export type Paise = number;

export const rupees = (amount: number): Paise => Math.round(amount * 100);

/** What a request sent as an amount ("1,250.50", 1250.5), or nothing when it is no amount. */
export function readAmount(value: unknown): Paise | undefined {
  if (typeof value !== 'string' && typeof value !== 'number') return undefined;
  const text = String(value).replaceAll(',', '');
  const match = /^\s*(\d{1,12})(?:\.(\d{1,2})0*)?\s*$/.exec(text);
  return match ? Number(match[1]) * 100 + Number((match[2] ?? '').padEnd(2, '0')) : undefined;
}

/** As replies carry it: 1250.5 */
export const toRupees = (amount: Paise): number => amount / 100;

/** As balances and entries are sent: "1250.50" */
export const balanceText = (amount: Paise): string => toRupees(amount).toFixed(2);

const grouped = new Intl.NumberFormat('en-IN', { minimumFractionDigits: 2 });

/** As texts to customers say it: "Rs. 1,250.50" */
export const amountText = (amount: Paise): string => `Rs. ${grouped.format(amount / 100)}`;
