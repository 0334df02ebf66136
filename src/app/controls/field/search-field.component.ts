import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { searchOutline } from 'ionicons/icons';

/** The box above a list that narrows it while the customer types. */
@Component({
  selector: 'search-field',
  imports: [FormsModule, IonIcon, IonInput, TranslatePipe],
  template: `
    <ion-input
      type="search"
      [inputmode]="inputmode()"
      [placeholder]="placeholder() | translate"
      [attr.aria-label]="placeholder() | translate"
      [clearInput]="true"
      [(ngModel)]="typed"
    >
      <ion-icon slot="start" [icon]="searchOutline" aria-hidden="true" />
    </ion-input>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class SearchFieldComponent {
  /** In English: it is translated here. */
  readonly placeholder = input.required<string>();
  readonly inputmode = input<'decimal'>();
  readonly typed = model('');

  protected readonly searchOutline = searchOutline;
}
