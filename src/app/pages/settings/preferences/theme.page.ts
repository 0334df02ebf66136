import { AfterViewInit, Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';
import { identity } from '../../../device/identity';
import { storage } from '../../../device/storage';

const storedLayout = () => storage.get('theme') || 'H';

/** Keeps the customer's choice of a layout, not of colours. No other screen reads it. */
@Component({
  selector: 'page-theme',
  imports: [FormsModule, IonButton, IonSelect, IonSelectOption, PageFrameComponent],
  template: `
    <page-frame band="N" arrow="pop">
      <ng-container pageHeading>Change Theme</ng-container>
      <section class="card">
        <ion-select label="Select your Layout" [(ngModel)]="theme">
          <ion-select-option value="H">Horizontal</ion-select-option>
          <ion-select-option value="V">Vertical</ion-select-option>
        </ion-select>
      </section>
      <ion-button pageFooter fill="outline" (click)="clearPage()">Clear</ion-button>
      <ion-button pageFooter (click)="saveTheme()">Submit</ion-button>
    </page-frame>
  `,
})
export class ThemePage extends Page implements AfterViewInit {
  protected readonly theme = signal(storedLayout());

  ngAfterViewInit(): void {
    if (!identity.uuid) void this.alertCtrl.presentToast('Error while getting device id');
  }

  override onBack(): void {
    this.closeApp();
  }

  protected saveTheme(): void {
    storage.set('theme', this.theme());
    this.closeApp();
  }

  protected clearPage(): void {
    this.theme.set(storedLayout());
  }

  private closeApp(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
