import { Pipe, PipeTransform } from '@angular/core';
import { textOf } from './texts';

/** A decimal number as it is typed, or as the bank sends it. */
const NUMBER = /^(-?)(\d*)(?:\.(\d*))?$/;

/** "1,25,000" or "125,000", but not a mixture of both. */
const GROUPED = /^-?[1-9]\d{0,2}((,\d{2})*|(,\d{3})*),\d{3}(\.\d*)?$/;

/** "1,25,000.50" is 125000.50. In "120,50" or "0,500" the comma means something else, and stays. */
export const withoutGrouping = (amount: string): string => (GROUPED.test(amount) ? amount.replaceAll(',', '') : amount);

/** Paise as a whole number, without detours over floating point; undefined for what is no amount. */
export function paiseOf(value: unknown): bigint | undefined {
  const text = withoutGrouping(String(value ?? '').trim());
  const parts = NUMBER.exec(text);
  if (!parts || !/\d/.test(text)) return undefined;
  const [, sign, rupees, fraction = ''] = parts;
  // Half a paisa and more rounds up, as the bank does.
  const paise = BigInt((rupees || '0') + fraction.slice(0, 2).padEnd(2, '0')) + (fraction[2] >= '5' ? 1n : 0n);
  return sign ? -paise : paise;
}

/** The plain decimal text that the bank gets, "1234.50". */
export function amountOf(paise: bigint): string {
  const digits = String(paise < 0n ? -paise : paise).padStart(3, '0');
  return `${paise < 0n ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`;
}

/** Without zeros that say nothing: "536.75", "900.3", "550". */
export const shortAmount = (paise: bigint): string => amountOf(paise).replace(/\.?0?0$/, '');

/** In paise. What is no number is not added. */
export const sumOf = (amounts: readonly unknown[]): bigint =>
  amounts.reduce<bigint>((sum, amount) => sum + (paiseOf(amount) ?? 0n), 0n);

export const isAboveZero = (amount: string): boolean => (paiseOf(amount) ?? 0n) > 0n;

/** Whether the account holds the amount. Without a balance it is the bank that decides. */
export function isCovered(amount: string, balance: unknown): boolean {
  const [wanted, there] = [paiseOf(amount), paiseOf(balance)];
  return wanted === undefined || there === undefined || wanted <= there;
}

/** An amount, typed or the bank's, with its two decimals: "5000" becomes "5000.00". What is no amount stays as it is. */
export function withPaise(value: unknown): string {
  const paise = paiseOf(value);
  return paise === undefined ? textOf(value) : amountOf(paise);
}

/** "₹1,234.50"; nothing for an empty amount, and what is no number as it stands. */
export function shownAmount(value: unknown): string {
  const paise = paiseOf(value);
  if (paise === undefined) return textOf(value);
  const [rupees, fraction] = amountOf(paise < 0n ? -paise : paise).split('.');
  return `${paise < 0n ? '-' : ''}₹${rupees.replace(/\B(?=(\d{3})+$)/g, ',')}.${fraction}`;
}

/** `{{ row.AMOUNT | amount }}` */
@Pipe({ name: 'amount' })
export class AmountPipe implements PipeTransform {
  transform(value: unknown): string {
    return shownAmount(value);
  }
}
