import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { ModalPage } from '../../core/page';
import { requireSuccess } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { dialogs } from '../../device/dialogs';
import { bothCodesZero, sessionNo } from './records';

/** Asks the aggregator for its status. The lines are samples, not the data of a recharge; no control opens the page. */
@Component({
  selector: 'page-recent-tran-modal',
  imports: [IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Recent Transaction" band="N">
      <section class="card">
        <h2>{{ 'Recent Transaction' | translate }}</h2>
        <dl class="values">
          <div>
            <dt>AUTHCODE:</dt>
            <dd>"ABC1234567890123456"</dd>
          </div>
          <div>
            <dt>SESSION:</dt>
            <dd>"ThuDec192024150405"</dd>
          </div>
          <div>
            <dt>TRANSID:</dt>
            <dd>"1000000000001"</dd>
          </div>
        </dl>
        <ion-button (click)="checkStatus()">{{ 'Check Status' | translate }}</ion-button>
      </section>
      <ion-button pageFooter fill="outline" (click)="close('recent page')">close</ion-button>
    </page-frame>
  `,
})
export class RecentTranModalPage extends ModalPage<string> {
  protected readonly checkStatus = action(async () => {
    const request = { SessionNo: sessionNo(), ...settings.recharge.codes };
    const reply = requireSuccess(await this.apiService.ask('/api/cyberplat/StatusCheck', request, this));
    if (bothCodesZero(reply)) dialogs.alert('StatusCheck done');
  });
}
