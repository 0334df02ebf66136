import { Component, inject, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { AlphanumericControlDirective, NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { DateRangeComponent } from './date-range.component';
import { SearchForm } from './search-form';

/** The form of a search for payments: by reference, or by mobile number and days. */
@Component({
  selector: 'search-fields',
  imports: [
    AlphanumericControlDirective,
    DateRangeComponent,
    EnterNextInputDirective,
    FormsModule,
    IonInput,
    NumberControlDirective,
    ProblemDirective,
    TranslatePipe,
  ],
  template: `
    <ion-input
      Alphanumeric-control
      maxlength="20"
      tabindex="0"
      [label]="'Transaction Ref. Number' | translate"
      [problem]="form.checks.of('reference')"
      [(ngModel)]="form.TRF_REF_NUMBER"
    />
    <p class="centered soft">{{ or() ?? ('OR' | translate) }}</p>
    <ion-input
      number-control="mobile"
      inputmode="numeric"
      maxlength="10"
      tabindex="0"
      [label]="'Mobile Number' | translate"
      [problem]="form.checks.of('mobile')"
      [(ngModel)]="form.MOBILE"
    />
    <date-range [max]="latestDay()" [(from)]="form.lblFDate" [(upto)]="form.lblTDate" />
  `,
  host: { class: 'card' },
})
export class SearchFieldsComponent {
  /** In place of the translated word between the two fields. */
  readonly or = input<string>();
  readonly latestDay = input<Date>();

  protected readonly form = inject(SearchForm);
}
