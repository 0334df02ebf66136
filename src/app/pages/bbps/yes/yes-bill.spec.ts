import { expect, it } from 'vitest';
import type { YesBillerRow } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { CONTACT, MAYBE_PAID, sentences } from '../../../core/server/bank-error';
import { REVERSED } from '../shared/bill-entry';
import { answered, Answers, billBank, DEBITED, LOST, row, scope, tracedFields } from '../shared/testing';
import { presetOf } from './fetched-bill';
import { listedBiller, YesBill } from './yes-bill';

const paid = (respCode: unknown, responseCode: string, more = {}) => ({
  Bbps_Req_Det_Id: 9,
  data: { respCode, response: { responseCode, responseReason: 'Said.', txnReferenceId: 'P1', ...more } },
});
const billReply = (additionalInfo: object[] = []) => ({
  status: 'SUCCESS',
  response: { refId: 'F1', additionalInfo, billerResponse: { amount: 150.75, dueDate: '2999-01-01' } },
});
const form = (...customerParams: object[]) => ({ data: [{ customerParams }] });
const NUMBER = { paramName: 'Number', dataType: 'NUMERIC', minLength: 6, maxLength: 8 };
const WELL: Answers = {
  billerParams: form(NUMBER),
  Fetch: billReply(),
  Pay: paid('1', '000'),
  GetBBPSTRANREQ: { Po_Bbps_Tran_Req_Id: 31 },
};
const problem = (checks: Check<string>[]) => checks.find(([, wrong]) => wrong)?.[2];

async function typed(answers: Answers = {}, biller: Partial<YesBillerRow> = {}) {
  const bank = billBank({ ...WELL, ...answers });
  const row = {
    billerId: 'B1',
    billerName: 'Deccan',
    fetchRequirement: 'MANDATORY',
    paymentAmountExactness: 'Exact',
    ...biller,
  };
  const bill = new YesBill(scope, bank.calls, listedBiller(row), 'app');
  await bill.GetRegistrationForm(bank.ask);
  bill.myupdate(0, '017001');
  bill.mobileNo.set('9800000112');
  return { ...bank, bill, fetch: () => bill.fetchBill(bank.ask).then(answered) };
}

it.each<[Answers, string, string, number[], number]>([
  [{}, 'paid', '', [], 1],
  [{ Pay: paid(0, 'N000') }, 'paid', '', [], 1],
  [{ Pay: { ...paid(1, '000'), msg: null, message: 'Paid.' } }, 'paid', '', [], 1],
  [{ Pay: paid(1, '009') }, 'unknown', `Said. ${MAYBE_PAID}`, [], 1],
  [{ Pay: paid(0, '000', { complianceReason: 'Closed.' }) }, 'reversed', 'Closed.', [9], 0],
  [{ Pay: paid(0, '200'), TranRevRequest: row('05', 'Declined.') }, 'debited', `Said. Declined. ${DEBITED}`, [9], 0],
  [{ Pay: { msg: 'FAILED', message: 'Down.', Bbps_Req_Det_Id: 3 } }, 'reversed', 'Down.', [3], 0],
  [{ Pay: { msg: null, message: 'Down.' } }, 'reversed', 'Down.', [0], 0],
  [{ Pay: {}, TranRevRequest: row('12', 'Paid.') }, 'unknown', `${CONTACT} Paid. ${MAYBE_PAID}`, [0], 0],
  [{ Pay: { msg: 'FAILED', message: { code: 5 } } }, 'reversed', 'FAILED', [0], 0],
  [{ Pay: LOST }, 'reversed', 'No connection.', [0], 0],
])('after the debit, %j ends %s', async (answers, ended, text, reversals, records) => {
  const { bill, fetch, settle, sent } = await typed(answers);
  await fetch();
  const told = ended === 'reversed' ? sentences(text, REVERSED) : text;
  expect(await settle(bill.plan())).toMatchObject({ ended, ...(text && { text: told }) });
  expect(sent('TranRevRequest').map((request) => request['Bbps_Req_Det_Id'])).toEqual(reversals);
  expect(sent('BBPS_TRAN_PROCESS')).toHaveLength(records);
});

it('an exact bill without rules is preset, paid with its paise, and its record updated', async () => {
  const { bill, fetch, settle, sent } = await typed();
  await fetch();
  expect([bill.Amount(), bill.readonly()]).toEqual(['150.75', true]);
  await settle(bill.plan(), '150.75');
  expect(sent('Pay')).toMatchObject([
    {
      amount: 150.75,
      refId: 'F1',
      TagName1: '',
      TagValue1: 150.75,
      quickPay: 'No',
      Paramvalue1: '017001',
      ParamName2: '',
    },
  ]);
  expect(sent('BBPSACLINK')).toMatchObject([{ Consumer_Number: '017001', Ac_Link_Name: 'Decc' }]);
  expect(tracedFields(sent('GetBBPSTRANUPD')[0])).toMatch(
    /^Bbps_Tran_Req_Id Tran_Flag Tran_Status Cat_Mst_Id Actual_String/,
  );
  expect(tracedFields(sent('Fetch')[0])).toMatch(
    /^Cat_Mst_Id Method Method_Name Sub_Ag_Mst_Id Bank_Reg_Mst_Id Client_Mst_Id Actual_String mobileNo .* Paramvalue5 Client_Mst_ID Bbps_Set_Mst_Id$/,
  );
});

it('the payment and its reversal keep the order of their fields', async () => {
  const { bill, fetch, settle, sent } = await typed({ Pay: paid(0, '200') });
  await fetch();
  await settle(bill.plan());
  const parameters = [1, 2, 3, 4, 5].map((at) => `ParamName${at} Paramvalue${at}`).join(' ');
  expect(tracedFields(sent('Pay')[0])).toBe(
    `Cat_Mst_Id Sub_Ag_Mst_Id Bank_Reg_Mst_Id Client_Mst_Id Method Method_Name INITIATING_CHANNEL IP MAC APP OS IMEI amount currencycode custConvFee couCustConvFee bbpsPGName bbpsPGamount authIdCode cardHolderName cardType currency encryptedCardNumber expiryMonth expiryYear firstName issuerRefNo lastName txRefNo txnDateTime txnType billerId EMAIL AADHAAR PAN mobileNo Payinfoname Payinfovalue PayinfopaymentMode quickPay splitPay offusPay refId clientRequestId ${parameters} TagName1 TagValue1 Actual_String Client_Mst_ID Bbps_Set_Mst_Id`,
  );
  // Both sponsors send the same reversal.
  expect(tracedFields(sent('TranRevRequest')[0])).toBe(
    'Client_Mst_Id Bank_Reg_Mst_Id Account_No Tran_Mode Tran_Amount Bene_Account Request_From Declined_Remark CBS_TranID Response_Code RRN_Number login_user_id Insti_Sub_Mst_Id CORPORATE_FLAG Corporate_Flag Secret_Key url Sub_Ag_Mst_Id Bbps_Set_Mst_Id Bbps_Req_Det_Id Actual_String Client_Mst_ID',
  );
});

it('without a record of the fetch a new one is written', async () => {
  const { bill, fetch, settle, sent } = await typed({ GetBBPSTRANREQ: [LOST, { Po_Bbps_Tran_Req_Id: 32 }] });
  await fetch();
  await settle(bill.plan());
  expect([sent('GetBBPSTRANUPD'), sent('BbpsTransaction')]).toMatchObject([[], [{ Bbps_Tran_Req_Id: 32 }]]);
});

it('another number drops the fetched bill', async () => {
  const { bill, fetch } = await typed();
  await fetch();
  bill.myupdate(0, '017002');
  expect([bill.fetched(), bill.Amount(), bill.showPaymentOptions()]).toEqual([undefined, '', false]);
});

it.each([
  ['90.00', 'Minimum Amount for top-up is 100'],
  ['100.00', undefined],
])('%s against a minimum of 100 reads %s', async (amount, message) => {
  const { bill, fetch } = await typed({ Fetch: billReply([{ name: 'Minimum Amount for top-up', value: 100 }]) });
  await fetch();
  bill.Amount.set(amount);
  expect(problem(bill.lastChecks())).toBe(message);
});

it.each([
  [form({ ...NUMBER, regex: '(' }), undefined, undefined],
  [form({ ...NUMBER, regex: '700' }), undefined, undefined],
  [form({ ...NUMBER, regex: '^9' }), 'Please enter proper Number', 'Please enter proper Number'],
  [form({ ...NUMBER, length: 5 }), undefined, 'Length for Number is 5'],
  [form({ ...NUMBER, minLength: null, maxLength: '5' }), 'Length for Number is 5', 'Length for Number is 5'],
  [{ data: [] }, 'Something Went Wrong, Please Try Again Later.', 'Something Went Wrong, Please Try Again Later.'],
])('the form %j reads %s before the fetch and %s before the debit', async (billerParams, atFetch, atPay) => {
  const { bill } = await typed({ billerParams });
  expect([problem(bill.fetchChecks()), problem(bill.formChecks())]).toEqual([atFetch, atPay]);
});

it('a parameter that carries the mobile number takes the place of the box', async () => {
  const { bill, fetch, sent } = await typed({
    billerParams: form({ paramName: 'Mobile Number' }),
    Fetch: { status: 'FAILURE', response: {} },
  });
  await expect(fetch()).rejects.toThrow('Bill not found.');
  expect([bill.showMobile(), sent('Fetch')]).toMatchObject([false, [{ mobileNo: '017001' }]]);
});

it.each([
  [10, '2026-03-20', { Amount: '500.10', BillAmount: '50010', amountLabel: 'Early Payment Amount' }],
  [11, '2026-03-20', { Amount: '510.50', BillAmount: 510.5, amountLabel: 'Base Bill Amount' }],
  [20, '2026-03-20', undefined],
  [21, '2026-03-20', undefined], // it has no late amount
  [21, '1900-01-01', { Amount: '510.5', BillAmount: 510.5, amountLabel: 'Base Bill Amount' }],
])('on %i March a bill due on %s presets %j', (day, dueDate, preset) => {
  const fetched = { amount: 510.5, dueDate, billTags: [{ name: 'Early Payment Amount', value: '50010' }] };
  expect(
    presetOf(fetched, [{ name: 'Early Payment Date', value: '2026-03-10' }], 'Fastag', new Date(2026, 2, day)),
  ).toEqual(preset);
});
