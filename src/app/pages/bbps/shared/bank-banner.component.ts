import { Component, input } from '@angular/core';

/** A bank's logo in a slim row from edge to edge, at the top of a page unless it has the class "below". */
@Component({
  selector: 'bank-banner',
  template: `
    @if (logo()) {
      <img [src]="logo()" alt="" />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      height: 48px;
      margin: -16px -16px -4px;
      padding-inline: 16px;
      box-sizing: border-box;
      border-bottom: 1px solid var(--rule);
      background: var(--surface);
    }
    :host(.below) {
      margin-top: 0;
    }
    :host(:empty) {
      display: none;
    }
    img {
      height: 24px;
      object-fit: contain;
    }
  `,
})
export class BankBannerComponent {
  readonly logo = input<string | null>();
}
