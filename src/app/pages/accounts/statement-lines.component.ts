import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { StatementLineRecord } from '#contract';
import { DayPipe } from '../../core/format/dates';
import { gradually } from '../../core/timing/gradually';
import { AmountPipe } from '../../core/format/money';

/** The side that an entry does not have comes as "0.00", as 0, or not at all. */
export const isShown = (amount: number | string | null): boolean => !!amount && amount !== '0.00';

/** The entries of a statement, one below the other, and a way to have them as a PDF. */
@Component({
  selector: 'statement-lines',
  imports: [AmountPipe, DayPipe, TranslatePipe],
  template: `
    <div class="head">
      <h2 class="caption">{{ heading() }}</h2>
      @if (canDownload()) {
        <button type="button" class="link" (click)="download.emit()">
          Download <img src="assets/parnik/file-download.svg" alt="" />
        </button>
      }
    </div>
    <ul class="rows">
      @for (line of shown(); track $index) {
        <li class="entry">
          <img src="assets/imgs/icon.png" alt="" />
          <b>{{ line.PARTICULAR }}</b>
          <small>{{ line.TRAN_DATE | day: 'MMM d, yyyy' }}</small>
          <div>
            @if (isShown(line.CR_AMOUNT)) {
              <p class="credit">
                <span class="spoken">{{ 'Credit' | translate }}</span> {{ line.CR_AMOUNT | amount }}
              </p>
            }
            @if (isShown(line.DR_AMOUNT)) {
              <p class="debit">
                <span class="spoken">{{ 'Debit' | translate }}</span> {{ line.DR_AMOUNT | amount }}
              </p>
            }
          </div>
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: contents;
    }
    .head {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 0 12px;
      margin-bottom: -4px;
    }
    .link {
      gap: 6px;
    }
  `,
})
export class StatementLinesComponent {
  /** Shown as written, like all texts of a statement. */
  readonly heading = input.required<string>();
  readonly lines = input.required<StatementLineRecord[]>();
  readonly canDownload = input(true);
  readonly download = output();

  protected readonly isShown = isShown;
  protected readonly shown = gradually(this.lines);
}
