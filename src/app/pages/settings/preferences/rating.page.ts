import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../core/page';
import { settings } from '../../../core/settings';
import { rating } from '../../../device/rating';

/** Asks the customer to rate the application in the store. */
@Component({
  selector: 'page-rating',
  imports: [IonButton, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="page-body">
        <div class="fill">
          <div class="buttons">
            <ion-button fill="outline">{{ 'rating' | translate }}</ion-button>
            <ion-button (click)="showRatePrompt()">{{ 'Rate Us' | translate }}</ion-button>
          </div>
        </div>
      </div>
    </ion-content>
  `,
})
export class RatingPage extends Page {
  protected showRatePrompt(): void {
    rating.prompt(settings.storePage).catch(() => undefined); // a phone without the store has nothing to ask
  }
}
