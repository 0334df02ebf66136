import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { AmountFieldComponent } from '../field/amount-field.component';
import {
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  AlphanumericSpaceControlDirective,
  FilterAsDirective,
  NumberControlDirective,
  NumberKeyboardControlDirective,
  UpperCaseDirective,
} from './input-filters';
import { TruncatePipe } from './truncate.pipe';

@Component({
  imports: [
    AlphabaticControlDirective,
    AlphanumericControlDirective,
    AlphanumericSpaceControlDirective,
    AmountFieldComponent,
    FilterAsDirective,
    FormsModule,
    IonInput,
    NumberControlDirective,
    NumberKeyboardControlDirective,
    UpperCaseDirective,
  ],
  template: `
    <ion-input number-control maxlength="10" [(ngModel)]="value" />
    <ion-input Alphanumeric-control [(ngModel)]="value" />
    <ion-input AlphanumericSpace-control [(ngModel)]="value" />
    <ion-input Alphabatic-control [(ngModel)]="value" />
    <ion-input numberKeyboard-control [(ngModel)]="value" />
    <ion-input filterAs="digits" [(ngModel)]="value" />
    <ion-input filterAs="text" maxlength="3" [(ngModel)]="value" />
    <amount-field number-control label="Rupees" [(amount)]="value" />
    <amount-field numberKeyboard-control label="Amount" [(amount)]="value" />
    <ion-input number-control maxlength="4" class="months" [(ngModel)]="value" />
    <ion-input UpperCase Alphanumeric-control maxlength="5" [(ngModel)]="value" />
  `,
})
class Form {
  readonly value = signal('');
}

async function fieldOf(selector: string) {
  const form = TestBed.createComponent(Form);
  await form.whenStable();
  const host: HTMLElement = form.nativeElement.querySelector(selector);
  const field = host.querySelector('ion-input') ?? (host as HTMLIonInputElement);
  const input = await field.getInputElement();
  return { form, input, tell: (event: string) => input.dispatchEvent(new Event(event, { bubbles: true })) };
}

/** What the page holds after this text has been typed or pasted into the field. The field must show the same. */
async function held(kind: string, text: string, event: string): Promise<string> {
  const { form, input, tell } = await fieldOf(`ion-input[${kind}]`);
  input.value = text;
  tell('input');
  tell(event);
  await form.whenStable();
  expect(input.value).toBe(form.componentInstance.value());
  return input.value;
}

describe('after a key, the page holds what the field shows:', () => {
  it.each([
    ['number-control', '9812345678', '9812345678'],
    ['number-control', '1.5', ''],
    ['number-control', '-3', ''],
    ['number-control', '98123456789', '9812345678'],
    ['number-control', '9812345678x', '9812345678'], // too long and wrong: cut first
    ['Alphanumeric-control', 'BHVB0001234', 'BHVB0001234'],
    ['Alphanumeric-control', 'BHVB 0001', ''],
    ['AlphanumericSpace-control', 'School fees? 2nd term', 'School fees? 2nd term'],
    ['AlphanumericSpace-control', 'Fees, 2nd', ''],
    ['Alphabatic-control', 'Vidya Niketan', 'Vidya Niketan'],
    ['Alphabatic-control', 'विद्या', ''],
    ['Alphabatic-control', 'Renée', ''],
    ['numberKeyboard-control', '980', '980'],
    ['numberKeyboard-control', '980.', '980.'],
    ['numberKeyboard-control', '980.25', '980.25'],
    ['numberKeyboard-control', '.5', '.5'],
    ['numberKeyboard-control', '980.125', ''],
    ['numberKeyboard-control', '1.2.3', ''],
    ['numberKeyboard-control', '-5', ''],
    ['filterAs=digits', '12', '12'],
    ['filterAs=digits', '1a', ''],
    ['filterAs=text', 'a-1 /', 'a-1 /'],
    ['UpperCase', 'ab1', 'AB1'],
  ])('%s turns "%s" into "%s"', async (kind, typed, kept) => {
    expect(await held(kind, typed, 'keyup')).toBe(kept);
  });
});

it.each([
  ['focusin', '12a', ''],
  ['focusout', '98123456789', '9812345678'],
  ['focusout', '9812345678x', ''], // too long and wrong: emptied here
])('at %s "%s" becomes "%s"', async (event, text, kept) => {
  expect(await held('number-control', text, event)).toBe(kept);
});

const [RUPEES, PAISE] = ['amount-field[number-control]', 'amount-field[numberKeyboard-control]'];

/** A field, and the keys that are pressed in it: "<" deletes the last character, a key may be pressed elsewhere. */
async function keysIn(selector: string) {
  const { form, input, tell } = await fieldOf(selector);
  const put = (text: string, from: number, to: number) => {
    input.setSelectionRange(from, to);
    tell('beforeinput');
    input.setRangeText(text, from, to, 'end');
    tell('input');
    tell('keyup');
  };
  const press = (key: string, at = input.value.length) => {
    if (key !== '<') return put(key, at, at);
    input.setSelectionRange(at, at);
    tell('beforeinput');
    input.setRangeText('', at - 1, at, 'end');
    tell('input');
    tell('keyup');
  };
  return { press, put, tell, held: () => [input.value, form.componentInstance.value()] };
}

it.each([
  [PAISE, '1,25,000.50', '125000.50'],
  [PAISE, '500..50', '500.50'],
  [PAISE, '170012.345678', '170012.34'],
  [PAISE, '15x200', '200'], // typed anew after it had gone
  [RUPEES, '500.50', '500'],
  [RUPEES, '500.50<<70', '570'],
  ['.months', '1.5', '1'],
  ['.months', '1,5', '1'],
  ['[number-control]', '98765 43.210', '9876543210'],
  ['[Alphanumeric-control]', '6021-4478 990', '60214478990'],
  ['[filterAs=digits]', '1700 12345678', '170012345678'],
  ['[filterAs=text]', 'A-1, 2.5', 'A-1, 2.5'],
])('keeps no part of a number as another one: in %s, "%s" leaves "%s"', async (kind, typed, kept) => {
  const { press, held } = await keysIn(kind);
  for (const key of typed) press(key);
  expect(held()).toEqual([kept, kept]);
});

it('passes over only what is typed behind the point of whole rupees', async () => {
  const { press, held } = await keysIn(RUPEES);
  for (const key of '500.5') press(key);
  press('1', 0);
  press('7');
  expect(held()).toEqual(['1500', '1500']);
  press('<');
  press('.', 1);
  press('9');
  expect(held()).toEqual(['1509', '1509']);
});

it.each([
  [PAISE, '750', '120.50', '120750'],
  [PAISE, '750.00', '120.50', '120750.00'],
  [RUPEES, '750', '500.50', '500750'],
  ['.months', '12', '1.5', '112'],
])('in %s, in front of "%s", "%s" leaves "%s"', async (kind, old, typed, kept) => {
  const { press, held } = await keysIn(kind);
  for (const key of old) press(key);
  let at = 0;
  for (const key of typed) {
    const { length } = held()[0];
    press(key, at);
    at += held()[0].length - length;
  }
  expect(held()).toEqual([kept, kept]);
});

it.each([
  ['1,25,000.50', '125000.50'],
  ['1 500', '1500'],
  ['1,50000', '150000'],
  [' 1500', '1500'],
  ['120/-', '120'],
  ['1,500<<00', '1500'],
  ['120,5<<<75', '175'],
  ['120,50', ''],
  ['120-50/-', ''],
  ['1 20,50.', ''],
  ['120,500<', ''],
  ['120,50', '', '750'],
])('when the field for an amount is left, "%s" has become "%s"', async (typed, kept, old = '') => {
  const { press, tell, held } = await keysIn(PAISE);
  for (const key of old) press(key);
  for (const key of typed) press(key, held()[0].length - old.length);
  for (const _ of old) press('<');
  tell('focusout');
  expect(held()).toEqual([kept, kept]);
});

it('has no dead key where the figures behind a point were deleted', async () => {
  const { press, held } = await keysIn(RUPEES);
  for (const key of '1500') press(key);
  press('.', 1);
  for (const key of '<<<200') press(key);
  expect(held()).toEqual(['1200', '1200']);
});

it.each([
  [PAISE, '120,50', 3, 5, '60', ''], // only the paise
  [PAISE, '120,50', 0, 5, '150', '150'],
  [PAISE, '120,', 3, 3, '50', ''],
  [PAISE, '120,50', 2, 3, '5', ''], // the last of the rupees
  [PAISE, '12,50', 2, 2, '0', ''],
  [PAISE, '1,500', 1, 1, '2', '12500'],
  [PAISE, '1,500', 1, 2, '2', '1200'],
  [PAISE, '1,25,000', 0, 1, '12', '1225000'],
  [RUPEES, '120.5', 0, 1, '2', '220'],
  [RUPEES, '120.', 3, 3, '50', '120'],
])('in %s, "%s" between %i and %i gives way to "%s": "%s" is left', async (kind, typed, from, to, text, kept) => {
  const { press, put, tell, held } = await keysIn(kind);
  for (const key of typed) press(key);
  put(text, from, to);
  tell('focusout');
  expect(held()).toEqual([kept, kept]);
});

it.each([
  [PAISE, '1,500', 2, '<2', '1200'],
  [PAISE, '120,50', 3, '<5', ''],
  [RUPEES, '1500', 1, '.<2', '2500'], // no key is dead because a point was hit
  ['.months', '25', 1, '.<3', '35'],
  [RUPEES, '12050', 3, '.', ''], // the point comes afterwards
])('in %s, "%s" is corrected at place %i', async (kind, typed, at, keys, kept) => {
  const { press, tell, held } = await keysIn(kind);
  for (const key of typed) press(key);
  for (const key of keys) {
    press(key, at);
    if (key === '<') at--;
  }
  tell('focusout');
  expect(held()).toEqual([kept, kept]);
});

it('leaves alone what the page has put into a field, also after the customer has typed there', async () => {
  const form = TestBed.createComponent(Form);
  await form.whenStable();
  const input: HTMLInputElement = await form.nativeElement.querySelector('[number-control]').getInputElement();
  input.value = '12';
  input.dispatchEvent(new Event('input', { bubbles: true }));
  form.componentInstance.value.set('1234.56');
  await vi.waitFor(() => expect(input.value).toBe('1234.56'));
  for (const event of ['focusin', 'keyup', 'focusout']) input.dispatchEvent(new Event(event, { bubbles: true }));
  expect([input.value, form.componentInstance.value()]).toEqual(['1234.56', '1234.56']);
});

it.each<[string, string | undefined, Parameters<TruncatePipe['transform']>[1], boolean, string]>([
  ['a long name', 'Vidya Niketan Charitable Trust', 18, false, 'Vidya Niketan Char...'],
  ['a short name', 'Anu', 18, false, 'Anu...'],
  ['whole words', 'Vidya Niketan Charitable Trust', 18, true, 'Vidya Niketan...'],
  ['one long word', 'Maharashtra', 5, true, '...'],
  ['no name', undefined, 18, false, ''],
])('%s is shown shortened', (_, text, limit, completeWords, shown) => {
  expect(new TruncatePipe().transform(text, limit, completeWords)).toBe(shown);
});
