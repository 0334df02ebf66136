// How the bank's tests ask: through the real server, as the application does, but with any body.
import { randomUUID } from 'node:crypto';
import type { Listed, Path, ReplyOf } from '#contract';
import { operations } from '../areas.ts';
import { bankOfPhone } from '../core/bank.ts';
import { sentPath } from '../core/operations.ts';
import { createServer } from './server.ts';

export type Ask = <P extends Path>(path: P, body?: object) => Promise<ReplyOf<P>>;

/** The rows of a list inside a reply. */
export const rowsOf = <Row>(sent: Listed<Row> | undefined): Row[] => [sent ?? []].flat() as Row[];

export const server = createServer(operations);

/** A phone before its login. It has a bank of its own, or shares the one that `bankName` names. */
export function phoneOf(whose: string, bankName: string = randomUUID()) {
  const id = `${whose}-${bankName}`;
  const bank = bankOfPhone(id);
  const phone = bank.phone(id);
  const lastText = () => phone.texts.at(-1)?.text ?? '';

  const askWith =
    (authorization: string): Ask =>
    async <P extends Path>(path: P, body: object = {}): Promise<ReplyOf<P>> => {
      const request = { method: 'POST', headers: { authorization }, body: JSON.stringify({ device_id: id, ...body }) };
      return (await (await server.request(sentPath(path), request)).json()) as ReplyOf<P>;
    };

  return {
    bank,
    phone,
    lastText,
    lastOtp: () => /\b\d{6}\b/.exec(lastText())?.[0] ?? '',
    askWith,
    /** Without any token, as a phone's first requests. */
    askFirst: askWith('blmQD'),
    /** With the token of the device check. */
    askBeforeLogin: askWith(`blmQD${phone.token}`),
  };
}

/** The same phone with its first user logged in; `ask` sends the token of that login. */
export function logIn(whose: string, bankName?: string) {
  const before = phoneOf(whose, bankName);
  const client = before.phone.client!;
  const user = client.users[0]!;
  const { token } = before.phone.logIn(client, user);
  return { ...before, client, user, ask: before.askWith(`almQD${token}`) };
}
