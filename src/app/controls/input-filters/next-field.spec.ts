import { Component, CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonInput } from '@ionic/angular/ion-input';
import { EnterNextInputDirective, FocusNextDirective } from './next-field';

@Component({
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  imports: [EnterNextInputDirective, FocusNextDirective, IonInput],
  template: `
    <ion-header><button type="button" aria-label="Back"></button></ion-header>
    <div focusDir>
      <ion-input tabindex aria-label="Name" />
      <ion-input tabindex disabled aria-label="Locked" />
      <ion-input tabindex aria-label="Amount" />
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
  ['Name', 'Amount'],
  ['Remark', 'Submit'],
  ['Submit', 'Name'],
])('Enter in "%s" leads to "%s"', async (from, to) => {
  const form = TestBed.createComponent(Form);
  await form.whenStable();
  const field: HTMLElement = form.nativeElement.querySelector(`:is(input, button)[aria-label="${from}"]`);
  field.focus();
  for (const event of ['keydown', 'keyup'])
    document.activeElement!.dispatchEvent(
      new KeyboardEvent(event, { key: 'Enter', keyCode: 13, bubbles: true, cancelable: true }),
    );
  expect(document.activeElement?.ariaLabel ?? document.activeElement?.getAttribute('aria-label')).toBe(to);
});
