import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { BottomCardComponent } from '../../controls/bottom-card/bottom-card.component';
import { action } from '../../core/action';
import { Page } from '../../core/page';
import { application } from '../../device/application';
import { geo } from '../../device/geo';
import { permissions } from '../../device/permissions';

const FINE = 'ACCESS_FINE_LOCATION';

/** Asks for the permission to use the phone's location. */
@Component({
  selector: 'page-location-modal',
  imports: [BottomCardComponent, IonButton, TranslatePipe],
  template: `
    <bottom-card
      [heading]="'Location Permission Not Granted !' | translate"
      picture="assets/imgs/location.png"
      (closed)="closeWindow()"
    >
      <p>
        Please allow location Permission<br />
        Go to Setting -> App Manangement -> Select App -> App info -> Permission -> Allow Location
      </p>
      <div class="buttons">
        <ion-button (click)="allowPermsion()">{{ 'Allow' | translate }}</ion-button>
      </div>
    </bottom-card>
  `,
})
export class LocationModalPage extends Page {
  /** Every refusal and every failure of the phone leaves the card where it is. */
  protected readonly allowPermsion = action(() => this.ask(false).catch((error) => console.error(error)));

  protected closeWindow(): void {
    application.close();
  }

  private async ask(again: boolean): Promise<void> {
    if ((await permissions.has(FINE)) || (await permissions.request([FINE, 'ACCESS_COARSE_LOCATION'])))
      return this.goOn();
    if (!again) await this.checkLocationPermission();
  }

  private async checkLocationPermission(): Promise<void> {
    if ((await geo.authorizationStatus()) === 'GRANTED') return;
    if ((await geo.requestAuthorization()) === 'GRANTED') return this.goOn();
    // The settings are opened once; who refuses there too is not sent back.
    if ((await geo.openSettings()) === 'OK') await this.ask(true);
  }

  private goOn(): Promise<void> {
    this.userlogindata.watchLocation();
    return this.nav.setRoot('FirstPage');
  }
}
