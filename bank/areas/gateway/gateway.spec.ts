import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn, server } from '../../server/testing.ts';

test('the gateway does not know a payment for a number in 97 until its card page has been sent', async () => {
  const { ask } = logIn('asha');
  const reference = String((await ask('/api/quandimore/ReferenceNo', { opKeyword: 'GETREFNO' })).result);
  const order = { REQ_CLIENT_TRAN_REF_NO: reference, TRANSACTION_AMOUNT: '199', ORDER_DETAILS: 'Code~9811100097~Prepaid' }; // prettier-ignore
  await ask('/api/axisbbps/EncryptRequest', { ...merchant, ...order });
  const check = () => ask('/api/axisbbps/checkPGResponce', { Reference_No: reference });
  assert.deepEqual(await check(), { code: 0, msg: 'No Record Found' });
  const body = new URLSearchParams({ reference, choice: 'pay', card: '4111111111111111' });
  await server.request('/gateway/choice', { method: 'POST', body });
  assert.deepEqual((await check()).data, [{ RESPONSE_CODE: '00' }]);
});

const merchant = { ENCRYPTEDKEY: 'k', MERCHANT_ID: 1, USER_LOGIN_CODE: 'c', USER_LOGIN_PASSWORD: 'p' };

const cases = [
  ['pay', '4111 1111 1111 1111', 'transactionPgResponse', '00'],
  ['pay', '4111 1111 1111 1191', 'transactionPgResponse', '01'],
  ['cancel', '', 'Reply', '01'],
  ['fail', '', 'failure', '01'],
] as const;

for (const [choice, card, marker, code] of cases)
  test(`"${choice}" with card "${card}" leads to ${marker}, and only the first choice counts`, async () => {
    const { bank, ask } = logIn('asha');
    const reference = String((await ask('/api/quandimore/ReferenceNo', { opKeyword: 'GETREFNO' })).result);
    const order = { REQ_CLIENT_TRAN_REF_NO: reference, TRANSACTION_AMOUNT: '199', ORDER_DETAILS: 'Code~<b>~Prepaid' };
    const { eURL } = await ask('/api/axisbbps/EncryptRequest', { ...merchant, ...order });
    assert.match(await (await server.request(`/gateway/pay?${eURL}`)).text(), /199\.00[^]*Prepaid &lt;b&gt;/);

    const choose = async (form: Record<string, string>) => {
      const body = new URLSearchParams({ reference, ...form });
      return (await server.request('/gateway/choice', { method: 'POST', body })).text();
    };
    assert.match(await choose({ choice, card }), new RegExp(marker));
    await choose({ choice: 'pay', card: '4111111111111111' });

    const check = { Reference_No: reference };
    assert.deepEqual((await ask('/api/axisbbps/checkPGResponce', check)).data, [{ RESPONSE_CODE: code }]);
    assert.equal((await logIn('asha').ask('/api/axisbbps/checkPGResponce', check)).code, 0);
    assert.deepEqual([bank.ledger.own.transit.balance, bank.ledger.total()], [code === '00' ? 199_00 : 0, 0]);
  });
