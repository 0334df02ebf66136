/** "No error" is a success. */
const FAILED =
  /declin|fail|reject|cancel|unsuccess|not (success|paid|honou?r)|(?<!\bno )error|expired|denied|abort|invalid|insufficient/i;
const UNDER_WAY = /pending|(?<!not )\bopen\W*$|initiat|in process|in progress|processing|await|timed? ?out/i;

/** What a service says in words about a payment. Undefined when its text has none of the usual words for either. */
export function saidOutcome(text: string): 'failed' | 'underWay' | undefined {
  if (FAILED.test(text)) return 'failed';
  return UNDER_WAY.test(text) ? 'underWay' : undefined;
}
