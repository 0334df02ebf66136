import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';
import { shownDate, writeDate } from '../../core/format/dates';
import { LoadingService } from '../../core/loading.service';
import { ModalPage } from '../../core/page';

/** Says that the bank has saved a new payee, a change or a removal. */
@Component({
  selector: 'page-transfer-model',
  imports: [IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  template: `
    <page-frame noBack>
      <section class="card receipt">
        <status-mark />
        <dl class="values">
          @if (beneneficiaryName(); as name) {
            <div>
              <dt>{{ 'Your Beneficiary Name' | translate }}:-</dt>
              <dd>{{ name }}</dd>
            </div>
          }
          <div>
            <dt>{{ 'Your Account No' | translate }}.:-</dt>
            <dd>{{ accountNo() }}</dd>
          </div>
        </dl>
        <dl class="pairs ends">
          <div>
            <dt>{{ 'Transaction Date' | translate }}</dt>
            <dd>{{ date }}</dd>
          </div>
          <div>
            <dt>{{ 'Transaction Time' | translate }}</dt>
            <dd>{{ time }}</dd>
          </div>
        </dl>
        <p class="outcome" role="status">{{ objotp() }}</p>
        <hr />
        <ion-button (click)="Home()">{{ 'Close' | translate }}</ion-button>
      </section>
    </page-frame>
  `,
  providers: [LoadingService],
})
export class TransferModelPage extends ModalPage<'back'> {
  readonly objotp = input<string>();
  readonly accountNo = input<string>();
  readonly beneneficiaryName = input<string>();

  private readonly now = new Date();
  protected readonly date = shownDate(this.now);
  protected readonly time = writeDate(this.now, 'h:mm:ss a');

  Home(): void {
    this.close('back');
  }

  override onBack(): void {
    this.Home();
  }
}
