import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { saving } from '../../../core/action';
import { Page } from '../../../core/page';
import { requireSuccess } from '../../../core/server/replies';
import { application } from '../../../device/application';
import { dialogs } from '../../../device/dialogs';
import { withPlainAlert } from '../../../core/plain-alert';

const RESTART =
  'Dear Customer Thank you for apply.Your request has been accepted and ready for use Kavu application you need to restart Your Application.';

/** The customer accepts the terms of the Kavu services, so that the bank activates them. */
@Component({
  selector: 'page-kavupermission',
  imports: [FormsModule, IonButton, IonCheckbox, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Kavu Activate" band="Y" arrow="pop">
      <section class="card">
        <p class="centered">
          {{ 'I request for activation of Bill Payment,Aadhar Pay,UPI Collect etc..' | translate }}.
        </p>
        <div class="terms">
          <ion-checkbox [attr.aria-label]="'Accept Term & Condition.' | translate" [(ngModel)]="chkTerm" />
          <button type="button" class="link" (click)="T_C()">{{ 'Accept Term & Condition.' | translate }}</button>
        </div>
        <div class="buttons">
          <ion-button fill="outline" (click)="close()">{{ 'Cancel' | translate }}</ion-button>
          <ion-button (click)="Save()">{{ 'Proceed' | translate }}</ion-button>
        </div>
      </section>
    </page-frame>
  `,
  styles: `
    .terms {
      display: grid;
      grid-template-columns: 48px auto;
      align-items: center;
      justify-content: center;
    }
  `,
})
export class KavuPermissionPage extends Page {
  protected readonly chkTerm = signal(true);

  override onBack(): void {
    this.close();
  }

  protected readonly Save = saving(
    withPlainAlert(async () => {
      const { KAVU_APP_FLAG, CLIENT_MST_ID } = this.userlogindata.loginInfo;
      if (KAVU_APP_FLAG === 'N') return dialogs.alert('Kavu facility is not available.');
      if (!this.chkTerm()) return dialogs.alert('Please Accept Terms & Conditions.');
      const request = { Client_Mst_Id: CLIENT_MST_ID };
      requireSuccess(await this.apiService.ask('/api/quandimore/Kavu_Accept_Term', request, this));
      if (dialogs.confirm(RESTART)) {
        await this.nav.push('FirstPage');
        application.close();
      } else if (!this.life.destroyed) this.close();
    }),
  );

  protected T_C(): void {
    void this.nav.push('TermsConditionsPage', { TYPE: 1 });
  }

  protected close(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
