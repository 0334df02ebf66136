import { Pipe, PipeTransform } from '@angular/core';
import { shownAmount } from '../../core/format/money';
import { textOf } from '../../core/format/texts';

/** "Jun 15, 2026" */
export const MEDIUM_DATE = 'MMM d, yyyy';

/** A rate as the bank has sent it, with its sign; nothing for a missing one. */
export const shownRate = (value: unknown, sign = '%'): string => textOf(value) && textOf(value) + sign;

/** "7.25%", or with a sign of its own: `{{ rate | rate: ' %' }}` */
@Pipe({ name: 'rate' })
export class RatePipe implements PipeTransform {
  transform(value: unknown, sign?: string): string {
    return shownRate(value, sign);
  }
}

/** "₹ 1,234.50": quotes have a blank behind the symbol. */
@Pipe({ name: 'quoted' })
export class QuotedAmountPipe implements PipeTransform {
  transform(value: unknown): string {
    return shownAmount(value).replace('₹', '₹ ');
  }
}
