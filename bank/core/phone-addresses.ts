import { Hono } from 'hono';
import { streamSSE } from 'hono/streaming';
import { bankOfPhone } from './bank.ts';
import type { Fault, Phone } from './phone.ts';

/**
 * What is no bank's work: the texts that reach a phone and, for tests, what the bank received, faults to play,
 * its books and its clock.
 */
export const phoneAddresses = new Hono();

const phoneOf = (id: string): Phone => bankOfPhone(id).phone(id);

/** The SMS of a phone as they arrive, each as the JSON of an `Sms`. */
phoneAddresses.get('/:id/sms', (exchange) => {
  const phone = phoneOf(exchange.req.param('id'));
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

phoneAddresses.get('/:id/texts', (exchange) => exchange.json(phoneOf(exchange.req.param('id')).texts));

phoneAddresses.get('/:id/requests', (exchange) => exchange.json(phoneOf(exchange.req.param('id')).requests));

phoneAddresses.post('/:id/faults', async (exchange) => {
  phoneOf(exchange.req.param('id')).faults.push(await exchange.req.json<Fault>());
  return exchange.json({});
});

phoneAddresses.post('/:id/clock', async (exchange) => {
  const { minutes } = await exchange.req.json<{ minutes: number }>();
  bankOfPhone(exchange.req.param('id')).moveClock(minutes);
  return exchange.json({});
});
