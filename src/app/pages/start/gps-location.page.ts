import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { LocationService } from '../../core/location.service';
import { Page } from '../../core/page';
import { application } from '../../device/application';

/** Stands in front while the phone's location is off. */
@Component({
  selector: 'page-gps-location',
  imports: [IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame noBack>
      <div class="empty">
        <img src="assets/imgs/location.png" alt="" />
        <p>{{ 'Your device location is turn off, Please turn on your device location.' | translate }}</p>
      </div>
      <ion-button pageFooter (click)="yes()">{{ 'Turn on' | translate }}</ion-button>
    </page-frame>
  `,
})
export class GpsLocationPage extends Page {
  private readonly location = inject(LocationService);
  protected readonly yes = action(() => this.location.ok());

  override async onBack(): Promise<void> {
    if (await this.alertCtrl.ask('Do you want to Exit..?', { title: 'Kavu' })) application.close();
  }
}
