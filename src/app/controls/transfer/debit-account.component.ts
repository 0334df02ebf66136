import { TitleCasePipe } from '@angular/common';
import { booleanAttribute, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountPipe } from '../../core/money';
import { FieldButtonComponent } from '../field/field-button.component';
import { TransferEntry } from './transfer-entry';

/** The field for the account to debit, with what it holds. */
@Component({
  selector: 'debit-account',
  imports: [AmountPipe, FieldButtonComponent, TitleCasePipe, TranslatePipe],
  template: `
    <field-button
      [label]="label()"
      [required]="required()"
      [value]="entry().account()?.ACCOUNT_NUMBER"
      [problem]="entry().checks.of('account')"
      (click)="entry().fromAccountDetail()"
    />
    @if (entry().account(); as account) {
      <div class="detail">
        <b>{{ account.ACCOUNT_NAME | titlecase }}</b>
        <p>{{ account.GL_NAME | titlecase }}</p>
        <dl class="values">
          <div>
            <dt>{{ 'Balance' | translate }}</dt>
            <dd>{{ account.AVAIL_BAL | amount }}</dd>
          </div>
        </dl>
      </div>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class DebitAccountComponent {
  readonly entry = input.required<TransferEntry>();
  readonly label = input.required<string>();
  readonly required = input(false, { transform: booleanAttribute });
}
