import { randomUUID } from 'node:crypto';
import type { Path, ReplyOf } from '#contract';
import { operations } from '../areas.ts';
import { bankOfPhone } from './bank.ts';
import { sentPath } from './operations.ts';
import { createServer } from './server.ts';

const server = createServer(operations);

/** Somebody who is logged in, at a bank of his own or, with its name, at the one of another phone of the test. */
export function logIn(whose: string, bankName: string = randomUUID()) {
  const id = `${whose}-${bankName}`;
  const bank = bankOfPhone(id);
  const phone = bank.phone(id);
  const user = phone.client!.users[0]!;
  const { token } = phone.logIn(phone.client!, user);
  return {
    bank,
    user,
    lastText: () => phone.texts.at(-1)?.text ?? '',
    /** Asks as the application does, with any body. */
    async ask<P extends Path>(path: P, body: object = {}): Promise<ReplyOf<P>> {
      const response = await server.request(sentPath(path), {
        method: 'POST',
        headers: { authorization: `almQD${token}` },
        body: JSON.stringify({ device_id: id, ...body }),
      });
      return (await response.json()) as ReplyOf<P>;
    },
  };
}
