import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BankRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { action } from '../../../core/action';
import { PdfDelivery } from '../../../core/documents/pdf-delivery';
import { LoadingService } from '../../../core/loading.service';
import { ModalPage } from '../../../core/page';
import { adviceRows, DepositOpening, openingAdvice, readOpeningMessage } from './opening-advice';

/** Names the deposit that has just been opened, and offers its advice. */
@Component({
  selector: 'page-commonModel',
  imports: [IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  template: `
    <page-frame noBack [heading]="title()">
      <section class="card receipt">
        <status-mark />
        <dl>
          <div>
            <dt>{{ 'GL Name' | translate }}</dt>
            <dd>{{ opened().product }}</dd>
          </div>
          <div>
            <dt>{{ 'Account Name' | translate }}:-</dt>
            <dd>{{ opened().holder }}</dd>
          </div>
          @if (opened().caption || opened().accountNumber) {
            <div>
              <dt>{{ opened().caption }}:-</dt>
              <dd>{{ opened().accountNumber }}</dd>
            </div>
          }
        </dl>
        <b role="status">{{ opened().success }}</b>
        <hr />
        <div class="buttons">
          <ion-button fill="outline" (click)="close()">{{ 'Close' | translate }}</ion-button>
          <ion-button (click)="createPDF()">{{ 'Generate PDF' | translate }}</ion-button>
        </div>
      </section>
    </page-frame>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 14px;
    }
    dt {
      font-size: 15px;
      color: var(--ink-soft);
    }
    dd {
      font-weight: 650;
    }
    b {
      color: var(--ok);
    }
  `,
  providers: [LoadingService],
})
export class CommonModelPage extends ModalPage {
  readonly title = input.required<string>();
  /** The bank's answer to the authorisation. */
  readonly cursor1 = input.required<BankRow>();
  readonly pageData = input.required<DepositOpening>();

  private readonly delivery = inject(PdfDelivery);
  protected readonly opened = computed(() => readOpeningMessage(this.cursor1().RESPONSE_MESSAGE));

  protected readonly createPDF = action(() => {
    const logo = this.userlogindata.pictureOf(this.userlogindata.beforeLoginInfo.BANK_LOGO);
    const rows = adviceRows(this.pageData(), this.opened(), new Date());
    return this.delivery.deliver(openingAdvice(this.title(), rows, logo), 'TransactionRecipt.pdf');
  });
}
