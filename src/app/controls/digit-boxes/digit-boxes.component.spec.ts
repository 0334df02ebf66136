import { TestBed } from '@angular/core/testing';
import { DigitBoxesComponent } from './digit-boxes.component';

function open() {
  const fixture = TestBed.createComponent(DigitBoxesComponent);
  fixture.detectChanges();
  const boxes = [...(fixture.nativeElement as HTMLElement).querySelectorAll('input')];
  return {
    boxes,
    component: fixture.componentInstance,
    /** What the phone does when the customer types: it asks, the field has the new text, then it tells. */
    type(box: number, text: string) {
      boxes[box].focus();
      const asking = new InputEvent('beforeinput', { inputType: 'insertText', data: text, cancelable: true });
      if (text && !boxes[box].dispatchEvent(asking)) return;
      boxes[box].value = text;
      boxes[box].dispatchEvent(new Event('input'));
      fixture.detectChanges();
    },
    press(box: number, key: string) {
      boxes[box].dispatchEvent(new KeyboardEvent('keydown', { key }));
    },
    focused: () => boxes.indexOf(document.activeElement as HTMLInputElement),
    shown: () => boxes.map((box) => box.value || '_').join(''),
  };
}

it('moves on with each digit and stays where a digit was taken away', () => {
  const { type, press, focused, shown, component } = open();
  type(0, '4');
  type(1, '1');
  expect([focused(), component.value()]).toEqual([2, '41']);
  press(2, 'Backspace');
  expect([focused(), shown(), component.value()]).toEqual([1, '4_____', '4']);
  type(1, '7');
  type(1, '');
  expect([focused(), shown()]).toEqual([1, '4_____']);
});

it.each([
  ['six digits pasted into any box fill them all', 3, '417283', '417283', 5],
  ['so does the code that the keyboard suggests from an SMS', 0, '417 283 ', '417283', 5],
  ['a letter leaves the box empty, and the customer in it', 2, 'x', '______', 2],
  ['a longer text does not spill over', 2, '12', '__1___', 3],
])('%s', (_, box, text, expected, focus) => {
  const { type, focused, shown } = open();
  type(box, text);
  expect([shown(), focused()]).toEqual([expected, focus]);
});

it.each([
  ['selected', 0, 1],
  ['before the cursor', 1, 1],
  ['behind the cursor', 0, 0],
])('a code takes the place of digits typed before, the last of them %s', (_, start, end) => {
  const { boxes, type, shown } = open();
  [...'111113'].forEach((digit, box) => type(box, digit));
  boxes[5].setRangeText('317283', start, end, 'end');
  boxes[5].dispatchEvent(new Event('input'));
  expect(shown()).toBe('317283');
});

it('a code that comes a second time takes the place of the first', () => {
  const { boxes, type, shown } = open();
  type(0, '417283');
  boxes[5].setRangeText('417283', boxes[5].selectionStart!, boxes[5].selectionEnd!);
  type(5, boxes[5].value);
  expect(shown()).toBe('417283');
});

it('of a part of a code that takes the place of a digit, the first one stays', () => {
  const { type, shown } = open();
  type(2, '9');
  type(2, '12');
  expect(shown()).toBe('__1___');
});

it('Backspace takes the digit of its box also where the cursor stands before it', () => {
  const { boxes, type, press, shown, focused } = open();
  type(0, '123456');
  boxes[5].setSelectionRange(0, 0);
  press(5, 'Backspace');
  expect([shown(), focused()]).toEqual(['12345_', 5]);
});

it('keeps the digits in their boxes when one in the middle is emptied, and takes a new one there', () => {
  const { type, shown, component } = open();
  type(0, '123456');
  type(2, '');
  expect([shown(), component.value()]).toEqual(['12_456', '12456']);
  type(2, '9');
  expect(component.value()).toBe('129456');
  type(2, '98'); // typed into the full box
  expect(component.value()).toBe('128456');
});

it('verifies with Enter in the last box only', () => {
  const { press, component } = open();
  let times = 0;
  component.enter.subscribe(() => times++);
  press(0, 'Enter');
  press(5, 'Enter');
  expect(times).toBe(1);
});
