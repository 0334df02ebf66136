/*
 * Exercises the support operations through logged-in phones: who may complain about what, when a
 * reference is free again, the length and answering of feedback, and the wording of SMS alerts.
 * Time passes only by `bank.moveClock`, which is how the two-minute answers are reached without
 * waiting.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn } from '../../server/testing.ts';

const REGISTER = '/api/quandimore/ComplaintRegister';
const HISTORY = '/api/quandimore/GetComplaintRegister';
const complaint = {
  Customer_Id: '100101',
  New_Ac_Number: '003011001011',
  Complaint_Date: '07-Sep-2026',
  Complaint_Type: 'SERVICE',
  Complaint_Description: 'No passbook',
};

test("complaints are taken and shown only for the phone's own customers and their accounts", async () => {
  const { askFirst, askBeforeLogin } = logIn('asha');
  for (const path of [REGISTER, HISTORY] as const) {
    // The same complaint is turned down with 'SE' when sent by `askFirst`, and a customer who is
    // not the phone's is refused when it is sent the right way.
    assert.equal((await askFirst(path, complaint)).msg, 'SE');
    assert.equal((await askBeforeLogin(path, { ...complaint, Customer_Id: '100103' })).code, 0);
  }
  assert.equal((await askBeforeLogin(REGISTER, { ...complaint, New_Ac_Number: '003011001031' })).code, 0);
  // Three rows are just the seeded ones, so none of the refused attempts above was stored.
  assert.equal((await askBeforeLogin(HISTORY, complaint)).cursor1.length, 3);
});

test('a reference is refused only while its complaint is pending', async () => {
  const { askBeforeLogin, bank } = logIn('asha');
  const register = async (Reference_No?: string) =>
    (await askBeforeLogin(REGISTER, { ...complaint, Reference_No })).cursor1[0]?.RESPONSE_CODE;
  // The calls run one after another. Two complaints without a reference do not clash, and the
  // first 'A1' is new.
  assert.deepEqual([await register(), await register(), await register('A1')], ['00', '00', '00']);
  assert.equal(await register('A1'), '01');
  bank.moveClock(2);
  // After two minutes the first 'A1' reads as resolved and its reference is free. UTR1001 is
  // seeded as pending and is never answered, so it is still declined.
  assert.deepEqual([await register('A1'), await register('UTR1001')], ['00', '01']);
});

test('feedback that is too long is not kept; the rest is answered after two minutes', async () => {
  const { ask, bank } = logIn('fresh');
  const answers = async () =>
    (await ask('/api/quandimore/GetBankFeedbackList')).cursor1.map((row) => Boolean(row.FEEDBACK_SOLUTION));
  // One character over the limit, then exactly at it: the single entry in the lists below is the
  // second.
  for (const length of [1001, 1000])
    await ask('/api/quandimore/SaveOtherFeedBack', { Feedback_description: 'x'.repeat(length) });
  assert.deepEqual(await answers(), [false]);
  bank.moveClock(2);
  assert.deepEqual(await answers(), [true]);
});

test('the newest SMS alert tells of the debit just made', async () => {
  const { ask, bank } = logIn('asha');
  const from = bank.account('003011001011')!;
  // The amount is in hundredths of a rupee: 125,050 is the Rs. 1,250.50 of the alert.
  bank.ledger.transfer({ from, to: bank.ledger.own.clearing, amount: 125_050, narration: 'Rent' });
  const { cursor1 } = await ask('/api/quandimore/SMSNotificationList');
  assert.equal(cursor1[0]?.SMS_DESCRIPTION, 'Your A/c XX1011 is debited with Rs. 1,250.50: Rent');
  assert.deepEqual((await logIn('fresh').ask('/api/quandimore/SMSNotificationList')).cursor1, []);
});
