import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../core/alert.service';
import { LoadingService } from '../../core/loading.service';
import { Back } from '../../core/navigation/back';
import { Stacks } from '../../core/navigation/navigation';
import { askDate } from './ask-date';
import { DatePage, DateTimePickerControlComponent } from './date-time-picker-control.component';

@Component({
  imports: [DateTimePickerControlComponent],
  template: '<datetimepicker-control [page]="this" />',
})
class Form implements DatePage {
  readonly loadingService = inject(LoadingService);
  selectvalue = '';
  mydate = '';
}

const pop = vi.fn();

async function openOn(day: string) {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${day}T12:00`) });
  const alert = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: Stacks, useValue: { isActive: () => true, top: { page: document, pop } } },
      { provide: AlertService, useValue: { showToastBottom: alert } },
    ],
  });
  const form = TestBed.createComponent(Form);
  await form.whenStable();
  const element: HTMLElement = form.nativeElement;
  const tap = async (...texts: string[]) => {
    for (const text of texts) {
      const buttons = [...element.querySelectorAll<HTMLElement>('button, ion-button, input')];
      buttons.find((button) => [button.textContent?.trim(), button.ariaLabel].includes(text))!.click();
      await form.whenStable();
    }
  };
  return { form, page: form.componentInstance, tap, element, alert };
}
afterEach(() => vi.useRealTimers());

it.each([
  ['2019-01-05', [], '05/Jan/2019'],
  ['2019-01-31', ['Jan', 'FEB'], '01/Feb/2019'], // no 31 February
  ['2020-02-29', ['2020', '2019'], '01/Feb/2019'],
  ['2019-04-30', ['Apr', 'MAY'], '30/May/2019'],
  ['2019-04-30', ['2019', 'Earlier years', '1997', 'Apr', 'FEB', '28'], '28/Feb/1997'],
])('on %s the taps %o choose %s', async (today, taps, chosen) => {
  const { form, page, tap } = await openOn(today);
  const answer = askDate(page);
  await form.whenStable();
  await tap(...taps, 'Proceed');
  expect(await answer).toBe(chosen);
  expect(page.selectvalue).toBe(chosen.replaceAll('/', ' / '));
});

it('puts each day below its weekday', async () => {
  const { form, page, element } = await openOn('2020-08-31');
  void askDate(page);
  await form.whenStable();
  const cells = [...element.querySelectorAll('.days > *')].slice(7).map((cell) => Number(cell.textContent));
  expect([cells.length, cells.indexOf(1), cells.indexOf(31)]).toEqual([42, 6, 36]); // from a Saturday to a Monday
  expect(element.querySelector('.chosen')!.textContent).toContain('MONDAY');
});

it.each(['"Cancel"', 'the back key'])('leaves the page as it was on %s', async (way) => {
  const { form, page, tap } = await openOn('2019-01-05');
  page.mydate = '01/Jan/2019';
  const answer = askDate(page);
  await form.whenStable();
  const back = TestBed.inject(Back);
  if (way === '"Cancel"') await tap('Cancel');
  else back.press();
  expect(await answer).toBeUndefined();
  expect([page.mydate, pop.mock.calls]).toEqual(['01/Jan/2019', []]);
  await form.whenStable();
  back.press();
  expect(pop).toHaveBeenCalledOnce();
  pop.mockClear();
});

it('has the focus while it is open, and gives it back', async () => {
  const { form, page, tap, element } = await openOn('2019-01-05');
  const field = element.appendChild(document.createElement('button'));
  field.focus();
  void askDate(page);
  await form.whenStable();
  expect(document.activeElement?.ariaLabel).toBe('SET DATE');
  await tap('Cancel');
  expect(document.activeElement).toBe(field);
});

it('gives a time only when hour and minute are chosen', async () => {
  const { form, page, tap, alert } = await openOn('2019-01-05');
  const callback = vi.fn();
  page.loadingService.toggleDTTMpickercontrol({ mtype: 'SET TIME', callback } as object, page);
  await form.whenStable();
  await tap('Hour', '09', 'Proceed');
  expect(callback).not.toHaveBeenCalled();
  expect(alert).toHaveBeenCalledExactlyOnceWith('Incorrect Time.');
  await tap('Minute', '05', 'Proceed');
  expect(callback).toHaveBeenCalledExactlyOnceWith(page);
  expect([page.selectvalue, page.mydate]).toEqual(['09 : 05', '']);
});
