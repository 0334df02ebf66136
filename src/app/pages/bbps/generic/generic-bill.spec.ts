import { describe, expect, it } from 'vitest';
import type { BbpsBillerRow } from '#contract';
import { CONTACT, MAYBE_PAID } from '../../../core/server/bank-error';
import { REVERSED } from '../shared/bill-entry';
import { answered, Answers, billBank, DEBITED, LOST, row, scope, tracedFields } from '../shared/testing';
import { feeOf, readBill } from './fetched-bill';
import { GenericBill, StoppedBeforePayment } from './generic-bill';

const no = (errorDtl: string) => [{ errorDtl }];
const fine = { errorMessages: [] };
const FORM = [
  { name: 'Consumer No', type: 'NUMERIC', isMandatory: 1, minLength: '6', maxLength: 10 },
  { name: 'Unit', type: 'ALPHANUMERIC', isMandatory: 0, minLength: 4, maxLength: 4 },
];
const WELL: Answers = {
  GetBillerCustomerParameters: { ...fine, customParams: FORM },
  FetchBill: { ...fine, refId: 'F1', billerResponse: { tags: [{ value: 'Bill Amount (Rs.)=980.00' }] } },
  GetTaxAmount: { errors: [], ccf: { amount: '10.75' }, couccf: { amount: 2 } },
  ValidateCustomerParameters: { ...fine, refId: 'V1' },
  GenerateTxnReferenceId: { id: 'T1' },
  PayBill: fine,
  PayBillPayOnly: fine,
  BBPSACLINK: { Pio_Bbps_Ac_Link_Id: 8 },
  GetBBPSTRANREQ: { Po_Bbps_Tran_Req_Id: 31 },
  TranReqResponse: row('00'),
  TranRevRequest: row('00'),
};
const INVALID = { ValidationSummary: ['VARCHAR_9'], message: 'Invalid.', errorMessages: [] };
const FETCHING = { fetchRequirement: 'MANDATORY' };

async function typed(answers: Answers = {}, biller: Partial<BbpsBillerRow> = {}) {
  const bank = billBank({ ...WELL, ...answers });
  const bill = new GenericBill(scope, bank.calls, { id: 'B1', name: 'Ujvalika', ...biller });
  await bill.GetBillCutsomerparams(bank.ask);
  bill.myupdate(0, '017001');
  bill.Amount.set('150.50');
  return { ...bank, bill };
}

it.each([INVALID, { message: 'Invalid.' }])('the fields of a biller, answered %j, give no form', async (answer) => {
  await expect(typed({ GetBillerCustomerParameters: answer })).rejects.toThrow('Invalid.');
});

describe('what becomes of the debit', () => {
  it.each<[Answers, string, string, number]>([
    [{ GetTaxAmount: { msg: 'FAILED' } }, 'reversed', `FAILED. ${REVERSED}`, 1],
    [{ GetTaxAmount: { errors: no('No tax.') } }, 'reversed', `No tax. ${REVERSED}`, 1],
    [{ GetTaxAmount: { errors: { errorDtl: 'No tax.' } } }, 'reversed', `No tax. ${REVERSED}`, 1],
    [{ GetTaxAmount: { errors: null, message: 'Down.' } }, 'reversed', `Down. ${REVERSED}`, 1],
    [{ GetTaxAmount: { errorMessages: [], message: 'Down.' } }, 'reversed', `Down. ${REVERSED}`, 1],
    [{ ValidateCustomerParameters: { errorMessages: no('Unknown.') } }, 'reversed', `Unknown. ${REVERSED}`, 1],
    [{ ValidateCustomerParameters: fine }, 'reversed', `Please Contact to Administrator. ${REVERSED}`, 1],
    [{ GenerateTxnReferenceId: {} }, 'reversed', `Please Contact to Administrator. ${REVERSED}`, 1],
    [
      { GenerateTxnReferenceId: LOST, TranRevRequest: row('05', 'Declined.') },
      'debited',
      `No connection. Declined. ${DEBITED}`,
      1,
    ],
  ])('a stop before the payment: %j', async (answers, ended, text, reversals) => {
    const { bill, settle, sent } = await typed(answers);
    expect(await settle(bill.plan())).toMatchObject({ ended, text, error: expect.any(StoppedBeforePayment) });
    expect(sent('PayBillPayOnly')).toEqual([]);
    expect(sent('TranRevRequest').map((request) => text.startsWith(String(request['Response_Message'])))).toEqual(
      Array(reversals).fill(true),
    );
  });

  it.each<[Answers, string, string, number]>([
    [{}, 'paid', 'Transaction Successfull', 0],
    [{ TranReqResponse: LOST }, 'paid', 'Transaction Successfull', 0],
    [{ PayBillPayOnly: { errorMessages: no('Closed.') } }, 'reversed', `Closed. ${REVERSED}`, 1],
    [{ PayBillPayOnly: { errorMessages: { errorDtl: 'Closed.' } } }, 'reversed', `Closed. ${REVERSED}`, 1],
    [{ PayBillPayOnly: { message: 'Invalid.' } }, 'reversed', `Invalid. ${REVERSED}`, 1],
    [{ PayBillPayOnly: { errors: [], message: 'Invalid.' } }, 'reversed', `Invalid. ${REVERSED}`, 1],
    [
      { PayBillPayOnly: { message: 'Invalid.' }, TranRevRequest: {} },
      'debited',
      `Invalid. Please Contact to Administrator. ${DEBITED}`,
      1,
    ],
    [{ PayBillPayOnly: { msg: 'PENDING', message: 'Wait.' } }, 'unknown', `PENDING Wait. ${MAYBE_PAID}`, 0],
    [
      { PayBillPayOnly: { msg: 'FAILED', message: 'Still pending.' } },
      'debited',
      `FAILED Still pending. ${DEBITED}`,
      0,
    ],
    [{ PayBillPayOnly: INVALID }, 'reversed', `Invalid. ${REVERSED}`, 1],
    [{ PayBillPayOnly: { ...INVALID, msg: 'FAILED' } }, 'reversed', `Invalid. ${REVERSED}`, 1],
    [{ PayBillPayOnly: { ...INVALID, ValidationSummary: null } }, 'paid', 'Transaction Successfull', 0],
    [{ PayBillPayOnly: { message: 504 } }, 'reversed', `504. ${REVERSED}`, 1],
    [{ PayBillPayOnly: { msg: null, errorMessages: [] } }, 'paid', 'Transaction Successfull', 0],
    [{ PayBillPayOnly: { msg: null } }, 'unknown', `${CONTACT} ${MAYBE_PAID}`, 0],
    [{ PayBillPayOnly: {}, TranRevRequest: row('12', 'Paid.') }, 'unknown', `${CONTACT} Paid. ${MAYBE_PAID}`, 1],
    [{ PayBillPayOnly: LOST }, 'reversed', `No connection. ${REVERSED}`, 1],
    [{ PayBillPayOnly: LOST, TranRevRequest: row('12', 'Paid.') }, 'unknown', `No connection. Paid. ${MAYBE_PAID}`, 1],
  ])('the payment: %j', async (answers, ended, text, reversals) => {
    const { bill, settle, sent } = await typed(answers);
    expect(await settle(bill.plan())).toMatchObject({ ended, text });
    expect(sent('TranRevRequest')).toHaveLength(reversals);
  });

  it('a second attempt reverses its own debit only', async () => {
    const { bill, settle, sent } = await typed({ GenerateTxnReferenceId: LOST });
    await settle(bill.plan(), '150.50', '77');
    await settle(bill.plan(), '150.50', '78');
    expect(sent('TranRevRequest').map((request) => request['RRN_Number'])).toEqual(['77', '78']);
  });
});

describe('the requests', () => {
  it('without a fetch: what was confirmed is paid, and gets a new record', async () => {
    const { bill, settle, sent } = await typed({}, { blrSupportBillValidation: 'MANDATORY' });
    bill.Amount.set('1.15');
    const plan = bill.plan();
    bill.myupdate(0, '999999');
    await settle(plan, '1.15');
    const [payment] = sent('PayBillPayOnly');
    expect(payment).toMatchObject({ VARCHAR_6: 'NO', VARCHAR_9: 115, VARCHAR_10: 10, VARCHAR_13: 115, VARCHAR_14: 'T1', VARCHAR_16: 'V1', VARCHAR_18: '017001', VARCHAR_26: '' }); // prettier-ignore
    expect(payment).not.toHaveProperty('VARCHAR_27');
    expect(payment!['Actual_String']).toMatch(
      /^{"KEYWORD".*"VARCHAR_27":"Base Bill Amount","Sub_Ag_Mst_Id":41,"Bank_Reg_Mst_Id":17,"Client_Mst_Id":5,"Cat_Mst_Id":1,"Method_Name":"PayBillPayOnly","Actual_String":{}}$/,
    );
    expect(sent('GetBBPSTRANREQ')).toMatchObject([
      { Tran_Flag: 'S', Bill_Amount: '1.15', Actual_String: 'MB~41~5~17~GetBBPSTRANREQ' },
    ]);
    expect(sent('BbpsTransaction')).toMatchObject([{ Bbps_Tran_Req_Id: 31, CbsTranID: 'S77' }]);
  });

  it('with a fetch: the bill is linked and recorded, and its record is updated', async () => {
    const { bill, ask, settle, sent } = await typed({}, FETCHING);
    await bill.fetchBill(ask);
    await answered();
    await settle(bill.plan(), '980.00');
    expect(tracedFields(sent('FetchBill')[0])).toMatch(
      /^Cat_Mst_Id VARCHAR_6 .* VARCHAR_20 Sub_Ag_Mst_Id Bank_Reg_Mst_Id Client_Mst_Id Method_Name Actual_String$/,
    );
    expect(sent('PayBill')).toMatchObject([{ KEYWORD: 'PayBill', VARCHAR_1: 'F1', VARCHAR_11: 98_000, VARCHAR_15: 98_000, VARCHAR_16: 'T1', VARCHAR_21: 'Consumer No', VARCHAR_22: '017001', VARCHAR_30: '' }]); // prettier-ignore
    expect(sent('GetBBPSTRANREQ')).toMatchObject([
      { Tran_Flag: 'N', RRN_Number: '', Bbps_Ac_Link_Id: 0, Bill_Due_Date: '' },
    ]);
    expect(sent('GetBBPSTRANUPD')).toMatchObject([{ Bbps_Tran_Req_Id: 31, Tran_Flag: 'S' }]);
  });

  it('a refused confirmation is shown, and no record follows', async () => {
    const { bill, settle, names, alerts } = await typed({ TranReqResponse: row('12', 'Not confirmed.') });
    await settle(bill.plan());
    expect([names().at(-1), alerts]).toEqual(['TranReqResponse', ['Transaction Successfull. Not confirmed.']]);
  });

  it('the validation of the amount names its method right after the operands', async () => {
    const { bill, ask, sent } = await typed({ ValidatePaymentAmount: { isValid: 0, errorMessages: no('Too much.') } });
    await expect(bill.ValidatePayAmount(ask, '5.00')).rejects.toThrow('Too much.');
    expect(sent('ValidatePaymentAmount')).toMatchObject([{ VARCHAR_2: '5.00', VARCHAR_5: true }]);
    expect(tracedFields(sent('ValidatePaymentAmount')[0])).toContain('VARCHAR_6 Method_Name Sub_Ag_Mst_Id');
  });

  it('a bill that arrives after the number has changed is dropped', async () => {
    const { bill, ask } = await typed({}, FETCHING);
    const fetching = bill.fetchBill(ask);
    bill.myupdate(0, '017002');
    await fetching;
    expect(bill.fetched()).toBeUndefined();
  });
});

describe('a saved consumer', () => {
  const saved = (INPUT_OBJECT: string) => ({
    inputObj: { INPUT_OBJECT, CONSUMER_NUMBER: '1', BBPS_AC_LINK_ID: 4 },
    corpCode: 'B1',
    name: 'U',
    adhocFlag: false,
  });

  it('is neither linked nor recorded again, and its payment gets a new record', async () => {
    const { calls, ask, settle, sent } = billBank(WELL);
    const bill = GenericBill.ofSaved(scope, calls, saved(`[{"name":"No","value":"a~b"}]~${JSON.stringify(FETCHING)}`))!;
    await bill.fetchBill(ask);
    await settle(bill.plan());
    expect(sent('FetchBill')).toMatchObject([{ VARCHAR_12: 'a~b' }]);
    expect([sent('BBPSACLINK'), sent('GetBBPSTRANUPD')]).toEqual([[], []]);
    expect(sent('GetBBPSTRANREQ')).toMatchObject([{ Tran_Flag: 'S', Bbps_Ac_Link_Id: 4 }]);
  });

  it.each(['', '[]', '[]~{}', 'null~{}', '[null]~{}', '[]~{'])('cannot be read from %j', (text) => {
    expect(GenericBill.ofSaved(scope, billBank({}).calls, saved(text))).toBeUndefined();
  });
});

it.each([
  [['', ''], 'Consumer No is Mandatory'],
  [['56789', ''], 'Minimum length for  Consumer No is 6'],
  [['12345678901', ''], 'Length for Consumer No is 10'],
  [['123456', 'A-17'], 'Enter Valid  Unit '],
  [['123456', ''], undefined],
])('the parameters %j read %j', async (values, message) => {
  const { bill } = await typed();
  values.forEach((value, at) => bill.myupdate(at, value));
  expect(bill.parameterChecks().find(([, wrong]) => wrong)?.[2]).toBe(message);
});

it.each([
  [9, '965.00', 'Early Payment Amount'],
  [10, '980.00', 'Base Bill Amount'],
  [20, '980.00', 'Base Bill Amount'],
  [21, '1000.00', 'Late Payment Amount'],
])('on %i March the preset is %s', (day, Amount, amountLabel) => {
  const tags = ['Late Payment Amount=1000.00', 'Bill Amount (Rs.)=980.00', 'Early Payment Amount (Rs.)=965.00'].map(
    (value) => ({ value }),
  );
  const reply = { code: 1, msg: '', additionalInfo: { tags: [{ name: 'Early Payment Date', value: '10-Mar-2026' }] } };
  expect(readBill(reply, { dueDate: '2026-03-20', tags }, new Date(2026, 2, day, 18))).toMatchObject({
    Amount,
    amountLabel,
  });
});

it('without its row or a readable date the first amount is preset, and fees lose their paise', () => {
  expect(readBill({ code: 1, msg: '' }, { dueDate: 'NA', tags: [{ value: 'Dues=12.50' }] })).toMatchObject({
    Amount: '12.50',
    amountLabel: 'Base Bill Amount',
  });
  expect(feeOf({ amount: 10.75, cgst: { value: '1.9' }, igst: null })).toBe(11);
});
