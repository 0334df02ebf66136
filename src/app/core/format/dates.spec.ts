/*
 * Checks reading and writing of dates: many input forms, dates that do not exist, placeholders for
 * no date, and times of day.
 */
import { dateAsRead, readDate, sentDate, shownDate, writeDate } from './dates';

describe('dates', () => {
  // Year 26 is below 50 and becomes 2026, while 62 becomes 1962. Ten digits are multiplied by 1000
  // as seconds. The ISO text may name the day before in UTC, so it must be read as a moment to
  // give the local day.
  it.each([
    ['07/SEP/2026', '07-Sep-2026'],
    ['07-Sep-2026', '07-Sep-2026'],
    ['2026-09-07T23:59:00', '07-Sep-2026'],
    ['07/09/2026', '07-Sep-2026'], // day first
    ['31/02/2026', ''],
    ['2026-02-31T10:00:00', ''],
    ['05-DEC-26', '05-Dec-2026'],
    ['21-JUL-62', '21-Jul-1962'],
    ['05 Dec 2026', '05-Dec-2026'],
    ['5 December 2026, 10:30', '05-Dec-2026'],
    [+new Date(2026, 11, 5, 10), '05-Dec-2026'],
    [String(+new Date(2026, 11, 5, 10) / 1000), '05-Dec-2026'],
    [new Date(2026, 11, 5).toISOString(), '05-Dec-2026'],
    [0, ''],
    ['05-Dez-2026', ''],
    [undefined, ''],
    ['soon', ''],
  ])('%o is shown as %o', (value, shown) => {
    expect(shownDate(value)).toBe(shown);
  });

  it('stands on the screen as it came when it cannot be read', () => {
    // The arrow function keeps the index that map passes from being taken as the form.
    expect(['Not due', null, new Date(NaN)].map((value) => dateAsRead(value))).toEqual(['Not due', '', '']);
  });

  // Year 1 is refused as a date, and without the check for these placeholders dateAsRead would
  // show the raw text.
  it.each(['0001-01-01T00:00:00', '0001-01-01', '01/01/0001'])('%s stands for no date', (none) => {
    expect([dateAsRead(none), sentDate(none)]).toEqual(['', '']);
  });

  it('is sent with slashes', () => {
    expect(sentDate(readDate('2026-09-07'))).toBe('07/Sep/2026');
  });

  // 12 AM is read as 12 % 12 = 0 hours, and hour 0 is written as 12 again.
  it.each([
    ['2026-09-07T00:05:09', '7-9-2026 12:05:09 AM'],
    ['2026-12-31T12:30:00', '31-12-2026 12:30:00 PM'],
    ['05-Dec-2026 10:30:00', '5-12-2026 10:30:00 AM'],
    ['05-DEC-26 12.05.09.000000 AM', '5-12-2026 12:05:09 AM'],
    ['2026-12-05 4:07 pm', '5-12-2026 4:07:00 PM'],
    ['2026-05-01T23:59:59', '1-5-2026 11:59:59 PM'],
  ])('writes the time of %s', (value, written) => {
    expect(writeDate(value, 'd-M-yyyy h:mm:ss a')).toBe(written);
  });
});
