import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { writeDate } from '../../core/format/dates';
import { application } from '../../device/application';
import { bankSideMenuEntries } from './bank-side-menu';
import { SideMenu, SideMenuEntry } from './side-menu';
import { SideMenuFrameComponent } from './side-menu-frame.component';

/** The customer's settings, the bank's website and the logout, behind the picture on the dashboard. */
@Component({
  selector: 'page-banksidemenu',
  imports: [IonIcon, SideMenuFrameComponent, TranslatePipe],
  template: `
    <side-menu-frame [picture]="propic_ind()" [name]="loginInfo.CLIENT_NAME" (profile)="onprofile()" (closed)="close()">
      <small under-name>{{ 'Last Login' | translate }}<br />{{ lastLogin }}</small>
      <div class="rows menu">
        @for (entry of pagesforInd; track entry) {
          <button type="button" (click)="openPage(entry)">
            <ion-icon [icon]="entry.icon" aria-hidden="true" />{{ entry.title | translate }}
          </button>
        }
      </div>
    </side-menu-frame>
  `,
})
export class BankSideMenuPage extends SideMenu {
  protected readonly loginInfo = this.userlogindata.loginInfo;
  protected readonly propic_ind = this.userlogindata.clientPicture;
  protected readonly lastLogin = [writeDate(this.loginInfo.LOGIN_DATE, 'dd-MM-yyyy'), this.loginInfo.LOGIN_TIME]
    .filter(Boolean) // a first login has none before it
    .join(',');
  protected readonly pagesforInd = bankSideMenuEntries(
    this.apiService.BANKCODE,
    this.loginInfo,
    this.userlogindata.beforeLoginInfo.BANK_WEBSITE,
  );

  protected async openPage({ title, component }: SideMenuEntry): Promise<void> {
    if (component) await this.nav.open(component);
    else if (title === 'Logout') await this.confirmLogout(this.CBS === 'N' ? 'Kavu' : this.loginInfo.BANKNAME);
    else this.openWebsite(this.userlogindata.beforeLoginInfo.BANK_WEBSITE!);
  }

  /** Banks write their address with or without "https://". */
  private openWebsite(address: string): void {
    application.openAddress(/^https?:/i.test(address) ? address : `http://${address.trim()}`);
  }

  protected onprofile(): void {
    void this.nav.push('BankProfilePage');
  }
}
