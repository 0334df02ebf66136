import assert from 'node:assert/strict';
import { test } from 'node:test';
import { outcomeOf } from '../../core/outcomes.ts';
import { logIn } from '../../server/testing.ts';

const [SAVINGS, CURRENT, FARIDA] = ['003011001011', '003021001011', '003011001031'];
const QUICK = '/api/quandimore/Quick_Transfer_OTP_Request';
const P2P = '/api/quandimore/GetTranOTPRequest';
const elsewhere = { Bene_Name: 'Ravi', Bene_Account: '60214478900', Bene_IFSC: 'BHVB0001204' };

function asha() {
  const { ask, bank, lastOtp, user } = logIn('asha');
  const balance = (number: string) => (bank.ledger.account(number) ?? bank.account(number))!.balance;
  /** Debits ₹500; gives the row of the authorisation, or the one that has declined the request. */
  async function debit(path: typeof QUICK | typeof P2P, order: object) {
    const sent = await ask(path, { Account_No: SAVINGS, Tran_Amount: '500', TPIN: '445566', ...order });
    const row = sent.cursor1[0]!;
    if (row.RESPONSE_CODE !== '00') return { ...row, CBSTRNREFNO: '' };
    const body = { RRN_Number: row.RRN_NUMBER, CBS_OTP: lastOtp(), Accept_Reject: 'Y' };
    return (await ask('/api/quandimore/Authorize', body)).cursor1[0]!;
  }
  const flags = async (Tran_Code: string) =>
    (await ask('/api/quandimore/Get_InetTransaction', { Tran_Code })).cursor1.map((row) => row.TRAN_CONFIRM_FLAG);
  return { ask, balance, debit, flags, user };
}

for (const [path, order, credited, charge, list] of [
  [P2P, { Tran_Mode: 'P2P', Bene_Account: '9800000103', Bene_ID: '9100103' }, FARIDA, 0, 'P2P'],
  [P2P, { Tran_Mode: 'P2P', Bene_Account: '9811100077', Bene_ID: '1234567' }, 'Clearing', 0, 'P2P'],
  [QUICK, { Tran_Mode: 'QUICK_SAME', Bene_Account: FARIDA }, FARIDA, 0, 'FUND_OTHER'],
  [QUICK, { Tran_Mode: 'QUICK_OTH', Bene_TransCode: 'RTGS', ...elsewhere }, 'Clearing', 2_50, 'FUND_RTGS'],
  [QUICK, { Tran_Mode: 'QUICK_IMPSR', ...elsewhere }, 'Transit', 2_50, 'IMPSR'],
  [QUICK, { Tran_Mode: 'UPIR', Bene_Nickname: 'ravi@deccan' }, 'Transit', 0, 'UPIR'],
] as const)
  test(`${order.Tran_Mode} credits ${credited} and is listed under ${list}`, async () => {
    const { balance, debit, flags } = asha();
    const [own, other] = [balance(SAVINGS), balance(credited)];
    await debit(path, order);
    assert.deepEqual([own - balance(SAVINGS), balance(credited) - other], [500_00 + charge, 500_00]);
    assert.equal((await flags(list)).length, 1);
  });

for (const [what, path, order, code] of [
  ['a wrong MMID', P2P, { Tran_Mode: 'P2P', Bene_Account: '9800000103', Bene_ID: '9100104' }, 'M1'],
  ['a short MMID', P2P, { Tran_Mode: 'P2P', Bene_Account: '9811100077', Bene_ID: '1' }, 'M1'],
  ['a payer without MMID', P2P, { Tran_Mode: 'P2P', Account_No: CURRENT }, '25'],
  ["the bank's own account", QUICK, { Tran_Mode: 'QUICK_SAME', Bene_Account: 'Income' }, '14'],
  ['an unknown IFSC', QUICK, { Tran_Mode: 'QUICK_OTH', ...elsewhere, Bene_IFSC: 'BHVB0009999' }, '15'],
  ['an address without "@"', QUICK, { Tran_Mode: 'UPIR', Bene_Nickname: 'ravi' }, 'ZH'],
] as const)
  test(`${what} is declined`, async () => assert.equal((await asha().debit(path, order)).RESPONSE_CODE, code));

test('an account has one MMID at most, and a new one after it was deleted', async () => {
  const { ask } = asha();
  const said = [];
  for (const Generation_Flag of 'NCCVNV') {
    const body = { Generation_Flag, Account_No: SAVINGS, Mobile_No: '9800000101' };
    const [row] = (await ask('/api/quandimore/Get_GenerateMMID', body)).cursor1;
    said.push(row?.MMID ?? row?.RESPONSE_CODE);
  }
  assert.deepEqual(said, ['94', '00', '25', undefined, '00', '9200001']);
});

for (const [ending, reply, inTransit, flag] of [
  ['00', '0', 0, 'Y'],
  ['91', '52', 500_00, 'R'],
  ['93', undefined, 0, 'Y'],
  ['94', undefined, 500_00, 'P'],
] as const)
  test(`the sponsor bank is asked once, for the debit's amount, for an account ending in ${ending}`, async () => {
    const { ask, balance, debit, flags } = asha();
    const BeneAccNo = `602144789${ending}`;
    const { RRN_NUMBER } = await debit(QUICK, { Tran_Mode: 'QUICK_IMPSR', ...elsewhere, Bene_Account: BeneAccNo });
    const order = { BeneAccNo, amount: '500.00', tranRefNo: `IC${RRN_NUMBER}` };
    const register = (sent: object) =>
      ask('/api/quandimore/CompPayRequest', { Keyword: 'QUICK_IMPSR', Actual_Request: JSON.stringify(sent) });
    const pay = () => ask('/api/quandimore/CompositePay', { Keyword: 'IMPSPayment', ...order });

    assert.match((await register({ ...order, amount: '5000.00' })).msg, /amount differs/);
    assert.match((await pay()).msg, /no order/);
    await register(order);
    assert.equal((await pay()).ActCode, reply);
    assert.match((await pay()).msg, /sent already/);
    assert.deepEqual([balance('Transit'), await flags('IMPSR')], [inTransit, [flag]]);
  });

test("none of Asha's payees fails by chance", () => {
  const failing = asha().user.customer.payees.filter(({ accountNumber }) => outcomeOf(accountNumber));
  assert.deepEqual(failing, []);
});
