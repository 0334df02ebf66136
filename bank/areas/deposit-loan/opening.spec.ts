import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { BankOtpRow, DepositPayoutRecord } from '#contract';
import { rupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

const SAVINGS = '003011001011';
const opening = { Debit_Ac_Number: SAVINGS, Depo_Glcode: '11', Scheme_Mst_Id: 111, Deposit_Amt: '10000.00', Depo_Period: '5', Depo_Freq: 'Y', Auto_Renewal_Flag: 'Y', TPIN: '445566' }; // prettier-ignore

test('quotes agree with a calculator', async () => {
  const { ask } = logIn('asha');
  // For each scheme: at maturity, all interest, each payout.
  const cases: [Flag: string, Amount: string, count: string, unit: string, quotes: number[][]][] = [
    ['FD', '10000', '5', 'Y', [[14322.61, 4322.61, 0], [10000, 3625, 181.25], [10000, 3550, 59.17]]],
    ['FD', '36500', '20', 'D', [[36615, 115, 0], [36500, 115, 115], [36500, 112, 112]]],
    ['RD', '1000', '12', 'M', [[12445.38, 445.38, 0]]],
    ['FD', '999.99', '1', 'Y', []],
    ['RD', '99', '12', 'M', []],
    ['RD', '500', '20', 'D', []],
    ['FD', '10000', '121', 'M', []],
  ]; // prettier-ignore
  for (const [Flag, Amount, Period_In_Months, Period_Flag, quotes] of cases) {
    const reply = await ask('/api/quandimore/Get_Deposit_EnquiryNew', { Flag, Amount, Period_In_Months, Period_Flag });
    const figures = reply.cursor1.map((row) =>
      [row.MUTUAL_AMT, row.INTEREST_AMOUNT, row.PERIODIC_INTEREST].map(Number),
    );
    assert.deepEqual(figures, quotes, `${Flag} ${Amount} for ${Period_In_Months} ${Period_Flag}`);
  }
  const never = { Flag: 'FD', Amount: '10000', Period_In_Months: '0', Period_Flag: 'M' };
  assert.equal((await ask('/api/quandimore/Get_Deposit_EnquiryNew', never)).code, 0);
});

test('an opening takes the money once, and the deposit can be closed the same day', async () => {
  const { ask, bank, lastOtp } = logIn('asha');
  const savings = bank.account(SAVINGS)!;
  const before = savings.balance;
  const sent = (await ask('/api/quandimore/OpenBankAccRequest', opening)).cursor1[0]!;
  assert.deepEqual([sent.OTP_EXPDURATION, sent.OTP_EXPIRE_DURATION], [undefined, 10]);
  const authorisation = { RRN_Number: sent.RRN_NUMBER, CBS_OTP: lastOtp() };
  const { RESPONSE_MESSAGE } = (await ask('/api/quandimore/Authorize', authorisation)).cursor1[0]!;
  await ask('/api/quandimore/Authorize', authorisation);
  assert.equal(savings.balance, before - rupees(10_000));

  const number = RESPONSE_MESSAGE.split('-')[4]!.split(' ')[0];
  const closing = { Debit_Ac_Number: number, Credit_Ac_Number: SAVINGS, TranPswd: '445566' };
  const close = async (OPFlag: string) =>
    (await ask('/api/quandimore/DepositPrematurity', { ...closing, OPFlag })).cursor1[0];
  assert.equal(((await close('C')) as DepositPayoutRecord).MATURITY_AMOUNT, 14322.61);
  const { RRN_NUMBER } = (await close('P')) as BankOtpRow;
  await ask('/api/quandimore/Authorize', { RRN_Number: RRN_NUMBER, CBS_OTP: lastOtp() });
  assert.equal(savings.balance, before);
  assert.equal(bank.ledger.total(), 0);
});

test('what a bank would not open is declined', async () => {
  const cases: [whose: string, change: object, code: string][] = [
    ['asha', { Deposit_Amt: '200000' }, '51'],
    ['asha', { Deposit_Amt: '500' }, '13'],
    ['asha', { Scheme_Mst_Id: 113 }, '12'], // never renews
    ['asha', { Debit_Ac_Number: '003011001021' }, '11'],
  ];
  for (const [whose, change, code] of cases) {
    const { cursor1 } = await logIn(whose).ask('/api/quandimore/OpenBankAccRequest', { ...opening, ...change });
    assert.equal(cursor1[0]!.RESPONSE_CODE, code, JSON.stringify(change));
  }
});

test("a maker's deposit is opened when the checker has approved it", async () => {
  const [maker, checker] = [logIn('maker', 'opening'), logIn('checker', 'opening')];
  const deposits = async () => (await maker.ask('/api/quandimore/Get_Account', { AcKeyword: 'FDDEPOAC' })).cursor1;
  await maker.ask('/api/quandimore/OpenBankAccRequest', { ...opening, Debit_Ac_Number: '003022001061' });
  assert.equal((await deposits()).length, 1);

  const waiting = (await checker.ask('/api/quandimore/Get_PendingApproval')).cursor1[0]!;
  const decision = {
    Short_Code: waiting.SHORT_CODE,
    Referance_ID: waiting.REF_MST_ID,
    Accept_Reject: 'Y',
    TPIN: '445566',
  };
  const sent = (await checker.ask('/api/quandimore/Pending_Auth_OTP', decision)).cursor1[0]!;
  await checker.ask('/api/quandimore/Authorize', { RRN_Number: sent.RRN_NUMBER, CBS_OTP: checker.lastOtp() });
  assert.equal((await deposits())[1]?.AVAIL_BAL, '10000.00');
});
