import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { withPaise } from '../../core/format/money';
import { AmountFieldComponent } from '../field/amount-field.component';
import {
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  AlphanumericSpaceControlDirective,
  FilterAsDirective,
  NumberControlDirective,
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
    UpperCaseDirective,
  ],
  template: `
    <ion-input class="mobile" number-control="mobile" maxlength="10" [(ngModel)]="value" />
    <ion-input class="account" Alphanumeric-control maxlength="20" [(ngModel)]="value" />
    <ion-input class="remark" AlphanumericSpace-control maxlength="8" [(ngModel)]="value" />
    <ion-input class="name" Alphabatic-control [(ngModel)]="value" />
    <ion-input class="ifsc" UpperCase Alphanumeric-control maxlength="11" [(ngModel)]="value" />
    <ion-input class="consumer" filterAs="digits" [(ngModel)]="value" />
    <ion-input class="vehicle" filterAs="text" maxlength="10" [(ngModel)]="value" />
    <ion-input class="months" number-control="count" maxlength="3" [(ngModel)]="value" />
    <amount-field
      class="amount"
      maxlength="10"
      label="Amount"
      [(amount)]="value"
      (ionChange)="value.update(withPaise)"
    />
  `,
})
class Form {
  readonly value = signal('');
  protected readonly withPaise = withPaise;
}

/** A field of the form, with the customer's hands on it. */
async function fieldOf(name: string, old = '') {
  const form = TestBed.createComponent(Form);
  form.componentInstance.value.set(old);
  await form.whenStable();
  const host: HTMLElement = form.nativeElement.querySelector(`.${name}`);
  const input = await (host.querySelector('ion-input') ?? (host as HTMLIonInputElement)).getInputElement();
  await vi.waitFor(() => expect([input.value, input.maxLength > 0]).toEqual([old, host.hasAttribute('maxlength')]));
  input.setSelectionRange(old.length, old.length);
  const tell = (event: string) => input.dispatchEvent(new Event(event, { bubbles: true }));
  const cut = (text: string) => {
    const selected = input.selectionEnd! - input.selectionStart!;
    return input.maxLength < 0 ? text : text.slice(0, input.maxLength - input.value.length + selected);
  };
  const put = (text: string, isComposing = false) => {
    input.setRangeText(text, input.selectionStart!, input.selectionEnd!, 'end');
    input.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing }));
  };
  const enter = (data: string) => {
    const entering = new InputEvent('beforeinput', { data, bubbles: true, cancelable: true });
    if (input.dispatchEvent(entering)) put(cut(data));
  };
  /** Replaces the word that is being composed, which can't be stopped. */
  const composing = (data: string, start: number, isFinished = false) => {
    input.setSelectionRange(start, input.selectionEnd);
    const inputType = 'insertCompositionText';
    input.dispatchEvent(new InputEvent('beforeinput', { data, inputType, bubbles: true, isComposing: true }));
    put(isFinished ? cut(data) : data, true);
  };
  const composed = (data: string) =>
    input.dispatchEvent(new CompositionEvent('compositionend', { data, bubbles: true }));
  return {
    composed,
    paste: enter,
    type: (text: string) => [...text].forEach(enter),
    composing: (data: string) => composing(data, input.selectionStart!),
    /** As phones' keyboards enter a word. Only its last form, here after a "|", is cut to the field's length. */
    compose: (forms: string) => {
      const start = input.selectionStart!;
      for (const data of forms.split('|')) composing(data, start);
      const data = forms.split('|').at(-1)!;
      composing(data, start, true);
      composed(data);
    },
    /** Moves the cursor, which doesn't end a composed word. */
    moveTo: (at: number) => input.setSelectionRange(at, at),
    /** The delete key, which doesn't end it either. */
    erase: () => {
      input.dispatchEvent(new InputEvent('beforeinput', { inputType: 'deleteContentForward', bubbles: true }));
      input.setRangeText('', input.selectionStart!, input.selectionStart! + 1);
      input.dispatchEvent(new InputEvent('input', { inputType: 'deleteContentForward', bubbles: true }));
    },
    /** As a browser fills in a form by itself. */
    fill: (text: string) => {
      input.value = text;
      tell('input');
    },
    /** What the page holds while the key is handled. */
    pressEnter: () => {
      input.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
      return form.componentInstance.value();
    },
    pageSets: async (text: string) => {
      form.componentInstance.value.set(text);
      await vi.waitFor(() => expect(input.value).toBe(text));
    },
    /** What the page holds in the end. The field must show the same. */
    leave: async () => {
      tell('change');
      await form.whenStable();
      await vi.waitFor(() => expect(input.value).toBe(form.componentInstance.value()));
      return input.value;
    },
  };
}

it.each<[string, 'type' | 'paste' | 'compose' | 'fill', string, string, string?]>([
  ['mobile', 'type', '98765 43-210', '9876543210'],
  ['mobile', 'paste', '98765 43210', '9876543210'],
  ['mobile', 'type', '+91 98765 43210', '9876543210'],
  ['mobile', 'type', '09876543210', '9876543210'],
  ['mobile', 'type', '9198765432', '9198765432'],
  ['mobile', 'type', '91987654321', ''], // cut, it would be somebody else's
  ['mobile', 'type', '91234567800', '9123456780'], // no country's code: it would stand before 6 to 9
  ['mobile', 'paste', '+91 98765-43210', '9876543210'],
  ['mobile', 'paste', '0091 98765 43210', '9876543210'],
  ['mobile', 'paste', '020 2553 12345', ''],
  ['mobile', 'paste', '98765 ४३२१०', ''],
  ['account', 'type', '6021@4478 990', '60214478990'],
  ['account', 'compose', "6021'4478990", '60214478990'],
  ['account', 'compose', '6021447899060214478990', ''],
  ['account', 'compose', '6021|60214478|6021447899060214478990 ', ''],
  ['account', 'compose', '99060214478990', '', '60214478'],
  ['account', 'fill', '6021-4478990', '60214478990'],
  ['remark', 'type', 'Fee? 2, June', 'Fee? 2 J'],
  ['remark', 'paste', 'Fee? 2, June', 'Fee? 2 J'],
  ['name', 'type', "Ganesh D'Souza", 'Ganesh DSouza'],
  ['name', 'compose', "D'Souza", 'Ganesh DSouza', 'Ganesh '],
  ['name', 'compose', 'विद्या', ''],
  ['name', 'type', ' A-1', 'Sector 21 A', 'Sector 21'], // what the bank has sent stays
  ['name', 'compose', ' A-1', 'Sector 21 A', 'Sector 21'],
  ['ifsc', 'type', 'bhvb-0001', 'BHVB0001'],
  ['ifsc', 'paste', 'bhvb 0001', 'BHVB0001'],
  ['ifsc', 'compose', 'bhvb0001', 'BHVB0001'],
  ['ifsc', 'compose', 'bhv|BHVB0001204 ', 'BHVB0001204'], // keyboards put a blank behind a word that they complete
  ['ifsc', 'compose', 'BHVB00001204', ''], // cut, it would be another branch's
  ['consumer', 'type', '1700*19284463', '170019284463'],
  ['vehicle', 'type', 'A-1, 2.5', 'A-1, 2.5'],
  ['vehicle', 'compose', 'MH12AB1234 ', 'MH12AB1234'],
  ['months', 'type', '18', '18'],
  ['months', 'type', '18.00', '18'],
  ['months', 'type', '1.5', ''],
  ['months', 'type', '1.50', ''],
  ['months', 'type', '1200', ''],
  ['amount', 'type', '980.', '980.00'],
  ['amount', 'type', '.5', '0.50'],
  ['amount', 'type', '1,500', '1500.00'],
  ['amount', 'paste', '1,25,000.5', '125000.50'],
  ['amount', 'compose', '1,25,000.57', '125000.57'],
  ['amount', 'type', '500,', '500.00'],
  ['amount', 'type', '500/-', '500.00'],
  ['amount', 'type', '₹1,250.50', '1250.50'],
  ['amount', 'paste', 'Rs. 500/-', '500.00'],
  ['amount', 'compose', 'INR 500', '500.00'],
  ['amount', 'type', 'Rs.5', '5.00'],
  ['amount', 'type', 'Rs .50', ''], // 50 rupees, or 50 paise?
  ['amount', 'type', '120,50', ''],
  ['amount', 'type', '15x200', ''],
  ['amount', 'type', '980.125', ''],
  ['amount', 'type', '1,25,000.57', '125000.57'],
  ['amount', 'type', '12500000.75', '12500000.75'],
  ['amount', 'paste', '12500000000', ''],
])('%s: after he has done this (%s "%s"), "%s" is held', async (field, how, text, held, old) => {
  const he = await fieldOf(field, old);
  he[how](text);
  expect(await he.leave()).toBe(held);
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

it('Enter judges an amount before the page reads it, and leaves one that the page has put there', async () => {
  const he = await fieldOf('amount', '500.125');
  expect(he.pressEnter()).toBe('500.125');
  he.type('0');
  expect(he.pressEnter()).toBe('');
});

it('Enter judges a word that is still being composed, and a text that the page puts in its place stays', async () => {
  const he = await fieldOf('account', '6021');
  he.composing('-4478');
  expect(he.pressEnter()).toBe('60214478');
  he.composing('9-9');
  await he.pageSets('12/34');
  expect(await he.leave()).toBe('12/34');
});

it('a key that is typed behind a word before the keyboard has finished it stays', async () => {
  const he = await fieldOf('account');
  he.composing('60-21');
  he.type('9');
  he.composed('60-21'); // Chromium tells of it only when the field is left, and without the key
  expect(await he.leave()).toBe('60219');
});

it.each([
  ['account', '99', '6021', 0, '96021'],
  ['amount', '12', '34', 0, '234.00'],
  ['mobile', '99', '876543210', 1, '9876543210'],
  ['name', 'RRavi ', "D'Souza", 0, 'Ravi DSouza'],
])('%s: what he deletes beside the composed word stays deleted ("%s", "%s")', async (field, typed, word, at, held) => {
  const he = await fieldOf(field);
  he.type(typed);
  he.composing(word);
  he.moveTo(at);
  he.erase();
  he.composed(word);
  expect(await he.leave()).toBe(held);
});

it('a word that is written in capitals while the keyboard still composes it is judged all the same', async () => {
  const he = await fieldOf('ifsc');
  he.composing('bhvb-00012');
  he.moveTo(9);
  he.erase();
  expect(await he.leave()).toBe('BHVB0001');
});

it('a key typed in the middle of a composed word stays there when the word loses its signs', async () => {
  const he = await fieldOf('mobile');
  he.composing('98765-3210');
  he.moveTo(6);
  he.type('4');
  expect(await he.leave()).toBe('9876543210');
});
