/** "No error" is a success. */
const FAILED =
  /declin|fail|reject|cancel|unsuccess|not (be |been )?(success|paid|honou?r|initiat)|(?<!\bno )error|expired|denied|abort|invalid|insufficient/i;
const UNDER_WAY =
  /pending|(?<!not )\bopen\W*$|initiat|(in|under) process|in progress|processing|being processed|await|no response from|timed?[ -]?out/i;
/** "Pending. In case of failure the amount will be returned." has not failed. */
const PROMISE = /\b(if|in case)\b[^.]*/gi;

/** What a service says in words about a payment. Undefined when its text has none of the usual words for either. */
export function saidOutcome(text: string): 'failed' | 'underWay' | undefined {
  const said = text.replace(PROMISE, '');
  if (FAILED.test(said)) return 'failed';
  return UNDER_WAY.test(said) ? 'underWay' : undefined;
}
