import { Directive, ElementRef, inject, input } from '@angular/core';
import { type Edit, TypedSigns } from './typed-signs';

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

/**
 * For numbers and codes. What would be left of one after a wrong character is another one, and money would go to it:
 * "1,500" without its beginning is 500. So signs that stand between figures on paper are passed over as they are typed,
 * and so are a third decimal and all that follows a point which the number can't take.
 */
@Directive({ host: { '(beforeinput)': 'noteBefore($event)' } })
abstract class NumberFilter extends InputFilter {
  private before = { text: '', selected: 0 };
  private readonly signs = new TypedSigns();
  /** Where decimals were begun that the number can't take. What is typed there is passed over, too. */
  private end = Infinity;
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;

  constructor() {
    super();
    // While the event is still on its way down, so that neither the field nor the page hears of it.
    this.element.addEventListener('input', (event) => this.passOver(event), { capture: true });
  }

  protected noteBefore({ target }: Event): void {
    if (!(target instanceof HTMLInputElement)) return;
    const { value: text, selectionStart, selectionEnd } = target;
    this.before = { text, selected: (selectionEnd ?? 0) - (selectionStart ?? 0) };
  }

  protected override focusoutmethod(event: Event): void {
    const { target } = event;
    if (target instanceof HTMLInputElement && this.signs.meanPaise(target.value)) retype(target, '');
    this.signs.clear();
    this.end = Infinity;
    super.focusoutmethod(event);
  }

  private passOver(event: Event): void {
    const { target } = event;
    const { text, selected } = this.before;
    if (!(target instanceof HTMLInputElement) || target.value === text) return;
    const grown = target.value.length - text.length;
    const inserted = selected ? grown + selected : Math.max(grown, 0);
    const at = (target.selectionStart ?? target.value.length) - inserted;
    const edit = { at, removed: inserted - grown, inserted };
    if (!this.isSuperfluous(target, edit)) return this.follow(edit);
    event.stopPropagation();
    target.value = text;
    target.setSelectionRange(at, at);
  }

  private follow(edit: Edit): void {
    const { at, removed, inserted } = edit;
    this.signs.follow(edit, this.before.text.length);
    // The figure beside a point takes it along. With an old amount behind it gone, there is room for decimals.
    const isPointGone = (at <= this.end && at + removed >= this.end) || this.pattern === PATTERNS.decimal;
    if (removed && isPointGone) this.end = Infinity;
    else if (at < this.end) this.end += inserted - removed;
  }

  /** Of signs only a single one: a pasted text may have been cut to the field's length, signs included. */
  private isSuperfluous({ value: text, maxLength }: HTMLInputElement, { at, removed, inserted }: Edit): boolean {
    if (removed || !inserted) return false;
    if (at === this.end) return true;
    if (inserted > 1 || this.pattern.test(text)) return false;
    const typed = text.charAt(at);
    if (/\d/.test(typed)) return this.pattern === PATTERNS.decimal;
    if (!/[\s,./-]/.test(typed)) return false;
    this.noteSign(typed, at, maxLength);
    return true;
  }

  /** Numbers of accounts and consumers are longer than any count of months or cheques, and go on after every sign. */
  private noteSign(sign: string, at: number, maxLength: number): void {
    const isAmount = this.element.matches('amount-field, [numberKeyboard-control]');
    const isCount = maxLength > 0 && maxLength <= 4 && sign.trim();
    const isSecondPoint = this.before.text.charAt(at - 1) === '.'; // the key was hit twice
    if (isSecondPoint) return;
    if (at && (isCount || (isAmount && sign === '.'))) this.end = at;
    if (isAmount) this.signs.add(at);
  }
}

/** Digits: mobile and account numbers, PINs. */
@Directive({ selector: '[number-control]' })
export class NumberControlDirective extends NumberFilter {
  protected readonly pattern = PATTERNS.digits;
}

/** Letters and digits: IFSC, PAN, GSTIN. */
@Directive({ selector: '[Alphanumeric-control]' })
export class AlphanumericControlDirective extends NumberFilter {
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
export class FilterAsDirective extends NumberFilter {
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
