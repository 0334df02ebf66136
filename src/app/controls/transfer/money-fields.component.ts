import { Component, input, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { ShownAccount } from '../field/account-field.component';
import { AmountFieldComponent } from '../field/amount-field.component';
import { delayedFocus } from '../field/focus-soon';
import { ProblemDirective } from '../field/problem.directive';
import { AlphanumericSpaceControlDirective } from '../input-filters/input-filters';
import { EnterNextInputDirective } from '../input-filters/next-field';
import type { MoneyEntry } from './money-entry';

type Entry = Pick<MoneyEntry<ShownAccount, never>, 'amount' | 'remark' | 'ConverToDecimal'> & {
  checks: { of(field: 'amount' | 'remark'): string | undefined };
};

/** Amount and remark of a transfer. */
@Component({
  selector: 'money-fields',
  imports: [
    AlphanumericSpaceControlDirective,
    AmountFieldComponent,
    EnterNextInputDirective,
    FormsModule,
    IonInput,
    ProblemDirective,
    TranslatePipe,
  ],
  template: `
    <amount-field
      #amount
      required
      tabindex="0"
      [maxlength]="amountLength()"
      [label]="amountLabel() | translate"
      [problem]="entry().checks.of('amount')"
      [(amount)]="entry().amount"
      (ionChange)="entry().ConverToDecimal()"
    />
    <ion-input
      AlphanumericSpace-control
      required
      tabindex="0"
      [maxlength]="remarkLength()"
      [label]="remarkLabel() | translate"
      [problem]="entry().checks.of('remark')"
      [(ngModel)]="entry().remark"
    />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class MoneyFieldsComponent {
  readonly entry = input.required<Entry>();
  readonly amountLabel = input('Enter Amount');
  readonly amountLength = input(10);
  readonly remarkLabel = input('Enter Remark');
  readonly remarkLength = input(30);

  private readonly amount = viewChild.required<AmountFieldComponent>('amount');
  private readonly focusSoon = delayedFocus();

  /** Puts the cursor into the amount, once the list from which something was chosen has gone. */
  focusAmount(): void {
    this.focusSoon(() => this.amount().setFocus());
  }
}
