import { writeDate } from '../../core/format/dates';
import { textOf } from '../../core/format/texts';

export interface PolicyWindowRow {
  /** Empty where the hours or the anchor cannot be read. */
  textLabel: string;
  cancellationRate: string;
  cancelPercentage?: string;
}

const HOUR = 3_600_000;
const NO_FAR_END = -1;

/**
 * A policy such as "0:12:100:0;12:24:50:0;24:-1:10:0" as dated windows, in the order written. Each entry counts its two
 * hours back from the anchor.
 */
export function policyWindows(policy: unknown, anchor: Date | undefined): PolicyWindowRow[] {
  const entries = textOf(policy).split(';').filter(Boolean);
  return entries.map((entry) => {
    const [from, to, cancellationRate = '', cancelPercentage] = entry.split(':');
    return { textLabel: configureLable(anchor, Number(from), Number(to) || 0), cancellationRate, cancelPercentage };
  });
}

function configureLable(anchor: Date | undefined, from: number, to: number): string {
  if (!anchor || isNaN(from)) return '';
  const stamp = (hours: number) => writeDate(new Date(+anchor - hours * HOUR), 'd/M/yyyy hh:mm a').toLowerCase();
  return to === NO_FAR_END ? `Before ${stamp(from)}` : `Between ${stamp(to)} to ${stamp(from)}`;
}
