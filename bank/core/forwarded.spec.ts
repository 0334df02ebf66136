/*
 * Follows debited money through the transit account until a provider is paid or the customer gets
 * it back. The first tests drive the bank's objects directly through `enter`; the last goes
 * through the API requests instead. Balances are compared in paise.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn } from '../server/testing.ts';
import { Context } from './context.ts';
import { outcomeOf, payProvider } from './outcomes.ts';

function enter(whose: string, bankName?: string) {
  const session = logIn(whose, bankName);
  const context = new Context(session.bank, session.phone, 'login', '');
  // 500_00 paise are Rs. 500. No `registeredFor` is set, because `find` passes over items that
  // have it.
  const debit = { from: context.accounts[0]!, amount: 500_00, narration: 'Bill' };
  return { ...session, context, debit };
}

/**
 * A step can fail by throwing or by returning false. Anything else counts as success, such as the
 * item that `reverse` returns.
 */
const succeeds = (step: () => unknown): boolean => {
  try {
    return step() !== false;
  } catch {
    return false;
  }
};

const cases = [
  // number, the provider says yes, the reversal is accepted, where the money ends
  ['1200', true, false, 'clearing'],
  ['1291', false, true, 'customer'],
  ['pay92@bank', false, false, 'transit'],
  ['1293', false, false, 'clearing'],
  ['1294', false, true, 'customer'],
] as const;

for (const [number, accepted, reversed, place] of cases)
  test(`the money for ${number} ends with ${place}, however often it is paid and reversed`, () => {
    const { bank, context, debit } = enter('asha');
    const { clearing, transit } = bank.ledger.own;
    const balances = () => ({ customer: debit.from.balance, transit: transit.balance, clearing: clearing.balance });
    // Must be read before `open` moves the money. For "customer" the next two lines cancel out,
    // which leaves the opening balance.
    const expected = balances();
    expected.customer -= debit.amount;
    expected[place] += debit.amount;

    const item = bank.forwarded.open(context, { ...debit, reference: '77' });
    const pay = () => payProvider(context, item, outcomeOf(number));
    const reverse = () => bank.forwarded.reverse(context, 'S77');
    // For 1291 this gives false, true, true, false: the second reversal finds the item reversed
    // and moves nothing, and the last payment finds it no longer open.
    assert.deepEqual([pay, reverse, reverse, pay].map(succeeds), [accepted, reversed, reversed, false]);
    assert.deepEqual(balances(), expected);
    assert.equal(bank.ledger.total(), 0);
  });

test("nobody reaches another customer's debit, and a maker gets none", () => {
  const [asha, maker] = [enter('asha', 'forwarded'), enter('maker', 'forwarded')];
  const { forwarded } = asha.bank;
  forwarded.open(asha.context, { ...asha.debit, reference: '77' });
  assert.throws(() => forwarded.reverse(maker.context, '77'), /does not know/);
  // Amount and state match the open item, so only the customer check keeps it back.
  assert.equal(forwarded.latestOpen(maker.context, asha.debit.amount), undefined);
  // `checkPayer` declines before the balance is looked at or an OTP is created.
  assert.throws(() => forwarded.request(maker.context, { ...maker.debit, purpose: 'a bill' }), /approval/);
});

test('a composite transfer waits in transit, and is under process until it has been paid', async () => {
  const { bank, context, debit, ask, lastOtp } = enter('asha');
  const payee = context.customer.payees.find(({ type }) => type === 'O')!;
  const order = { Account_No: debit.from.number, Bene_Account: payee.accountNumber, Tran_Amount: '500' };
  const sent = await ask('/api/quandimore/GetTranOTPRequest', { ...order, Tran_Mode: 'IMPSR', TPIN: '445566' });
  // The debit happens only here, so the OTP and the reference must come from the request before.
  await ask('/api/quandimore/Authorize', { RRN_Number: sent.cursor1[0]!.RRN_NUMBER, CBS_OTP: lastOtp() });
  const flag = async () =>
    (await ask('/api/quandimore/Get_InetTransaction', { Tran_Code: 'IMPSR' })).cursor1[0]!.TRAN_CONFIRM_FLAG;
  assert.deepEqual([bank.ledger.own.transit.balance, await flag()], [500_00, 'P']);
  // Found by its amount alone; 500_00 matches the '500' rupees sent above.
  bank.forwarded.pay(bank.forwarded.latestOpen(context, 500_00)!);
  assert.deepEqual([bank.ledger.own.transit.balance, await flag()], [0, 'Y']);
});
