import { paiseOf, withPaise } from '../../core/money';

/** The typed amount with its two decimals, as far as they fit into the field. */
export function ConverToDecimal(typed: string): string {
  return typed === '0' || typed.length > 7 ? typed : withPaise(typed);
}

export const isAboveZero = (amount: string): boolean => (paiseOf(amount) ?? 0n) > 0n;

/** Whether the account holds the amount. Without a balance it is the bank that decides. */
export function isCovered(amount: string, balance: unknown): boolean {
  const [wanted, there] = [paiseOf(amount), paiseOf(balance)];
  return wanted === undefined || there === undefined || wanted <= there;
}

/** Letters, digits, blanks and question marks: what the banks' systems carry along with a payment. */
export const isPlain = (remark: string): boolean => /^[A-Za-z0-9? ]*$/.test(remark);
