import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { AuthorizeRow, PendingApprovalRow } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';
import { action } from '../../core/action';
import { writeDate } from '../../core/format/dates';
import { advice, captionTable, notNegotiable } from '../../core/documents/advice';
import { PdfDelivery } from '../../core/documents/pdf-delivery';
import { ModalPage } from '../../core/page';
import { dayPart } from './approval-day';
import { WITH_PDF, wordsIn } from './approval-kinds';

const TITLES: Record<string, string> = { BENE_M: 'Beneficiary  modification', BENE_R: 'Beneficiary Remove' };

/** Tells that a request has been approved or rejected, and gives the advice of a transfer. */
@Component({
  selector: 'page-approveSucess',
  imports: [IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  template: `
    <page-frame noBack>
      <section class="card receipt">
        <status-mark />
        <h1>{{ info().AUTH_VALUE }}</h1>
        @if (title()) {
          <h2>{{ title() }}</h2>
        }
        <dl class="pairs">
          <div>
            <dt>{{ 'Transaction Date' | translate }}</dt>
            <dd>{{ TRANSACTION_DATE() }}</dd>
          </div>
          <div>
            <dt>{{ 'Transaction Time' | translate }}</dt>
            <dd>{{ info().TRANSACTION_TIME }}</dd>
          </div>
        </dl>
        <p class="outcome">{{ MainDispMsg() }}</p>
        <hr />
        <div class="buttons">
          <ion-button [attr.fill]="showGenerate() ? 'outline' : null" (click)="Home()">{{
            'Close' | translate
          }}</ion-button>
          @if (showGenerate()) {
            <ion-button (click)="createPDF()">{{ 'Generate PDF' | translate }}</ion-button>
          }
        </div>
      </section>
    </page-frame>
  `,
})
export class ApproveSucessPage extends ModalPage {
  readonly data = input.required<{ RESP: AuthorizeRow }>();
  readonly info = input.required<PendingApprovalRow>();

  private readonly documents = inject(PdfDelivery);
  protected readonly title = computed(() => TITLES[this.info().SHORT_CODE] ?? '');
  protected readonly showGenerate = computed(() => WITH_PDF.includes(this.info().SHORT_CODE));
  protected readonly TRANSACTION_DATE = computed(() => writeDate(dayPart(this.info().TRANSACTION_DATE), 'yyyy-MM-dd'));
  protected readonly MainDispMsg = computed(() => wordsIn(this.data().RESP.RESPONSE_MESSAGE ?? '') ?? '');

  protected Home(): void {
    this.close();
  }

  protected readonly createPDF = action(() => {
    const content = captionTable([
      ['Transaction Auth Value: -', this.info().AUTH_VALUE],
      ['Transaction title: -', this.title()],
      ['Transaction Date: -', this.TRANSACTION_DATE()],
      ['Transaction Time: -', this.info().TRANSACTION_TIME],
      ['Transaction Receipt: -', this.MainDispMsg()],
    ]);
    const logo = this.userlogindata.pictureOf(this.userlogindata.beforeLoginInfo.BANK_LOGO);
    const document = advice({ logo, title: this.title(), content: [content, notNegotiable] });
    return this.documents.deliver(document, 'TransactionRecipt.pdf');
  });
}
