import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  ElementRef,
  inject,
  input,
  model,
  numberAttribute,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { NumberKeyboardControlDirective } from '../input-filters/input-filters';
import { fitOneLine, whenTurned } from '../one-line/one-line.directive';
import { ProblemDirective } from './problem.directive';

/**
 * The field for an amount, with the rupee sign, the keyboard of figures and the filter for amounts:
 * `<amount-field maxlength="10" label="Amount" [(amount)]="amount" (ionChange)="…" />`.
 * Its events bubble, so the form puts `tabindex` and handlers on it as on an `ion-input`. What stands inside is shown
 * at the end of the box.
 */
@Component({
  selector: 'amount-field',
  imports: [FormsModule, IonInput, NumberKeyboardControlDirective, ProblemDirective],
  template: `
    <ion-input
      [class]="small() ? 'small-money' : 'money'"
      [numberKeyboard-control]="wholeRupees() ? 'whole' : ''"
      [inputmode]="wholeRupees() ? 'numeric' : 'decimal'"
      [label]="label()"
      [placeholder]="placeholder()"
      [maxlength]="maxlength() ?? null"
      [required]="required()"
      [readonly]="readonly()"
      [problem]="problem()"
      [ngModelOptions]="{ standalone: true }"
      [(ngModel)]="amount"
    >
      <span slot="start" aria-hidden="true">₹</span>
      <span slot="end"><ng-content /></span>
    </ion-input>
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }
    span[slot='end']:first-of-type {
      margin: 0; // it is mostly empty, and a large amount needs the room
    }
  `,
  host: { '[attr.tabindex]': 'null' }, // the focus stops in the box, not around it
})
export class AmountFieldComponent {
  readonly amount = model('');
  /** Label and placeholder are shown as they are given. */
  readonly label = input.required<string>();
  readonly placeholder = input<string>();
  readonly problem = input<string>();
  readonly maxlength = input(undefined, { transform: numberAttribute });
  /** Takes no paise. */
  readonly wholeRupees = input(false, { transform: booleanAttribute });
  readonly required = input(false, { transform: booleanAttribute });
  readonly readonly = input(false, { transform: booleanAttribute });
  /** As high as other fields: for an amount that is not what the form is about, such as a salary or a limit. */
  readonly small = input(false, { transform: booleanAttribute });

  private readonly field = viewChild.required(IonInput);

  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    const fit = async () => {
      if (this.amount()) fitOneLine(element, await this.field().getInputElement());
    };
    afterRenderEffect(fit);
    whenTurned(() => element, fit);
  }

  setFocus(): Promise<void> {
    return this.field().setFocus();
  }
}
