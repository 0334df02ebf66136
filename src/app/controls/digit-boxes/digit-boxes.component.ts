import { booleanAttribute, Component, ElementRef, inject, input, linkedSignal, model, output } from '@angular/core';

const LENGTH = 6;
const spread = (digits: string) => Array.from({ length: LENGTH }, (_, box) => digits.charAt(box));

/** Six boxes for a one-time password: one digit each, or all at once when pasted or filled in by the phone. */
@Component({
  selector: 'digit-boxes',
  template: `
    @for (digit of boxes(); track $index) {
      <input
        inputmode="numeric"
        [type]="masked() ? 'password' : 'text'"
        [autocomplete]="$first && !masked() ? 'one-time-code' : 'off'"
        [attr.aria-label]="'Digit ' + ($index + 1) + ' of 6'"
        [value]="digit"
        [readOnly]="readonly()"
        (focus)="select($event)"
        (beforeinput)="refuseOthers($event)"
        (input)="type($index, $event)"
        (keydown.backspace)="stepBack($index, $event)"
        (keydown.enter)="$last && enter.emit()"
      />
    }
  `,
  styleUrl: './digit-boxes.component.scss',
  host: { role: 'group', 'data-fast-taps': '' },
})
export class DigitBoxesComponent {
  /** The digits of all boxes, joined. */
  readonly value = model('');
  /** Shows dots in place of the digits. */
  readonly masked = input(false, { transform: booleanAttribute });
  /** Takes no typing: the digits come from an SMS. */
  readonly readonly = input(false);
  /** Enter in the last box. */
  readonly enter = output();

  // A box in the middle may be empty: only a value from outside spreads the digits anew.
  protected readonly boxes = linkedSignal<string, string[]>({
    source: this.value,
    computation: (value, previous) => (previous?.value.join('') === value ? previous.value : spread(value)),
  });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  focus(box = 0): void {
    this.fields()[box]?.focus();
  }

  protected select(event: Event): void {
    (event.target as HTMLInputElement).select();
  }

  protected refuseOthers(event: InputEvent): void {
    if (event.inputType === 'insertText' && !/\d/.test(event.data ?? '')) event.preventDefault();
  }

  protected type(box: number, event: Event): void {
    const field = event.target as HTMLInputElement;
    const digits = this.putIn(field, this.boxes()[box]);
    if (digits.length === LENGTH) {
      this.change(spread(digits));
      this.fields().forEach((each, place) => (each.value = digits.charAt(place))); // at once, so that it gets selected
      return this.focus(LENGTH - 1);
    }
    this.put(box, digits.charAt(0));
    if (digits) this.focus(box + 1);
  }

  /** A digit or a code that is put in before or behind the box's old digit takes its place. */
  private putIn({ value, selectionEnd }: HTMLInputElement, old: string): string {
    const digits = value.replace(/\D/g, '');
    if (digits.length < 2 || digits.length === LENGTH) return digits;
    return selectionEnd === value.length ? digits.replace(old, '') : digits.slice(0, digits.length - old.length);
  }

  /** Backspace takes the box's digit, wherever the cursor stands, or else the one before it. */
  protected stepBack(box: number, event: Event): void {
    const taken = this.boxes()[box] ? box : box - 1;
    if (taken < 0 || this.readonly()) return;
    event.preventDefault();
    this.put(taken, '');
    this.focus(taken);
  }

  private put(box: number, digit: string): void {
    this.fields()[box].value = digit; // at once: the next key may come before the next frame
    this.change(this.boxes().map((old, place) => (place === box ? digit : old)));
  }

  private fields(): NodeListOf<HTMLInputElement> {
    return this.host.nativeElement.querySelectorAll('input');
  }

  private change(boxes: string[]): void {
    this.boxes.set(boxes);
    this.value.set(boxes.join(''));
  }
}
