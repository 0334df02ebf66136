/*
 * Plays a maker and a checker of one company through orders that need a second person. `company`
 * logs both in and returns helpers that order, list and decide. A decision takes two steps:
 * `decide` asks for it and gets an OTP, and the `authorise` that it returns sends the OTP, after
 * which the decision takes effect. The tests cover an approved transfer, a rejected one and the
 * removal of a payee.
 */
import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';
import { rupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

const TPIN = '445566';

/** Two users of one company, and a way for the first to order a transfer. */
function company() {
  // Both logins share one random name, which lets the checker see the maker's orders; each call of
  // `company` gets a name of its own.
  const name = randomUUID();
  const [maker, checker] = [logIn('maker', name), logIn('checker', name)];
  // NEFT orders are matched only with payees of type 'O'.
  const payee = maker.user.customer.payees.find(({ type }) => type === 'O')!;
  const [from] = maker.bank.ledger.accountsOf(maker.user.customer);
  const order = async (Tran_Amount: string) => {
    const transfer = { Tran_Mode: 'FUND_NEFT', Account_No: from!.number, Bene_Account: payee.accountNumber, TPIN };
    const { cursor1 } = await maker.ask('/api/quandimore/GetTranOTPRequest', { ...transfer, Tran_Amount });
    return cursor1[0]!.RESPONSE_MESSAGE;
  };
  const waiting = async (who = checker) => (await who.ask('/api/quandimore/Get_PendingApproval')).cursor1;
  const decide = async (Accept_Reject: 'Y' | 'R', rejectReason = '', who = checker) => {
    // Always the first item on the checker's list, even when `who` is the maker. That way the
    // maker can try to decide something that is not on the maker's own list.
    const [item] = await waiting();
    const decision = { Accept_Reject, rejectReason, Short_Code: item!.SHORT_CODE, Referance_ID: item!.REF_MST_ID };
    const { msg, cursor1 } = await who.ask('/api/quandimore/Pending_Auth_OTP', { ...decision, TPIN });
    // `said` is normally the decision itself; passing another value checks that the two must
    // agree. A refusal may come without rows, so the message is returned instead of a code.
    const authorise = async (said: string = Accept_Reject) => {
      const row = { RRN_Number: cursor1[0]!.RRN_NUMBER, CBS_OTP: otp, Accept_Reject: said };
      const { msg: refusal, cursor1: answer } = await checker.ask('/api/quandimore/Authorize', row);
      return answer?.[0]!.RESPONSE_CODE ?? refusal;
    };
    // Read straight away, because the next decision sends a new text. `authorise` can use it
    // although it is declared later, as it runs only after `decide` has returned.
    const otp = checker.lastText().slice(0, 6);
    return { msg, authorise };
  };
  return { maker, checker, from: from!, order, waiting, decide };
}

test("a maker's transfer is made once, when the checker has approved it", async () => {
  const { maker, from, order, waiting, decide } = company();
  const before = from.balance;
  assert.equal(await order('20000'), 'Your transfer is saved and waits for approval.');
  assert.equal(await order('20000'), 'The same request waits for approval already.');
  assert.equal(maker.lastText(), ''); // no OTP
  assert.deepEqual(await waiting(maker), []);
  assert.match((await decide('Y', '', maker)).msg, /does not wait for your approval/);

  // Two decisions are opened on the same item before either is authorised. The first to finish
  // wins, and the second is refused below because nothing waits any more.
  const [first, second] = [await decide('Y'), await decide('Y')];
  assert.equal(from.balance, before);
  // Saying 'R' to an approval gives '09' but does not use up the OTP: the next line succeeds with
  // it.
  assert.equal(await first.authorise('R'), '09');
  assert.equal(await first.authorise(), '00');
  assert.equal(await first.authorise(), '05'); // the OTP is used up
  assert.match(await second.authorise(), /does not wait for your approval/);
  // 20,000 plus a charge of 5, taken once.
  assert.equal(from.balance, before - rupees(20_005));
  assert.deepEqual(await waiting(), []);
  assert.match(maker.lastText(), /^Approved/);
});

test('what is rejected is not made, and the maker reads why', async () => {
  const { maker, from, order, waiting, decide } = company();
  const before = from.balance;
  await order('500');
  assert.equal((await decide('R')).msg, 'A rejection needs a reason.');
  await (await decide('R', 'Paid twice')).authorise();
  assert.equal(from.balance, before);
  assert.deepEqual(await waiting(), []);
  assert.match(maker.lastText(), /^Rejected.*Reason: Paid twice/);
});

test('a payee goes only when the checker agrees, and can be changed after a no', async () => {
  const { maker, decide } = company();
  // Holds the customer's own array, so the checks at the end see the removal.
  const { payees } = maker.user.customer;
  const [payee] = payees;
  const remove = async () => {
    const request = { Flag: 'R', Beneficiary_ID: payee!.id, TPIN };
    return (await maker.ask('/api/quandimore/Bene_Save', request)).msg;
  };
  await remove();
  // The request is still waiting after the clock has moved by 60, so asking again is refused.
  maker.bank.moveClock(60);
  assert.match(await remove(), /Already pending/);
  // A rejection ends the request and leaves the payee in place; only then can the removal be asked
  // for again.
  await (await decide('R', 'Still needed')).authorise();
  assert.equal(await remove(), 'SUCCESS');
  assert.ok(payees.includes(payee!));
  await (await decide('Y')).authorise();
  assert.ok(!payees.includes(payee!));
});
