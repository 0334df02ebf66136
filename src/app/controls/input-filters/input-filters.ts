import { Directive, ElementRef, inject, input } from '@angular/core';
import { withoutGrouping } from '../../core/format/money';

interface Kind {
  /** What enters of a text that is typed or pasted, into a field with room for so many more characters. */
  enters(text: string, room: number): string;
  /** Amounts and counts enter as they are, for a sign changes their value. When the field is left, they match this. */
  amount?: RegExp;
}

const allOrNothing = (text: string, room: number) => (text.length > room ? '' : text);

const words = (wrong: RegExp) => (text: string, room: number) => text.replace(wrong, '').slice(0, room);

/** Signs between the figures don't matter. Without a letter, or cut to the field's length, it is another number. */
const code = (pattern: RegExp) => (text: string, room: number) => {
  const bare = text.replace(/[^\p{L}\p{N}]/gu, '');
  return pattern.test(bare) ? allOrNothing(bare, room) : '';
};

const KINDS = {
  text: { enters: allOrNothing },
  digits: { enters: code(/^[0-9]*$/) },
  alphanumeric: { enters: code(/^[A-Za-z0-9]*$/) },
  remark: { enters: words(/[^A-Za-z0-9? ]/g) },
  name: { enters: words(/[^A-Za-z ]/g) },
  count: { enters: allOrNothing, amount: /^\d*$/ },
  decimal: { enters: allOrNothing, amount: /^\d*\.?\d{0,2}$/ },
} satisfies Record<string, Kind>;
/** The kinds that a reply may ask for. */
export type FilterKind = 'text' | 'digits' | 'alphanumeric' | 'decimal';

/** Changes a field's text as if it had been typed, so that the page's value follows. */
export function retype(field: HTMLInputElement, text: string, from = 0, to = field.value.length): void {
  if (field.value.slice(from, to) === text) return;
  field.setRangeText(text, from, to, 'end');
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/**
 * Holds a field to one kind of text. After whatever keys, it holds what the customer meant or nothing, never another
 * number. Only what he enters is judged, not what the page has put there.
 */
@Directive({ host: { '(beforeinput)': 'entering($event)', '(compositionend)': 'composed($event)' } })
abstract class InputFilter {
  protected abstract readonly kind: Kind;
  protected readonly element: HTMLElement = inject(ElementRef).nativeElement;

  constructor() {
    // While the event is still on its way down, so before the page rounds the amount or adds it up.
    this.element.addEventListener('change', (event) => this.left(event), { capture: true });
  }

  protected entering(event: InputEvent): void {
    const { data, cancelable } = event;
    if (!data || !cancelable) return; // what the keyboard still composes can't be stopped
    const field = event.target as HTMLInputElement;
    const [from, to] = [field.selectionStart ?? 0, field.selectionEnd ?? 0];
    const room = field.maxLength < 0 ? Infinity : field.maxLength - field.value.length + to - from;
    const entering = this.kind.enters(data, room);
    if (entering === data) return;
    event.preventDefault();
    if (entering) retype(field, entering, from, to);
  }

  /** Phones' keyboards compose whole words. One that was cut because the field is full is no longer found. */
  protected composed({ data, target }: CompositionEvent): void {
    const field = target as HTMLInputElement;
    const kept = this.kind.enters(data, Infinity);
    const from = field.value.lastIndexOf(data);
    if (kept === data) return;
    if (from < 0) retype(field, '');
    else retype(field, kept, from, from + data.length);
  }

  private left({ target }: Event): void {
    const { amount } = this.kind;
    if (!amount || !(target instanceof HTMLInputElement)) return;
    const text = withoutGrouping(target.value.trim());
    retype(target, amount.test(text) ? text : '');
  }
}

/** Digits: mobile and account numbers, PINs. On an `amount-field` whole rupees, and with the value "count" a count. */
@Directive({ selector: '[number-control]' })
export class NumberControlDirective extends InputFilter {
  protected readonly kind = this.element.matches('amount-field, [number-control=count]') ? KINDS.count : KINDS.digits;
}

/** Letters and digits: IFSC, PAN, GSTIN. */
@Directive({ selector: '[Alphanumeric-control]' })
export class AlphanumericControlDirective extends InputFilter {
  protected readonly kind = KINDS.alphanumeric;
}

/** Letters, digits, blanks and "?": remarks. */
@Directive({ selector: '[AlphanumericSpace-control]' })
export class AlphanumericSpaceControlDirective extends InputFilter {
  protected readonly kind = KINDS.remark;
}

/** Letters and blanks: names. */
@Directive({ selector: '[Alphabatic-control]' })
export class AlphabaticControlDirective extends InputFilter {
  protected readonly kind = KINDS.name;
}

/** Amounts, with at most two decimals. */
@Directive({ selector: '[numberKeyboard-control]' })
export class NumberKeyboardControlDirective extends InputFilter {
  protected readonly kind = KINDS.decimal;
}

/** For a field whose kind comes with a reply: `[filterAs]="box.kind"`. Plain text is left as it is typed. */
@Directive({ selector: '[filterAs]' })
export class FilterAsDirective extends InputFilter {
  readonly filterAs = input.required<FilterKind>();

  protected get kind(): Kind {
    return KINDS[this.filterAs()];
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
