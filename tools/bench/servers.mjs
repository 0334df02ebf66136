// The three things that are measured. Each is built and served when it is first asked for, and gives its origin.
import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import { root, run, start } from '../run.mjs';

const port = 20000 + (process.pid % 20000);

export const application = once(() => withBank(port, [], {}));

/** Only the workshop leads to some areas. It is built optimised here, as the application is shipped. */
export const workshop = once(() => withBank(port + 1, ['--optimised'], { WORKSHOP: '1' }));

/** The empty application, served as ours is. */
export const empty = once(async () => {
  await mustRun('ng', ['build'], { cwd: join(root, 'tools/bench/empty') });
  const folder = join(root, 'dist/empty/browser');
  for (const name of readdirSync(folder).filter((file) => /\.(js|css|html)$/.test(file)))
    writeFileSync(join(folder, `${name}.br`), brotliCompressSync(readFileSync(join(folder, name))));
  const server = new Hono();
  server.use('*', serveStatic({ root: folder, precompressed: true }));
  serve({ fetch: server.fetch, port: port + 2 });
  return `http://localhost:${port + 2}`;
});

async function withBank(/** @type {number} */ at, /** @type {string[]} */ options, /** @type {{}} */ env) {
  await mustRun('node', ['tools/build.mjs', ...options], { env });
  const bank = start('node', ['bank/main.ts'], { env: { ...env, PORT: String(at) } });
  process.on('exit', () => bank.kill());
  await new Promise((ready, fail) => {
    bank.stdout?.on('data', (text) => String(text).includes('http://') && ready(text));
    bank.on('close', () => fail(new Error('The bank did not start.')));
  });
  return `http://localhost:${at}`;
}

async function mustRun(/** @type {Parameters<typeof run>} */ ...command) {
  const { ok, output } = await run(...command);
  if (!ok) throw new Error(output);
}

function once(/** @type {() => Promise<string>} */ make) {
  /** @type {Promise<string> | undefined} */
  let made;
  return () => (made ??= make());
}
