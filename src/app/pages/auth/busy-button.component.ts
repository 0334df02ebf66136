import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** A button that shows by itself that its work is under way. Listen to `press`. */
@Component({
  selector: 'busy-button',
  imports: [IonButton, IonSpinner],
  template: `
    <ion-button expand="block" [fill]="fill()" [disabled]="busy() || disabled()" (click)="press.emit()">
      @if (busy()) {
        <ion-spinner [attr.aria-label]="waiting() ? null : 'Please wait'" />
        {{ waiting() }}
      } @else {
        <ng-content />
      }
    </ion-button>
  `,
  styles: `
    :host {
      display: block;
    }
    ion-spinner {
      width: 22px;
      height: 22px;
      margin-inline-end: 8px;
    }
  `,
})
export class BusyButtonComponent {
  readonly busy = input(false);
  readonly disabled = input(false);
  readonly fill = input<'solid' | 'outline'>('solid');
  /** Stands beside the spinner. */
  readonly waiting = input('');
  readonly press = output();
}
