import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../page-frame/page-frame.component';

/** How the pages for a PIN begin: the number to which the OTP will go, and the button that has it sent. */
@Component({
  selector: 'pin-start',
  imports: [IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame [heading]="heading()" [help]="help()">
      <section class="card centered">
        <img src="assets/new/app_login_2.svg" alt="" />
        <div>
          <p class="soft">{{ 'Mobile Number' | translate }}</p>
          <h2>{{ number() }}</h2>
        </div>
      </section>
      <ion-button pageFooter (click)="generate.emit()">{{ 'Generate OTP' | translate }}</ion-button>
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .card {
      padding-block: 24px;
    }
    img {
      width: 220px;
      max-width: 70%;
      justify-self: center;
    }
  `,
})
export class PinStartComponent {
  readonly heading = input.required<string>();
  readonly number = input.required<string>();
  readonly help = input<number>();
  readonly generate = output();
}

/** The last four digits of a mobile number. */
export const masked = (mobile: number | string | undefined): string => 'XXXXXX' + String(mobile ?? '').slice(6);
