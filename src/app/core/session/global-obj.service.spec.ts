import { TestBed } from '@angular/core/testing';
import { GlobalObjService } from './global-obj.service';

it.each([
  ['2026-12-26', '2028-12-26', true],
  ['2026-12-26', '2028-12-25', false],
  ['2026-03-01', '2028-02-29', false],
  ['2028-02-29', '2030-02-28', true],
  ['soon', '2028-12-26', false],
])('%s lies two years before %s: %s', (date, today, is) => {
  vi.useFakeTimers({ now: new Date(`${today}T12:00`) });
  expect(TestBed.inject(GlobalObjService).checkYearsDifference(date, 2)).toBe(is);
  vi.useRealTimers();
});
