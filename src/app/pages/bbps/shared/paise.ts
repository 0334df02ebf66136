import { amountOf, paiseOf } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';

/** The paise in which the bill services count, as rupees: 50010 is "500.10". What is no number stays as it came. */
export function rupeesOfPaise(paise: unknown): string {
  const hundredfold = paiseOf(paise);
  return hundredfold === undefined ? textOf(paise) : amountOf(hundredfold / 100n);
}
