import { booleanAttribute, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { OneLineDirective } from '../one-line/one-line.directive';

const SIGNS = {
  search: 'M10.5 17a6.5 6.5 0 1 0 0-13 6.5 6.5 0 0 0 0 13Zm4.7-1.8L21 21',
  arrow: 'm4 8 8 8 8-8',
  calendar: 'M4 6.5h16V20H4V6.5ZM4 11h16M8 4v4m8-4v4M8 15h.1m3.9 0h.1m3.9 0h.1',
};

let last = 0;

/** A field that opens a picker or a calendar: looks like the others, is a button. Listen to its `click`. */
@Component({
  selector: 'field-button',
  imports: [OneLineDirective, TranslatePipe],
  templateUrl: './field-button.component.html',
  styleUrl: './field-button.component.scss',
  host: { '[class.disabled]': 'disabled()' },
})
export class FieldButtonComponent {
  /** Label and placeholder in English: they are translated here. */
  readonly label = input<string>();
  /** Label and placeholder stay English in every language. */
  readonly asWritten = input(false, { transform: booleanAttribute });
  readonly placeholder = input<string>('');
  readonly value = input<string | number | null>();
  readonly sign = input<keyof typeof SIGNS>('search');
  readonly problem = input<string | null>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });

  /** An account number torn in two would read as another. */
  protected readonly isNumber = computed(() => /^\d+$/.test(String(this.value() ?? '')));
  protected readonly signs = SIGNS;
  protected readonly id = `field-button-${++last}`;
}
