import { Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord } from '#contract';
import { textOf } from '../../core/format/texts';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';

/** An account with its balance, which the customer can hide, and the ways to its statement and details. */
@Component({
  selector: 'account-card',
  imports: [OneLineDirective, TranslatePipe],
  templateUrl: './account-card.component.html',
  styleUrl: './account-card.component.scss',
})
export class AccountCardComponent {
  readonly account = input.required<AccountRecord>();
  /** Whether the balance shows. */
  readonly isShow = input.required<boolean>();
  readonly showHide = output<1 | 2>();
  readonly statement = output();
  readonly details = output();

  protected readonly inBrackets = (name: string | null | undefined): string => (name ? `(${name})` : '');

  /** As the bank sends it, and zero as "0.00". A balance that it has not sent stays empty. */
  protected readonly balance = computed(() => {
    const { AVAIL_BAL } = this.account();
    const balance = AVAIL_BAL === 0 ? '0.00' : textOf(AVAIL_BAL);
    return balance && `₹ ${balance}`;
  });
}
