import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { beforeEach, test } from 'node:test';
import type { BankRow, BeneficiaryRecord } from '#contract';
import { operations } from '../../areas.ts';
import { type Bank, bankOfPhone } from '../../core/bank.ts';
import { Context } from '../../core/context.ts';
import { Decline, Refusal } from '../../core/refusals.ts';

let bank: Bank;
let context: Context;

beforeEach(() => {
  const id = `asha-${randomUUID()}`;
  bank = bankOfPhone(id);
  const phone = bank.phone(id);
  phone.logIn(phone.client!, phone.client!.users[0]!);
  context = new Context(bank, phone, 'login', '');
});

/** The rows of the answer, or the text with which the bank says no. */
function ask(operation: string, request: object): object[] | string {
  try {
    const { handler } = operations.find(`/apiMB/quandimore/${operation}`)!;
    return (handler({ ...request }, context) as { cursor1: object[] }).cursor1;
  } catch (error) {
    if (error instanceof Decline) return error.row.RESPONSE_MESSAGE;
    if (error instanceof Refusal) return error.message;
    throw error;
  }
}
const payees = () => ask('Bene_List', { Bene_Type_Flag: 'A', Bene_Confirm_Flag: 'Y|0' }) as BeneficiaryRecord[];

const terms = { Bene_Nickname: 'Z', Bene_Mobno: '9800000108', Max_Tran_Limit: '500.00', TPIN: '445566' };
const zoya = { ...terms, Flag: 'N', Bene_Type_Flag: 'S', Bene_Account_Number: '003011001081', Bene_Name: 'Zoya Khan' };
const ganesh = {
  ...terms,
  Flag: 'N',
  Bene_Type_Flag: 'O',
  Bene_Account_Number: '60214478990',
  Bene_Name: 'Ganesh Pawar',
  Ifsc_Code: 'INFB0000081',
  Bank_Name: 'Indus First Bank',
};

test('a payee is taken only when name, account and bank belong together', () => {
  const before = payees().length;
  const cases: [request: object, answer: RegExp][] = [
    [{ ...zoya, TPIN: '111111' }, /Wrong transaction PIN/],
    [{ ...zoya, Bene_Name: 'Ravi Rane' }, /another holder/],
    [{ ...zoya, Bene_Account_Number: '003011001099' }, /No account/],
    [{ ...ganesh, Ifsc_Code: 'INFB0999999' }, /does not know this IFSC/],
    [{ ...ganesh, Bank_Name: 'Deccan Mercantile Bank' }, /another bank/],
  ];
  for (const [request, answer] of cases) assert.match(String(ask('Bene_Save', request)), answer);
  assert.equal(payees().length, before);

  for (const request of [zoya, ganesh]) {
    assert.equal((ask('Bene_Save', request) as BankRow[])[0]!.RESPONSE_CODE, '00');
    assert.match(String(ask('Bene_Save', request)), /Already Present/);
  }
  assert.equal(payees().length, before + 2);
});

test('a change keeps account and bank, and happens once the branch has approved it', () => {
  const [{ BENE_MST_ID, ...payee }] = payees() as [BeneficiaryRecord];
  const change = { ...zoya, Flag: 'M', Beneficiary_ID: BENE_MST_ID, Bene_Nickname: 'New' };
  ask('Bene_Save', change);
  assert.match(String(ask('Bene_Save', { ...change, Flag: 'R' })), /Already pending/);
  assert.equal(payees()[0]!.BENE_NICKNAME, payee.BENE_NICKNAME);

  bank.moveClock(15);
  const { BENE_NICKNAME, BENE_ACCOUNT_NUMBER, BENE_NAME } = payees()[0]!;
  assert.deepEqual(
    [BENE_NICKNAME, BENE_ACCOUNT_NUMBER, BENE_NAME],
    ['New', payee.BENE_ACCOUNT_NUMBER, payee.BENE_NAME],
  );

  ask('Bene_Save', { ...change, Flag: 'R' });
  bank.moveClock(15);
  assert.ok(payees().every((row) => row.BENE_MST_ID !== BENE_MST_ID));
});
