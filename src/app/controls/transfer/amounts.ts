import { withPaise } from '../../core/format/money';

/** The typed amount with its two decimals, as far as they fit into the field. */
export function ConverToDecimal(typed: string): string {
  return typed === '0' || typed.length > 7 ? typed : withPaise(typed);
}

/** Letters, digits, blanks and question marks: what the banks' systems carry along with a payment. */
export const isPlain = (remark: string): boolean => /^[A-Za-z0-9? ]*$/.test(remark);
