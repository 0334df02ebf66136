import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { homeOutline, starOutline } from 'ionicons/icons';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';

/** A list of sample rows without any effect, and a way to the dashboard. */
@Component({
  selector: 'page-settings',
  imports: [IonButton, IonIcon, IonItem, IonItemOption, IonItemOptions, IonItemSliding, PageFrameComponent],
  templateUrl: './settings.page.html',
  styles: `
    .rows > .row {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 8px 12px;

      > span {
        flex: 1 1 min-content;
      }
    }
    .rows > .heading {
      background: var(--well);
    }
    .rows > ion-item-sliding {
      min-height: 0;
      padding: 0;
    }
    ion-icon {
      width: 22px;
      height: 22px;
    }
    .close-sign {
      align-self: center;
    }
    .street {
      margin: auto -16px -16px;
      max-width: none;
    }
  `,
})
export class SettingsPage extends Page {
  protected readonly icons = { homeOutline, starOutline };

  protected callchgPwd(): void {
    void this.nav.push('ChangeMpinPage');
  }

  protected calluserprofile(): void {
    void this.nav.push('UserProfilePage');
  }

  protected closeApp(): void {
    void this.nav.push('BankAccountDetailsPage');
  }
}
