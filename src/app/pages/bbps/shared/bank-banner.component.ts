import { Component, input } from '@angular/core';

/** A bank's logo on a white band. */
@Component({
  selector: 'bank-banner',
  template: `
    @if (logo()) {
      <img [src]="logo()" alt="" />
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 16px;
      border: 1px solid var(--rule);
      border-radius: 10px;
      background: var(--surface);
    }
    img {
      display: block;
      width: 100%;
      height: 48px;
      object-fit: contain;
    }
  `,
})
export class BankBannerComponent {
  readonly logo = input<string | null>();
}
