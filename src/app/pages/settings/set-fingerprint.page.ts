import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { saving } from '../../core/action';
import { Page } from '../../core/page';

/** Not in the template: there the compiler would fold its line break, and the key would not be found. */
const OFFER = `Your device support Fingureprint security scanning, Your Fingureprint can use to login in Banking
          Application.Do you want to Unable ?`;

/** Tells the bank whether the customer wants to log in with his fingerprint. */
@Component({
  selector: 'page-set-fingerprint',
  imports: [IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Set Fingureprint">
      @if (fPrintFlag === 'N') {
        <section class="card">
          <p>
            {{ OFFER | translate }}
          </p>
        </section>
      } @else if (fPrintFlag === 'Y') {
        <section class="card">
          <p>
            {{ 'You had enabled fingureprint login for Banking Application, Do you want to Disable ?' | translate }}
          </p>
        </section>
      }
      <div pageFooter class="buttons">
        <ion-button fill="outline" (click)="Cancel()">{{ 'Cancel' | translate }}</ion-button>
        <ion-button (click)="UpdateFingurePrint()">{{ 'Proceed' | translate }}</ion-button>
      </div>
    </page-frame>
  `,
})
export class SetFingerprintPage extends Page {
  protected readonly OFFER = OFFER;
  protected readonly fPrintFlag = this.userlogindata.loginInfo.fPrintFlag;

  protected readonly UpdateFingurePrint = saving(async () => {
    const Enable_Flag = this.fPrintFlag === 'Y' ? 'N' : 'Y';
    const request = {
      Client_Mst_Id: this.userlogindata.loginInfo.CLIENT_MST_ID,
      Enter_User_Type: '',
      Enter_User_Id: '',
      Enter_Desc: '',
      Enable_Flag,
    } as const;
    await this.apiService.ask('/api/quandimore/ActivateFingureprint', request, this);
    // So that this page offers the opposite when it is opened again.
    this.userlogindata.loginInfo = { ...this.userlogindata.loginInfo, fPrintFlag: Enable_Flag };
    void this.alertCtrl.showToastBottom('Fingureprint data update successfully.');
    await this.nav.pop();
  });

  protected Cancel(): void {
    void this.nav.pop();
  }
}
