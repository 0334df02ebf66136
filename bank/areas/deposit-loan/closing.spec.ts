/*
 * Checks early closing of deposits through the API and compares the figures that different
 * operations give for the same deposit. The closing test follows the whole path, from the quote
 * through the OTP to the ledger, and then looks at the account objects directly. The others hold
 * the closing figures, the account list, the interest certificate and the stored balance against
 * each other.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { differenceInMonths, startOfDay } from 'date-fns';
import type { BankOtpRow, DepositInterestRow, DepositPayoutRecord } from '#contract';
import { rupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

test('a deposit that is closed early pays out once, and as much as the bank has said', async () => {
  const { bank, user, ask, lastText } = logIn('asha');
  const { ledger } = bank;
  // Relies on the order of the customer's accounts: savings first, the fixed deposit third.
  const [savings, , fixed] = ledger.accountsOf(user.customer);
  // 'C' asks for the figures only, 'P' starts the closing; the rest of the request is the same.
  const close = async (OPFlag: 'C' | 'P') => {
    const request = { Debit_Ac_Number: fixed!.number, Credit_Ac_Number: savings!.number, OPFlag, TranPswd: '445566' };
    return (await ask('/api/quandimore/DepositPrematurity', request)).cursor1[0]!;
  };
  const payout = (await close('C')) as DepositPayoutRecord;
  const before = savings!.balance;
  const otps = [];
  // Both closings are requested before either is authorised, so two valid OTPs wait for the same
  // deposit. Each text has to be read before the next one replaces it as the last.
  for (let time = 0; time < 2; time++) {
    const { RRN_NUMBER } = (await close('P')) as BankOtpRow;
    otps.push({ RRN_Number: RRN_NUMBER, CBS_OTP: lastText().slice(0, 6) });
  }
  const answers = [];
  for (const otp of otps) answers.push((await ask('/api/quandimore/Authorize', otp)).cursor1[0]);
  // The second OTP is a genuine one, yet it must be declined, since the first has already emptied
  // the deposit.
  assert.deepEqual(
    answers.map((row) => row!.RESPONSE_CODE),
    ['00', '14'],
  );
  assert.equal(savings!.balance, before + rupees(Number(payout.TOTAL_PAYABLE)));
  assert.equal(fixed!.balance, 0);
  // The total of the whole ledger stays at zero, so the payout has its counterpart entries.
  assert.equal(ledger.total(), 0);
});

test('the closing figures agree with the list, and a closing needs an account to pay to', async () => {
  const { ask } = logIn('asha');
  const listed = (await ask('/api/quandimore/Get_Account', { AcKeyword: 'RDDEPOAC' })).cursor1[0]!;
  // The empty credit account does not disturb the quote, which never reads it; the same request
  // with 'P' is refused for it.
  const request = { Debit_Ac_Number: listed.ACCOUNT_NUMBER, Credit_Ac_Number: '', TranPswd: '445566' };
  const { cursor1 } = await ask('/api/quandimore/DepositPrematurity', { ...request, OPFlag: 'C' });
  for (const field of ['DEPOSIT_DATE', 'DEPOSIT_AMOUNT', 'MATURITY_AMOUNT'] as const)
    assert.equal((cursor1[0] as DepositPayoutRecord)[field], listed[field]!);
  const refused = await ask('/api/quandimore/DepositPrematurity', { ...request, OPFlag: 'P' });
  assert.equal(refused.msg, 'Credit_Ac_Number is missing.');
});

test('a recurring deposit holds the instalments that have fallen due since its opening', () => {
  const { bank, user } = logIn('asha');
  const { openedOn, balance, terms } = bank.ledger
    .accountsOf(user.customer)
    .find(({ product }) => product === 'recurring')!;
  // The first instalment falls due on the opening day itself, hence the one added: three full
  // months after opening, four instalments are held.
  assert.equal(balance, terms!.instalment * (differenceInMonths(startOfDay(bank.now()), openedOn) + 1));
});

test('the interest certificate names what has been paid in, and the maturity amount of the list', async () => {
  const { ask, user } = logIn('asha');
  const listed = (await ask('/api/quandimore/Get_Account', { AcKeyword: 'RDDEPOAC' })).cursor1[0]!;
  // The dates span a century so that the period does not cut off any payment.
  const request = {
    Flag: 'C',
    Keyword: 'D',
    AccNo_CustomerId: user.customer.id,
    From_Date: '01/Apr/2000',
    To_Date: '31/Mar/2100',
  };
  const { cursor1 } = await ask('/api/quandimore/GetInterestCertificate ', request);
  const certified = cursor1.find((row) => row.NEW_AC_NUMBER === listed.ACCOUNT_NUMBER) as DepositInterestRow;
  // `parseFloat` takes the leading number and ignores text behind it, where `Number` would give
  // NaN.
  assert.equal(parseFloat(String(certified.MAT_AMT)), Number(listed.MATURITY_AMOUNT));
  assert.equal(Number(certified.DEPO_AMT), Number(listed.ACC_BAL));
});
