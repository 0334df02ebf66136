// Refuses a page name that two areas hold: in the merged page map the later one would win without a word.
import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { root } from './run.mjs';

const folder = join(root, 'src/app');
const maps = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) => basename(name) === 'pages.ts');

/** @type {Map<string, string>} */
const holders = new Map();
for (const map of maps) {
  for (const [, page = ''] of readFileSync(join(folder, map), 'utf8').matchAll(/^ {2}(\w+):/gm)) {
    if (holders.has(page)) {
      console.log(`${page} stands in ${holders.get(page)} and in ${map}`);
      process.exitCode = 1;
    }
    holders.set(page, map);
  }
}
