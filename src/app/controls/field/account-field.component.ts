import { TitleCasePipe } from '@angular/common';
import { booleanAttribute, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord } from '#contract';
import { AmountPipe } from '../../core/format/money';
import { textOf } from '../../core/format/texts';
import { FieldButtonComponent } from './field-button.component';

export type ShownAccount = Pick<AccountRecord, 'ACCOUNT_NUMBER' | 'ACCOUNT_NAME' | 'GL_NAME' | 'AVAIL_BAL'>;

/** The field for one of the customer's accounts, with its holder and balance below it. */
@Component({
  selector: 'account-field',
  imports: [AmountPipe, FieldButtonComponent, TitleCasePipe, TranslatePipe],
  template: `
    <field-button
      [label]="label()"
      [placeholder]="placeholder()"
      [required]="required()"
      [value]="account()?.ACCOUNT_NUMBER"
      [problem]="problem()"
      (click)="pick.emit()"
    />
    @if (account(); as account) {
      <dl class="detail lines">
        <dt>{{ 'Name' | translate }}:</dt>
        <dd>{{ textOf(account.ACCOUNT_NAME) | titlecase }}</dd>
        @if (withProduct()) {
          <dt>{{ 'GL Name' | translate }}:</dt>
          <dd>{{ textOf(account.GL_NAME) | titlecase }}</dd>
        }
        @if (mmid()) {
          <dt>MMID:</dt>
          <dd>{{ mmid() }}</dd>
        }
        <dt>{{ 'Balance' | translate }}:</dt>
        <dd>{{ account.AVAIL_BAL | amount }}</dd>
      </dl>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class AccountFieldComponent {
  readonly account = input.required<ShownAccount | undefined>();
  /** In English, like the placeholder: they are translated here. */
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly problem = input<string>();
  readonly required = input(false, { transform: booleanAttribute });
  /** Also names the kind of account. */
  readonly withProduct = input(false, { transform: booleanAttribute });
  readonly mmid = input<string>();
  /** The customer wants to choose. */
  readonly pick = output();

  protected readonly textOf = textOf;
}
