import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { SpendAnalyserRow } from '#contract';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { AmountPipe } from '../../core/format/money';

export interface SummaryTile {
  /** Shown as it is given. */
  heading: string | null | undefined;
  icon?: string;
  row?: SpendAnalyserRow;
}

/** What the three summaries show: the total balance, and below it a tile for each channel, client or sub-institution. */
@Component({
  selector: 'collection-summary',
  imports: [AmountPipe, NgTemplateOutlet, OneLineDirective, TranslatePipe],
  template: `
    <ng-template #figure>
      <small>{{ 'Total Balance' | translate }}</small>
      <span class="hero" [oneLine]="total()">{{ total()?.BAL | amount }}</span>
    </ng-template>
    <section class="total">
      @if (totalOpens()) {
        <button type="button" (click)="openTotal.emit()"><ng-container [ngTemplateOutlet]="figure" /></button>
      } @else {
        <ng-container [ngTemplateOutlet]="figure" />
      }
      <small>{{ '(Tap & View Recent Transaction)' | translate }}</small>
    </section>
    <div class="rows">
      @for (tile of tiles(); track $index) {
        <button type="button" (click)="open.emit(tile.row)">
          <b>
            @if (tile.icon) {
              <img [src]="tile.icon" alt="" />
            }
            {{ tile.heading }}
          </b>
          <span class="figures">
            <span
              ><small>{{ 'Collection' | translate }}</small
              >{{ tile.row?.BAL | amount }}</span
            >
            <span
              ><small>{{ 'MDR' | translate }}</small
              >{{ tile.row?.MDR | amount }}</span
            >
            <strong
              ><small>{{ 'Payable' | translate }}</small
              >{{ tile.row?.PAYABLE_AMT | amount }}</strong
            >
          </span>
        </button>
      }
    </div>
  `,
  styleUrl: './summary.component.scss',
})
export class SummaryComponent {
  readonly total = input<SpendAnalyserRow>();
  readonly tiles = input.required<SummaryTile[]>();
  readonly totalOpens = input(false, { transform: booleanAttribute });
  readonly open = output<SpendAnalyserRow | undefined>();
  readonly openTotal = output();
}
