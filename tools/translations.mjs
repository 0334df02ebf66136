// Compares the languages' files: en.json is the list, the others must have a text for each of its keys.
// With --sort it puts all of them in order, as after a merge. Lint finds texts that the code uses and en.json lacks.
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './run.mjs';

const LANGUAGES = { en: 'English', hr: 'Hindi', mr: 'Marathi', gr: 'Gujarati', kn: 'Kannada' };

const fileOf = (/** @type {string} */ language) => join(root, `public/assets/i18n/${language}.json`);
const placeholders = (/** @type {string} */ text) => (text.match(/{{.*?}}/g) ?? []).sort().join();

/** Line by line, for a merge that keeps both sides can leave a comma missing, or one too many. */
function read(/** @type {string} */ source) {
  const entries = source.split('\n').filter((line) => line.trimStart().startsWith('"'));
  return JSON.parse(`{${entries.map((line) => line.trim().replace(/,$/, '')).join()}}`);
}

/** @type {[name: string, file: string, texts: Record<string, string>, source: string][]} */
const languages = Object.entries(LANGUAGES).map(([language, name]) => {
  const source = readFileSync(fileOf(language), 'utf8');
  return [`${name} (${language}.json)`, fileOf(language), read(source), source];
});
const english = languages[0]?.[2] ?? {};

const problems = languages.flatMap(([name, file, texts, source]) => {
  const sorted = `${JSON.stringify(Object.fromEntries(Object.entries(texts).sort(([a], [b]) => (a < b ? -1 : 1))), null, 2)}\n`;
  if (process.argv.includes('--sort')) writeFileSync(file, sorted);
  else if (source !== sorted) return [`${name} is not in order: run node tools/translations.mjs --sort`];
  return [
    ...Object.keys(english).flatMap((key) => {
      const text = texts[key];
      if (text === undefined) return [`${name} lacks "${key}"`];
      if (!text.trim()) return [`${name} has nothing for "${key}"`];
      return placeholders(text) === placeholders(english[key] ?? '') ? [] : [`${name} has other {{…}} in "${key}"`];
    }),
    ...Object.keys(texts).flatMap((key) => (key in english ? [] : [`${name} has "${key}", which English lacks`])),
  ];
});

for (const problem of problems) console.log(problem);
process.exitCode = problems.length ? 1 : 0;
