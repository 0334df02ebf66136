import { amountOf, paiseOf } from '../../core/money';

/** In paise. What is no number is not added. */
export const sumOf = (amounts: unknown[]): bigint =>
  amounts.reduce<bigint>((sum, amount) => sum + (paiseOf(amount) ?? 0n), 0n);

/** Without zeros that say nothing: "536.75", "900.3", "550". */
export const shortAmount = (paise: bigint): string => amountOf(paise).replace(/\.?0?0$/, '');
