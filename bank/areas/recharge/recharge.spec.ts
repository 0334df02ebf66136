import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn } from '../../server/testing.ts';

test('a recharge needs its validation and its money, may overtake the UPI report, and is paid once', async () => {
  const { ask, bank } = logIn('asha');
  const order = { SessionNo: 'A', SDCode: '1', APCode: '2', OPCode: '3', mobno: '9811100077', amount: '199.00' };
  const step = async (Method_Name: string, end: string, change = {}) =>
    (await ask('/api/cyberplat/GetCyberPlatRequest', { ...order, Method_Name, url: `https://aggregator.example/1/${end}`, ...change })).msg; // prettier-ignore

  assert.match(await step('Payment', 'pay'), /not been validated/);
  assert.match(await step('Validation', 'check', { amount: '198.00' }), /No plan/);
  await step('Validation', 'check');
  assert.match(await step('Payment', 'pay'), /No money/);

  const registered = await ask('/api/quandimore/tranUpireq', { Consumer_Number: order.mobno, Bill_Amount: 199 });
  await step('Validation', 'check');
  const paying = step('Payment', 'pay');
  await new Promise((resolve) => setTimeout(resolve, 20));
  const report = { Upi_Pay_Gate_Req_Id: registered.po_Upi_Pay_Gate_Req_Id, Response_Status: '00', Response_Status_Desc: 'success' }; // prettier-ignore
  for (let time = 0; time < 2; time++) await ask('/api/quandimore/tranUpiResponse', report);
  assert.equal(await paying, null); // a success comes without a message

  const unused = await ask('/api/quandimore/tranUpireq', { Consumer_Number: '9811100078', Bill_Amount: 199 });
  await ask('/api/quandimore/tranUpiResponse', { ...report, Upi_Pay_Gate_Req_Id: unused.po_Upi_Pay_Gate_Req_Id });
  await step('Validation', 'check');
  assert.match(await step('Payment', 'pay'), /No money/, 'the money of another number');
  await step('Validation', 'check', { mobno: '9811100078' });
  assert.equal(await step('Payment', 'pay', { mobno: '9811100078' }), null);
  assert.match(await step('Payment', 'pay'), /not been validated/);
  assert.equal(bank.ledger.own.transit.balance, 0);
});
