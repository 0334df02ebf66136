import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { saving } from '../../core/action';
import { clientIdentity } from '../../core/session/bank-identity';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { isRefusal } from '../../core/server/bank-error';
import { requireSuccess } from '../../core/server/replies';

/** Chooses the language of the application's texts; the bank keeps it for the next login. */
@Component({
  selector: 'page-ChgLanguage',
  imports: [FormsModule, IonButton, IonRadio, IonRadioGroup, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Change Language">
      <section class="card">
        <ion-radio-group aria-labelledby="languages" [(ngModel)]="language">
          <p class="label" id="languages">{{ 'Select your language' | translate }}</p>
          <ion-radio value="E">English</ion-radio>
          <ion-radio value="H" lang="hi">हिंदी</ion-radio>
          <ion-radio value="M" lang="mr">मराठी</ion-radio>
        </ion-radio-group>
      </section>
      <ion-button pageFooter (click)="saveLanguage()">{{ 'Submit' | translate }}</ion-button>
    </page-frame>
  `,
})
export class ChgLanguagePage extends Page {
  private readonly texts = inject(Language);
  protected readonly language = signal(this.userlogindata.loginInfo.CLIENT_LANGUAGE);

  protected readonly saveLanguage = saving(async () => {
    const CLIENT_LANGUAGE = this.language();
    const { loginInfo, beforeLoginInfo } = this.userlogindata;
    if (!CLIENT_LANGUAGE) return void this.alertCtrl.showToastBottom(this.texts.text('Select Language'));
    if (CLIENT_LANGUAGE === loginInfo.CLIENT_LANGUAGE)
      return void this.alertCtrl.showToastBottom(this.texts.text('Select different language'));

    const request = { ...clientIdentity(this.userlogindata), client_language: CLIENT_LANGUAGE };
    const reply = await this.apiService.ask('/api/quandimore/SaveLanguage', request, this).catch((error: unknown) => {
      // The bank may have either language now, so he can choose either.
      if (!isRefusal(error)) this.userlogindata.loginInfo = { ...loginInfo, CLIENT_LANGUAGE: undefined };
      throw error;
    });
    requireSuccess(reply);
    this.userlogindata.doreBBPSCategoryList = []; // their names come in the customer's language
    this.userlogindata.loginInfo = { ...loginInfo, CLIENT_LANGUAGE };
    this.userlogindata.beforeLoginInfo = { ...beforeLoginInfo, CLIENT_LANGUAGE };
    void this.alertCtrl.showToastBottom(this.texts.text('Language Change Successfully'));
    this.texts.use(CLIENT_LANGUAGE);
    await this.nav.setRoot('BankAccountDetailsPage');
  });
}
