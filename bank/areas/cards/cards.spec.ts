import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn, server } from '../../server/testing.ts';

/** Somebody at the card switch with his first card. */
async function withCard(whose: string) {
  const { ask } = logIn(whose);
  const list = async () => (await ask('/api/quandimore/Get_CardAcDetails')).cursor1;
  const { ACCOUNT_NUMBER, CARD_DET_ID } = (await list())[0]!;
  const card = { New_Ac_Number: ACCOUNT_NUMBER, Card_Det_Id: CARD_DET_ID };
  const details = await ask('/api/quandimore/postGP', { ...card, REQKEYWORD: 'GCARDDET', Keyword: 'GETLIMIT' });
  const cardtoken = details.cursor1[0]!.CARDTOKEN;
  const change = async (Keyword: string, fields: object = {}) => {
    const request = { ...card, REQKEYWORD: 'GCARDMANAGE', Keyword, Field_1: cardtoken, ...fields };
    return (await ask('/api/quandimore/postGP', request)).cursor1[0]!.RESPONSE_CODE;
  };
  const query = async (REQKEYWORD: string) =>
    (await ask('/api/greenPin/postToApi', { ...card, REQKEYWORD, apiData: { cardtoken } })).result!;
  return { ask, list, change, query, account: ACCOUNT_NUMBER };
}

test('a stolen card stays blocked, and its replacement has to be activated', async () => {
  const { ask, list, change, account } = await withCard('asha');
  assert.equal(await change('CHANGECARDSTATUS', { Field_2: 'ST' }), '00');
  assert.equal(await change('CHANGECARDSTATUS', { Field_2: 'NM' }), '41');
  const unblock = { Account_No: account, Block_Flag: 'U', TPIN: '445566' };
  assert.equal((await ask('/api/quandimore/CardOTPRequest', unblock)).cursor1[0]!.RESPONSE_CODE, '41');
  const [stolen] = await list();
  assert.equal(stolen!.DEBIT_CARD_FLAG, 'N');

  assert.equal(await change('REPLACECARD', { Field_2: 'DCLASSIC' }), '00');
  const [replacement] = await list();
  assert.notEqual(replacement!.CARD_NO, stolen!.CARD_NO);
  assert.deepEqual([replacement!.DEBIT_CARD_FLAG, replacement!.CARD_STATUS], ['Y', null]);
  assert.equal(await change('ACTIVATECARD'), '14', 'the old token names no card any more');
});

test('an account gets one card, and is offered for it only while it has none', async () => {
  const { ask, list, change } = await withCard('rich');
  const offered = async () => {
    const { cursor1 } = await ask('/api/quandimore/Get_Account', { AcKeyword: 'ATM' });
    return cursor1.map(({ ACCOUNT_NUMBER }) => ACCOUNT_NUMBER);
  };
  assert.deepEqual(await offered(), ['003021001131']);
  const application = { New_Ac_Number: '003021001131', cl_customerid: '100113', Field_5: 'Rohan Mehta' };
  assert.equal(await change('ADDCUSTOMER', { ...application, cl_customerid: '100101' }), '57');
  assert.equal(await change('ADDCUSTOMER', application), '00');
  assert.equal(await change('ADDCUSTOMER', application), '94');
  assert.equal((await list()).length, 2);
  assert.deepEqual(await offered(), []);
});

test('limits are kept, unless one is missing or too high', async () => {
  const { change, query } = await withCard('asha');
  const numbers = [5000.1, 120.1, 5120.2, 3, 1, 4, 2, 3, 5, 6, 11];
  const limits = Object.fromEntries(numbers.map((number, at) => [`Number_${at + 1}`, number]));
  assert.equal(await change('UPDATELIMIT', limits), '00');
  assert.equal(await change('UPDATELIMIT', { ...limits, Number_1: 9, Number_2: null, Number_3: null }), '13');
  assert.equal(await change('UPDATELIMIT', { ...limits, Number_9: 200_001, Number_11: 200_007 }), '61');
  const { limit } = await query('getlimit');
  assert.deepEqual(limit!.pertrxnlimit, { CashWithdrawalAmount: '5000.10', POSPurchaseAmount: '120.10' });
});

test('the PIN page takes a token once, and the same four digits twice', async () => {
  const { list, query } = await withCard('rich');
  const post = (fields: Record<string, string>) =>
    server.request('/card-switch/pin', { method: 'POST', body: new URLSearchParams(fields) });
  const nextToken = async (fields: Record<string, string>) =>
    /name="token" value="(.*?)"/.exec(await (await post(fields)).text())![1]!;

  const first = (await query('getauthtoken')).token!;
  const second = await nextToken({ token: first });
  assert.equal((await post({ token: first, pin: '1234', repeated: '1234' })).status, 403);
  const third = await nextToken({ token: second, pin: '1234', repeated: '1243' });
  assert.equal((await list())[0]!.SET_PIN_FLAG, null);
  const saved = await post({ token: third, pin: '1234', repeated: '1234' });
  assert.match(saved.headers.get('location')!, /PinSetSuccess/);
  assert.equal((await list())[0]!.SET_PIN_FLAG, 'Y');
});
