import { Component, computed, ElementRef, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Stacks } from '../../core/navigation/navigation';
import { OneLineDirective } from '../one-line/one-line.directive';

const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8'];

/**
 * The keys on which PINs are typed. Four to a row they end with "Clear", 9, 0 and one more: accept or the eye.
 * Three to a row they end with 0 and the key that takes the last digit back. A keyboard's keys do the same.
 */
@Component({
  selector: 'pin-keypad',
  imports: [OneLineDirective, TranslatePipe],
  templateUrl: './pin-keypad.component.html',
  styleUrl: './pin-keypad.component.scss',
  host: {
    'data-fast-taps': '',
    '[class.three]': 'columns() === 3',
    '(pointerdown)': 'press($event)',
    '(pointerup)': 'release()',
    '(pointercancel)': 'held = undefined',
    '(document:keydown)': 'type($event)',
  },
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

  private readonly stacks = inject(Stacks);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private fingers: 'one' | 'more' = 'one';
  protected held?: HTMLElement | null;

  /**
   * Two thumbs overlap: the next key is down before the last one is up. The browser then makes no clicks at all, and
   * digits would be lost, so here a key counts as soon as another finger comes or goes.
   */
  protected press({ isPrimary, target }: PointerEvent): void {
    this.fingers = isPrimary ? 'one' : 'more';
    this.release();
    this.held = (target as Element).closest('button');
  }

  protected release(): void {
    if (this.fingers === 'more') this.held?.click();
    this.held = undefined;
  }

  protected type(event: KeyboardEvent): void {
    if (event.repeat || event.ctrlKey || event.altKey || event.metaKey || !this.isMeant(event.target as Element))
      return;
    if (/^\d$/.test(event.key)) this.digit.emit(event.key);
    else if (event.key === 'Backspace') (this.columns() === 3 ? this.erase : this.clear).emit();
    else if (event.key === 'Enter' && !(event.target as Element).closest('button')) this.accept.emit();
  }

  /** Not while something lies over the page, or a field on it is being filled. */
  private isMeant(target: Element): boolean {
    const page = this.stacks.top?.page;
    if (!page?.contains(this.element) || target.matches('input:not([type=checkbox]), textarea')) return false;
    return target === document.body || page.contains(target);
  }
}
