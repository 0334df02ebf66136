import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { LoadingService } from '../../../core/loading.service';
import { Page } from '../../../core/page';

/** A short result of a transfer. It is given no status and always shows the tick: open it only after a success. */
@Component({
  selector: 'page-TRANVIEWDETAIL',
  imports: [IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  providers: [LoadingService],
  template: `
    <page-frame heading="Request" band="Y">
      <section class="card receipt">
        <status-mark />
        <p>{{ ACCOUNT_NAME() }}</p>
        <p>{{ transferData()?.MainDispMsg }}</p>
        <hr />
        <ion-button (click)="onBack()">{{ 'Close' | translate }}</ion-button>
      </section>
    </page-frame>
  `,
})
export class TransferResultViewPage extends Page {
  readonly transferData = input<{ MainDispMsg?: string }>();
  readonly ACCOUNT_NAME = input<string>();
}
