/**
 * Measures how fast the application is, with the processor slowed four times. Every time is compared with what an empty
 * application on the same framework takes in the same run: its start, or the opening of its plain form. So a slow machine
 * does not look like slow code. Each line prints the ratio, its limit, and the two times.
 *
 *   npm run bench                      everything
 *   npm run bench -- start             one subject: each has its file in bench/
 *   npm run bench -- openings Loan     of the openings, only those with this word
 */
import { allHold } from './bench/figures.mjs';
import { closeBrowser } from './bench/phone.mjs';

const SUBJECTS = ['start', 'dashboard', 'openings', 'scrolling', 'photograph', 'instalments', 'billers', 'bus'];

const [chosen, word] = process.argv.slice(2);
if (chosen && !SUBJECTS.includes(chosen)) {
  console.error(`The subjects are: ${SUBJECTS.join(', ')}.`);
  process.exit(2);
}
for (const subject of chosen ? [chosen] : SUBJECTS) {
  const { default: measure } = await import(`./bench/${subject}.mjs`);
  await measure(word);
}
await closeBrowser();
process.exit(allHold() ? 0 : 1);
