import assert from 'node:assert/strict';
import { test } from 'node:test';
import { addYears, format } from 'date-fns';
import type { BankRow, IssuedChequeRecord, Path } from '#contract';
import type { Context } from '../../core/context.ts';
import { rupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

const [SAVINGS, CURRENT] = ['003011001011', '003021001011'];
const DAY = 24 * 60;
const sent = (date: Date) => format(date, 'dd/MMM/yyyy');

function customer() {
  const asha = logIn('asha');
  /** Sends a request with the PIN and authorises it; gives the bank's last words. */
  const order = async (path: Path, request: object): Promise<string> => {
    const [row] = (await asha.ask(path as '/api/quandimore/StopPay_OTP_Req', { ...request, TPIN: '445566' })).cursor1;
    if (row!.RESPONSE_CODE !== '00') return row!.RESPONSE_MESSAGE;
    const done = await asha.ask('/api/quandimore/Authorize', { RRN_Number: row!.RRN_NUMBER, CBS_OTP: asha.lastOtp() });
    return done.cursor1[0]!.RESPONSE_MESSAGE;
  };
  return { ...asha, order };
}

test('a cheque is stopped or intimated once, and only on its own account', async () => {
  const { ask, order } = customer();
  const path = '/api/quandimore/GetBankChqbookIntimation';
  const unused = async () =>
    (await ask(path, { Keyword: 'FETCHCHQISSUEFRAC', Account_Number: SAVINGS })).cursor1 as IssuedChequeRecord[];
  const [first, second] = await unused();
  const Cheque_Date = sent(new Date());
  const stop = (New_Ac_Number: string) =>
    order('/api/quandimore/StopPay_OTP_Req', { New_Ac_Number, Cheque_No: first!.CHEQUE_NUMBER, Cheque_Date, Cheque_Amt: '5', Payee_Name: 'R', Reson: 'Lost' }); // prettier-ignore
  const intimate = async (Cheque_Amount: string) => {
    const request = { Keyword: 'POSITIVEPAY', New_Ac_Number: SAVINGS, Cheque_Number: +second!.CHEQUE_NUMBER, Cheque_Book_Det_Id: second!.CHECK_BOOK_DET_ID, Cheque_Date, Cheque_Amount, Party_Name: 'R', Remark: 'Rent' }; // prettier-ignore
    const { msg, cursor1 } = await ask(path, request);
    const [refusal] = cursor1 as Partial<BankRow>[];
    return `${msg}: ${refusal?.RESPONSE_MESSAGE ?? ''}`;
  };

  assert.match(await stop(CURRENT), /no such cheque/);
  assert.match(await stop(SAVINGS), /is stopped\.$/);
  assert.match(await stop(SAVINGS), /stopped already/);
  assert.match(await intimate('0'), /SUCCESS: .*above zero/);
  assert.equal(await intimate('500'), 'SUCCESS: ');
  assert.match(await intimate('500'), /intimated already/);
  assert.equal((await unused()).length, 8);
});

test('a standing order for the 31st pays on the last day of each month, while the money lasts', async () => {
  const { bank, order } = customer();
  const from = bank.account(CURRENT)!;
  const amount = Math.floor(from.balance / 350); // rupees: enough for three times
  const terms = { Flag: 'N', Account_Number: CURRENT, Amount: amount, Transfer_Frequency: 'M', Transfer_Day: '31' };
  const dates = { From_Date: sent(bank.now()), To_Date: sent(addYears(bank.now(), 1)) };
  const to = (Bene_AcNo: string) => order('/api/quandimore/Standing_Order_Request', { ...terms, ...dates, Bene_AcNo });
  assert.match(await to('003011001131'), /own account or a saved payee/);
  assert.match(await to(SAVINGS), /is set up/);

  for (const days of [100, 0, 100]) bank.moveClock(days * DAY);
  const booked = from.entries.filter(({ narration }) => narration.startsWith('STANDING ORDER'));
  assert.deepEqual(
    booked.map((entry) => [entry.amount, new Date(entry.at.getTime() + 26 * 3_600_000).getDate()]),
    Array(3).fill([-rupees(amount), 1]),
  );
});

test("a maker's standing order is set up only when the checker has approved it", async () => {
  const [maker, checker] = [logIn('maker', 'standing-order'), logIn('checker', 'standing-order')];
  const [from, to] = maker.bank.ledger.accountsOf(maker.user.customer);
  const Account_Number = from!.number;
  const listed = async () =>
    (await maker.ask('/api/quandimore/Standing_Order_Det_Report', { Account_Number })).cursor1.length;
  const today = sent(maker.bank.now());
  const terms = { Flag: 'N', Account_Number, Bene_AcNo: to!.number, Amount: 5, Transfer_Frequency: 'D', Transfer_Day: '1' }; // prettier-ignore
  const request = { ...terms, From_Date: today, To_Date: today, TPIN: '445566' };

  const [row] = (await maker.ask('/api/quandimore/Standing_Order_Request', request)).cursor1;
  assert.match(row!.RESPONSE_MESSAGE, /waits for approval/);
  assert.equal(await listed(), 0);
  const context = { ...checker, customer: checker.user.customer } as unknown as Context;
  const waiting = checker.bank.approvals.for(context).find(({ code }) => code === 'STANDING_ORDER');
  checker.bank.approvals.approve(context, waiting!, 'R');
  assert.equal(await listed(), 1);
});
