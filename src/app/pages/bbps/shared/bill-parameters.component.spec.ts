import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BillParametersComponent } from './bill-parameters.component';
import { myupdate, ParameterBox } from './parameters';

@Component({
  imports: [BillParametersComponent],
  template: `<bill-parameters [boxes]="boxes()" [checks]="checks" (typed)="type($event.at, $event.value)" />`,
})
class Page {
  readonly boxes = signal<ParameterBox[]>([{ label: 'Vehicle', kind: 'alphanumeric' }]);
  readonly told: string[] = [];
  protected readonly checks = { of: () => undefined };

  protected type(at: number, value: string): void {
    this.told.push(value);
    this.boxes.update((boxes) => myupdate(boxes, at, value));
  }
}

async function open(value?: unknown) {
  const shown = TestBed.createComponent(Page);
  const page = shown.componentInstance;
  page.boxes.update((boxes) => myupdate(boxes, 0, value as string));
  await shown.whenStable();
  const input = await (shown.nativeElement as HTMLElement).querySelector('ion-input')!.getInputElement();
  /** As phones' keyboards do: each form of the word takes the place of the one before. */
  const compose = (data: string) => {
    const composing = { data, inputType: 'insertCompositionText', bubbles: true, isComposing: true };
    input.setSelectionRange(0, input.value.length);
    input.dispatchEvent(new InputEvent('beforeinput', composing));
    input.value = data;
    input.dispatchEvent(new InputEvent('input', composing));
  };
  const finish = (data: string) => {
    compose(data);
    input.dispatchEvent(new CompositionEvent('compositionend', { data, bubbles: true }));
  };
  return { shown, page, input, compose, finish };
}

it('the blank that a keyboard puts behind a finished word reaches neither the page nor the box again', async () => {
  const { shown, page, input, compose, finish } = await open();
  compose('DL3CA1234');
  await shown.whenStable();
  finish('DL3CA1234 ');
  await shown.whenStable();
  expect([page.boxes()[0].value, input.value]).toEqual(['DL3CA1234', 'DL3CA1234']);
});

it('a saved number that the keyboard only looks at is not told as another one', async () => {
  const { shown, page, input, finish } = await open(170012345678);
  await vi.waitFor(() => expect(input.value).toBe('170012345678'));
  finish('170012345678');
  await shown.whenStable();
  expect(page.told).toEqual([]);
});
