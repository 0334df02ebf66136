import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn } from '../../server/testing.ts';

const { ask, bank, user } = logIn('asha'); // these tests only read
const accounts = bank.ledger.accountsOf(user.customer);
const detailsOf = (Account_No: string) => ask('/api/quandimore/Get_AccountDetails', { Account_No });

test('the details of an account stand in the order that the application goes by', async () => {
  for (const { number } of accounts) {
    const captions = (await detailsOf(number)).cursor1.map(({ CAPTION }) => CAPTION);
    assert.deepEqual(captions.slice(0, 4), ['Account Open From', 'Branch Name', 'IFSC Code', 'Account Status']);
    assert.equal(captions[8], 'Account Balance');
  }
});

test('a closed deposit is listed apart, and its details come in fields', async () => {
  const [closed, ...more] = (await ask('/api/quandimore/Close_Account_Request')).cursor1;
  assert.equal(more.length, 0);
  assert.ok(!accounts.some(({ number }) => number === closed!.ACCOUNT_NUMBER));
  const [details] = (await detailsOf(closed!.ACCOUNT_NUMBER)).cursor1;
  assert.ok(details && 'ACTYPE' in details);
  assert.equal(details.ACSTAT, 'Closed');
});

test("nobody reads the details of another customer's account", async () => {
  const stranger = bank.ledger.accountsOf(bank.customer('100107')!)[0]!;
  assert.match((await detailsOf(stranger.number)).msg, /no such account/);
});
