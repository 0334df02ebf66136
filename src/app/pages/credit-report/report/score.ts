/** The highest score of each band. */
const ScoreBandTable: [upTo: number, label: string][] = [
  [579, 'Very Poor'],
  [619, 'Poor'],
  [659, 'Fair'],
  [699, 'Good'],
  [759, 'Very Good'],
  [Infinity, 'Excellent'],
];

/** "0750" is 750; a text that is no number is no score. */
export const scoreOf = (text: string): number | undefined =>
  /^\s*-?\d+(\.\d+)?\s*$/.test(text) ? Number(text) : undefined;

export const bandOf = (score: number | undefined): string =>
  ScoreBandTable.find(([upTo]) => score !== undefined && score <= upTo)?.[1] ?? '';
