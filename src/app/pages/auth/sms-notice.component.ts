import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { phonePortraitOutline } from 'ionicons/icons';

/** Says how a new phone is verified. */
@Component({
  selector: 'sms-notice',
  imports: [IonIcon, TranslatePipe],
  template: `
    <ion-icon [icon]="phone" aria-hidden="true" />
    {{ 'Application will send a one time SMS message to Verify Your Phone Number.' | translate }}
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 12px;
    }
    ion-icon {
      flex: none;
      font-size: 32px;
    }
  `,
})
export class SmsNoticeComponent {
  protected readonly phone = phonePortraitOutline;
}
