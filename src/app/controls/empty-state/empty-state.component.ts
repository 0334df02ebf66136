import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Nothing to show, or nothing to go on with: a picture, a sentence, and what the page puts below, such as a button. */
@Component({
  selector: 'empty-state',
  imports: [TranslatePipe],
  template: `
    @if (picture()) {
      <img [src]="picture()" [alt]="spoken() | translate" />
    }
    <h2>{{ text() | translate }}</h2>
    <ng-content />
  `,
  styles: `
    :host {
      flex: 1;
      display: grid;
      align-content: center;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      padding-block: 16px;
      text-align: center;
    }
    img {
      width: 220px;
      max-width: 60%;
      aspect-ratio: auto 4 / 3; /* keeps its place until it has loaded, or it would push the text below the edge */
      justify-self: center;
    }
    h2:empty {
      display: none;
    }
  `,
})
export class EmptyStateComponent {
  readonly picture = input('assets/parnik/norecord.svg');
  /** What a picture says that stands without a text, in English. */
  readonly spoken = input('');
  /** In English: it is translated here. */
  readonly text = input<string | null | undefined>('');
}
