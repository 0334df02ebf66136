import type { LoginInfoRecord } from '#contract';

/** The text in a QR code, in the deep-link form that UPI applications read. */
export type UpiPayUri = string;

type Value = string | number | null | undefined;

/** Only what would break the text apart is escaped. A missing value is empty. */
const escaped = (value: Value) => String(value ?? '').replace(/[&#%]/g, encodeURIComponent);

const payUri = (pa: Value, pn: Value, tr: Value, am: Value, mc: Value): UpiPayUri =>
  `upi://pay?pa=${escaped(pa)}&pn=${escaped(pn)}&tr=${escaped(tr)}&am=${escaped(am)}&cu=INR&mc=${escaped(mc)}`;

/** The address that a merchant's pages start with. */
export function firstAddressOf(login: LoginInfoRecord): string {
  return (login.VPA_MAINTAIN_BY_FLAG === 'B' && login.showQr ? login.logTriData?.[0]?.VPA : login.VPA) ?? '';
}

/** The merchant's standing code, in which the payer types the amount. Empty without an address: it would pay nobody. */
export function staticPayUri(login: LoginInfoRecord, address = firstAddressOf(login)): UpiPayUri {
  if (!address) return '';
  if (login.VPA_MAINTAIN_BY_FLAG === 'V') {
    const reference = ['ATCFQ', login.LOGIN_USER_ID, login.CLIENT_MST_ID].join('');
    return payUri(address, login.MERCHANT_NAME, reference, '0', login.TERMINAL_ID);
  }
  const row = login.logTriData?.find(({ VPA }) => VPA === address) ?? login.logTriData?.[0];
  return payUri(address, login.CLIENT_NAME, referenceOf(address), '0', row?.MCC_CODE_MST_ID);
}

/** The code for one collection. */
export const dynamicPayUri = (login: LoginInfoRecord, refId: Value, total: string): UpiPayUri =>
  payUri(login.VPA, login.MERCHANT_NAME, refId, total, login.TERMINAL_ID);

/** "shop.one@bank" gives "shopone"; an address without a dot stays whole. */
function referenceOf(address: string): string {
  const [first, second = ''] = address.split('.');
  return first + second.split('@')[0];
}
