import { Directive, ElementRef, inject, input } from '@angular/core';
import { withoutGrouping } from '../../core/format/money';

interface Kind {
  /** What the field holds once a text has entered between these two; undefined if it may not enter. */
  enters(text: string, before: string, after: string, room: number): string | undefined;
  /** What it holds after it has been left. Until then its text may be longer than the field. */
  left?(text: string, maxLength: number): string;
}

/** A part would be something else, so the text enters whole or not at all. A blank at its end needs no room. */
const whole: Kind['enters'] = (text, before, after, room) => {
  const fitting = text.length > room ? text.trim() : text;
  return fitting.length > room ? undefined : before + fitting + after;
};

/** Words end where the field is full. */
const words = (wrong: RegExp): Kind => ({
  enters: (text, before, after, room) => before + text.replace(/\s/g, ' ').replace(wrong, '').slice(0, room) + after,
});

const bare = (text: string) => text.replace(/[^\p{L}\p{N}]/gu, '');

/** Signs between the figures don't matter. Without one of its letters it would be another code. */
const code = (pattern: RegExp): Kind => ({
  enters: (text, ...place) => (pattern.test(bare(text)) ? whole(bare(text), ...place) : undefined),
});

const digits = code(/^\d*$/);

/** Ten digits. As soon as they are complete, "+91", "0091" or "0" in front of them is left out. */
const mobile: Kind = {
  enters(text, before, after) {
    const number = digits.enters(before + text + after, '', '', Infinity)?.replace(/^0*(91)?(?=[6-9]\d{9}$)/, '');
    return /^(\d{0,10}|0\d{0,12}|91[6-9]\d{8})$/.test(number ?? '?') ? number : undefined;
  },
  left: (text) => (text.length > 10 ? '' : text),
};

/** Every sign changes the value of an amount or a count, so the text stays as typed until the field is left. */
const amount = (pattern: RegExp): Kind => ({
  enters: (text, before, after) => before + text + after,
  left(text, maxLength) {
    // "Rs. 500/-" is 500. "Rs .50" may mean 50 too, and is nothing.
    const bare = withoutGrouping(text.replace(/^(₹|rs\.?|inr)\s*(?=\d)|(,|\s*\/-)$/gi, ''));
    const number = pattern.exec(bare)?.[1] ?? '';
    return number.split('.')[0].length > maxLength ? '' : number; // paise need no room
  },
});

const KINDS = {
  text: { enters: whole },
  digits,
  mobile,
  alphanumeric: code(/^[A-Za-z0-9]*$/),
  remark: words(/[^A-Za-z0-9? ]/g),
  name: words(/[^A-Za-z ]/g),
  count: amount(/^(\d*)(?:\.0{0,2})?$/), // "500.00" is whole
  decimal: amount(/^(\d*\.?\d{0,2})$/),
} satisfies Record<string, Kind>;
/** The kinds that a reply may ask for. */
export type FilterKind = 'text' | 'digits' | 'alphanumeric';

const fieldOf = (event: Event) => event.target as HTMLInputElement;
const maxLengthOf = ({ maxLength }: HTMLInputElement) => (maxLength < 0 ? Infinity : maxLength);
const roomBetween = (field: HTMLInputElement, before: string, after: string) =>
  Math.max(0, maxLengthOf(field) - before.length - after.length);

/**
 * Changes a field's text as if it had been typed, so that the page's value follows. The cursor stays before the same
 * letters and figures: the next key would else make another number.
 */
function retype(field: HTMLInputElement, text: string): void {
  const { value, selectionStart, selectionEnd } = field;
  if (value === text) return;
  const [start, end] = [selectionStart, selectionEnd].map((at) => {
    const behind = value.slice(at ?? value.length);
    return Math.max(0, text.length - (text.endsWith(behind) ? behind : bare(behind)).length);
  });
  field.value = text;
  field.setSelectionRange(start!, end!);
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
}

/**
 * Holds a field to one kind of text. After whatever keys, it holds what the customer meant or nothing, never another
 * number. What he types or pastes is judged before it enters. A word that a phone's keyboard composes can't be stopped,
 * and is replaced again and again: it is judged when it is finished, and empties the field if it may not enter. What
 * the page has put there isn't judged.
 */
@Directive()
abstract class InputFilter {
  protected abstract readonly kind: Kind;
  /** What stands before and behind the word that is being composed. */
  private around?: readonly [before: string, after: string];
  /** The text as the customer last changed it. Where the field holds another one, it is the page's. */
  private typed?: string;

  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    // While the events are still on their way down, so before the page rounds the amount, adds it up or sends it.
    const early = { capture: true };
    element.addEventListener('beforeinput', (event) => this.entering(event), early);
    element.addEventListener('compositionend', (event) => this.composed(fieldOf(event), event.data), early);
    element.addEventListener('input', (event) => this.entered(event), early);
    element.addEventListener('change', (event) => this.left(event), early);
    element.addEventListener('blur', (event) => this.left(event), early); // not every change is told as one
    element.addEventListener('keydown', (event) => event.key === 'Enter' && this.left(event), early);
  }

  private entering(event: InputEvent): void {
    const field = fieldOf(event);
    const isComposed = event.inputType === 'insertCompositionText';
    if (!this.isTyped(field)) this.around = undefined; // the browser has given up composing
    if (event.data && !isComposed) this.composed(field); // a key ends the word before it
    const { value, selectionStart, selectionEnd } = field;
    const [before, after] = [value.slice(0, selectionStart ?? 0), value.slice(selectionEnd ?? 0)];
    if (isComposed) this.around = [before, after];
    else if (event.data) {
      const held = this.enters(event.data, field, before, after);
      if (held === before + event.data + after && held.length <= maxLengthOf(field)) return;
      event.preventDefault();
      if (held === undefined || held === before + after) return; // a wrong key deletes nothing either
      field.setSelectionRange(selectionEnd, selectionEnd);
      retype(field, held);
    }
  }

  /** Judges the composed word. `told` is all of it, where the browser may have cut it to the field's length. */
  private composed(field: HTMLInputElement, told?: string): void {
    if (!this.around) return;
    let [before, after] = this.around;
    this.around = undefined;
    const { value } = field;
    let word = told ?? value.slice(before.length, value.length - after.length);
    const cut = word.slice(0, roomBetween(field, before, after));
    // Where a key has deleted something beside the word meanwhile, the whole text counts as the word.
    if (![word, cut].some((held) => before + held + after === value)) [before, word, after] = ['', value, ''];
    retype(field, this.enters(word, field, before, after) ?? '');
  }

  private entered(event: Event): void {
    const field = fieldOf(event);
    // A browser that fills in a form by itself tells of no single keys.
    if (!(event instanceof InputEvent)) field.value = this.enters(field.value, field, '', '') ?? '';
    this.typed = field.value;
  }

  private left(event: Event): void {
    const field = fieldOf(event);
    if (this.isTyped(field)) {
      this.composed(field); // Enter may come in the middle of a word
      const text = field.value.trim();
      retype(field, this.kind.left?.(text, maxLengthOf(field)) ?? text);
    }
    this.typed = undefined;
  }

  /** Whether he has typed what the field holds. Capitals may have been made of it meanwhile. */
  private isTyped({ value }: HTMLInputElement): boolean {
    return value.toUpperCase() === this.typed?.toUpperCase();
  }

  private enters(text: string, field: HTMLInputElement, before: string, after: string): string | undefined {
    return this.kind.enters(text, before, after, roomBetween(field, before, after));
  }
}

/** Digits: account numbers, PINs. With the value "mobile" a mobile number, with "count" a count. */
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

/** Amounts, with at most two decimals or, with the value "whole", in rupees only. */
@Directive({ selector: '[numberKeyboard-control]' })
export class NumberKeyboardControlDirective extends InputFilter {
  readonly paise = input<'' | 'whole'>('', { alias: 'numberKeyboard-control' });

  protected get kind(): Kind {
    return this.paise() === 'whole' ? KINDS.count : KINDS.decimal;
  }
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
