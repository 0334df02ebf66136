import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { beforeEach, test } from 'node:test';
import type { Path, ReplyOf } from '#contract';
import { operations } from '../../areas.ts';
import { bankOfPhone } from '../../core/bank.ts';
import { Context } from '../../core/context.ts';
import { sentPath } from '../../core/operations.ts';

let context: Context;

beforeEach(() => {
  const id = `asha-${randomUUID()}`;
  const phone = bankOfPhone(id).phone(id);
  phone.logIn(phone.client!, phone.client!.users[0]!);
  context = new Context(bankOfPhone(id), phone, 'login', '');
});

const ask = <P extends Path>(path: P, request: Record<string, unknown> = {}): ReplyOf<P> =>
  operations.find(sentPath(path))!.handler(request, context) as ReplyOf<P>;
const detailsOf = (Account_No: string) => ask('/api/quandimore/Get_AccountDetails', { Account_No }).cursor1;

test('the details of an account stand in the order that the application goes by', () => {
  for (const { number } of context.accounts) {
    const captions = detailsOf(number).map(({ CAPTION }) => CAPTION);
    assert.deepEqual(captions.slice(0, 4), ['Account Open From', 'Branch Name', 'IFSC Code', 'Account Status']);
    assert.equal(captions[8], 'Account Balance');
  }
});

test('a closed deposit is listed apart, and its details come in fields', () => {
  const [closed, ...more] = ask('/api/quandimore/Close_Account_Request').cursor1;
  assert.equal(more.length, 0);
  assert.ok(!context.accounts.some(({ number }) => number === closed!.ACCOUNT_NUMBER));
  const [details] = detailsOf(closed!.ACCOUNT_NUMBER);
  assert.ok(details && 'ACTYPE' in details);
  assert.equal(details.ACSTAT, 'Closed');
});

test("nobody reads the details of another customer's account", () => {
  const stranger = context.bank.ledger.accountsOf(context.bank.customer('100107')!)[0]!;
  assert.throws(() => detailsOf(stranger.number), /no such account/);
});
