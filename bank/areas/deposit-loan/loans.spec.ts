import assert from 'node:assert/strict';
import { test } from 'node:test';
import { readAmount, rupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

test('instalments pay a loan off to the last paisa', async () => {
  const { ask } = logIn('asha');
  for (const [Scheme_ID, Amount, months, emi] of [
    [221, 100_000, 12, '8791.59'],
    [211, 2_500_000, 360, '19935.94'],
  ] as const) {
    const { cursor1 } = await ask('/api/quandimore/Get_Loan_Enquiry', { Scheme_ID, Amount, Period_In_Months: months });
    assert.deepEqual([cursor1.length, cursor1[0]!.EMI, cursor1.at(-1)!.OUTSTANDING_AMOUNT], [months, emi, '0.00']);
    assert.equal(
      cursor1.reduce((sum, row) => sum + readAmount(row.PRINCIPAL_AMOUNT)!, 0),
      rupees(Amount),
    );
  }
});

test("a guarantor's OTP is good for him alone, and for one application", async () => {
  const { ask, lastOtp, lastText } = logIn('rich');
  const step = (REQKEYWORD: string, Keyword: string, fields: object) =>
    ask('/api/quandimore/LoanApplcationReq', { REQKEYWORD, Keyword, Customer_Id: '100113', ...fields });
  const apply = (Guar2_Cust_Id: string) =>
    step('LNAPPREQUEST', '', {
      Glcode: 22,
      Ln_Apply_Amount: 5000,
      Loan_Purpose: 'Car',
      Guar1_Cust_Id: '100102',
      Guar2_Cust_Id,
    });

  const sent = await step('COMOTPSEND', 'LOANAPPLI', { Client_Mst_ID: '100102', Mobile_Number: '9800000102' });
  assert.match(lastText(), /9800000102/);
  const otp = { OTP_Det_Id: (sent.cursor1[0] as { OTP_DET_ID: number }).OTP_DET_ID, Otp: lastOtp() };
  assert.equal((await step('COMMOTPVALIDATE', 'LOANAPPLI', { ...otp, Client_Mst_ID: '100107' })).code, 0);
  assert.equal((await step('COMMOTPVALIDATE', 'LOANAPPLI', { ...otp, Client_Mst_ID: '100102' })).code, 1);

  assert.equal((await apply('100107')).code, 0);
  assert.equal((await step('LNSTATUSVIEW', 'LOANAPLIGL', {})).msg, 'Record not Found.');
  assert.equal((await apply('100102')).code, 1);
  assert.equal((await apply('100102')).code, 0);
  assert.equal((await step('LNSTATUSVIEW', 'LOANAPLIGL', {})).cursor1.length, 1);
});
