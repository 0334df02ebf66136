import * as times from './travel-times';

const SLOTS = {
  early: times.checkEarlyMorningTrip,
  morning: times.checkMorningTrip,
  afternoon: times.checkAfternoonTrip,
  night: times.checkNightTrip,
};

it.each([
  [15, '12:15 AM', ['early']],
  ['360', '6:00 AM', ['early', 'morning']],
  [720, '12:00 PM', ['morning', 'afternoon']],
  [1080, '6:00 PM', ['afternoon', 'night']],
  [1290, '9:30 PM', ['night']],
  [1500, '1:00 AM', ['early']],
  [null, '', []],
])('%s minutes after midnight read "%s" and lie in %j', (minutes, text, slots) => {
  expect(times.makeTimeIn12hrs(minutes)).toBe(text);
  expect(
    Object.entries(SLOTS).flatMap(([name, holds]) => (holds(times.convertTime12to24(text)) ? [name] : [])),
  ).toEqual(slots);
});

it.each([
  [-(8 * 24 - 1), false],
  [-8 * 24, true],
  [8 * 24 + 1, true],
])('cities stored at %i hours from now are due: %s', (hours, due) => {
  expect(times.isCurrentDateGreaterThanLastDate(new Date(Date.now() + hours * 3_600_000).toISOString())).toBe(due);
});
