import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { CollectionStatementRow } from '#contract';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';
import { DayPipe } from '../../core/format/dates';
import { gradually } from '../../core/timing/gradually';
import { AmountPipe } from '../../core/format/money';
import { DATE_FORM, markOf, type StatementTab } from './statement-tabs';

/** The entries of one tab. */
@Component({
  selector: 'statement-rows',
  imports: [AmountPipe, DayPipe, StatusMarkComponent, TranslatePipe],
  template: `
    @for (row of shown(); track $index) {
      @let mark = markOf(tab(), row);
      <button type="button" (click)="chosen.emit(row)">
        <span class="signs">
          <status-mark small [ok]="mark !== 'failed'" [waiting]="mark === 'waiting'" />
          @if (pictureOf(row); as picture) {
            <img [src]="picture" alt="" />
          }
        </span>
        <span class="words">
          <b>{{ row.PARTICULARS }}</b>
          @if (row.CUSTOMER_NAME || tab().alwaysCustomer) {
            <small>{{ 'Customer' | translate }} -{{ row.CUSTOMER_NAME }}</small>
          }
          <small
            ><b>{{ 'REF_NO' | translate }} -{{ row.TRAN_REF_NO }}</b></small
          >
          @if (tab().billAndReply) {
            <small>{{ 'Bill Number' | translate }} : {{ row.BILL_NUMBER }}</small>
            <small>{{ row.RESPONSE }}</small>
          }
          <span class="last">
            <small>{{ row.TRAN_DATE | day: DATE_FORM }}</small>
            <span [class]="mark === 'failed' ? 'debit' : 'credit'">{{ row.TRANSAMT | amount }}</span>
          </span>
          @if (tab().bankReply) {
            <small class="reply">{{ row.RTGS_RESPONCE }}</small>
          }
        </span>
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-inline: 0;
    }
    :host > button {
      display: flex;
      position: static; // a thousand positioned rows slow the scrolling down
      gap: 12px;
      padding-inline-end: 16px;

      &::after {
        content: none;
      }
    }
    .signs,
    .words {
      display: grid;
      align-content: start;
    }
    .signs {
      gap: 8px;
    }
    img {
      width: 24px;
    }
    .words {
      flex: 1;
      overflow-wrap: anywhere;
    }
    b {
      font-size: inherit;
      font-weight: 550;
    }
    .last {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      gap: 0 12px;
    }
    .reply {
      color: var(--ok);
    }
  `,
  host: { class: 'rows' },
})
export class StatementRowsComponent {
  readonly rows = input.required<CollectionStatementRow[]>();
  readonly tab = input.required<StatementTab>();
  readonly chosen = output<CollectionStatementRow>();

  protected readonly DATE_FORM = DATE_FORM;
  protected readonly markOf = markOf;
  protected readonly shown = gradually(this.rows);

  protected pictureOf({ GATEWAY_TYPE }: CollectionStatementRow): string | undefined {
    if (GATEWAY_TYPE === 'C') return this.tab().mark === 'failed' ? 'assets/imgs/UPI100.png' : 'assets/imgs/UPIVPA.png';
    return GATEWAY_TYPE === 'F' || GATEWAY_TYPE === 'Q' ? 'assets/imgs/Qr.png' : undefined;
  }
}
