/**
 * The limits given in milliseconds were chosen on a machine that opened the plain form in this time. To choose another
 * machine as the measure, put here the second time that these lines print on it while it does nothing else.
 */
const PLAIN_FORM = 250;

let failed = false;

export const allHold = () => !failed;

export const median = (/** @type {number[]} */ values) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? NaN;

/** Prints a figure beside its limit. */
export function report(what = '', value = NaN, limit = 0, unit = 'ms', remark = '') {
  const holds = value <= limit;
  failed ||= !holds;
  const figure = `${value.toFixed(unit === 'times' ? 3 : 0)} ${unit}`.padStart(12);
  const most = Number(limit.toFixed(3));
  console.log(`${holds ? 'ok    ' : 'SLOW  '} ${what.padEnd(56)} ${figure}   (at most ${most} ${unit}${remark})`);
}

/** Prints a time as a multiple of the one that it is compared with. */
export function reportRatio(what = '', time = NaN, otherTime = NaN, limit = 0) {
  report(what, time / otherTime, limit, 'times', `; ${time.toFixed(0)} ms to ${otherTime.toFixed(0)}`);
}

/** The same beside the plain form. `limit` is in milliseconds, on the machine of `PLAIN_FORM`. */
export function reportTime(what = '', [time, plainTime] = [NaN, NaN], limit = 0) {
  reportRatio(what, time, plainTime, limit / PLAIN_FORM);
}
