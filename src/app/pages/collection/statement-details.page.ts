import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CollectionStatementRow } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';
import { DayPipe } from '../../core/format/dates';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { DATE_FORM, markOf, TABS } from './statement-tabs';

const ICONS = new Map(
  Object.entries({ A: 'AADHAR.png', C: 'UPIVPA.png', F: 'Qr.png', Q: 'Qr.png', P: 'GWAY.png', B: 'BBPS.svg' }),
);

/** One entry of the collection statement. */
@Component({
  selector: 'page-statement-details',
  imports: [AmountPipe, DayPipe, IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  template: `
    <page-frame>
      @let row = statement();
      <section class="card receipt">
        @if (icon(); as icon) {
          <img [src]="'assets/imgs/' + icon" alt="" />
        }
        <status-mark [ok]="mark() !== 'failed'" [waiting]="mark() === 'waiting'" />
        <dl class="values">
          <div>
            <dt>{{ 'Customer Name' | translate }} :</dt>
            <dd>{{ row.CUSTOMER_NAME }}</dd>
          </div>
          <div>
            <dt>{{ 'RRN' | translate }} :</dt>
            <dd>{{ row.TRAN_REF_NO }}</dd>
          </div>
          <div>
            <dt>{{ 'Status' | translate }}:</dt>
            <dd>{{ row.RESPONSE }}</dd>
          </div>
          <div class="total">
            <dt>{{ 'Amount' | translate }}:</dt>
            <dd>{{ row.TRANSAMT | amount }}</dd>
          </div>
          <div>
            <dt>{{ 'Date' | translate }}:</dt>
            <dd>{{ row.TRAN_DATE | day: DATE_FORM }}</dd>
          </div>
        </dl>
      </section>
      <ion-button pageFooter (click)="onBack()">{{ 'Back' | translate }}</ion-button>
    </page-frame>
  `,
  styles: `
    img {
      justify-self: center;
      height: 48px;
    }
  `,
})
export class StatementDetailsPage extends Page {
  readonly statement = input.required<CollectionStatementRow>();
  /** The position of the tab in which it was tapped. */
  readonly tabindex = input.required<string>();

  protected readonly DATE_FORM = DATE_FORM;
  protected readonly icon = computed(() => ICONS.get(this.statement().GATEWAY_TYPE ?? ''));
  protected readonly mark = computed(() => markOf(TABS[Number(this.tabindex())], this.statement()));
}
