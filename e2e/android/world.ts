// The packed application at https://localhost and its bank at another https name. Both are really served, on one
// port: the browser does no preflights for requests that a test answers in its place.
import { execFileSync } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import * as http from 'node:http';
import * as https from 'node:https';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { extname, join } from 'node:path';
import { getRequestListener } from '@hono/node-server';
import { chromium } from '@playwright/test';
import { server as bank } from '../../bank/server/testing.ts';
import { findTestBrowser } from '../../tools/chromium.mjs';
import { pack } from '../../tools/pack.mjs';
import { root } from '../../tools/run.mjs';
import { bridgeScript } from './project.ts';

export const BANK = new URL('https://bank.example');

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.svg': 'image/svg+xml',
};

export type Build = 'app' | 'workshop';

export async function openWorld() {
  const scratch = mkdtempSync(join(tmpdir(), 'packed-'));
  let packed = '';
  /** Files that the application has asked for and that are not packed. */
  const missing: string[] = [];

  function packedFile(path: string): Response {
    const file = join(packed, path === '/' ? 'index.html' : decodeURIComponent(path));
    if (!existsSync(file)) {
      missing.push(path);
      return new Response(null, { status: 404 });
    }
    const bytes = readFileSync(file);
    const body = path === '/' ? String(bytes).replace('<head>', () => `<head><script>${bridgeScript}</script>`) : bytes;
    return new Response(body, { headers: { 'Content-Type': TYPES[extname(file)] ?? 'application/octet-stream' } });
  }

  const certificate = 'req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -keyout -'.split(' ');
  const pem = execFileSync('openssl', certificate, { stdio: ['ignore', 'pipe', 'ignore'] });
  const forPhone = getRequestListener((request, env) => {
    const { hostname, pathname } = new URL(request.url);
    return hostname === 'localhost' ? packedFile(pathname) : bank.fetch(request, env);
  });
  const servers = [
    https.createServer({ key: pem, cert: pem }, forPhone),
    http.createServer(getRequestListener(bank.fetch)),
  ];
  const [phones, probes] = await Promise.all(servers.map(listen));

  const browser = await chromium.launch({
    executablePath: findTestBrowser(),
    args: [
      `--host-resolver-rules=MAP localhost ${phones}, MAP ${BANK.hostname} ${phones}, MAP * ~NOTFOUND`,
      '--ignore-certificate-errors',
      '--no-proxy-server',
    ],
  });

  return {
    browser,
    missing,
    /** The bank's address for the tests themselves. */
    probeAddress: `http://${probes}`,
    install(build: Build) {
      packed = join(scratch, build);
      if (!existsSync(packed)) pack(join(root, 'dist', build, 'browser'), packed, BANK);
    },
    async close() {
      await browser.close();
      for (const server of servers) server.close().closeAllConnections();
      rmSync(scratch, { recursive: true });
    },
  };
}

async function listen(server: http.Server): Promise<string> {
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  return `127.0.0.1:${(server.address() as AddressInfo).port}`;
}
