let failed = false;

export const allHold = () => !failed;

export const median = (/** @type {number[]} */ values) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? NaN;

/** Prints a figure beside its limit. */
export function report(what = '', value = NaN, limit = 0, unit = 'ms', remark = '') {
  const holds = value <= limit;
  failed ||= !holds;
  const figure = `${value.toFixed(unit === 'times' ? 2 : 0)} ${unit}`.padStart(12);
  console.log(`${holds ? 'ok    ' : 'SLOW  '} ${what.padEnd(56)} ${figure}   (at most ${limit} ${unit}${remark})`);
}

/** Prints a time as a multiple of the one that it is compared with. */
export function reportRatio(what = '', time = NaN, otherTime = NaN, limit = 0) {
  report(what, time / otherTime, limit, 'times', `; ${time.toFixed(0)} ms to ${otherTime.toFixed(0)}`);
}
