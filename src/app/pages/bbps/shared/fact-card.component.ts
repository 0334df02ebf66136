import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { mailOutline } from 'ionicons/icons';

/** A label in English, its value, and the class that sets the value off. */
export type Fact = readonly [label: string, value: unknown, look?: 'strong' | 'credit' | 'debit'];

/** A complaint or a payment in a list, with the one thing that can be done about it. */
@Component({
  selector: 'fact-card',
  imports: [IonIcon, TranslatePipe],
  template: `
    @if (facts().length) {
      <dl class="lines">
        @for (fact of facts(); track $index) {
          <dt>{{ fact[0] | translate }}&nbsp;{{ separator() }}</dt>
          <dd [class]="fact[2]">{{ fact[1] }}</dd>
        }
      </dl>
    }
    @if (link(); as link) {
      <div class="actions">
        <button type="button" (click)="followed.emit()">
          <ion-icon [icon]="mail" aria-hidden="true" />{{ link | translate }}
        </button>
      </div>
    }
  `,
  styles: `
    .lines dd[class] {
      font-weight: 650;
      text-align: start;
      white-space: normal;
    }
    .actions:first-child {
      margin-top: -16px;
      border: 0;
      border-radius: 9px;
    }
    ion-icon {
      margin-inline-end: 8px;
      font-size: 22px;
      vertical-align: -5px;
    }
  `,
  host: { class: 'card' },
})
export class FactCardComponent {
  readonly facts = input<readonly Fact[]>([]);
  readonly separator = input('-');
  /** In English: it is translated here. */
  readonly link = input<string>();
  readonly followed = output();

  protected readonly mail = mailOutline;
}
