/*
 * Drives the payee requests through a logged-in phone and checks what the bank answers and what
 * its list shows afterwards. The tests save through one helper and read through another, so a
 * refusal is proved both by its message and by an unchanged list. Approval takes time, so the
 * clock is moved by hand.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { logIn } from '../../server/testing.ts';

let asha: ReturnType<typeof logIn>;

beforeEach(() => (asha = logIn('asha')));

/** "00", or the text with which the bank says no. */
async function save(request: object): Promise<string> {
  // The text comes from the first row if there is one and otherwise from msg, so a test can match
  // a refusal in either place.
  const { msg, cursor1 } = await asha.ask('/api/quandimore/Bene_Save', request);
  const row = cursor1?.[0];
  return row?.RESPONSE_CODE === '00' ? '00' : (row?.RESPONSE_MESSAGE ?? msg);
}
/**
 * 'A' is neither 'S' nor 'O' and so asks for both kinds; the 0 after the bar starts at the first
 * payee.
 */
const payees = async () =>
  (await asha.ask('/api/quandimore/Bene_List', { Bene_Type_Flag: 'A', Bene_Confirm_Flag: 'Y|0' })).cursor1;

const terms = { Bene_Nickname: 'Z', Bene_Mobno: '9800000108', Max_Tran_Limit: '500.00', TPIN: '445566' };
const zoya = { ...terms, Flag: 'N', Bene_Type_Flag: 'S', Bene_Account_Number: '003011001081', Bene_Name: 'Zoya Khan' };
const ganesh = {
  ...terms,
  Flag: 'N',
  Bene_Type_Flag: 'O',
  Bene_Account_Number: '60214478990',
  Bene_Name: 'Ganesh Pawar',
  Ifsc_Code: 'INFB0000081',
  Bank_Name: 'Indus First Bank',
};

test('the only payee comes without a list around him', async () => {
  const { cursor1 } = await logIn('gita').ask('/api/quandimore/Bene_List', { Bene_Type_Flag: 'S' });
  // The contract promises a list, but a single payee arrives as a bare object, hence the cast.
  assert.equal((cursor1 as unknown as (typeof cursor1)[0]).BENE_NAME, 'Asha Kulkarni');
});

test('a payee is taken only when name, account and bank belong together', async () => {
  const before = (await payees()).length;
  const cases: [request: object, answer: RegExp][] = [
    [{ ...zoya, TPIN: '111111' }, /Wrong transaction PIN/],
    [{ ...zoya, Bene_Name: 'Ravi Rane' }, /another holder/],
    [{ ...zoya, Bene_Account_Number: '003011001099' }, /No account/],
    [{ ...ganesh, Ifsc_Code: 'INFB0999999' }, /does not know this IFSC/],
    [{ ...ganesh, Bank_Name: 'Deccan Mercantile Bank' }, /another bank/],
  ];
  for (const [request, answer] of cases) assert.match(await save(request), answer);
  assert.equal((await payees()).length, before);

  for (const request of [zoya, ganesh]) {
    assert.equal(await save(request), '00');
    // The same request again is a duplicate, as account and IFSC are equal.
    assert.match(await save(request), /Already Present/);
  }
  assert.equal((await payees()).length, before + 2);
});

test('a change keeps account and bank, and happens once the branch has approved it', async () => {
  const { BENE_MST_ID, ...payee } = (await payees())[0]!;
  // The change also sends Zoya's account and name, so the later comparison proves that these were
  // ignored.
  const change = { ...zoya, Flag: 'M', Beneficiary_ID: BENE_MST_ID, Bene_Nickname: 'New' };
  await save(change);
  // While one change waits, even a removal of the same payee is refused.
  assert.match(await save({ ...change, Flag: 'R' }), /Already pending/);
  assert.equal((await payees())[0]!.BENE_NICKNAME, payee.BENE_NICKNAME);

  // Fifteen minutes exceed the ten that an approval takes; the next listing carries the change
  // out.
  asha.bank.moveClock(15);
  const { BENE_NICKNAME, BENE_ACCOUNT_NUMBER, BENE_NAME } = (await payees())[0]!;
  assert.deepEqual(
    [BENE_NICKNAME, BENE_ACCOUNT_NUMBER, BENE_NAME],
    ['New', payee.BENE_ACCOUNT_NUMBER, payee.BENE_NAME],
  );

  await save({ ...change, Flag: 'R' });
  asha.bank.moveClock(15);
  assert.ok((await payees()).every((row) => row.BENE_MST_ID !== BENE_MST_ID));
});
