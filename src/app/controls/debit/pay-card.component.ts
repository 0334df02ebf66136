import { Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { chevronDown } from 'ionicons/icons';
import type { TranAccountRow } from '#contract';
import { AmountPipe } from '../../core/format/money';
import { TpinFieldComponent } from '../field/tpin-field.component';

/** The transaction PIN and the account that pays. With several accounts an arrow asks the page for another one. */
@Component({
  selector: 'pay-card',
  imports: [AmountPipe, IonIcon, TpinFieldComponent, TranslatePipe],
  template: `
    <tpin-field [problem]="problem()" [(tpin)]="tpin" />
    <ng-content />
    @if (account(); as account) {
      <div class="account">
        @if (accounts().length > 1) {
          <button type="button" [attr.aria-label]="'Select Account' | translate" (click)="pick.emit()">
            <ion-icon [icon]="arrow" aria-hidden="true" />
          </button>
        }
        <b>
          @if (picture(); as picture) {
            <img [src]="picture" alt="" />
          }
          {{ account.ACCOUNT_NAME }}
        </b>
        @if (account.ACCOUNT_NUMBER) {
          <small>{{ numberLabel() }}: {{ account.ACCOUNT_NUMBER }}</small>
        }
        @if (account.GL_NAME) {
          <small
            >{{ productLabel() }}: <span [class.capitals]="productInCapitals()">{{ account.GL_NAME }}</span></small
          >
        }
        @if (account.AC_BALANCE | amount; as balance) {
          <dl class="values">
            <div>
              <dt>{{ balanceLabel() ?? ('Available Balance' | translate) }}:</dt>
              <dd>{{ balance }}</dd>
            </div>
          </dl>
        }
      </div>
    }
  `,
  styles: `
    @use '../../../theme/signs';

    .capitals {
      text-transform: uppercase;
    }
    .account {
      padding: 12px 14px;
      border-radius: 6px;
      background: var(--ground);
      overflow-wrap: anywhere;
    }
    button {
      @include signs.button;
      float: inline-end;
      margin: -12px -14px 0 0;
      font-size: 22px;
    }
    b {
      display: flex;
      align-items: center;
      gap: 8px;
      font-weight: 550;
    }
    img {
      flex: none;
      width: 24px;
    }
    small {
      display: block;
    }
    dl {
      clear: both;
      margin-top: 6px;
    }
  `,
  host: { class: 'card' },
})
export class PayCardComponent {
  readonly tpin = model('');
  readonly problem = input<string>();
  readonly account = input<TranAccountRow>();
  readonly accounts = input<readonly TranAccountRow[]>([]);
  /** Stands before the account's name. */
  readonly picture = input<string>();
  /** The labels are shown as they are given. */
  readonly numberLabel = input('A/C Number');
  readonly productLabel = input('Gl Code');
  readonly balanceLabel = input<string>();
  readonly productInCapitals = input(false);

  readonly pick = output();

  protected readonly arrow = chevronDown;
}
