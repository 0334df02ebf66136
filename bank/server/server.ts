import { existsSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { HttpBindings } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { type Context as Exchange, Hono, type MiddlewareHandler } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import { etag } from 'hono/etag';
import { gatewayPages } from '../areas/gateway/pages.ts';
import { pinPages } from '../areas/cards/pin-pages.ts';
import { bankOfPhone } from '../core/bank.ts';
import { readableForms, readBody } from './body.ts';
import { type Access, Context } from '../core/context.ts';
import { note } from './journal.ts';
import type { OperationTable } from '../core/operations.ts';
import { type Fault, type Phone, phoneIdOfToken } from '../core/phone.ts';
import { phoneAddresses } from './phone-addresses.ts';
import { Decline, malformed, refuse, Refusal, ServiceRefusal } from '../core/refusals.ts';
import { untidy } from './untidy.ts';

const folder = (path: string): string => fileURLToPath(new URL(`../../${path}`, import.meta.url));
const application = folder(`dist/${process.env['WORKSHOP'] ? 'workshop' : 'app'}/browser`);
const largestRequest = 10 * 1024 * 1024;

const wait = (ms = 0): Promise<void> => new Promise((done) => setTimeout(done, ms));

export function createServer(operations: OperationTable): Hono {
  const server = new Hono();

  const bankPaths = ['/apiMB/*', '/authMB/*'];
  server.on('ALL', bankPaths, cors()); // the packed application has an address of its own
  server.use(
    bodyLimit({
      maxSize: largestRequest,
      onError: (exchange) => answer(exchange, new Refusal('The request is too large.', 413)),
    }),
  );

  server.route('/phone', phoneAddresses);
  for (const forms of ['/gateway/*', '/card-switch/*']) server.use(forms, readableForms);
  server.route('/gateway', gatewayPages);
  server.route('/card-switch', pinPages);

  server.on('POST', bankPaths, (exchange) => carryOut(exchange, operations));

  server.use('/assets/*', etag()); // what has not changed is not sent again
  server.get(
    '/assets/public/*',
    serveStatic({
      root: folder('bank/pictures'),
      // some pages put the bank's code before the file name
      rewriteRequestPath: (path) => path.replace(/^\/assets\/public(\/SOLVANE)?/, ''),
      onFound: (_path, exchange) => exchange.header('Cache-Control', 'max-age=3600'),
    }),
    (exchange) => exchange.notFound(),
  );

  // the terms and other texts that open in a window of their own
  server.get('/papers/*', serveStatic({ root: folder('bank') }));

  if (applicationIsBuilt()) server.get('*', serveApplication());

  server.notFound((exchange) => answer(exchange, new Refusal('There is nothing at this address.', 404)));
  server.onError((error, exchange) => answer(exchange, error));
  return server;
}

/** Served from the cache at once, offline too, and revalidated afterwards. */
const PICTURES = 'max-age=0, stale-while-revalidate=604800';

const serveApplication = (): MiddlewareHandler =>
  serveStatic({
    root: application,
    precompressed: true,
    onFound: (path, exchange) => {
      const hashed = !path.includes('/assets/') && /-[\w-]{8}\.\w+(\.br)?$/.test(path);
      const kept = /\.(png|jpg|gif|svg)(\.br)?$/.test(path) ? PICTURES : 'no-cache';
      exchange.header('Cache-Control', hashed ? 'public, max-age=31536000, immutable' : kept);
    },
  });

async function carryOut(exchange: Exchange, operations: OperationTable): Promise<Response> {
  const path = exchange.req.path.replaceAll('%20', ' ');
  const operation = operations.find(path);
  if (!operation) throw new Refusal(`This bank does not know the operation ${path}.`, 404);

  const body = await readBody(exchange);
  const authorization = exchange.req.header('authorization') ?? '';
  const context = enter(body, authorization, new URL(exchange.req.url).origin);
  const { phone } = context;
  const text = await exchange.req.text();
  note(phone, { operation: operation.path, authorization, body: text, at: context.now().toISOString() });

  const work = async (): Promise<Response> => {
    try {
      if (operation.needsLogin && context.access !== 'login') refuse('SE');
      return exchange.json(untidy(operation.path, body, (await operation.handler(body, context)) as object));
    } catch (error) {
      return answer(exchange, error);
    }
  };
  const fault = phone.takeFault(operation.path, body);
  return fault ? playFault(fault, exchange, work) : work();
}

/** Finds the phone, its bank and what the authorization allows. */
function enter(body: Record<string, unknown>, authorization: string, origin: string): Context {
  const [, kind, token = ''] = /^([ab]lmQD)(.*)$/.exec(authorization) ?? refuse('SE');
  const id = body['device_id'] ?? body['Device_Id'] ?? phoneIdOfToken(token);
  if (typeof id !== 'string' || !/^[\w.:-]{1,100}$/.test(id)) return malformed('The request names no device.');

  const bank = bankOfPhone(id);
  bank.catchUp();
  const phone = bank.phone(id);
  phone.noteRequest();
  const access = accessOf(phone, kind === 'almQD', token);
  return new Context(bank, phone, access, origin);
}

function accessOf(phone: Phone, afterLogin: boolean, token: string): Access {
  if (afterLogin) return token && token === phone.session?.token ? 'login' : refuse('SE');
  if (!token) return 'first';
  return token === phone.token ? 'phone' : refuse('SE');
}

function answer(exchange: Exchange, error: unknown): Response {
  if (error instanceof Decline) return exchange.json({ code: 1, msg: 'SUCCESS', cursor1: [error.row] });
  if (error instanceof ServiceRefusal) return exchange.json(error.message, 400);
  if (error instanceof Refusal) return exchange.json({ code: 0, msg: error.message }, error.status);
  console.error(error);
  return exchange.json({ code: 0, msg: 'Service unavailable, Please try after sometime.' }, 500);
}

async function playFault(fault: Fault, exchange: Exchange, work: () => Promise<Response>): Promise<Response> {
  switch (fault.kind) {
    case 'late':
      await wait(fault.ms);
      return work();
    case 'twice':
      await work();
      return work();
    case 'lostAfter':
      await work();
      return hangUp(exchange);
    case 'lostBefore':
      return hangUp(exchange);
    case 'error':
      return exchange.json({}, (fault.status ?? 500) as 500);
    case 'reply':
      return exchange.json(fault.body as object);
  }
}

/**
 * The connection breaks within the answer. If it broke before, the browser would send the request once more by itself.
 */
function hangUp(exchange: Exchange): Response {
  const { incoming } = exchange.env as Partial<HttpBindings>;
  setTimeout(() => incoming?.socket.destroy(), 50);
  return exchange.body('{', 200, { 'Content-Length': '2' });
}

export const applicationIsBuilt = (): boolean => existsSync(`${application}/index.html`);
