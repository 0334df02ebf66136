import { booleanAttribute, Component, input } from '@angular/core';

/** How it ended: a tick or a cross in a ring that draws itself once. Its words stand beside it. */
@Component({
  selector: 'status-mark',
  template: `
    <svg viewBox="0 0 88 88" aria-hidden="true">
      <circle cx="44" cy="44" r="41" pathLength="1" />
      <path pathLength="1" [attr.d]="ok() ? 'm27 46 11.5 12L62 32.5' : 'm30 30 28 28m0-28-28 28'" />
    </svg>
  `,
  styleUrl: './status-mark.component.scss',
  host: { '[class.failed]': '!ok()', '[class.small]': 'small()' },
})
export class StatusMarkComponent {
  readonly ok = input(true);
  /** For rows: 24 px and without the drawing. */
  readonly small = input(false, { transform: booleanAttribute });
}
