import { Component, input, model } from '@angular/core';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { withPaise } from '../../../core/format/money';

/** The amount to pay. It gets its two decimals when the field is left. */
@Component({
  selector: 'bill-amount',
  imports: [AmountFieldComponent, EnterNextInputDirective],
  template: `
    <amount-field
      tabindex="0"
      maxlength="9"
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

  protected ToDecimal(): void {
    this.amount.update(withPaise);
  }
}
