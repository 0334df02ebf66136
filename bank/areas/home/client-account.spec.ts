import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';
import type { Path, ReplyOf } from '#contract';
import { operations } from '../../areas.ts';
import { bankOfPhone } from '../../core/bank.ts';
import { sentPath } from '../../core/operations.ts';
import { createServer } from '../../server/server.ts';

const server = createServer(operations);

/** Somebody's phone, logged in. */
function phoneOf(name: string) {
  const id = `${name}-${randomUUID()}`;
  const phone = bankOfPhone(id).phone(id);
  const client = phone.client!;
  const { token } = phone.logIn(client, client.users[0]!);

  const ask = async <P extends Path>(path: P, body: object = {}, header = `almQD${token}`): Promise<ReplyOf<P>> => {
    const request = { method: 'POST', headers: { authorization: header }, body: JSON.stringify(body) };
    return (await (await server.request(sentPath(path), request)).json()) as ReplyOf<P>;
  };
  const confirm = async () => {
    const { Po_Otp_Det_ID } = await ask('/auth/local/GetOTP', { flag: 'CL' });
    const otp = phone.texts.at(-1)!.text.slice(0, 6);
    assert.equal((await ask('/auth/local/CheckOTP', { otp, OTP_Det_ID: Po_Otp_Det_ID })).Po_Error, null);
  };
  return { phone, client, ask, confirm };
}

test('a client leaves for good, and only with an OTP', async () => {
  const { phone, client, ask, confirm } = phoneOf('asha');
  assert.match((await ask('/api/quandimore/ClientClose')).msg, /verify the OTP/);
  assert.equal(phone.client, client);

  await confirm();
  assert.deepEqual(await ask('/api/quandimore/ClientClose'), { code: 1, msg: 'SUCCESS' });
  assert.equal(phone.client, undefined);
  assert.match((await ask('/api/quandimore/GetBal')).msg, /SE/);
  const again = await ask('/api/quandimore/Client_Exist', { Mobile_Number: client.loginId }, `blmQD${phone.token}`);
  assert.match(again.msg, /closed/);
});

test('nobody leaves his money behind', async () => {
  const { phone, client, ask, confirm } = phoneOf('shop');
  assert.equal((await ask('/api/quandimore/GetBal')).result, 12480.5);
  await confirm();
  assert.match((await ask('/api/quandimore/ClientClose')).Po_Error ?? '', /money/);
  assert.equal(phone.client, client);
});
