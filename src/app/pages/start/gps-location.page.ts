import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { action } from '../../core/action';
import { Language } from '../../core/format/language';
import { LocationService } from '../../core/shell/location.service';
import { Page } from '../../core/page';
import { application } from '../../device/application';

/** Stands in front while the phone's location is off. */
@Component({
  selector: 'page-gps-location',
  imports: [EmptyStateComponent, IonButton, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="page-body">
        <empty-state picture="assets/imgs/location.png">
          <p>{{ 'Your device location is turn off, Please turn on your device location.' | translate }}</p>
          <ion-button (click)="yes()">{{ 'Turn on' | translate }}</ion-button>
        </empty-state>
      </div>
    </ion-content>
  `,
})
export class GpsLocationPage extends Page {
  private readonly language = inject(Language);
  private readonly location = inject(LocationService);
  protected readonly yes = action(() => this.location.ok());

  override async onBack(): Promise<void> {
    if (await this.alertCtrl.ask(this.language.text('Do you want to Exit..?'), { title: 'Kavu' })) application.close();
  }
}
