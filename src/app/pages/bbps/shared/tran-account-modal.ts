import { Component, Directive, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { businessOutline } from 'ionicons/icons';
import type { TranAccountRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { BankBannerComponent } from './bank-banner.component';
import { PickerPage } from './picker-page';

/** The screen of the debit-account pickers. */
@Component({
  selector: 'tran-account-list',
  imports: [BankBannerComponent, IonIcon, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Select Bank">
      @if (logo()) {
        <bank-banner [logo]="logo()" />
      }
      <div class="rows">
        @for (account of accounts(); track $index) {
          <button type="button" (click)="chosen.emit(account)">
            <ion-icon [icon]="icon" aria-hidden="true" />
            <span>
              <b>{{ 'GL Code' | translate }} : {{ account.GL_NAME }}</b>
              <small>{{ 'A/C Name' | translate }}: {{ account.ACCOUNT_NAME }}</small>
              <small>{{ numberLabel() | translate }}: {{ account.ACCOUNT_NUMBER }}</small>
            </span>
          </button>
        }
      </div>
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .rows > button {
      display: flex;
      align-items: center;
      gap: 16px;
      overflow-wrap: anywhere;
    }
    ion-icon {
      flex: none;
      font-size: 24px;
      color: var(--accent);
    }
  `,
})
export class TranAccountListComponent {
  readonly accounts = input<readonly TranAccountRow[]>();
  readonly logo = input<string | null>();
  readonly numberLabel = input('A/C Number');
  readonly chosen = output<TranAccountRow>();

  protected readonly icon = businessOutline;
}

/** Lets the customer choose the account that pays. */
@Directive()
export abstract class TranAccountModal extends PickerPage<TranAccountRow> {
  readonly Accountlist = input<readonly TranAccountRow[]>();
  readonly Banklogo = input<string | null>();
}
