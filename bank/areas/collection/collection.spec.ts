import assert from 'node:assert/strict';
import { test } from 'node:test';
import { format, startOfMonth } from 'date-fns';
import { rupees } from '../../core/money.ts';
import { logIn, rowsOf } from '../../server/testing.ts';

type Somebody = ReturnType<typeof logIn>;
const ANALYSER = '/api/quandimore/spentanalyser';
const paise = (figure: unknown) => rupees(Number(figure));

const statement = ({ ask, client }: Somebody, more: object) =>
  ask('/api/quandimore/GetStatement', { client_mst_id: client.id, gateway_mst_id: 0, fromamt: '0', uptoamt: '999999', flag: 'S', recpayflag: 'R', ...more }); // prettier-ignore

/** The payable amounts of the rows that the application shows add up to the total row, which is the balance. */
async function assertAgrees({ ask, client }: Somebody, User_Flag: string, balance: 'GetBal' | 'GetTotBalance') {
  const { cursor1 } = await ask(ANALYSER, { User_Flag, Client_Mst_Id: client.id });
  const shown = cursor1.slice(0, -1).filter((row) => row.GATEWAY_CODE !== 'BBPS');
  const payable = shown.reduce((sum, row) => sum + paise(row.PAYABLE_AMT), 0);
  assert.deepEqual(
    [payable, paise(cursor1.at(-1)!.BAL)],
    Array(2).fill(paise((await ask(`/api/quandimore/${balance}`)).result)),
  );
}

test('a balance is transferred once for each OTP, and the figures agree before and after', async () => {
  const shop = logIn('shop');
  const { ask, bank, user } = shop;
  const transfer = async () => (await ask('/api/quandimore/BalanceTransfer', { OpFlag: 'T' })).msg;
  const confirm = async () => {
    const { Po_Otp_Det_ID } = await ask('/auth/local/GetOTP', { flag: 'BT' });
    await ask('/auth/local/CheckOTP', { OTP_Det_ID: Po_Otp_Det_ID, otp: shop.lastOtp() });
  };
  await assertAgrees(shop, 'I', 'GetBal');
  const [summary] = (await ask('/api/quandimore/BalanceTransfer', { OpFlag: 'S' })).cursor1;
  const account = bank.ledger.accountsOf(user.customer)[0]!;
  const before = account.balance;

  assert.match(await transfer(), /verify the OTP/);
  await confirm();
  assert.equal(await transfer(), 'SUCCESS');
  assert.match(await transfer(), /verify the OTP/);
  await confirm();
  assert.match(await transfer(), /The least/);

  assert.equal(account.balance - before, paise(summary!.ACTUAL_TRANSFER_AMT));
  assert.equal((await ask('/api/quandimore/GetBal')).result, summary!.BALANCE_AFTER_TRANSFER);
  assert.equal(rowsOf((await statement(shop, { recpayflag: 'P' })).data)[0]!.TRANSAMT, summary!.ACTUAL_TRANSFER_AMT);
  await assertAgrees(shop, 'I', 'GetBal');
});

test("only the administrator sees other clients' collections", async () => {
  const checker = logIn('checker');
  const maker = logIn('maker', checker.phone.id.slice('checker-'.length));
  for (const flag of ['A', 'S']) await assertAgrees(checker, flag, 'GetTotBalance');
  assert.equal(rowsOf((await statement(checker, { client_mst_id: maker.client.id })).data).length, 10);
  assert.match((await statement(maker, { client_mst_id: checker.client.id })).msg, /may not see/);
  assert.match((await maker.ask(ANALYSER, { User_Flag: 'A' })).msg, /administrator/);
  assert.match((await maker.ask('/api/quandimore/InstBalanceTransfer', { OpFlag: 'S' })).msg, /administrator/);
});

test('a statement is filtered by gateway, amounts and dates', async () => {
  const checker = logIn('checker');
  const month = {
    fromdate: format(startOfMonth(new Date()), 'd/MMM/yyyy'),
    uptodate: format(new Date(), 'dd/MMM/yyyy'),
  };
  assert.ok(rowsOf((await statement(checker, month)).data).length >= 1000);
  const { data } = await statement(checker, { ...month, gateway_mst_id: 3, fromamt: '500.00', uptoamt: '600.00' });
  assert.ok(
    rowsOf(data).every((row) => row.GATEWAY_TYPE === 'F' && Number(row.TRANSAMT) >= 500 && Number(row.TRANSAMT) <= 600),
  );
  assert.equal((await statement(checker, { fromamt: '900000' })).msg, 'Record not Found.');
  assert.match((await statement(checker, { flag: 'x', recpayflag: 'P' })).msg, /flags/);
});
