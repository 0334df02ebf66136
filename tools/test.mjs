// Everything that must hold before a change is kept: the quick checks side by side, then the journeys.
import { stripVTControlCharacters } from 'node:util';
import { run } from './run.mjs';

const CHECKS = {
  formatting: ['prettier', '--check', '.', '--log-level', 'warn'],
  lint: ['eslint', '.', '--max-warnings', '0'],
  types: ['tsc', '-p', 'tsconfig.node.json'], // the application's are checked by its build and its unit tests
  translations: ['node', 'tools/translations.mjs'],
  'page names': ['node', 'tools/page-names.mjs'],
  'unit tests': ['ng', 'test', '--watch=false'],
  'bank tests': ['node', '--test', 'bank/**/*.spec.ts'],
};
const BUILDS = {
  build: ['node', 'tools/build.mjs'],
  'workshop build': ['node', 'tools/build.mjs', '--workshop'],
};
const JOURNEYS = ['playwright', 'test', '--reporter=dot'];

const begun = Date.now();
const failures = [];
const tests = { passed: 0, failed: 0, skipped: 0 };

const seconds = (/** @type {number} */ since) => `${Math.round((Date.now() - since) / 1000)} s`.padStart(6);

async function step(/** @type {string} */ name, /** @type {string[]} */ [command = '', ...args]) {
  const since = Date.now();
  const { ok, output } = await run(command, args, { env: { FORCE_COLOR: '0' } });
  const passes = ok && !output.includes('[WARNING]');
  console.log(`${passes ? 'ok    ' : 'FAILED'} ${name.padEnd(14)} ${seconds(since)}`);
  if (!passes) {
    failures.push(name);
    console.log(`\n${output}\n`);
  }
  count(stripVTControlCharacters(output));
  return passes;
}

/** Adds up the closing lines of the three test runners. */
function count(/** @type {string} */ output) {
  const closing = [
    ...output.matchAll(/^ +Tests +.*$/gm), // "Tests  1 failed | 20 passed (21)"
    ...output.matchAll(/^ +\d+ (passed|failed|skipped|did not run)\b.*$/gm), // "20 passed (31.4s)"
    ...output.matchAll(/^(#|ℹ) (pass|fail|skipped) \d+$/gm), // "# pass 20"
  ];
  for (const [line] of closing) {
    for (const [, before, word, after] of line.matchAll(/(\d+)? ?(pass|fail|skip|did not run)\w* ?(\d+)?/g)) {
      const kind = word === 'pass' ? 'passed' : word === 'fail' ? 'failed' : 'skipped';
      tests[kind] += Number(before ?? after ?? 0);
    }
  }
}

const all = (/** @type {Record<string, string[]>} */ steps) =>
  Promise.all(Object.entries(steps).map(([name, command]) => step(name, command)));

await import('./pictures.mjs'); // once, before two builds would draw them at the same time
const [built] = await Promise.all([all(BUILDS), all(CHECKS)]);
if (built.every(Boolean)) await step('journeys', JOURNEYS);

console.log(
  failures.length ? `\nFailed: ${failures.join(', ')}.` : '\nEverything holds.',
  `${seconds(begun).trim()} in all.`,
);
console.log(`${tests.passed} passed, ${tests.failed} failed${tests.skipped ? `, ${tests.skipped} skipped` : ''}`);
process.exitCode = failures.length ? 1 : 0;
