import type { CardActionFields, CardLimits } from '#contract';
import { paiseOf } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';

/**
 * The limits as the form holds them: per transaction, per day, and the monthly ones, which have no field. Nothing when
 * the switch has left out a group or a count: a change overwrites them all.
 */
export function limitFields({ pertrxnlimit, perdaylimit, monthlylimit }: Partial<CardLimits>) {
  const counts = [perdaylimit?.CashWithdrawalCount, perdaylimit?.POSPurchaseCount];
  if (!pertrxnlimit || !perdaylimit || !monthlylimit || !counts.every((count) => textOf(count).trim())) return;
  return {
    ptlCashWithdrawalAmount: textOf(pertrxnlimit.CashWithdrawalAmount),
    ptlPOSPurchaseAmount: textOf(pertrxnlimit.POSPurchaseAmount),
    pdlNumberofCashWithdrawal: textOf(perdaylimit.CashWithdrawalCount),
    pdlCashWithdrawalAmount: textOf(perdaylimit.CashWithdrawalAmount),
    pdlNumberofPOSPurchase: textOf(perdaylimit.POSPurchaseCount),
    pdlPOSPurchaseAmount: textOf(perdaylimit.POSPurchaseAmount),
    pmlCashWithdrawalAmount: textOf(monthlylimit.CashWithdrawalAmount),
    pmlPOSPurchaseAmount: textOf(monthlylimit.POSPurchaseAmount),
  };
}

export type LimitFields = NonNullable<ReturnType<typeof limitFields>>;

/** The sum in rupees, made in paise; null when one of the amounts is none. */
function rupees(...amounts: string[]): number | null {
  const paise = amounts.map(paiseOf);
  return paise.every((each) => each !== undefined) ? Number(paise.reduce((sum, each) => sum + each)) / 100 : null;
}

const count = (text: string) => (Number.isNaN(Number(text)) ? null : Number(text));

/** The eleven numbers of a change: each group ends with its total. */
export const limitNumbers = (limits: LimitFields): CardActionFields => ({
  Number_1: rupees(limits.ptlCashWithdrawalAmount),
  Number_2: rupees(limits.ptlPOSPurchaseAmount),
  Number_3: rupees(limits.ptlCashWithdrawalAmount, limits.ptlPOSPurchaseAmount),
  Number_4: count(limits.pdlNumberofCashWithdrawal),
  Number_5: rupees(limits.pdlCashWithdrawalAmount),
  Number_6: count(limits.pdlNumberofPOSPurchase),
  Number_7: rupees(limits.pdlPOSPurchaseAmount),
  Number_8: rupees(limits.pdlCashWithdrawalAmount, limits.pdlPOSPurchaseAmount),
  Number_9: rupees(limits.pmlCashWithdrawalAmount),
  Number_10: rupees(limits.pmlPOSPurchaseAmount),
  Number_11: rupees(limits.pmlCashWithdrawalAmount, limits.pmlPOSPurchaseAmount),
});
