// The card switch's own web pages, on which a PIN is set. The application only opens them.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { html } from 'hono/html';
import type { PinHandOff } from '#contract';
import { bankOfPhone } from '../../core/bank.ts';
import type { Context } from '../../core/context.ts';
import { refuse } from '../../core/refusals.ts';
import { perBank } from '../../core/state.ts';
import type { DebitCard } from '../../core/debit-cards.ts';

/** Each token works once. It begins with the phone's id, by which these pages find its bank. */
const tokensOf = perBank(() => new Map<string, DebitCard>());

function newToken(phoneId: string, card: DebitCard): string {
  const token = `${phoneId}~${randomUUID()}`;
  tokensOf(bankOfPhone(phoneId)).set(token, card);
  return token;
}

function redeem(token: unknown): { phoneId: string; card: DebitCard } | undefined {
  if (typeof token !== 'string' || !token.includes('~')) return undefined;
  const phoneId = token.split('~')[0]!;
  const tokens = tokensOf(bankOfPhone(phoneId));
  const card = tokens.get(token);
  tokens.delete(token);
  return card && { phoneId, card };
}

export function handOff({ origin, phone }: Context, card: DebitCard): PinHandOff {
  if (!card.activated || card.status === 'LO' || card.status === 'ST') refuse('No PIN can be set for this card.');
  return { redirectionurl: `${origin}/card-switch/pin`, token: newToken(phone.id, card) };
}

const page = (heading: string, body: unknown = '') =>
  html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${heading}</title>
      <style>
        body {
          margin: 0;
          padding: 16px 20px;
          font:
            17px/1.4 system-ui,
            sans-serif;
          color: #1d2733;
          background: #fff;
        }
        h1 {
          font-size: 24px;
        }
        label,
        input,
        button {
          display: block;
          width: 100%;
          box-sizing: border-box;
          font: inherit;
        }
        input,
        button {
          min-height: 52px;
          margin: 6px 0 18px;
          padding: 0 14px;
          border: 2px solid #7d8996;
          border-radius: 6px;
        }
        button {
          border: 0;
          background: #1d2733;
          color: #fff;
        }
        [role='alert'] {
          color: #b3261e;
        }
      </style>
      <h1>${heading}</h1>
      ${body}
    </html>`;

const pinField = (label: string, name: string) =>
  html`<label
    >${label}<input name="${name}" type="password" inputmode="numeric" maxlength="4" autocomplete="off"
  /></label>`;

const form = (card: DebitCard, token: string, problem = '') =>
  page(
    'Set your card PIN',
    html`<p>For the card ending in ${card.number.slice(-4)}</p>
      <p role="alert">${problem}</p>
      <form method="post" action="/card-switch/pin">
        <input type="hidden" name="token" value="${token}" />
        ${pinField('New PIN', 'pin')} ${pinField('Repeat PIN', 'repeated')}
        <button>Save PIN</button>
      </form>`,
  );

export const pinPages = new Hono()
  .post('/pin', async (exchange) => {
    const { token, pin, repeated } = await exchange.req.parseBody();
    const visit = redeem(token);
    if (!visit) return exchange.html(page('This link has expired. Please start again.'), 403);
    const { phoneId, card } = visit;
    if (typeof pin === 'string' && /^\d{4}$/.test(pin) && pin === repeated) {
      card.hasPin = true; // there is no cash machine here, so the PIN itself is not kept
      return exchange.redirect('/card-switch/PinSetSuccess', 303);
    }
    const problem = pin === undefined ? '' : 'Please enter the same four digits twice.';
    return exchange.html(form(card, newToken(phoneId, card), problem));
  })
  .get('/PinSetSuccess', (exchange) => exchange.html(page('Your PIN is set.')));
