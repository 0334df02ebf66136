import { Component, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { FilterAsDirective } from '../../../controls/input-filters/input-filters';
import { Entry } from './passenger-form';

/** A field of the passenger form, whose error shows while the customer types. */
@Component({
  selector: 'entry-field',
  imports: [FilterAsDirective, FormsModule, IonInput],
  template: `
    <!-- Ionic reads the spoken name only once, so the field is made anew when the name changes. -->
    @for (name of [placeholder()]; track name) {
      <ion-input
        autocomplete="off"
        [attr.aria-label]="name"
        [placeholder]="name"
        [inputmode]="keys()"
        [maxlength]="length()"
        [filterAs]="filter()"
        [class.wrong]="entry().isWrong"
        [helperText]="entry().isWrong ? error() : undefined"
        [ngModel]="entry().value()"
        (ngModelChange)="entry().type($event)"
      >
        @if (icon()) {
          <img slot="start" src="assets/travel-app/icon/{{ icon() }}.svg" alt="" />
        }
      </ion-input>
    }
  `,
})
export class EntryFieldComponent {
  readonly entry = input.required<Entry>();
  readonly placeholder = input.required<string>();
  readonly error = input.required<string>();
  readonly length = input.required<number>();
  readonly keys = input<'text' | 'numeric' | 'email'>('text');
  readonly filter = input<'text' | 'digits' | 'mobile'>('text');
  readonly icon = input('');
}
