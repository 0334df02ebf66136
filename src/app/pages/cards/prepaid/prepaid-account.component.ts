import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { PrepaidCardAccountRow } from '#contract';
import { AmountPipe } from '../../../core/format/money';
import { AccountChoiceComponent } from '../account-choice.component';
import { lastFour } from '../card-texts';
import type { PrepaidCards } from './prepaid-cards';

/** The choice of an account with a prepaid card, and what the bank says about it. */
@Component({
  selector: 'prepaid-account',
  imports: [AccountChoiceComponent, AmountPipe, TranslatePipe],
  template: `
    @let account = cards().acdbt();
    <account-choice
      [title]="'Please Select Transfer From Account.~' | translate"
      [rows]="cards().Items()"
      [read]="cards().listAccounts"
      [value]="account"
      [problem]="problem()"
      (chosen)="FromAccountchange($event)"
    />
    <dl class="detail lines">
      <dt>{{ 'Branch Name' | translate }}:</dt>
      <dd>{{ account?.BRANCHNAME }}</dd>
      <dt>{{ 'Account Holder' | translate }}:</dt>
      <dd>{{ account?.ACCOUNT_NAME }}</dd>
      <dt>{{ 'Balance' | translate }}:</dt>
      <dd>{{ account?.AVAIL_BAL | amount }}</dd>
      <dt>{{ 'Card Number' | translate }}:</dt>
      <dd>XXXXXXXXXXXX {{ lastFour(account?.CARD_NUMBER) }}</dd>
    </dl>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PrepaidAccountComponent {
  readonly cards = input.required<PrepaidCards>();
  readonly problem = input<string>();
  readonly chosen = output();

  protected readonly lastFour = lastFour;

  protected FromAccountchange(row: PrepaidCardAccountRow): void {
    this.cards().chosen.set(row);
    this.chosen.emit();
  }
}
