import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { saving } from '../../../core/action';
import { PrepaidAccountComponent } from './prepaid-account.component';
import { PrepaidServicePage } from './prepaid-service-page';

const KINDS = {
  B: { keyword: 'CardBlock', remark: 'UAT CardBlock', done: 'Card  Blocked Successfully' },
  U: { keyword: 'CardUnblock', remark: 'Card Unblock test', done: 'Card  Unblocked  Successfully' },
} as const;

/** Blocks or unblocks a prepaid card. */
@Component({
  selector: 'page-card-block-unblock',
  imports: [IonButton, PageFrameComponent, PrepaidAccountComponent, TranslatePipe],
  template: `
    <page-frame heading="Card Block/Unblock">
      <section class="card"><prepaid-account [cards]="cards" /></section>
      <ion-button pageFooter fill="outline" (click)="Submit('U')">{{ 'Unblock' | translate }}</ion-button>
      <ion-button pageFooter (click)="Submit('B')">{{ 'Block' | translate }}</ion-button>
    </page-frame>
  `,
})
export class CardBlockUnblockPage extends PrepaidServicePage {
  protected readonly Submit = saving(async (kind: keyof typeof KINDS) => {
    const { keyword, remark, done } = KINDS[kind];
    const row = await this.cards.request(keyword, remark);
    void this.alertCtrl.showToastBottom(row?.RespCode === '00' ? done : 'Something went wrong , Please try again.');
  });
}
