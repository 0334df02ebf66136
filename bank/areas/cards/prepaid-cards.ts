import { randomUUID } from 'node:crypto';
import type { PrepaidVendorSettings } from '#contract';
import type { Context } from '../../core/context.ts';
import type { Account } from '../../core/ledger.ts';
import { type Paise, rupees } from '../../core/money.ts';
import { refuse } from '../../core/refusals.ts';
import { perCustomer } from '../../core/state.ts';

/** Its money lies with the card vendor, outside the bank's books. */
export interface PrepaidCard {
  number: string;
  account: Account;
  balance: Paise;
  blocked: boolean;
}

/** By customer: the rupees on the card of the first account, of the second… */
const seeds: Record<string, number[]> = { 100101: [1_250.5, 300] };

const cardsOfCustomer = perCustomer((customer, accounts: Account[]) =>
  (seeds[customer.id] ?? []).map((balance, at): PrepaidCard => ({
    number: `508999${customer.id}${7301 + at * 1111}`,
    account: accounts[at]!,
    balance: rupees(balance),
    blocked: false,
  })),
);

export const prepaidCardsOf = ({ customer, accounts }: Context): PrepaidCard[] => cardsOfCustomer(customer, accounts);

/** The card with this number, if it belongs to this account of the customer. */
export const prepaidCardOf = (context: Context, accountNumber: string, cardNumber: string): PrepaidCard =>
  prepaidCardsOf(context).find(({ account, number }) => account.number === accountNumber && number === cardNumber) ??
  refuse('This card does not belong to the account.');

/** The passwords are new at every start. */
export const vendor: PrepaidVendorSettings = {
  PD_VENDOR_MST_ID: 4,
  MERCHANT_ID: 'M20417',
  MERCHANT_PASSWORD: randomUUID(),
  TRAN_CODE: 'PDTOPUP',
  USERNAME: 'solvane',
  PASSWORD: randomUUID(),
  CUSTOMER_ID: '880017',
  DEBIT_ACNO: '50200011110017',
  CREDIT_ACNO: '50200022220004',
  DELAR_CODE: 'D017',
  BENE_CODE: 'B004',
};

export function requireMerchant({
  MerchantId,
  MerchantPassword,
}: {
  MerchantId?: unknown;
  MerchantPassword?: unknown;
}): void {
  if (MerchantId !== vendor.MERCHANT_ID || MerchantPassword !== vendor.MERCHANT_PASSWORD)
    refuse('The card vendor has refused the bank’s login.');
}
