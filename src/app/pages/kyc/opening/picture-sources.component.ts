import { Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { cameraOutline, imageOutline } from 'ionicons/icons';

export type PictureSource = 'camera' | 'gallery';

/** The two buttons below a document's frame. */
@Component({
  selector: 'picture-sources',
  imports: [IonButton, IonIcon, TranslatePipe],
  template: `
    <ion-button fill="outline" (click)="chosen.emit('camera')">
      <ion-icon slot="start" aria-hidden="true" [icon]="icons.cameraOutline" />{{ 'Camera' | translate }}
    </ion-button>
    <ion-button fill="outline" (click)="chosen.emit('gallery')">
      <ion-icon slot="start" aria-hidden="true" [icon]="icons.imageOutline" />{{ 'Gallary' | translate }}
    </ion-button>
  `,
  host: { class: 'buttons' },
})
export class PictureSourcesComponent {
  readonly chosen = output<PictureSource>();
  protected readonly icons = { cameraOutline, imageOutline };
}
