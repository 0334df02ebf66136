import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { StatementLinesComponent } from './statement-lines.component';

it.each([
  ['0.00', 1500, ['Debit ₹1,500.00']],
  [2500.5, 0, ['Credit ₹2,500.50']],
  [250, '10', ['Credit ₹250.00', 'Debit ₹10.00']],
  [0, '0.00', []],
  [null, '12.50 Dr', ['Debit 12.50 Dr']],
  ['0', 0, ['Credit ₹0.00']], // this form does not say that there is none
])('an entry of %o credited and %o debited reads %o', async (CR_AMOUNT, DR_AMOUNT, amounts) => {
  vi.stubGlobal('cancelIdleCallback', () => undefined);
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const lines = TestBed.createComponent(StatementLinesComponent, {
    bindings: [
      inputBinding('heading', () => 'RECENT TRANSACTION'),
      inputBinding('lines', () => [{ SRNO: 0, TRAN_DATE: '2024-03-05', CR_AMOUNT, DR_AMOUNT }]),
    ],
  });
  await lines.whenStable();
  const line: HTMLElement = lines.nativeElement.querySelector('li');
  expect([...line.querySelectorAll('p')].map(({ textContent }) => textContent.trim())).toEqual(amounts);
  expect(line.querySelector('small')!.textContent).toBe('Mar 5, 2024');
});
