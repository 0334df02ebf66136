/*
 * Checks that readable dates come out in one form and others as an empty string.
 */
import { readDate, sentDate, shownDate } from './dates';

describe('dates', () => {
  // 31 February rolls over to 3 March, whose month no longer matches, so it is refused.
  it.each([
    ['07/SEP/2026', '07-Sep-2026'],
    ['07-Sep-2026', '07-Sep-2026'],
    ['2026-09-07T23:59:00', '07-Sep-2026'],
    ['07/09/2026', '07-Sep-2026'], // day first
    ['31/02/2026', ''],
    ['07/Sep/26', ''],
    [undefined, ''],
    ['soon', ''],
  ])('%o is shown as %o', (value, shown) => {
    expect(shownDate(value)).toBe(shown);
  });

  it('is sent with slashes', () => {
    expect(sentDate(readDate('2026-09-07'))).toBe('07/Sep/2026');
  });
});
