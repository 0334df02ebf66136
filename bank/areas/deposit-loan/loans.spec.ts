/*
 * Checks the loan quote, the interest certificate and the guarantors' OTPs through the API. The
 * amounts are compared to the paisa, and the figures of a running loan are held against what its
 * ledger entries show. The last test is one long sequence in which each request depends on what
 * the ones before it left behind.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { LoanInterestRow } from '#contract';
import { balanceText, readAmount, rupees, toRupees } from '../../core/money.ts';
import { logIn } from '../../server/testing.ts';

test('instalments pay a loan off to the last paisa', async () => {
  const { ask } = logIn('asha');
  // A short car loan and a housing loan over the longest period its scheme allows, where rounding
  // has the most months to add up.
  for (const [Scheme_ID, Amount, months, emi] of [
    [221, 100_000, 12, '8791.59'],
    [211, 2_500_000, 360, '19935.94'],
  ] as const) {
    const { cursor1 } = await ask('/api/quandimore/Get_Loan_Enquiry', { Scheme_ID, Amount, Period_In_Months: months });
    assert.deepEqual([cursor1.length, cursor1[0]!.EMI, cursor1.at(-1)!.OUTSTANDING_AMOUNT], [months, emi, '0.00']);
    // Summed in paise, so the principal parts must give back the loan exactly, without any
    // tolerance.
    assert.equal(
      cursor1.reduce((sum, row) => sum + readAmount(row.PRINCIPAL_AMOUNT)!, 0),
      rupees(Amount),
    );
  }
});

test('a running loan has the instalment that is quoted, and its certificate the interest that is charged', async () => {
  const { ask, bank, user } = logIn('asha');
  const loan = bank.ledger.accountsOf(user.customer).find(({ product }) => product === 'loan')!;
  const { amount, months, instalment } = loan.terms!;
  const wish = { Scheme_ID: 211, Amount: toRupees(amount), Period_In_Months: months };
  assert.equal((await ask('/api/quandimore/Get_Loan_Enquiry', wish)).cursor1[0]!.EMI, balanceText(instalment));

  // A set keeps equal amounts once, so it holds a single value if each month was charged the same
  // interest.
  const charged = new Set(
    loan.entries.filter(({ narration }) => /INTEREST/.test(narration)).map((entry) => entry.amount),
  );
  const year = new Date().getFullYear();
  const whose = { AccNo_CustomerId: loan.number, From_Date: `01/Apr/${year}`, To_Date: `31/Mar/${year + 1}` };
  const asked = { ...whose, Flag: 'A', Keyword: 'L' };
  const [row] = (await ask('/api/quandimore/GetInterestCertificate ', asked)).cursor1 as LoanInterestRow[];
  // The instalments paid within the period, as a count: their sum divided by one instalment.
  const paid = rupees(Number(row!.INSTAMT)) / instalment;
  // The certificate's interest, spread over that count, must equal the one charge found. Charges
  // are negative in the loan's entries, hence the minus sign.
  assert.deepEqual([...charged], [-rupees(Number(row!.INTEREST_COMPONENT)) / paid]);
});

test("a guarantor's OTP is good for him alone, and for one application", async () => {
  const { ask, lastOtp, lastText } = logIn('rich');
  const step = (REQKEYWORD: string, Keyword: string, fields: object) =>
    ask('/api/quandimore/LoanApplcationReq', { REQKEYWORD, Keyword, Customer_Id: '100113', ...fields });
  // The first guarantor is fixed, so the argument alone decides whether the application passes.
  const apply = (Guar2_Cust_Id: string) =>
    step('LNAPPREQUEST', '', {
      Glcode: 22,
      Ln_Apply_Amount: 5000,
      Loan_Purpose: 'Car',
      Guar1_Cust_Id: '100102',
      Guar2_Cust_Id,
    });

  const sent = await step('COMOTPSEND', 'LOANAPPLI', { Client_Mst_ID: '100102', Mobile_Number: '9800000102' });
  // The text names the guarantor's number although it is read from the applicant's phone.
  assert.match(lastText(), /9800000102/);
  const otp = { OTP_Det_Id: (sent.cursor1[0] as { OTP_DET_ID: number }).OTP_DET_ID, Otp: lastOtp() };
  // The wrong guarantor is tried first: the refusal must leave the OTP usable for the right one in
  // the next line.
  assert.equal((await step('COMMOTPVALIDATE', 'LOANAPPLI', { ...otp, Client_Mst_ID: '100107' })).code, 0);
  assert.equal((await step('COMMOTPVALIDATE', 'LOANAPPLI', { ...otp, Client_Mst_ID: '100102' })).code, 1);

  // Customer 100107 has not agreed, so this is refused, and the empty list after it shows that
  // nothing was saved.
  assert.equal((await apply('100107')).code, 0);
  assert.equal((await step('LNSTATUSVIEW', 'LOANAPLIGL', {})).msg, 'Record not Found.');
  assert.equal((await apply('100102')).code, 1);
  // The same application again fails, because the one just saved has used up the agreement; the
  // list therefore ends with one entry.
  assert.equal((await apply('100102')).code, 0);
  assert.equal((await step('LNSTATUSVIEW', 'LOANAPLIGL', {})).cursor1.length, 1);
});
