import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CardLoadReply } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { AmountPipe } from '../../../core/format/money';
import { Page } from '../../../core/page';

/** The receipt of a top-up. */
@Component({
  selector: 'page-success-pop',
  imports: [AmountPipe, IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  template: `
    <page-frame heading="Success" band="N" arrow="pop">
      <section class="card receipt">
        <status-mark />
        <dl class="values">
          <div>
            <dt>customer<wbr />Reference<wbr />Number&nbsp;:</dt>
            <dd>{{ customerReferenceNumber() }}</dd>
          </div>
          <div>
            <dt>bank<wbr />Reference<wbr />Number:</dt>
            <dd>{{ bankReferenceNumber() }}</dd>
          </div>
          <div>
            <dt>RRN:</dt>
            <dd>{{ dataSuccess().RRN }}</dd>
          </div>
          <div class="total">
            <dt>{{ 'Amount' | translate }}:</dt>
            <dd>{{ dataSuccess().RespData | amount }}</dd>
          </div>
        </dl>
        <ion-button (click)="Home()">{{ 'Close' | translate }}</ion-button>
      </section>
    </page-frame>
  `,
})
export class SuccessPopPage extends Page {
  readonly dataSuccess = input.required<CardLoadReply>();
  readonly customerReferenceNumber = input.required<number>();
  readonly bankReferenceNumber = input<number | string>();

  protected Home(): void {
    void this.nav.pop();
  }

  override onBack(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
