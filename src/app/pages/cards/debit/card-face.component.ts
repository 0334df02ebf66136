import { Component, computed, input } from '@angular/core';
import type { CardAccountRecord } from '#contract';
import { lastFour } from '../card-texts';

/** A debit card, drawn. It is grey while the bank holds it blocked. A button put inside stands at the top right. */
@Component({
  selector: 'card-face',
  template: `
    <svg class="chip" viewBox="0 0 96 74" aria-hidden="true">
      <rect width="96" height="74" rx="14" />
      <path d="M32 0v74M64 0v74M0 25h32m32 0h32M0 49h32m32 0h32" />
    </svg>
    <p class="account">
      <small>Account Number</small><b>{{ card().ACCOUNT_NUMBER }}</b>
    </p>
    <div class="corner"><ng-content /></div>
    <p class="masked">
      <small>Card Number</small><b>{{ MaskedCardNumber() }}</b>
    </p>
    <svg class="curve" viewBox="0 276 750 56" aria-hidden="true"><path d="M0 326Q470 350 750 276v60H0z" /></svg>
    <p class="holder">
      <small>Card Holder Name</small><b>{{ card().ACCOUNT_NAME }}</b>
    </p>
  `,
  styleUrl: './card-face.component.scss',
  host: { '[class.grey]': 'card().DEBIT_CARD_FLAG !== "Y"' },
})
export class CardFaceComponent {
  readonly card = input.required<CardAccountRecord>();
  protected readonly MaskedCardNumber = computed(() => `XXXX XXXX XXXX ${lastFour(this.card().CARD_NO)}`);
}
