import { Component, input, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { searchOutline } from 'ionicons/icons';

/** The search field above a list of cities or trips. */
@Component({
  selector: 'search-box',
  imports: [IonIcon, IonInput],
  template: `
    <ion-input
      type="search"
      [placeholder]="placeholder()"
      [attr.aria-label]="placeholder()"
      [clearInput]="true"
      (ionInput)="typed.emit($event.detail.value ?? '')"
    >
      <ion-icon slot="end" [icon]="icon" aria-hidden="true" />
    </ion-input>
  `,
  host: { class: 'strip', style: 'display: block' },
})
export class SearchBoxComponent {
  readonly placeholder = input.required<string>();
  readonly typed = output<string>();

  protected readonly icon = searchOutline;
  private readonly field = viewChild.required(IonInput);

  focus(): void {
    void this.field().setFocus();
  }
}
