import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { BottomCardComponent } from '../../controls/bottom-card/bottom-card.component';
import { ModalPage } from '../../core/page';

/** Congratulates on the registration. */
@Component({
  selector: 'regsiterPopUp',
  imports: [BottomCardComponent, IonButton, TranslatePipe],
  template: `
    <bottom-card
      [heading]="'Registration completed!' | translate"
      picture="assets/new/success.gif"
      (closed)="closeWindow()"
    >
      <p>
        {{ 'Congratulation your account has been succesfully created.' | translate }}<br />
        {{ 'please enter your mpin and enjoy your mobile banking services with us.' | translate }}
      </p>
      <p>
        <b>{{ 'Thank You !' | translate }}</b>
      </p>
      <ion-button expand="block" (click)="closeWindow()">{{ 'Continue' | translate }}</ion-button>
    </bottom-card>
  `,
})
export class RegsiterPopUpPage extends ModalPage {
  static override readonly overPage = true;

  protected closeWindow(): void {
    this.close();
  }
}
