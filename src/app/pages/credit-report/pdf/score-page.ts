/*
 * Builds the score section of the PDF: the score itself, then two explanations of the possible
 * ranges. Only the score varies between reports; everything else is fixed text. The caller passes
 * the score already printed, so a missing one arrives as a dash.
 */
import type { Content } from 'pdfmake/interfaces';
import { banner, blue, centred, emptyLine, row, rule } from './parts';

/** The same for every report. */
const FACTORS = [
  '1: Not enough available credit',
  '2: Low average trade age',
  ' 3: Over due amount too high',
  ' 4: Presence of a high number of enquiries',
  ' 5: Low proportion of satisfactory trades',
];

type Range = [who: string, scores: string];

/**
 * Shared by both explanations, so a change here alters the two together.
 */
const FULL_RANGE = '300 (high risk) to 900 (low risk)';
const UNKNOWN: Range = [
  'Consumers not in CREDIT BUREAU  database or with insufficient information for scoring* :',
  '0',
];

/**
 * Appends UNKNOWN after the given rows, so callers pass only the ranges of consumers who have a
 * score: two rows print as three lines, and one row as two. The footnote explains the asterisk in
 * those texts.
 */
const ranges = (title: string, ...rows: Range[]): Content[] => [
  blue(title),
  ...[...rows, UNKNOWN].map(([who, scores]): Content => ({
    columns: [
      { text: who, width: 350 },
      { text: scores, color: 'red' },
    ],
    columnGap: 10,
  })),
  emptyLine(),
  {
    text: [
      "* At least one tradeline with information updated in last 24 months is required.In case of error in scoring a value of '",
      { text: '0', color: 'red' },
      "' is returned.",
    ],
  },
  emptyLine(),
];

/** The score, and what scores mean. */
export const scores = (score: string): Content[] => [
  banner('SCORE(S)'),
  row(blue('SCORE NAME'), centred(blue('SCORE  ')), blue('SCORING FACTORS')),
  {
    stack: [
      row('CREDIT BUREAU Score Version 3.0 \n\nPersonal Loan Score ', centred(`${score}\n\n-`), FACTORS.join('\n')),
    ],
    fontSize: 8,
  },
  rule(),
  emptyLine(),
  ...ranges(
    'POSSIBLE RANGE FOR CREDIT BUREAU  Score Version 3.0',
    ['Consumers with more than 6 months credit history* :', FULL_RANGE],
    ['Consumers having less than 6 months credit history* :', '1 (high risk) to 5 (low risk)'],
  ),
  ...ranges('POSSIBLE RANGE FOR CREDIT BUREAU PERSONAL LOAN SCORE', [
    'Consumers with more than 1 month credit history* :',
    FULL_RANGE,
  ]),
];
