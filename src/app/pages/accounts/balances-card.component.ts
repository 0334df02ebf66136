import { booleanAttribute, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord } from '#contract';
import { AmountPipe } from '../../core/format/money';

/** A card with the four balances of an account; what the page puts in stands above them, and `cardFoot` below. */
@Component({
  selector: 'balances-card',
  imports: [AmountPipe, TranslatePipe],
  template: `
    <section class="card">
      <ng-content />
      @for (pair of balances; track pair) {
        @if ($index) {
          <hr />
        }
        <dl class="pairs">
          @for (balance of pair; track balance.field) {
            <div>
              <dt>{{ translated() ? (balance.caption | translate) : balance.caption }}</dt>
              <dd>{{ account()[balance.field] | amount }}</dd>
            </div>
          }
        </dl>
      }
      <ng-content select="[cardFoot]" />
    </section>
  `,
})
export class BalancesCardComponent {
  readonly account = input.required<AccountRecord>();
  /** Whether the captions are in the customer's language. */
  readonly translated = input(false, { transform: booleanAttribute });

  protected readonly balances = [
    [
      { caption: 'A/c Balance', field: 'ACC_BAL' },
      { caption: 'Available Balance', field: 'AVAIL_BAL' },
    ],
    [
      { caption: 'Unclear DR Balance', field: 'DR_UNCLEAR_BAL' },
      { caption: 'Unclear CR Balance', field: 'CR_UNCLEAR_BAL' },
    ],
  ] as const;
}
