import { booleanAttribute, Component, computed, input } from '@angular/core';

const SIGNS = { ok: 'm27 46 11.5 12L62 32.5', failed: 'm30 30 28 28m0-28-28 28', waiting: 'M44 24v22l14 9' };

/** How it ended: a tick, a cross or a clock's hands in a ring that draws itself once. Its words stand beside it. */
@Component({
  selector: 'status-mark',
  template: `
    <svg viewBox="0 0 88 88" aria-hidden="true">
      <circle cx="44" cy="44" r="41" pathLength="1" />
      <path pathLength="1" [attr.d]="sign()" />
    </svg>
  `,
  styleUrl: './status-mark.component.scss',
  host: { '[class.failed]': '!ok() && !waiting()', '[class.waiting]': 'waiting()', '[class.small]': 'small()' },
})
export class StatusMarkComponent {
  readonly ok = input(true);
  /** Still under way, or not known. Holds over `ok`. */
  readonly waiting = input(false, { transform: booleanAttribute });
  /** For rows: 24 px and without the drawing. */
  readonly small = input(false, { transform: booleanAttribute });

  protected readonly sign = computed(() => (this.waiting() ? SIGNS.waiting : this.ok() ? SIGNS.ok : SIGNS.failed));
}
