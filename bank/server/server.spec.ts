import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Bank } from '../core/bank.ts';
import { Context } from '../core/context.ts';
import { rupees } from '../core/money.ts';
import type { Phone } from '../core/phone.ts';
import { decline } from '../core/refusals.ts';
import { logIn, server } from './testing.ts';

let bank: Bank;
let phone: Phone;
let context: Context;

beforeEach(() => {
  ({ bank, phone } = logIn('asha'));
  context = new Context(bank, phone, 'login', '');
});

type Reply = { code: number; msg: string; Po_Error?: string | null; cursor1: Record<string, unknown>[] };

async function post(path: string, body: unknown, authorization = `almQD${phone.session!.token}`) {
  const response = await server.request(path, {
    method: 'POST',
    headers: { authorization },
    body: typeof body === 'string' ? body : JSON.stringify({ device_id: phone.id, ...(body as object) }),
  });
  return { status: response.status, ...((await response.json()) as Reply) };
}

const otpOfSms = (): string => phone.texts.at(-1)!.text.slice(0, 6);
const wrong = (otp: string): string => (otp === '111111' ? '222222' : '111111');

test('what no application would send gets a clear answer', async () => {
  const accounts = '/apiMB/quandimore/Get_Account';
  const authorise = '/apiMB/quandimore/Authorize';
  const neighbour = bank.phone(phone.id.replace('asha', 'gita'));
  const cases: [
    what: string,
    path: string,
    body: unknown,
    authorization: string | undefined,
    status: number,
    msg: RegExp,
  ][] = [
    ['broken JSON', accounts, '{"device_id":', undefined, 400, /not readable/],
    ['a word that every object knows', '/apiMB/quandimore/GetTranOTPRequest', { Tran_Mode: 'constructor' }, undefined, 400, /Tran_Mode/], // prettier-ignore
    ['no record', accounts, '[]', undefined, 400, /no record/],
    ['another record than a text', authorise, { RRN_Number: { a: 1 } }, undefined, 400, /RRN_Number/],
    ['a missing field', authorise, { RRN_Number: '1' }, undefined, 400, /CBS_OTP is missing/],
    ['an unknown operation', '/apiMB/quandimore/Nothing', {}, undefined, 404, /Nothing/],
    ['no authorization', accounts, {}, '', 200, /^SE$/],
    ['an invented token', accounts, {}, 'almQDabc', 200, /^SE$/],
    [
      "another phone's token",
      accounts,
      {},
      `almQD${neighbour.logIn(neighbour.client!, neighbour.client!.users[0]!).token}`,
      200,
      /^SE$/,
    ],
    ['a first request for private data', accounts, {}, 'blmQD', 200, /^SE$/],
    ['50 MB', accounts, 'x'.repeat(50 * 1024 * 1024), undefined, 413, /too large/],
  ];
  for (const [what, path, body, authorization, status, msg] of cases) {
    const reply = await post(path, body, authorization);
    assert.deepEqual([reply.status, reply.code], [status, 0], what);
    assert.match(reply.msg, msg, what);
  }
  assert.equal((await post(accounts, { AcKeyword: 'FRAC' })).cursor1.length, 2, 'and the bank still answers');
});

test('a login lasts while it is used, and ends half an hour after its last request', async (test) => {
  const msgAfter = async (minutes: number) => {
    test.mock.timers.tick(minutes * 60_000);
    return (await post('/apiMB/quandimore/Get_Account', {}, `almQD${token}`)).msg;
  };
  const { token } = phone.session!;
  test.mock.timers.enable({ apis: ['Date'], now: Date.now() });
  assert.deepEqual([await msgAfter(29), await msgAfter(29), await msgAfter(31)], ['SUCCESS', 'SUCCESS', 'SE']);
});

test('a form that can not be read is refused', async () => {
  for (const path of ['/gateway/choice', '/card-switch/pin']) {
    const headers = { 'content-type': 'multipart/form-data; boundary=x' };
    const response = await server.request(path, { method: 'POST', headers, body: 'no form' });
    assert.deepEqual([response.status, await response.json()], [400, { code: 0, msg: 'The form is not readable.' }]);
  }
});

test('an OTP is checked once, then proves the request that follows', async () => {
  const check = async (otp: string, id: number) =>
    (await post('/authMB/local/CheckOTP', { otp, OTP_Det_ID: id }, `blmQD${phone.token}`)).Po_Error ?? null;
  const { id } = bank.otps.send(context, { purpose: 'your new PIN' });
  const otp = otpOfSms();

  assert.throws(() => bank.otps.proof(context, 'your new PIN'), /verify/);
  assert.match((await check(wrong(otp), id))!, /Wrong/);
  assert.equal(await check(otp, id), null);
  assert.match((await check(otp, id))!, /used already/);
  bank.otps.proof(context, 'your new PIN');
  assert.throws(() => bank.otps.proof(context, 'unlocking your login'), /verify/);
  assert.throws(() => bank.otps.proof(context, 'your new PIN', wrong(otp)), /verify/);
});

test('an OTP ends with time or wrong tries, and a new one can be asked for', async () => {
  const sent = bank.otps.send(context, { purpose: 'your new PIN', minutes: 5 });
  const first = otpOfSms();
  for (const expected of [/Wrong/, /Wrong/, /Max/])
    assert.match(bank.otps.check(context, sent.id, wrong(first))!, expected);
  assert.match(bank.otps.check(context, sent.id, first)!, /Max/);

  const oldId = sent.id;
  await post('/apiMB/quandimore/RegenerateOtp', { Otp_Det_ID: oldId });
  bank.moveClock(6);
  assert.match(bank.otps.check(context, sent.id, otpOfSms())!, /expired/);
  await post('/apiMB/quandimore/RegenerateOtp', { Otp_Det_ID: sent.id });
  assert.match(bank.otps.check(context, oldId, otpOfSms())!, /not valid/);
  assert.equal(bank.otps.check(context, sent.id, otpOfSms()), undefined);
});

test('new OTPs bring no endless guesses', async () => {
  const { id } = bank.otps.send(context, { purpose: 'your new PIN' });
  let reply = { code: 1, msg: '', Pio_Otp_Det_ID: id };
  let guesses = 0;
  while (reply.code === 1 && guesses < 100) {
    const { Pio_Otp_Det_ID } = reply;
    for (let time = 0; time < 3; time++, guesses++) bank.otps.check(context, Pio_Otp_Det_ID, wrong(otpOfSms()));
    reply = (await post('/apiMB/quandimore/RegenerateOtp', { Otp_Det_ID: Pio_Otp_Det_ID })) as never;
  }
  assert.deepEqual([guesses, reply.msg], [9, 'Too many wrong OTPs. Please try again after an hour.']);
  bank.moveClock(61);
  const { id: later } = bank.otps.send(context, { purpose: 'your new PIN' });
  assert.equal(bank.otps.check(context, later, otpOfSms()), undefined);
});

test('a debit is authorised exactly once for its reference number', async () => {
  const from = bank.account('003011001011')!;
  const to = bank.account('003011001141')!;
  const before = [from.balance, to.balance, bank.ledger.total()];
  const { RRN_NUMBER } = bank.pending.create(context, {
    purpose: 'your transfer',
    execute: () => {
      bank.ledger.transfer({ from, to, amount: rupees(500), narration: 'RENT', charge: rupees(5) });
      return { RESPONSE_MESSAGE: 'Transferred.' };
    },
  });
  const otp = otpOfSms();
  const authorise = async (CBS_OTP: string) =>
    (await post('/apiMB/quandimore/Authorize', { RRN_Number: RRN_NUMBER, CBS_OTP })).cursor1[0]!;

  assert.notEqual((await authorise(wrong(otp)))['RESPONSE_CODE'], '00');
  assert.deepEqual([from.balance, to.balance, bank.ledger.total()], before);

  const [first, second] = await Promise.all([authorise(otp), authorise(otp)]);
  assert.equal(first['RESPONSE_CODE'], '00');
  assert.equal(second['RESPONSE_MESSAGE'], 'Invalid OTP');
  assert.deepEqual(
    [from.balance, to.balance, bank.ledger.total()],
    [before[0]! - rupees(505), before[1]! + rupees(500), before[2]],
  );
});

test('a declined debit can be authorised again, another phone can not do it', async () => {
  let open = false;
  const { RRN_NUMBER } = bank.pending.create(context, {
    purpose: 'your transfer',
    execute: () => (open ? {} : decline('The other bank is closed.', '91')),
  });
  const body = { RRN_Number: RRN_NUMBER, CBS_OTP: otpOfSms() };
  assert.equal((await post('/apiMB/quandimore/Authorize', body)).cursor1[0]!['RESPONSE_CODE'], '91');
  open = true;

  const other = bank.phone(phone.id.replace('asha', 'gita'));
  const { token } = other.logIn(other.client!, other.client!.users[0]!);
  const stolen = await post('/apiMB/quandimore/Authorize', { ...body, device_id: other.id }, `almQD${token}`);
  assert.equal(stolen.cursor1[0]!['RESPONSE_CODE'], '12');
  assert.equal((await post('/apiMB/quandimore/Authorize', body)).cursor1[0]!['RESPONSE_CODE'], '00');
});

test('the books take only what adds up, and every account shows how it came to its balance', () => {
  const { ledger } = bank;
  for (const name of ['rich', 'maker', 'family', 'shop', 'new']) bank.phone(phone.id.replace('asha', name));
  const [from, to] = [bank.account('003011001011')!, ledger.own.clearing];

  const books = JSON.stringify(ledger.all().map(({ balance }) => balance));
  assert.throws(() => ledger.post({ narration: 'x', legs: [[from, -100], [to, 99]] })); // prettier-ignore
  assert.throws(() => ledger.post({ narration: 'x', legs: [[from, -0.5], [to, 0.5]] })); // prettier-ignore
  assert.throws(() => ledger.transfer({ from, to, amount: -100, narration: 'x' }));
  assert.throws(() => ledger.transfer({ from, to, amount: from.balance, charge: 1, narration: 'x' }), /not enough/);
  assert.equal(JSON.stringify(ledger.all().map(({ balance }) => balance)), books);
  assert.equal(ledger.total(), 0);

  for (const { number, customer, product, balance, entries } of ledger.all()) {
    let sum = 0;
    for (const entry of entries) {
      sum += entry.amount;
      assert.equal(entry.balance, sum, number);
      if (customer && product !== 'loan') assert.ok(sum >= 0, `${number} was overdrawn at ${entry.at.toISOString()}`);
    }
    assert.equal(sum, balance, number);
  }
});

test('the clock moves only by a sane number of minutes', async () => {
  const move = async (minutes: unknown) =>
    (await server.request(`/phone/clock?device=${phone.id}`, { method: 'POST', body: JSON.stringify({ minutes }) }))
      .status;
  for (const minutes of [1e300, -5, '5', null]) assert.equal(await move(minutes), 400);
  assert.equal(await move(60), 200);
  assert.equal(Math.round((bank.now().getTime() - Date.now()) / 60_000), 60);
});
