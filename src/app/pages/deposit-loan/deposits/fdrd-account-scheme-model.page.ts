import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { DepositSchemeQuote } from '#contract';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { ModalSelectionResult } from '../../../controls/pick/results';
import { DayPipe } from '../../../core/format/dates';
import { LoadingService } from '../../../core/loading.service';
import { ModalPage } from '../../../core/page';
import { MEDIUM_DATE, QuotedAmountPipe, RatePipe } from '../figures';

/** The schemes that fit an amount and a period, each with what it would pay. A tap on a card chooses it. */
@Component({
  selector: 'page-FDRDAccountSchemeModel',
  imports: [DayPipe, EmptyStateComponent, PageFrameComponent, QuotedAmountPipe, RatePipe, TranslatePipe],
  templateUrl: './fdrd-account-scheme-model.page.html',
  styles: `
    .card {
      position: relative;
    }
    .actions > button {
      text-align: end;
      padding-inline: 16px;

      // The whole card answers.
      &::after {
        content: '';
        position: absolute;
        inset: 0;
      }
    }
  `,
  providers: [LoadingService],
})
export class FDRDAccountSchemeModelPage extends ModalPage<ModalSelectionResult<DepositSchemeQuote>> {
  readonly schemeData = input.required<DepositSchemeQuote[]>();
  readonly amount = input.required<string>();
  readonly period = input.required<string>();
  readonly periodCaption = input.required<string>();

  protected readonly MEDIUM_DATE = MEDIUM_DATE;

  protected dismiss(row: DepositSchemeQuote): void {
    this.close({ ViewModalData: row });
  }
}
