import assert from 'node:assert/strict';
import { test } from 'node:test';
import { collectionsOf, inWallet } from '../../core/collections.ts';
import { logIn, rowsOf } from '../../server/testing.ts';

function merchant(whose: string) {
  const phone = logIn(whose);
  const { ask } = phone;
  const register = async (request: object) => rowsOf((await ask('/api/quandimore/tranreq', request)).data)[0]!;
  return {
    ...phone,
    wallet: async () => (await ask('/api/quandimore/GetBal')).result,
    async collect(bill_number: string, amount = '100.00') {
      const ids = await register({ request_flag: 'C', amount, bill_number, payer_va: 'anil.shinde@bvb' });
      const send = () => ask('/api/quandimore/tranreqtoService', { ...ids, AMOUNT: amount });
      const { message } = await send();
      const stored = await ask('/api/quandimore/tranresponse', {
        upi_req_id: ids.UPI_REQ_ID,
        request_flag: 'C',
        message,
      });
      return { id: ids.MERCHANT_TRAN_ID, send, flag: stored.po_res_desc?.split('|')[3] };
    },
    async status(id: unknown): Promise<string> {
      const { UPI_REQ_ID } = await register({ request_flag: 'S', amount: '1', merchant_tran_id: id });
      const { d } = await ask('/api/quandimore/TransactionStatus', { NEWUPI_REQ_ID: UPI_REQ_ID, MERCHANT_TRAN_ID: id });
      return JSON.parse(d!).status;
    },
  };
}

for (const [bill, flag, status, wallet] of [
  ['B1', 'Y', 'SUCCESS', 12578.73],
  ['B91', 'Y', 'FAILURE', 12480.5],
  ['B95', 'N', 'FAILURE', 12480.5],
  ['B96', undefined, 'SUCCESS', 12578.73],
  ['B98', 'Y', 'PENDING', 12480.5],
] as const)
  test(`a collection for bill ${bill} is ${status} a minute later, also when it is sent again`, async () => {
    const shop = merchant('shop');
    const sent = await shop.collect(bill);
    assert.deepEqual([sent.flag, await shop.wallet()], [flag, 12480.5]);
    for (let round = 0; round < 2; round++) {
      shop.bank.moveClock(1);
      assert.deepEqual([await shop.status(sent.id), await shop.wallet()], [status, wallet]);
      await sent.send();
    }
    assert.equal(shop.bank.ledger.total(), 0);
  });

test('a merchant whose payers bear the charges gets the amount itself', async () => {
  const maker = merchant('maker');
  const before = Number(await maker.wallet());
  await maker.collect('B1', '101.77');
  maker.bank.moveClock(1);
  assert.equal(await maker.wallet(), before + 100);
});

test('the wallet holds what the book shows as paid and not transferred', () => {
  const { all, wallet } = collectionsOf(logIn('shop'));
  assert.equal(
    all.reduce((sum, collection) => sum + inWallet(collection), 0),
    wallet.balance,
  );
});

test("nobody goes on with another client's request, or with one that was never registered", async () => {
  const bankName = crypto.randomUUID();
  const [shop, maker] = [logIn('shop', bankName), logIn('maker', bankName)];
  const { data } = await shop.ask('/api/quandimore/tranreq', { request_flag: 'Q', amount: '5', bill_number: 'B1' });
  const foreign = await maker.ask('/api/quandimore/qrcodetoService', { ...rowsOf(data)[0], AMOUNT: '5' });
  const unknown = await shop.ask('/api/quandimore/tranresponse', { upi_req_id: 7, request_flag: 'Q' });
  assert.deepEqual([foreign.msg, unknown.msg], ['This request is not known.', 'This request is not known.']);
});

test('an application adds an address, but not for a jeweller', async () => {
  const { ask, bank, user } = logIn('asha');
  const New_Ac_Number = bank.ledger.accountsOf(user.customer)[0]!.number;
  for (const Mcc_Code_Mst_Id of [5944, 5462])
    await ask('/api/quandimore/Generate_qr_code', { New_Ac_Number, Mcc_Code_Mst_Id });
  const { cursor1 } = await ask('/api/quandimore/Get_LoginTriger');
  assert.deepEqual(
    cursor1.map((row) => [row.VPA, row.MCC_CODE_MST_ID]),
    [['asha.kulkarni1@solvane', 5462]],
  );
});
