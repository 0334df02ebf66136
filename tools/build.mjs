// Builds the application into dist/app, when something has changed since it was last built. With WORKSHOP=1 it builds
// into dist/workshop the one with the pages on which building blocks are tried; --optimised builds that one as the
// application is shipped, for the bench.
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import './pictures.mjs';
import { root, run } from './run.mjs';

const MADE_FROM = [
  'src',
  'public',
  'contract',
  'angular.json',
  'package-lock.json',
  'tsconfig.json',
  'tsconfig.app.json',
];
const COMPRESSED = /\.(js|css|html|json|svg)$/;
const workshop = !!process.env['WORKSHOP'] || process.argv.includes('--workshop');
const optimised = !workshop || process.argv.includes('--optimised');
const folder = workshop ? 'dist/workshop' : 'dist/app';
const output = join(root, folder, 'browser');
const stamp = join(root, folder, 'made-from');

const filesOf = (/** @type {string} */ path) =>
  statSync(path).isDirectory()
    ? readdirSync(path, { recursive: true }).map((name) => join(path, String(name)))
    : [path];

function fingerprint() {
  const hash = createHash('sha256').update(String(optimised));
  for (const file of MADE_FROM.flatMap((path) => filesOf(join(root, path))).sort()) {
    const { size, mtimeMs } = statSync(file);
    hash.update(`${file} ${size} ${mtimeMs}\n`);
  }
  return hash.digest('hex');
}

/** The server sends these in place of the files when the browser can read them. */
async function compress() {
  const files = filesOf(output).filter((file) => COMPRESSED.test(file));
  await Promise.all(
    files.map(async (file) => writeFile(`${file}.br`, await promisify(brotliCompress)(await readFile(file)))),
  );
}

const now = fingerprint();
if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== now) {
  console.log('Building the application…');
  const begun = Date.now();
  const options = workshop
    ? ['--configuration=development', '--source-map=false', `--optimization=${optimised}`, '--output-path', folder]
    : [];
  const { ok, output: messages } = await run('ng', ['build', ...options], { env: { FORCE_COLOR: '0' } });
  const warned = messages.includes('[WARNING]');
  if (!ok || warned) console.error(messages);
  if (!ok) process.exit(1);
  if (optimised) await compress();
  if (!warned) writeFileSync(stamp, now); // warnings are shown until they are mended
  console.log(`Built in ${Math.round((Date.now() - begun) / 1000)} seconds.`);
}
