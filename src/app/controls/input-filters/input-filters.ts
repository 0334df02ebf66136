import { Directive, input } from '@angular/core';

const PATTERNS = { text: /^/, digits: /^[0-9]*$/, alphanumeric: /^[A-Za-z0-9]*$/, decimal: /^\d*\.?\d{0,2}$/ };
export type FilterKind = keyof typeof PATTERNS;

/** Changes a field's text as if it had been typed, so that the page's value follows. */
export function retype(field: HTMLInputElement, text: string): void {
  if (field.value === text) return;
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/**
 * Holds a field to one kind of text and to its maximum length. A wrong character empties the whole field, a text
 * that is too long is cut. What the page has put into the field is judged only once the customer changes it.
 */
@Directive({
  host: {
    '(input)': 'noteTyped($event)',
    '(keyup)': 'keyReleased($event)',
    '(focusin)': 'focusoutmethod($event)',
    '(focusout)': 'focusoutmethod($event)',
  },
})
abstract class InputFilter {
  protected abstract readonly pattern: RegExp;
  /** The field's text after the customer's last change. */
  private typed?: string;

  protected noteTyped({ target }: Event): void {
    if (target instanceof HTMLInputElement) this.typed = target.value;
  }

  protected keyReleased({ target }: Event): void {
    if (!this.holdsTyped(target)) return;
    const cut = withinLength(target);
    // A text that had to be cut is judged at the next key, or when the focus leaves.
    retype(target, cut !== target.value || this.pattern.test(cut) ? cut : '');
  }

  protected focusoutmethod({ target }: Event): void {
    if (!this.holdsTyped(target)) return;
    retype(target, this.pattern.test(target.value) ? withinLength(target) : '');
  }

  private holdsTyped(target: EventTarget | null): target is HTMLInputElement {
    return target instanceof HTMLInputElement && target.value === this.typed;
  }
}

/** The text as far as the field's `maxlength` allows, which browsers don't enforce in number fields. */
function withinLength({ value, maxLength }: HTMLInputElement): string {
  return maxLength < 0 ? value : value.slice(0, maxLength);
}

/** Milliseconds of rest after which a key begins a new entry. */
const PAUSE = 1000;

/**
 * What is left of a number would be another number: "500.50" without its beginning is 50. So a wrong character also
 * takes with it what follows until the customer pauses. Commas and blanks between the digits are passed over.
 */
@Directive()
abstract class NumberFilter extends InputFilter {
  /** When a key last belonged to an entry with a wrong character. */
  private spoiltAt = -Infinity;

  protected override noteTyped(event: Event): void {
    const { target, timeStamp } = event;
    if (!(target instanceof HTMLInputElement)) return;
    if (target.value && timeStamp - this.spoiltAt < PAUSE) {
      this.spoiltAt = timeStamp;
      return retype(target, '');
    }
    // A pasted text may have been cut to the field's length, commas included.
    if (!(event instanceof InputEvent && event.inputType === 'insertFromPaste')) withoutGaps(target);
    super.noteTyped(event);
  }

  protected override keyReleased(event: Event): void {
    const isFilled = event.target instanceof HTMLInputElement && !!event.target.value;
    super.keyReleased(event);
    if (isFilled && !(event.target as HTMLInputElement).value) this.spoiltAt = event.timeStamp;
  }

  protected override focusoutmethod(event: Event): void {
    this.spoiltAt = -Infinity;
    super.focusoutmethod(event);
  }
}

/** Takes commas and blanks out of a number, and leaves the cursor between the same digits. */
function withoutGaps(field: HTMLInputElement): void {
  const close = (text: string) => text.replace(/[,\s]/g, '');
  const before = close(field.value.slice(0, field.selectionStart ?? undefined));
  const number = close(field.value);
  if (number === field.value) return;
  retype(field, number);
  field.setSelectionRange(before.length, before.length);
}

/** Digits: mobile and account numbers, PINs. */
@Directive({ selector: '[number-control]' })
export class NumberControlDirective extends NumberFilter {
  protected readonly pattern = PATTERNS.digits;
}

/** Letters and digits: IFSC, PAN, GSTIN. */
@Directive({ selector: '[Alphanumeric-control]' })
export class AlphanumericControlDirective extends InputFilter {
  protected readonly pattern = PATTERNS.alphanumeric;
}

/** Letters, digits, blanks and "?": remarks. */
@Directive({ selector: '[AlphanumericSpace-control]' })
export class AlphanumericSpaceControlDirective extends InputFilter {
  protected readonly pattern = /^[A-Za-z0-9? ]*$/;
}

/** Letters and blanks: names. */
@Directive({ selector: '[Alphabatic-control]' })
export class AlphabaticControlDirective extends InputFilter {
  protected readonly pattern = /^[A-Za-z ]*$/;
}

/** Amounts, with at most two decimals. */
@Directive({ selector: '[numberKeyboard-control]' })
export class NumberKeyboardControlDirective extends NumberFilter {
  protected readonly pattern = PATTERNS.decimal;
}

/** For a field whose kind comes with a reply: `[filterAs]="box.kind"`. Plain text is left as it is typed. */
@Directive({ selector: '[filterAs]' })
export class FilterAsDirective extends InputFilter {
  readonly filterAs = input.required<FilterKind>();

  protected get pattern(): RegExp {
    return PATTERNS[this.filterAs()];
  }

  protected override noteTyped(event: Event): void {
    if (this.filterAs() !== 'text') super.noteTyped(event);
  }
}

/** Capitals, whatever is typed. */
@Directive({ selector: '[UpperCase]', host: { '(keyup)': 'onKeyUp($event)' } })
export class UpperCaseDirective {
  protected onKeyUp({ target }: Event): void {
    if (!(target instanceof HTMLInputElement)) return;
    const at = target.selectionStart;
    const capitals = target.value.toUpperCase();
    if (capitals === target.value) return;
    retype(target, capitals);
    target.setSelectionRange(at, at); // the cursor stays where it was
  }
}
