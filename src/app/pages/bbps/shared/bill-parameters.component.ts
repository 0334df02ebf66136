import { Component, input, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { FilterAsDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { ParameterBox, parameterField, valueOf } from './parameters';

const UNLIMITED = 1000;

/** The boxes for what a biller asks about his consumer. Their labels are the biller's own. */
@Component({
  selector: 'bill-parameters',
  imports: [EnterNextInputDirective, FilterAsDirective, FormsModule, IonInput, ProblemDirective],
  templateUrl: './bill-parameters.component.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class BillParametersComponent {
  readonly boxes = input.required<readonly ParameterBox[]>();
  readonly readonly = input(false);
  readonly checks = input.required<{ of(field: string): string | undefined }>();

  readonly typed = output<{ at: number; value: string }>();

  protected readonly valueOf = valueOf;
  protected readonly keyboards = { text: 'text', digits: 'numeric', alphanumeric: 'text' } as const;

  protected limit({ maxLength }: ParameterBox): number {
    return Number(maxLength) || UNLIMITED;
  }

  protected problemAt(at: number): string | undefined {
    return this.checks().of(parameterField(at));
  }
}
