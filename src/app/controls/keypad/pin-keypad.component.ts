import { Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8'];

/**
 * The keys on which PINs are typed. Four to a row they end with "Clear", 9, 0 and one more: accept or the eye.
 * Three to a row they end with 0 and the key that takes the last digit back.
 */
@Component({
  selector: 'pin-keypad',
  imports: [TranslatePipe],
  templateUrl: './pin-keypad.component.html',
  styleUrl: './pin-keypad.component.scss',
  host: { '[class.three]': 'columns() === 3' },
})
export class PinKeypadComponent {
  readonly columns = input<3 | 4>(4);
  /** What the last key of four-key rows does. */
  readonly last = input<'accept' | 'eye'>('accept');
  /** Whether the eye stands open: the digits are being shown. */
  readonly shown = input(false);

  readonly digit = output<string>();
  readonly clear = output();
  readonly erase = output();
  readonly accept = output();
  readonly eye = output();

  protected readonly digits = computed(() => (this.columns() === 3 ? [...DIGITS, '9'] : DIGITS));
}
