type Outcome = 'failed' | 'underWay';

/** The usual words; the first that match decide. */
const WORDS: [RegExp, Outcome][] = [
  [
    /declin|fail|reject|cancel|unsuccess|(not|unable to) (be |been )?(success|paid|honou?r|initiat)|expired|denied|abort|invalid|insufficient/i,
    'failed',
  ],
  // Also as an "Error: no response from CBS", which says nothing about the payment.
  [/no response from|(?<!\botp (has )?)timed?[ -]?out/i, 'underWay'],
  [/(?<!\bno )error/i, 'failed'], // "no error" is a success
  [/pending|(?<!not )\bopen\W*$|initiat|(in|under) process|in progress|processing|being processed|await/i, 'underWay'],
];
/** "Pending. In case of failure the amount will be returned." has not failed. */
const PROMISE = /\b(if|in case)\b[^.]*/gi;

/** What a service says in words about a payment. Undefined when its text has none of the usual words for either. */
export function saidOutcome(text: string): Outcome | undefined {
  const said = text.replace(PROMISE, '');
  return WORDS.find(([words]) => words.test(said))?.[1];
}
