import { Component } from '@angular/core';

/** The arrow at the top of a page, on a button with a spoken name: `<button back-arrow aria-label="Cancel">`. */
@Component({
  selector: 'button[back-arrow]',
  template: '<svg viewBox="0 0 24 24" aria-hidden="true"><path d="M20 12H4.5m7 7-7-7 7-7" /></svg>',
  styleUrl: './back-arrow.component.scss',
  host: { type: 'button' },
})
export class BackArrowComponent {}
