import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { StatementLineRecord } from '#contract';
import { format } from 'date-fns';
import { logIn } from '../../server/testing.ts';

/** Somebody who asks for statements of his first account. */
function holder(name: string) {
  const { bank, user, ask } = logIn(name);
  const account = bank.ledger.accountsOf(user.customer)[0]!;
  const statement = (operation: 'Get_MiniStatement' | 'Ac_Statement ', body: object) =>
    ask(`/api/quandimore/${operation}`, { Account_No: account.number, ...body });
  return { bank, account, ask: statement };
}

test('the pages of a year hold every entry once, and each balance follows from the one before', async () => {
  const { bank, account, ask } = holder('rich');
  const now = bank.now();
  const FromDate = format(new Date(now.getFullYear() - 2, 0, 1), 'dd/MMM/yyyy');
  const UptoDate = format(now, 'dd/MMM/yyyy');
  const lines: StatementLineRecord[] = [];
  for (let Last_rec_Id = 0; ; Last_rec_Id = lines.at(-1)!.MAX_CUMVOUCH_DET_ID) {
    // The blank at the end of the path arrives as it was written, encoded, or not at all.
    const path = ['Ac_Statement%20', 'Ac_Statement'][lines.length % 2] as 'Ac_Statement ';
    const { cursor1 } = await ask(path, { FromDate, UptoDate, Last_rec_Id });
    if (cursor1[0]!.SRNO === null) break;
    assert.ok(cursor1.length <= 1000);
    lines.push(...cursor1);
  }
  assert.ok(lines.length > 1000);
  assert.deepEqual(
    lines.map(({ SRNO }) => SRNO),
    account.entries.map((_, index) => index),
  );
  const paise = (amount: number | string): number => Math.round(Number(amount) * 100);
  const side = { CR: 1, DR: -1 };
  lines.reduce((before, { CR_AMOUNT, DR_AMOUNT, LINE_BALANCE, DR_CR }) => {
    const after = paise(LINE_BALANCE) * side[DR_CR as 'CR'];
    assert.equal(after, before + paise(CR_AMOUNT) - paise(DR_AMOUNT));
    return after;
  }, 0);
});

test("nobody sees the statement of another's account, and a day without entries is one row without a number", async () => {
  const { ask } = holder('asha');
  const other = holder('gita').account.number;
  assert.equal((await ask('Get_MiniStatement', { Account_No: other })).code, 0);
  const tomorrow = { FromDate: '01/Jan/2001', UptoDate: '02/Jan/2001', Last_rec_Id: 0 };
  assert.deepEqual(
    (await ask('Ac_Statement ', tomorrow)).cursor1.map(({ SRNO }) => SRNO),
    [null],
  );
});
