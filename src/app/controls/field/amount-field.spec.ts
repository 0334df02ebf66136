import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { withPaise } from '../../core/format/money';
import { NumberKeyboardControlDirective } from '../input-filters/input-filters';
import { AmountFieldComponent } from './amount-field.component';

@Component({
  imports: [AmountFieldComponent, NumberKeyboardControlDirective],
  template: `
    <amount-field
      numberKeyboard-control
      maxlength="6"
      label="Amount"
      [(amount)]="amount"
      (ionChange)="amount.update(withPaise)"
    />
  `,
})
class FormComponent {
  readonly amount = signal('');
  protected readonly withPaise = withPaise;
}

it.each([
  ['12.5', 'change', '12.50'],
  ['12a', 'keyup', ''],
  ['1234567', 'keyup', '123456'],
])(
  "the form's filter, length and handlers apply: %s, then %s, is held and shown as '%s'",
  async (typed, event, held) => {
    const form = TestBed.createComponent(FormComponent);
    await form.whenStable();
    const input = await (form.nativeElement as HTMLElement).querySelector('ion-input')!.getInputElement();
    await vi.waitFor(() => expect(input.maxLength).toBe(6)); // Ionic draws a moment later

    input.value = typed;
    for (const name of ['input', event]) input.dispatchEvent(new Event(name, { bubbles: true }));
    await form.whenStable();

    expect(form.componentInstance.amount()).toBe(held);
    await vi.waitFor(() => expect(input.value).toBe(held));
  },
);
