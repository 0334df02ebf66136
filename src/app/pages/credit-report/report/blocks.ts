import type { BureauList } from '#contract';
import { asText, toArray } from '../bureau-report';

/** A piece of a listing: a sub-heading, or the lines of one record. */
export interface Block {
  heading?: string;
  lines?: [label: string, value: string][];
}

/** Each label with the field that it shows, in the order of the lines. */
export type Labels<Entry> = Record<string, keyof NoInfer<Entry>>;

export const blockOf = <Entry>(entry: Entry | null | undefined, labels: Labels<Entry>, sign = '\u00a0:-'): Block => ({
  lines: Object.entries(labels).map(([label, field]) => [label + sign, asText(entry?.[field])]),
});

export const blocksOf = <Entry>(list: BureauList<Entry> | undefined, labels: Labels<Entry>): Block[] =>
  toArray(list).map((entry) => blockOf(entry, labels));

export const STATUSES = {
  'Payment Status': 'PaymentStatus',
  'Suit Filed Status': 'SuitFiledStatus',
  'Asset Classification Status': 'AssetClassificationStatus',
} as const;
