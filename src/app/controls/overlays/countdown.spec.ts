/*
 * Checks what the countdown shows for a given validity and a given time gone by, on fake timers
 * that move `Date.now()` along with them. Each case reads either "over" or minutes and seconds
 * joined by a colon.
 */
import { TestBed } from '@angular/core/testing';
import { Countdown } from './countdown';

let countdown: Countdown;

beforeEach(() => {
  vi.useFakeTimers();
  countdown = TestBed.runInInjectionContext(() => new Countdown());
});
afterEach(() => vi.useRealTimers());

const shown = () => (countdown.over() ? 'over' : `${countdown.mmTime()}:${countdown.ssTime()}`);

// Ten minutes make 10 * 59 = 590 seconds. After 58 of them 532 are left, which is nine rounds of
// 59 and one second: "09:01".
it.each<[validity: string | number | undefined, seconds: number, shown: string]>([
  [10, 0, '09:59'],
  [10, 58, '09:01'],
  ['10', 59, '08:59'],
  [10, 589, '00:01'],
  [10, 590, 'over'],
  [1, 0, '00:59'],
  [0, 0, '0:59'],
  [0, 59, 'over'],
  ['soon', 0, 'over'],
  [undefined, 0, '09:59'], // the bank need not say it
])('an OTP that is valid for %s minutes shows after %i seconds: %s', (validity, seconds, expected) => {
  countdown.start(validity);
  vi.advanceTimersByTime(seconds * 1000);
  expect(shown()).toBe(expected);
});

it('starts anew with a new OTP, and is not late when the phone has slept', () => {
  countdown.start(2);
  vi.advanceTimersByTime(30_000);
  countdown.start(10);
  vi.advanceTimersByTime(1000);
  expect(shown()).toBe('09:58');
  vi.setSystemTime(Date.now() + 600_000); // no timer has run meanwhile
  vi.advanceTimersByTime(1000);
  expect(shown()).toBe('over');
});
