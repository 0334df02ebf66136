/*
 * Sends transfers through the real operations, from order to OTP to authorisation, and checks the
 * balance at each stage. One test follows a payment that stays pending at the other bank; the
 * other tries a row of orders that must fail, then one that succeeds, and looks at its charge,
 * statement and limits.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { rupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

test('a transfer to an account that ends in 98 is pending, and its money is gone', async () => {
  const { bank, user, ask, lastOtp } = logIn('asha');
  const from = bank.account('003011001011')!;
  const [before, payee] = [from.balance, user.customer.payees.find(({ type }) => type === 'O')!];
  // The saved payee is changed, not just the order, because an order is accepted only for a number
  // among the payees.
  payee.accountNumber = '60214478998';
  const order = { Tran_Mode: 'FUND_IMPS', Account_No: from.number, Bene_Account: payee.accountNumber };
  const sent = await ask('/api/quandimore/GetTranOTPRequest', { ...order, Tran_Amount: '500', TPIN: '445566' });
  const otp = { RRN_Number: sent.cursor1[0]!.RRN_NUMBER, CBS_OTP: lastOtp() };
  const [row] = (await ask('/api/quandimore/Authorize', otp)).cursor1;
  assert.deepEqual(
    [row!.RESPONSE_CODE, row!.RESPONSE_MESSAGE],
    ['09', 'Your transaction is pending at the other bank.'],
  );
  // The money has left the account although the answer is '09'. Only the 500 is taken; there is no
  // charge here.
  assert.equal(from.balance, before - rupees(500));
});

test('a transfer takes its charge, shrinks the limits and moves nothing that it may not', async () => {
  const { bank, user, ask, lastText } = logIn('asha');
  const from = bank.account('003011001011')!;
  const payee = user.customer.payees.find(({ type }) => type === 'O')!;
  const neft = { Tran_Mode: 'FUND_NEFT', Account_No: from.number, Bene_Account: payee.accountNumber, TPIN: '445566' };
  const before = from.balance;

  // Each change spoils one thing in an otherwise good NEFT order, so the reason can come from that
  // alone.
  const refused: [change: object, reason: RegExp][] = [
    [{ Tran_Amount: '100', TPIN: '000000' }, /Wrong transaction PIN/],
    [{ Tran_Amount: String(before / 100) }, /not enough money/], // the charge comes on top
    [{ Tran_Amount: String(payee.limit / 100 + 1) }, /limit for this payee/],
    [{ Tran_Amount: '1000000.01' }, /You can send/],
    [{ Tran_Amount: '100', Bene_Account: '99999999' }, /saved payees/],
    [{ Tran_Amount: '100', Bene_Account: '003021001011', Tran_Mode: 'FUND_OTHER' }, /saved payees/],
    [{ Tran_Amount: '100', Bene_Account: '003011001071', Tran_Mode: 'FUND_OWN' }, /your accounts/],
    [{ Tran_Amount: '100', Account_No: '003011001071' }, /can not be debited/],
  ];
  for (const [change, reason] of refused) {
    const { msg, cursor1 } = await ask('/api/quandimore/GetTranOTPRequest', { ...neft, ...change });
    // Some refusals arrive as a row with its own message, others as a bare `msg`; either will do.
    // Without a row the code is undefined, which also passes as not '00'.
    assert.match(cursor1?.[0]!.RESPONSE_MESSAGE ?? msg, reason);
    assert.notEqual(cursor1?.[0]!.RESPONSE_CODE, '00');
  }

  const sent = await ask('/api/quandimore/GetTranOTPRequest', { ...neft, Tran_Amount: '20000.00' });
  // Ordering alone moves nothing; the money goes with the authorisation below.
  assert.equal(from.balance, before);
  const otp = { RRN_Number: sent.cursor1[0]!.RRN_NUMBER, CBS_OTP: lastText().slice(0, 6) };
  assert.equal((await ask('/api/quandimore/Authorize', otp)).cursor1[0]!.RESPONSE_CODE, '00');
  // 20,000 and the NEFT charge of 5.
  assert.equal(from.balance, before - rupees(20_005));
  // All balances of the ledger still add up to zero, so what left this account arrived elsewhere.
  assert.equal(bank.ledger.total(), 0);
  // The statement begins with the newest entry: the charge is booked after the transfer it belongs
  // to.
  const [charge, debit] = (await ask('/api/quandimore/Get_MiniStatement', { Account_No: from.number })).cursor1;
  assert.deepEqual([charge!.DR_AMOUNT, debit!.DR_AMOUNT], ['5.00', '20000.00']);
  const { cursor1 } = await ask('/api/quandimore/Get_Tran_Limit', { Tran_Flag: 'N' });
  // 980,000 is 1,000,000 less the 20,000 sent; the charge does not count towards the limit.
  assert.partialDeepStrictEqual(cursor1, [{ MAX_NO_OF_TRANSACTION: 9, TOTAL_OF_TRANSACTION_AMOUNT: 980_000 }]);
});
