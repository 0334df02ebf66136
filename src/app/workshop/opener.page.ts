import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { PageFrameComponent } from '../controls/page-frame/page-frame.component';
import { selectedBankOf } from '../core/session/bank-identity';
import type { Opening } from '../core/navigation/page-map';
import { Page } from '../core/page';
import { platform } from '../device/platform';

/**
 * Opens any page after the login, in place of the dashboard, so that one can be seen to which no control leads:
 *
 *   ?phone=shop&workshop=open&page=SideMenuPage
 *   ?workshop=open&page=NewaccountlistshowPage&with={"accountkeyword":"OPAC"}
 *
 * `workshop=before` opens it before the login, `&cbs=N` outside the core-banking mode.
 */
@Component({
  selector: 'page-opener-bench',
  imports: [IonButton, PageFrameComponent],
  template: `
    <page-frame heading="Workshop" noBack>
      <ion-button (click)="open()">Open</ion-button>
    </page-frame>
  `,
})
export class OpenerBench extends Page {
  readonly pFlag = input<string>(); // the login's

  constructor() {
    super();
    this.userlogindata.selectedBankData = selectedBankOf(this.userlogindata.loginInfo);
    Object.assign(this.apiService, { CBS: platform.flag('cbs') ?? 'Y' });
    this.open();
  }

  protected open(): void {
    const params = JSON.parse(platform.flag('with') ?? '{}');
    void this.nav.open([platform.flag('page'), params] as unknown as Opening);
  }
}
