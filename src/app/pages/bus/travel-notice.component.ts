import { Component, input } from '@angular/core';

/** A small picture and a sentence in the middle of the dimmed page, above the buttons that the page puts in. */
@Component({
  selector: 'travel-notice',
  template: `
    <section class="message-box" role="alertdialog" aria-modal="true" [attr.aria-label]="text()">
      <img [src]="'assets/travel-app/imgs/' + picture()" alt="" width="50" height="50" />
      <p class="strong centered">{{ text() }}</p>
      <div class="buttons"><ng-content /></div>
    </section>
  `,
  styles: `
    img {
      margin: 20px auto 0;
    }
  `,
  host: { class: 'overlay-layer' },
})
export class TravelNoticeComponent {
  readonly picture = input.required<string>();
  readonly text = input.required<string>();
}
