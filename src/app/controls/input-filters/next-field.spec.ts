import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonInput } from '@ionic/angular/ion-input';
import { EnterNextInputDirective, FocusNextDirective } from './next-field';

@Component({
  imports: [EnterNextInputDirective, FocusNextDirective, IonInput],
  template: `
    <ion-input tabindex aria-label="Name" />
    <ion-input tabindex disabled aria-label="Locked" />
    <ion-input tabindex aria-label="Amount" />
    <div focusDir>
      <input aria-label="Remark" />
      <button type="button" tabindex="-1" aria-label="Clear"></button>
      <button type="button" aria-label="Submit"></button>
    </div>
  `,
})
class Form {}

// The focus runs through the whole document.
beforeEach(() => document.body.replaceChildren());

it.each([
  ['Name', 'keydown', 'Amount'],
  ['Remark', 'keyup', 'Submit'],
  ['Submit', 'keyup', 'Name'],
])('Enter in "%s" (%s) leads to "%s"', async (from, event, to) => {
  const form = TestBed.createComponent(Form);
  await form.whenStable();
  const field: HTMLElement = form.nativeElement.querySelector(`:is(input, button)[aria-label="${from}"]`);
  field.focus();
  field.dispatchEvent(new KeyboardEvent(event, { key: 'Enter', keyCode: 13, bubbles: true, cancelable: true }));
  expect(document.activeElement?.ariaLabel ?? document.activeElement?.getAttribute('aria-label')).toBe(to);
});
