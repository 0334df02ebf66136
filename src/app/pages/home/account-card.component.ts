import { afterRenderEffect, Component, computed, ElementRef, input, output, viewChild } from '@angular/core';
import type { AccountRecord } from '#contract';

/** An account with its balance, which the customer can hide, and the ways to its statement and details. */
@Component({
  selector: 'account-card',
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

  /** As the bank sends it; what is missing or zero as "0.00". */
  protected readonly balance = computed(() => this.account().AVAIL_BAL || '0.00');
  private readonly amount = viewChild.required<ElementRef<HTMLElement>>('amount');

  constructor() {
    afterRenderEffect(() => {
      this.balance();
      fitInLine(this.amount().nativeElement);
    });
  }
}

/** On a narrow phone or with enlarged text a balance becomes smaller; torn apart it would read as another sum. */
function fitInLine(amount: HTMLElement): void {
  const fit = amount.clientWidth / amount.scrollWidth;
  if (fit < 1) amount.style.setProperty('--fit', fit.toFixed(2));
}
