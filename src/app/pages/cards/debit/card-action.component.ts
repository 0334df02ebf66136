import { booleanAttribute, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { OneLineDirective } from '../../../controls/one-line/one-line.directive';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { CardActionPage } from './card-action-page';

/** The screen of every action on a card: which card it is, what the page adds, and the button. */
@Component({
  selector: 'card-action',
  imports: [IonButton, OneLineDirective, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame [heading]="page().row.heading">
      <div class="strip">
        <dl class="lines">
          <dt>{{ 'Account No' | translate }}. :</dt>
          <dd>
            <b>{{ page().itemData().ACCOUNT_NUMBER }}</b>
          </dd>
          @if (page().CustItems(); as details) {
            <dt>{{ 'Embossed Name' | translate }}&nbsp;:-</dt>
            <dd>{{ details.EMBOSSING_NAME }}</dd>
            <dt>{{ 'Card Number' | translate }}&nbsp;:-</dt>
            <dd [oneLine]="details.CARD_NUMBER">{{ details.CARD_NUMBER }}</dd>
            @if (details.MOBILE_NUMBER) {
              <dt>{{ 'Mobile Number' | translate }}&nbsp;:-</dt>
              <dd>{{ details.MOBILE_NUMBER }}</dd>
            }
          }
        </dl>
      </div>
      <ng-content />
      @if (buttonAtOnce() || page().CustItems()) {
        <ion-button pageFooter (click)="act.emit()">{{ page().row.button | translate }}</ion-button>
      }
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .strip {
      margin: -16px -16px 0;
    }
    dd {
      font-size: calc(17px * var(--fit, 1)); // the last four figures stay together
    }
    // On a small phone the label breaks, not the card number.
    @container (25ch <= width < 320px) {
      .lines {
        grid-template-columns: fit-content(38%) 1fr;
      }
    }
  `,
})
export class CardActionComponent {
  readonly page = input.required<CardActionPage>();
  /** The button does not wait for the details. */
  readonly buttonAtOnce = input(false, { transform: booleanAttribute });
  readonly act = output();
}
