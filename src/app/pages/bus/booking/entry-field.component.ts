import { Component, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { Entry } from './passenger-form';

/** A field of the passenger form, whose error shows while the customer types. */
@Component({
  selector: 'entry-field',
  imports: [FormsModule, IonInput],
  template: `
    <ion-input
      autocomplete="off"
      [attr.aria-label]="placeholder()"
      [placeholder]="placeholder()"
      [inputmode]="keys()"
      [maxlength]="length()"
      [class.wrong]="entry().isWrong"
      [helperText]="entry().isWrong ? error() : undefined"
      [ngModel]="entry().value()"
      (ngModelChange)="typed($event)"
    >
      @if (icon()) {
        <img slot="start" src="assets/travel-app/icon/{{ icon() }}.svg" alt="" />
      }
    </ion-input>
  `,
})
export class EntryFieldComponent {
  readonly entry = input.required<Entry>();
  readonly placeholder = input.required<string>();
  readonly error = input.required<string>();
  readonly length = input.required<number>();
  readonly keys = input<'text' | 'numeric' | 'email'>('text');
  readonly icon = input('');
  readonly upperCase = input(false);

  protected typed(text: string | null): void {
    this.entry().type(this.upperCase() ? (text ?? '').toUpperCase() : text);
  }
}
