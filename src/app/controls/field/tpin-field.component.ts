import { Component, input, model, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { NumberControlDirective } from '../input-filters/input-filters';
import { EnterNextInputDirective } from '../input-filters/next-field';
import { ProblemDirective } from './problem.directive';

/** The transaction PIN in a form: `<tpin-field [(tpin)]="tpin" [problem]="checks.of('tpin')" />`. */
@Component({
  selector: 'tpin-field',
  imports: [EnterNextInputDirective, FormsModule, IonInput, NumberControlDirective, ProblemDirective, TranslatePipe],
  template: `
    <ion-input
      number-control
      tabindex="0"
      required
      type="password"
      inputmode="numeric"
      autocomplete="off"
      maxlength="6"
      [label]="label() | translate"
      [placeholder]="placeholder()"
      [problem]="problem()"
      [(ngModel)]="tpin"
    />
  `,
})
export class TpinFieldComponent {
  readonly tpin = model('');
  readonly label = input('Enter TPIN');
  /** Shown as it is given. */
  readonly placeholder = input('');
  readonly problem = input<string>();
  private readonly field = viewChild.required(IonInput);

  focus(): void {
    void this.field().setFocus();
  }
}
