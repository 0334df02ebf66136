import { Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { downloadOutline, shareSocialOutline } from 'ionicons/icons';

/** Share and download, and after them the button that the page puts inside. */
@Component({
  selector: 'qr-buttons',
  imports: [IonButton, IonIcon, TranslatePipe],
  template: `
    <ion-button fill="outline" (click)="share.emit()">
      <ion-icon [icon]="icons.shareSocialOutline" aria-hidden="true" />
      <span class="spoken">{{ 'Share' | translate }}</span>
    </ion-button>
    <ion-button fill="outline" (click)="download.emit()">
      <ion-icon [icon]="icons.downloadOutline" aria-hidden="true" />
      <span class="spoken">{{ 'Download' | translate }}</span>
    </ion-button>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 12px;
    }
    ion-button {
      flex: 1 0 60px;
    }
  `,
})
export class QrButtonsComponent {
  readonly share = output();
  readonly download = output();

  protected readonly icons = { downloadOutline, shareSocialOutline };
}
