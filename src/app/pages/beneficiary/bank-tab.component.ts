import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Where a saved payee has his account. It looks like the chosen one of two tabs, but there is nothing to choose. */
@Component({
  selector: 'bank-tab',
  imports: [TranslatePipe],
  template: `{{ (own() ? 'Our Bank' : 'Other Bank') | translate }}`,
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: 52px;
      border-bottom: 3px solid var(--accent);
      background: var(--surface);
      color: var(--accent-text);
      font-weight: 550;
    }
  `,
})
export class BankTabComponent {
  readonly own = input.required<boolean>();
}
