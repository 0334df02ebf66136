import { Component, input, model } from '@angular/core';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { NumberKeyboardControlDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { withPaise } from '../../../core/format/money';

/** The amount to pay. It gets its two decimals when the field is left. */
@Component({
  selector: 'bill-amount',
  imports: [AmountFieldComponent, EnterNextInputDirective, NumberKeyboardControlDirective],
  template: `
    <amount-field
      numberKeyboard-control
      tabindex="0"
      [maxlength]="maxLength()"
      [label]="label()"
      [readonly]="readonly()"
      [problem]="problem()"
      [(amount)]="amount"
      (ionChange)="ToDecimal()"
    />
  `,
})
export class BillAmountComponent {
  readonly amount = model('');
  /** Shown as it is given. */
  readonly label = input.required<string>();
  readonly readonly = input(false);
  readonly problem = input<string>();

  /** Nine characters can be typed. A longer amount, preset or with its decimals added, must not be cut by the filter. */
  protected maxLength(): number {
    return Math.max(9, this.amount().length);
  }

  protected ToDecimal(): void {
    this.amount.update(withPaise);
  }
}
