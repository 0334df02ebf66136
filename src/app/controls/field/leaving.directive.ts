import { Directive, ElementRef, inject, output } from '@angular/core';
import { Stacks } from '../../core/navigation/navigation';

export interface Leaving {
  /**
   * He has moved on in the form: only then may a message, question or submit follow. False when he has left for a
   * picker or a button, which says by itself what he wants; Submit must therefore make the field's check too.
   */
  goingOn: boolean;
}

const BACK = '[back-arrow], .close-sign';
const CONTROLS = 'button, a, ion-button, field-button, ion-select, ion-segment, ion-radio, ion-checkbox, digit-boxes';

/**
 * For a field that is checked, looked up or submitted when it is left: `(fieldChange)="$event.goingOn && submit()"`.
 * A field also loses the focus when the customer goes back or to another application; then nothing is emitted.
 * Sums and formatting, which harm nobody, stay on Ionic's own events.
 */
@Directive({
  selector: '[fieldBlur], [fieldChange]',
  host: {
    '(ionInput)': 'typed()',
    '(ionFocus)': 'cause = undefined',
    '(keydown)': 'keyPressed($event)',
    '(mousedown)': 'keepFocus($event)',
    '(document:mousedown)': 'cause = $event.target',
    '(document:ionBackButton)': 'cause = "back key"',
    '(ionBlur)': 'blurred($any($event).detail?.relatedTarget)',
  },
})
export class LeavingDirective {
  /** The field was left, changed or not. */
  readonly fieldBlur = output<Leaving>();
  /** The field was changed, and then left or confirmed with Enter. */
  readonly fieldChange = output<Leaving>();

  private readonly stacks = inject(Stacks);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  /** What was last tapped or pressed. */
  protected cause?: EventTarget | 'next key' | 'back key' | null;
  private changed = false;
  private unchecked = false;

  /** For Submit: emits a change from which the customer has not gone on yet. */
  catchUp(): void {
    if (this.unchecked) this.emitChange(true);
  }

  protected typed(): void {
    this.changed = this.unchecked = true;
    this.cause = undefined;
  }

  protected keyPressed({ key, shiftKey }: KeyboardEvent): void {
    this.cause = key === 'Enter' || (key === 'Tab' && !shiftKey) ? 'next key' : undefined;
    if (key === 'Enter' && this.changed) this.emitChange(true);
  }

  /** A tap on the field's own label or edge would take the focus away for a moment, and count as going on. */
  protected keepFocus(tap: MouseEvent): void {
    if (!(tap.target as Element).closest(`input, textarea, ${CONTROLS}`)) tap.preventDefault();
  }

  /** A screen reader moves the focus without a tap, so without one the element that takes the focus tells. */
  protected blurred(focused?: Element | null): void {
    const cause = this.cause ?? focused;
    const target = cause instanceof Element ? cause : undefined;
    if (cause === 'back key' || target?.closest(BACK)) return;
    if (!this.stacks.isActive(this.element) || !document.hasFocus()) return;
    const goingOn = !target?.closest(CONTROLS) && !document.querySelector('ion-alert');
    if (this.changed) this.emitChange(goingOn);
    this.fieldBlur.emit({ goingOn });
  }

  private emitChange(goingOn: boolean): void {
    this.changed = false;
    this.unchecked = !goingOn;
    this.fieldChange.emit({ goingOn });
  }
}
