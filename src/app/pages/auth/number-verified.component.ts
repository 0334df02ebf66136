import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';

/** The OTP for a mobile number was right: a PIN is next. */
@Component({
  selector: 'number-verified',
  imports: [IonButton, StatusMarkComponent, TranslatePipe],
  template: `
    <section class="card receipt">
      <status-mark />
      <h2>{{ 'Your Number Successfully Verified' | translate }}</h2>
      <p>+91 {{ mobile() }}</p>
      <ion-button (click)="createPin.emit()">{{ 'Create Your PIN' | translate }}</ion-button>
      <p class="soft">{{ 'Please Do Not Share Your PIN.' | translate }}</p>
    </section>
  `,
})
export class NumberVerifiedComponent {
  readonly mobile = input.required<string>();
  readonly createPin = output();
}
