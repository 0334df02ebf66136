import { type Context as Exchange, Hono } from 'hono';
import { streamSSE } from 'hono/streaming';
import { bankOfPhone } from '../core/bank.ts';
import { specimenPicture, specimens } from '../core/specimens.ts';
import { readBody } from './body.ts';
import { requestsOf } from './journal.ts';
import type { Fault, Phone } from '../core/phone.ts';
import { malformed, refuse } from '../core/refusals.ts';

/**
 * `/phone/…?device=asha` does what is no bank's work: it hands over the texts that reach a phone and, for tests,
 * tells what the bank received, plays faults, shows the books and moves the clock.
 */
export const phoneAddresses = new Hono();

const MINUTES_OF_A_YEAR = 366 * 24 * 60;

const deviceId = (exchange: Exchange): string => exchange.req.query('device') || refuse('Which phone?');
const phoneOf = (exchange: Exchange): Phone => bankOfPhone(deviceId(exchange)).phone(deviceId(exchange));

/** The SMS of a phone as they arrive, each as the JSON of an `Sms`. */
phoneAddresses.get('/sms', (exchange) => {
  const phone = phoneOf(exchange);
  return streamSSE(exchange, async (stream) => {
    await new Promise<void>((closed) => {
      const stop = phone.listen((sms) => void stream.writeSSE({ data: JSON.stringify(sms) }));
      stream.onAbort(() => {
        stop();
        closed();
      });
    });
  });
});

/** The sample documents that a browser's camera and scanner offer. */
phoneAddresses.get('/documents', (exchange) =>
  exchange.json(specimens.map(({ name, title }) => ({ title, note: 'Specimen', address: `phone/documents/${name}` }))),
);

phoneAddresses.get('/documents/:name', async (exchange) => {
  const picture = await specimenPicture(exchange.req.param('name'));
  return picture ? exchange.body(new Uint8Array(picture), 200, { 'Content-Type': 'image/png' }) : exchange.notFound();
});

phoneAddresses.get('/texts', (exchange) => exchange.json(phoneOf(exchange).texts));

phoneAddresses.get('/requests', (exchange) => exchange.json(requestsOf(phoneOf(exchange))));

phoneAddresses.post('/faults', async (exchange) => {
  phoneOf(exchange).faults.push((await readBody(exchange)) as unknown as Fault);
  return exchange.json({});
});

phoneAddresses.post('/clock', async (exchange) => {
  const { minutes } = await readBody(exchange);
  if (typeof minutes !== 'number' || minutes < 0 || minutes > MINUTES_OF_A_YEAR)
    malformed('The clock moves forward, by a year at most.');
  bankOfPhone(deviceId(exchange)).moveClock(minutes);
  return exchange.json({});
});

/** What stands in every account that this bank has opened so far, in paise. */
phoneAddresses.get('/balances', (exchange) => {
  phoneOf(exchange);
  const accounts = bankOfPhone(deviceId(exchange)).ledger.all();
  return exchange.json(Object.fromEntries(accounts.map(({ number, balance }) => [number, balance])));
});
