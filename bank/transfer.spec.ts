import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { beforeEach, test } from 'node:test';
import { operations } from './areas.ts';
import { type Bank, bankOfPhone } from './core/bank.ts';
import { rupees } from './core/money.ts';
import type { Phone } from './core/phone.ts';
import { createServer } from './core/server.ts';

const server = createServer(operations);
let bank: Bank;
let phone: Phone;

beforeEach(() => {
  const id = `asha-${randomUUID()}`;
  bank = bankOfPhone(id);
  phone = bank.phone(id);
  phone.logIn(phone.client!, phone.client!.users[0]!);
});

async function post(operation: string, body: object) {
  const response = await server.request(`/apiMB/quandimore/${operation}`, {
    method: 'POST',
    headers: { authorization: `almQD${phone.session!.token}` },
    body: JSON.stringify({ device_id: phone.id, ...body }),
  });
  const { msg, cursor1 } = (await response.json()) as { msg: string; cursor1?: Record<string, unknown>[] };
  return { msg, ...cursor1?.[0] } as Record<string, unknown>;
}

test('a transfer takes its charge, shrinks the limits and moves nothing that it may not', async () => {
  const from = bank.account('003011001011')!;
  const payee = phone.client!.users[0]!.customer.payees.find(({ type }) => type === 'O')!;
  const neft = { Tran_Mode: 'FUND_NEFT', Account_No: from.number, Bene_Account: payee.accountNumber, TPIN: '445566' };
  const before = from.balance;

  const refused: [change: object, reason: RegExp][] = [
    [{ Tran_Amount: '100', TPIN: '000000' }, /Wrong transaction PIN/],
    [{ Tran_Amount: String(before / 100) }, /not enough money/], // the charge comes on top
    [{ Tran_Amount: '1000000.01' }, /You can send/],
    [{ Tran_Amount: '100', Bene_Account: '99999999' }, /saved payees/],
    [{ Tran_Amount: '100', Bene_Account: '003021001011', Tran_Mode: 'FUND_OTHER' }, /saved payees/],
    [{ Tran_Amount: '100', Bene_Account: '003011001071', Tran_Mode: 'FUND_OWN' }, /your accounts/],
    [{ Tran_Amount: '100', Account_No: '003011001071' }, /can not be debited/],
  ];
  for (const [change, reason] of refused) {
    const { msg, RESPONSE_CODE, RESPONSE_MESSAGE } = await post('GetTranOTPRequest', { ...neft, ...change });
    assert.match(String(RESPONSE_MESSAGE ?? msg), reason);
    assert.notEqual(RESPONSE_CODE, '00');
  }

  const { RRN_NUMBER } = await post('GetTranOTPRequest', { ...neft, Tran_Amount: '20000.00' });
  assert.equal(from.balance, before);
  const otp = phone.texts.at(-1)!.text.slice(0, 6);
  assert.equal((await post('Authorize', { RRN_Number: RRN_NUMBER, CBS_OTP: otp }))['RESPONSE_CODE'], '00');
  assert.equal(from.balance, before - rupees(20_005));
  assert.equal(bank.ledger.total(), 0);
  const { MAX_NO_OF_TRANSACTION, TOTAL_OF_TRANSACTION_AMOUNT } = await post('Get_Tran_Limit', { Tran_Flag: 'N' });
  assert.deepEqual([MAX_NO_OF_TRANSACTION, TOTAL_OF_TRANSACTION_AMOUNT], [9, 980_000]);
});
