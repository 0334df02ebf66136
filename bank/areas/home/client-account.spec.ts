import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn } from '../../server/testing.ts';

/** Somebody who is logged in, and can confirm the closing of his account with an OTP. */
function leaver(name: string) {
  const somebody = logIn(name);
  const confirm = async () => {
    const { Po_Otp_Det_ID } = await somebody.ask('/auth/local/GetOTP', { flag: 'CL' });
    const check = { otp: somebody.lastOtp(), OTP_Det_ID: Po_Otp_Det_ID };
    assert.equal((await somebody.ask('/auth/local/CheckOTP', check)).Po_Error, null);
  };
  return { ...somebody, confirm };
}

test('a client leaves for good, and only with an OTP', async () => {
  const { phone, client, ask, askBeforeLogin, confirm } = leaver('asha');
  assert.match((await ask('/api/quandimore/ClientClose')).msg, /verify the OTP/);
  assert.equal(phone.client, client);

  await confirm();
  assert.equal((await ask('/api/quandimore/ClientClose')).msg, 'Account closed.');
  assert.equal(phone.client, undefined);
  assert.match((await ask('/api/quandimore/GetBal')).msg, /SE/);
  const again = await askBeforeLogin('/api/quandimore/Client_Exist', { Mobile_Number: client.loginId });
  assert.match(again.msg, /closed/);
});

test('nobody leaves his money behind', async () => {
  const { phone, client, ask, confirm } = leaver('shop');
  assert.equal((await ask('/api/quandimore/GetBal')).result, 12480.5);
  await confirm();
  assert.match((await ask('/api/quandimore/ClientClose')).Po_Error ?? '', /money/);
  assert.equal(phone.client, client);
});
