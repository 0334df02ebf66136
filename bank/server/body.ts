import type { Context as Exchange, MiddlewareHandler } from 'hono';
import { malformed } from '../core/refusals.ts';

/** The record that a request carries; anything else is refused. */
export async function readBody(exchange: Exchange): Promise<Record<string, unknown>> {
  const body: unknown = await exchange.req.json().catch((error: unknown) => {
    if (error instanceof SyntaxError) return malformed('The request is not readable.');
    throw error;
  });
  if (typeof body !== 'object' || body === null || Array.isArray(body)) return malformed('The request is no record.');
  return body as Record<string, unknown>;
}

/** Refuses a form that can not be read, before its page asks for the fields. */
export const readableForms: MiddlewareHandler = async ({ req }, next) => {
  if (req.method === 'POST')
    await req.parseBody().catch((error: unknown) => {
      if (error instanceof TypeError) malformed('The form is not readable.');
      throw error;
    });
  await next();
};
