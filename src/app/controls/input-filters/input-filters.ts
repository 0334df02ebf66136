import { Directive, ElementRef, inject, input } from '@angular/core';
import { withoutGrouping } from '../../core/format/money';

interface Kind {
  /** What the field holds after a text has entered between these two, or nothing if it may not enter. */
  enters(text: string, before: string, after: string, room: number): string;
  /** What it holds after it has been left. Until then its text may be longer than the field. */
  left?(text: string, maxLength: number): string;
}

/** A part would be something else, so the text enters whole or not at all. */
const whole: Kind['enters'] = (text, before, after, room) => (text && text.length <= room ? before + text + after : '');

/** Words end where the field is full. */
const words = (wrong: RegExp): Kind => ({
  enters(text, before, after, room) {
    const right = text.replace(/\s/g, ' ').replace(wrong, '');
    return whole(right.slice(0, room), before, after, room);
  },
});

/** Signs between the figures don't matter. Without one of its letters it would be another code. */
const code = (pattern: RegExp): Kind => ({
  enters(text, ...place) {
    const bare = text.replace(/[^\p{L}\p{N}]/gu, '');
    return pattern.test(bare) ? whole(bare, ...place) : '';
  },
});

const digits = code(/^\d*$/);

/** Ten digits. As soon as they are complete, "+91", "0091" or "0" in front of them is left out. */
const mobile: Kind = {
  enters(text, before, after) {
    const number = digits.enters(text, before, after, Infinity).replace(/^0*(91)?(?=[6-9]\d{9}$)/, '');
    return /^(\d{0,10}|0\d{0,12}|91[6-9]\d{8})$/.test(number) ? number : '';
  },
  left: (text) => (text.length > 10 ? '' : text),
};

/** Every sign changes the value of an amount or a count, so the text stays as typed until the field is left. */
const amount = (pattern: RegExp): Kind => ({
  enters: (text, before, after) => before + text + after,
  left(text, maxLength) {
    const bare = withoutGrouping(text.trim().replace(/(,|\/-)$/, '')); // "500/-" is 500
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
export type FilterKind = 'text' | 'digits' | 'alphanumeric' | 'decimal';

const maxLengthOf = ({ maxLength }: HTMLInputElement) => (maxLength < 0 ? Infinity : maxLength);

/** Changes a field's text as if it had been typed, so that the page's value follows. */
function retype(field: HTMLInputElement, text: string): void {
  if (field.value === text) return;
  const cursor = text.length - field.value.length + (field.selectionEnd ?? 0); // as far from the end as before
  field.value = text;
  field.setSelectionRange(cursor, cursor);
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
}

/**
 * Holds a field to one kind of text. After whatever keys, it holds what the customer meant or nothing, never another
 * number. Only what he enters is judged, not what the page has put there.
 */
@Directive({ host: { '(beforeinput)': 'entering($event)', '(compositionend)': 'composed($event)' } })
abstract class InputFilter {
  protected abstract readonly kind: Kind;
  protected readonly element: HTMLElement = inject(ElementRef).nativeElement;
  /** What the field must hold in the end if the word that a phone's keyboard is composing can't stay as it is. */
  private mended?: string;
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
    const field = event.target as HTMLInputElement;
    const { value, selectionStart, selectionEnd } = field;
    const [before, after] = [value.slice(0, selectionStart ?? 0), value.slice(selectionEnd ?? 0)];
    const room = Math.max(0, maxLengthOf(field) - before.length - after.length);
    const text = event.data ?? '';
    const held = this.kind.enters(text, before, after, room) || (this.mended ?? value);
    const isRight = !text || (held === before + text + after && text.length <= room);
    if (event.inputType === 'insertCompositionText') {
      this.mended = isRight ? undefined : held; // composing can't be stopped
    } else if (!isRight) {
      event.preventDefault();
      retype(field, held);
    }
  }

  protected composed({ target }: Event): void {
    if (this.mended !== undefined) retype(target as HTMLInputElement, this.mended);
    this.mended = undefined;
  }

  private typed(event: Event): void {
    this.changed = true;
    if (event instanceof InputEvent) return;
    // A browser that fills in a form by itself tells of no single keys.
    const field = event.target as HTMLInputElement;
    field.value = this.kind.enters(field.value, '', '', maxLengthOf(field));
  }

  private left(event: Event): void {
    this.composed(event); // Enter may come while a word is still being composed
    const field = event.target as HTMLInputElement;
    if (this.changed && this.kind.left) retype(field, this.kind.left(field.value, maxLengthOf(field)));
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
