/*
 * Shows how many transactions and what total amount may still be sent, read from one limit record,
 * and renders nothing while there is no record.
 */
import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TranLimitRecord } from '#contract';
import { AmountPipe } from '../../core/format/money';

/** What may still be sent today; nothing where the bank has not said it. */
@Component({
  selector: 'transfer-limits',
  imports: [AmountPipe, TranslatePipe],
  template: `
    @if (limits(); as limit) {
      <dl class="card values">
        <div>
          <dt>{{ 'Remaining number of Transaction' | translate }}</dt>
          <dd>{{ limit.MAX_NO_OF_TRANSACTION }}</dd>
        </div>
        <div>
          <dt>{{ 'Remaining Transaction Amount' | translate }}</dt>
          <dd>{{ limit.TOTAL_OF_TRANSACTION_AMOUNT | amount }}</dd>
        </div>
      </dl>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class TransferLimitsComponent {
  /**
   * Optional: when the parent passes undefined again, the card disappears instead of showing old
   * figures.
   */
  readonly limits = input<TranLimitRecord>();
}
