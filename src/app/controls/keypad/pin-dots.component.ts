import { Component, computed, inject, input } from '@angular/core';
import { Language } from '../../core/format/language';

/** How many of the six digits have been typed, never which ones, unless the page says so with `shown`. */
@Component({
  selector: 'pin-dots',
  template: `
    @for (digit of places(); track $index) {
      @if (shown() && digit) {
        <b>{{ digit }}</b>
      } @else {
        <i [class.filled]="digit"></i>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 16px;
      height: 28px;
    }
    i,
    b {
      width: 16px;
      text-align: center;
    }
    b {
      font-size: 22px;
    }
    i {
      height: 16px;
      box-sizing: border-box;
      border: 2px solid var(--ink);
      border-radius: 50%;
      transition: background-color 150ms ease-out;
    }
    .filled {
      border-color: #000;
      background: #000;
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'spoken()' },
})
export class PinDotsComponent {
  readonly pin = input('');
  /** The eye key: the digits stand in the dots' place. */
  readonly shown = input(false);

  protected readonly places = computed(() => Array.from({ length: 6 }, (_, place) => this.pin().charAt(place)));
  private readonly language = inject(Language);
  protected readonly spoken = computed(() =>
    this.language.text('{{count}} of 6 digits entered', { count: this.pin().length }),
  );
}
