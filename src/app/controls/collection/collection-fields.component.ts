import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, computed, inject, input, numberAttribute, output, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountFieldComponent } from '../field/amount-field.component';
import { ProblemDirective } from '../field/problem.directive';
import {
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  UpperCaseDirective,
} from '../input-filters/input-filters';
import { EnterNextInputDirective } from '../input-filters/next-field';
import { CollectionForm, isWrongGstNumber } from './collection-form';

/**
 * The fields of the page's `CollectionForm`, for a card. What the page puts inside stands below the amount; with
 * `besideAmount` it stands at the end of the amount's row.
 */
@Component({
  selector: 'collection-fields',
  imports: [
    AlphabaticControlDirective,
    AlphanumericControlDirective,
    AmountFieldComponent,
    EnterNextInputDirective,
    FormsModule,
    IonCheckbox,
    IonInput,
    NgTemplateOutlet,
    ProblemDirective,
    TranslatePipe,
    UpperCaseDirective,
  ],
  templateUrl: './collection-fields.component.html',
  styleUrl: './collection-fields.component.scss',
})
export class CollectionFieldsComponent {
  readonly amountLength = input(10, { transform: numberAttribute });
  /** The bill number is not required, and stands among the other information. */
  readonly optionalBill = input(false, { transform: booleanAttribute });
  /** The GST field takes any character and explains what is wrong with it. Otherwise it is filtered and only marked. */
  readonly explainGst = input(false, { transform: booleanAttribute });
  /** The amount has been changed and left. */
  readonly amountChanged = output();

  protected readonly form = inject(CollectionForm);
  protected readonly gstTouched = signal(false);
  /** The GST number once its field has been left. */
  private readonly judgedGst = computed(() => (this.gstTouched() ? this.form.gst_number() : ''));
  protected readonly gstWrong = computed(() => isWrongGstNumber(this.judgedGst()));
  protected readonly gstShort = computed(() => !!this.judgedGst() && this.judgedGst().length < 15);
  /** Stricter than the check before sending: no 0 in the last three places. */
  protected readonly gstMisshapen = computed(() => this.gstWrong() || this.judgedGst().slice(-3).includes('0'));

  protected changeAmount(): void {
    this.form.ConverToDecimal();
    this.amountChanged.emit();
  }
}
