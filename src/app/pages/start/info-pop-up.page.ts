import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { DeviceCheckReply } from '#contract';
import { BottomCardComponent } from '../../controls/bottom-card/bottom-card.component';
import { ModalPage } from '../../core/page';
import { application } from '../../device/application';

/** Asks for an update of the application. Only the back key lets the customer go on without it. */
@Component({
  selector: 'page-info-pop-up',
  imports: [BottomCardComponent, IonButton, TranslatePipe],
  template: `
    <bottom-card [heading]="'Version mismatch!' | translate" picture="assets/new/info.svg" (closed)="closeWindow()">
      <p>
        {{ 'Mobile Banking Application New Version Update Available on Playstore Please go and Update.' | translate }}
      </p>
      <div class="buttons">
        <ion-button fill="outline" (click)="closeWindow()">{{ 'Close' | translate }}</ion-button>
        <ion-button (click)="update()">{{ 'Update' | translate }}</ion-button>
      </div>
    </bottom-card>
  `,
})
export class InfoPopUpPage extends ModalPage {
  static override readonly overPage = true;
  static override readonly overRoot = true;

  readonly navData = input.required<DeviceCheckReply>();

  protected update(): void {
    const store = this.navData().cursor1?.[0]?.PLAY_STORE;
    if (store) application.openAddress(store);
    application.close();
  }

  protected closeWindow(): void {
    application.close();
  }
}
