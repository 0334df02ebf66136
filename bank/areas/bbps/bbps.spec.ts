import assert from 'node:assert/strict';
import { test } from 'node:test';
import type {
  BbpsMethodReply,
  DoreBillRecord,
  DorePaymentRecord,
  DoreRegistrationRow,
  DoreReply,
  YesBillFetchReply,
  YesMethodReply,
} from '#contract';
import { readAmount, toRupees } from '../../core/money.ts';
import { logIn, rowsOf } from '../../server/testing.ts';
import { billers } from './catalogue.ts';

const idOf = (name: string) => billers.find((biller) => biller.name === name)!.id;
const [EXACT, FREE] = [idOf('Sahyadri Electric'), idOf('Gram Urja')];

function payer(whose: string) {
  const phone = logIn(whose);
  const { ask, bank, user, lastOtp } = phone;
  const account = bank.ledger.accountsOf(user.customer)[0]!;
  const opening = account.balance;
  return {
    ...phone,
    account,
    spent: () => opening - account.balance,
    async debit(amount: string | number) {
      const request = { Tran_Mode: 'BBPS', Account_No: account.number, Tran_Amount: amount, TPIN: '445566' };
      const RRN_Number = (await ask('/api/quandimore/GetTranOTPRequest', request)).cursor1[0]!.RRN_NUMBER;
      await ask('/api/quandimore/Authorize', { RRN_Number, CBS_OTP: lastOtp() });
      return async () =>
        (await ask('/api/quandimore/TranRevRequest', { RRN_Number })).cursor1![0]!.RESPONSE_CODE === '00';
    },
    generic: (Method_Name: string, operands: object) =>
      ask('/api/quandimore/GetBBPSRequest', { Method_Name, ...operands }) as Promise<
        BbpsMethodReply<'FetchBill'> & BbpsMethodReply<'GetComplaintStatus'>
      >,
    dore: <Row>(Method_Name: string, operands: object) =>
      ask('/api/axisbbps/GetBBPSRequest', { Method_Name, ...operands }) as Promise<DoreReply<Row>>,
    saved: async (set: number, Flag: string, Data: string | number) =>
      rowsOf((await ask('/api/axisbbps/GETBBPSTRAN', { Bbps_Set_Mst_Id: set, Flag, Data })).data),
  };
}

test('electricity moves the money only when it is paid', async () => {
  const cases: [whose: string, consumer: string, amount: string, code: string | undefined, spent: number][] = [
    ['asha', '170001', '250.50', '', 25_050],
    ['asha', '170001', '0', '13', 0],
    ['asha', '170001', '9999999', '51', 0],
    ['asha', '170091', '250', '14', 0],
    ['asha', '170093', '250', undefined, 25_000],
    ['asha', '170094', '250', undefined, 0],
    ['maker', '170001', '250', '57', 0],
  ];
  for (const [whose, Bill_Number, Amount, code, expected] of cases) {
    const { ask, account, spent } = payer(whose);
    const request = { Account_Number: account.number, Bill_Number, Billing_Unit: '4107', Amount };
    const reply = await ask('/api/quandimore/electricBillDetails', request).catch(() => undefined);
    assert.deepEqual([reply?.cursor1?.[0]?.RESPONSE_CODE, spent()], [code, expected], `${Bill_Number} ${Amount}`);
  }
});

test('the only parameter of a biller without bills comes without a list around it', async () => {
  const reply = await payer('rich').generic('GetBillerCustomerParameters', { VARCHAR_1: FREE });
  assert.partialDeepStrictEqual(reply, { customParams: { name: 'Consumer Number' } });
});

test('the end of the consumer number decides whether a debit can come back', async () => {
  const cases: [ending: string, reversed: boolean, flag: string][] = [
    ['01', false, 'Y'],
    ['91', true, 'C'],
    ['92', false, 'C'],
    ['93', false, 'Y'],
    ['94', true, 'C'],
  ];
  for (const [ending, reversed, flag] of cases) {
    const { generic, debit, spent, saved, bank } = payer('shop');
    const number = `1700${ending}`;
    const { refId } = await generic('ValidateCustomerParameters', { VARCHAR_3: FREE, VARCHAR_5: number });
    const reverse = await debit('150.50');
    await generic('PayBillPayOnly', {
      VARCHAR_5: FREE,
      VARCHAR_9: 15_050,
      VARCHAR_16: refId,
      VARCHAR_18: number,
    }).catch(() => undefined);
    assert.deepEqual([await reverse(), spent()], [reversed, reversed ? 0 : 15_050], ending);
    assert.deepEqual(
      (await saved(1, 'T', number)).map((row) => 'TRAN_FLAG' in row && row.TRAN_FLAG),
      [flag],
    );
    assert.equal(bank.ledger.total(), 0);
  }
});

test('an invalid payment is not made, and its debit can come back', async () => {
  const { generic, debit, spent } = payer('shop');
  const { refId } = await generic('ValidateCustomerParameters', { VARCHAR_3: FREE, VARCHAR_5: '170099' });
  const reverse = await debit('150.50');
  const request = { VARCHAR_5: FREE, VARCHAR_9: 15_050, VARCHAR_16: refId, VARCHAR_18: '170099' };
  const { ValidationSummary, errorMessages } = await generic('PayBillPayOnly', request);
  assert.deepEqual([!!ValidationSummary, errorMessages, await reverse(), spent()], [true, [], true, 0]);
});

test('a fetched bill is paid once, with a debit, its own amount and its own reference', async () => {
  const { generic, debit, saved } = payer('shop');
  const fetch = (number: string) => generic('FetchBill', { VARCHAR_6: EXACT, VARCHAR_12: number });
  const [bill, other] = [await fetch('170001'), await fetch('170002')];
  const amount = readAmount(String(rowsOf(bill.billerResponse!.tags)[0]!.value).split('=')[1])!;
  const pay = async (change: object = {}) => {
    const request = { VARCHAR_1: bill.refId, VARCHAR_6: EXACT, VARCHAR_11: amount, VARCHAR_22: '170001', ...change };
    return rowsOf((await generic('PayBill', request)).errorMessages)[0]?.errorDtl;
  };

  assert.match((await pay())!, /No debit/);
  await debit(toRupees(amount));
  await debit('1');
  assert.match((await pay({ VARCHAR_11: 100 }))!, /does not accept this amount/);
  assert.match((await pay({ VARCHAR_1: other.refId }))!, /another consumer/);
  assert.deepEqual(await saved(1, 'T', '170001'), []);
  assert.equal(await pay(), undefined);
  assert.match(rowsOf((await fetch('170001')).errorMessages)[0]!.errorDtl!, /No bill is due/);
});

test('Dore shows and takes a bill only under the registration of that very consumer', async () => {
  const { dore, debit } = payer('asha');
  const status = async (VARCHAR_1: number) =>
    rowsOf((await dore<DoreRegistrationRow>('billerregenquiry', { VARCHAR_1 })).data)[0]!.status;
  const fetch = () => dore<DoreBillRecord>('billdueenquiry', { VARCHAR_1: EXACT, VARCHAR_2: 1 });
  for (const [VARCHAR_4, VARCHAR_10] of [[1, '170001'], [2, '170095'], [3, '170098']]) await dore('biller', { VARCHAR_1: EXACT, VARCHAR_4, VARCHAR_10 }); // prettier-ignore

  assert.deepEqual([await status(1), await status(2), await status(3)], ['507', '507', '507']);
  assert.match((await fetch()).message!, /not registered/);
  assert.deepEqual([await status(1), await status(2), await status(3)], [2, '502', '507']);
  const { atm } = rowsOf((await fetch()).data)[0]!;
  await debit(atm!);
  const pay = (VARCHAR_15: string) =>
    dore<DorePaymentRecord>('billprocessci', {
      VARCHAR_2: EXACT,
      VARCHAR_3: 1,
      VARCHAR_8: atm,
      VARCHAR_12: '1',
      VARCHAR_15,
    });
  assert.match((await pay('170002')).message!, /not registered/);
  assert.equal(rowsOf((await pay('170001')).data)[0]!.errorId, 'ERR999');
});

test('YES refuses an amount that has lost its paise', async () => {
  const { ask, debit } = payer('shop');
  const consumer = { billerId: EXACT, Paramvalue1: '170001', mobileNo: '9800000112' };
  const { response } = (await ask('/api/yesbankbbps/GetBBPSRequest', {
    Method: 'Fetch',
    ...consumer,
  })) as YesBillFetchReply;
  const amount = Number(response!.billerResponse!.amount);
  await debit(amount);
  const pay = async (amount: number) =>
    (await ask('/api/yesbankbbps/GetBBPSRequest', {
      Method: 'Pay',
      ...consumer,
      refId: response!.refId,
      amount,
    })) as YesMethodReply<'Pay'>;
  assert.equal((await pay(Math.trunc(amount))).respCode, 0);
  assert.equal(rowsOf((await pay(amount)).data)[0]!.response!.responseCode, '000');
});

test('saved consumers are kept apart by service, and the last one takes its biller with it', async () => {
  const { ask, saved } = payer('asha');
  assert.deepEqual(await saved(1, 'B', 1), []);
  assert.deepEqual(await saved(2, 'B', 2), []);
  for (const row of await saved(2, 'C', EXACT)) {
    assert.equal((await saved(2, 'B', 1)).length, 1);
    const ids = 'BBPS_AC_LINK_ID' in row && {
      Consumer_Number: row.CONSUMER_NUMBER,
      Bbps_Ac_Link_Id: row.BBPS_AC_LINK_ID,
    };
    await ask('/api/axisbbps/BBPSACLINK', { OpFlag: 'D', Bbps_Set_Mst_Id: 2, Biller_Id: EXACT, ...ids });
  }
  assert.deepEqual(await saved(2, 'B', 1), []);
});

test('a complaint needs a known payment, and moves on with the clock', async () => {
  const { generic, saved, bank } = payer('asha');
  const [payment] = await saved(2, 'T', '170019284463');
  const raise = (VARCHAR_4: unknown) =>
    generic('RaiseComplaint', { VARCHAR_1: 'TRANSACTION', VARCHAR_3: ['Twice'], VARCHAR_4 });
  assert.equal((await raise('UNKNOWN')).complaintId, undefined);
  const { complaintId } = await raise('TRAN_REF_NUMBER' in payment! && payment.TRAN_REF_NUMBER);
  bank.moveClock(90);
  assert.equal((await generic('GetComplaintStatus', { VARCHAR_1: complaintId })).complaintStatus, 'IN PROGRESS');
});
