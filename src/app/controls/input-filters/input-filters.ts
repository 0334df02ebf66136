import { Directive, ElementRef, inject, input } from '@angular/core';
import { withoutGrouping } from '../../core/format/money';

interface Kind {
  /** What enters of a text that he types or pastes. */
  enters(text: string): string;
  /** Words end where the field is full. Of everything else a part would be something else, so nothing enters. */
  isWords?: boolean;
  /** Texts that may be longer than the field until it is left. */
  mayGrow?: RegExp;
  /** The text without what says nothing. */
  bare?(text: string): string;
  /** What the bare text must match when the field is left. */
  left?: RegExp;
}

const asTyped = (text: string) => text;

const words = (wrong: RegExp): Kind => ({
  enters: (text) => text.replace(/\s/g, ' ').replace(wrong, ''),
  isWords: true,
});

/** Signs between the figures don't matter. Without one of its letters it would be another code. */
const code = (pattern: RegExp): Kind => ({
  enters(text) {
    const bare = text.replace(/[^\p{L}\p{N}]/gu, '');
    return pattern.test(bare) ? bare : '';
  },
});

/** Every sign changes the value of an amount or a count, so the text stays as typed until the field is left. */
const amount = (left: RegExp): Kind => ({ enters: asTyped, mayGrow: /^/, bare: withoutGrouping, left });

const DIGITS = code(/^[0-9]*$/);

const KINDS = {
  text: { enters: asTyped },
  digits: DIGITS,
  mobile: {
    ...DIGITS,
    mayGrow: /^(0|91)\d{0,13}$/,
    bare: (text) => text.replace(/^0*(91)?(?=[6-9]\d{9}$)/, ''), // "+91", "0091" or "0" in front of the ten digits
    left: /^\d*$/,
  },
  alphanumeric: code(/^[A-Za-z0-9]*$/),
  remark: words(/[^A-Za-z0-9? ]/g),
  name: words(/[^A-Za-z ]/g),
  count: { ...amount(/^\d*$/), bare: (text) => withoutGrouping(text).replace(/\.0{0,2}$/, '') }, // "500.00" is whole
  decimal: amount(/^\d*\.?\d{0,2}$/),
} satisfies Record<string, Kind>;
/** The kinds that a reply may ask for. */
export type FilterKind = 'text' | 'digits' | 'alphanumeric' | 'decimal';

/** Changes a field's text as if it had been typed, so that the page's value follows. */
function retype(field: HTMLInputElement, text: string, from = 0, to = field.value.length): void {
  if (field.value.slice(from, to) === text) return;
  field.setRangeText(text, from, to, 'end');
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
}

/** Where the new text differs from the old one. */
function changeIn(text: string, old: string): [from: number, to: number] {
  let from = 0;
  while (from < text.length && text[from] === old[from]) from++;
  const rest = Math.min(text.length, old.length) - from;
  let same = 0;
  while (same < rest && text.at(-1 - same) === old.at(-1 - same)) same++;
  return [from, text.length - same];
}

/**
 * Holds a field to one kind of text. After whatever keys, it holds what the customer meant or nothing, never another
 * number. Only what he enters is judged, not what the page has put there.
 */
@Directive({ host: { '(beforeinput)': 'entering($event)', '(compositionend)': 'composed($event)' } })
abstract class InputFilter {
  protected abstract readonly kind: Kind;
  protected readonly element: HTMLElement = inject(ElementRef).nativeElement;
  /** The text before the word that the phone's keyboard is still composing. */
  private old?: string;
  /** Whether he has changed the text since it was last judged. */
  private changed = false;

  constructor() {
    // While the events are still on their way down, so before the page rounds the amount, adds it up or sends it.
    const early = { capture: true };
    this.element.addEventListener('input', (event) => this.typed(event), early);
    this.element.addEventListener('change', (event) => this.left(event), early);
    this.element.addEventListener('blur', (event) => this.left(event), early); // not every change is told as one
    this.element.addEventListener('keydown', (event) => event.key === 'Enter' && this.left(event), early);
  }

  protected entering(event: InputEvent): void {
    const { data, inputType } = event;
    const field = event.target as HTMLInputElement;
    const { value, maxLength } = field;
    if (inputType === 'insertCompositionText') this.old ??= value; // can't be stopped
    if (!data || !event.cancelable) return;

    const { kind } = this;
    const [from, to] = [field.selectionStart ?? 0, field.selectionEnd ?? 0];
    const room = maxLength < 0 ? Infinity : maxLength - value.length + to - from;
    let text = kind.enters(data);
    if (text === data && text.length <= room) return;
    event.preventDefault();
    if (text.length > room && !kind.mayGrow?.test(value.slice(0, from) + text + value.slice(to)))
      text = kind.isWords ? text.slice(0, room) : '';
    if (text) retype(field, text, from, to);
    if (kind === KINDS.mobile) retype(field, KINDS.mobile.bare(field.value));
  }

  /** Phones' keyboards compose whole words, and the browser then cuts them to the field's length. */
  protected composed({ target, data = '' }: Pick<CompositionEvent, 'target'> & { data?: string }): void {
    const field = target as HTMLInputElement;
    const { old, kind } = this;
    if (old === undefined) return;
    this.old = undefined;
    const isCut = !field.value.toUpperCase().includes(data.toUpperCase()); // it may have become capitals
    if (isCut && !kind.isWords) return retype(field, '');
    const [from, to] = changeIn(field.value, old);
    retype(field, kind.enters(field.value.slice(from, to)), from, to);
  }

  private typed(event: Event): void {
    this.changed = true;
    if (event instanceof InputEvent) return;
    // A browser that fills in a form by itself tells of no single keys.
    const field = event.target as HTMLInputElement;
    field.value = this.kind.enters(field.value);
  }

  private left({ target }: Event): void {
    this.composed({ target }); // Enter may come while a word is still being composed
    const { bare, left } = this.kind;
    if (!this.changed || !bare || !left) return;
    const field = target as HTMLInputElement;
    const text = bare(field.value.trim());
    const fits = field.maxLength < 0 || text.split('.')[0].length <= field.maxLength; // paise need no room
    retype(field, fits && left.test(text) ? text : '');
    this.changed = false;
  }
}

/** Digits: account numbers, PINs. With the value "mobile" a mobile number, with "count" a count or whole rupees. */
@Directive({ selector: '[number-control]' })
export class NumberControlDirective extends InputFilter {
  readonly kindOfNumber = input<'' | 'mobile' | 'count'>('', { alias: 'number-control' });

  protected get kind(): Kind {
    return KINDS[this.kindOfNumber() || 'digits'];
  }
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

/** For a field whose kind is known only later: `[filterAs]="box.kind"`. Plain text is left as it is typed. */
@Directive({ selector: '[filterAs]' })
export class FilterAsDirective extends InputFilter {
  readonly filterAs = input.required<keyof typeof KINDS>();

  protected get kind(): Kind {
    return KINDS[this.filterAs()];
  }
}

/** Capitals, whatever is typed or pasted. */
@Directive({
  selector: '[UpperCase]',
  host: { autocapitalize: 'characters', '(compositionend)': 'retold($event)' },
})
export class UpperCaseDirective {
  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    element.addEventListener('input', (event) => this.capitalise(event as InputEvent), { capture: true });
  }

  /** Before the page reads the text. A word that is still being composed must not be touched. */
  private capitalise({ target, isComposing }: InputEvent): void {
    const field = target as HTMLInputElement;
    const capitals = field.value.toUpperCase();
    if (isComposing || capitals === field.value) return;
    const at = field.selectionStart;
    field.value = capitals;
    field.setSelectionRange(at, at); // the cursor stays where it was
  }

  protected retold({ target }: Event): void {
    target?.dispatchEvent(new InputEvent('input', { bubbles: true }));
  }
}
