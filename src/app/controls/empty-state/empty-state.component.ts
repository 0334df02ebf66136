import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Nothing to show, or nothing to go on with: a picture, a sentence, and a button if the page puts one in. */
@Component({
  selector: 'empty-state',
  imports: [TranslatePipe],
  template: `
    <img [src]="picture()" alt="" />
    <h2>{{ text() | translate }}</h2>
    <ng-content />
  `,
  styles: `
    :host {
      flex: 1;
      display: grid;
      align-content: center;
      justify-items: center;
      gap: 16px;
      padding-block: 16px;
      text-align: center;
    }
    img {
      width: 220px;
      max-width: 60%;
    }
  `,
})
export class EmptyStateComponent {
  readonly picture = input('assets/parnik/norecord.svg');
  /** In English: it is translated here. */
  readonly text = input<string | null | undefined>('');
}
