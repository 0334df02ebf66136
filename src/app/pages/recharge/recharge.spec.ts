import { TestBed } from '@angular/core/testing';
import type { LoginInfoRecord, PgMerchantRecord, RechargePlanRow, SelectedBankRecord } from '#contract';
import { Settlement } from '../../controls/debit/settlement';
import { BankError, MAYBE_PAID } from '../../core/server/bank-error';
import { settings } from '../../core/settings';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { upi, upiAddress, UpiFailure } from '../../device/upi';
import { getCategory } from './browse-plan-modal.page';
import { PrepaidPage } from './prepaid.page';
import { operatorNamed, RechargeForm } from './recharge-form';
import { RechargePayments } from './recharge-payments';
import {
  pgEncryptRequest,
  planListRequest,
  type Recharge,
  rechargeRecord,
  sessionNo,
  upiPayGateRequest,
  validationRequest,
} from './records';
import { readUpiResult } from './upi-result';

const login = {
  CLIENT_MST_ID: 5,
  KAVUSUBAGEID: 41,
  TERMINAL_ID: 'T',
  CLIENT_NAME: 'Asha',
  LOGIN_USER_ID: '98',
} as LoginInfoRecord;
const recharge: Recharge = {
  login,
  serviceId: 1,
  mobNo: '9811100077',
  operatorId: 2,
  operatorName: 'Konkan Tel',
  planUrlValidation: 'check',
  planUrlPayment: 'pay',
  amount: '199.50',
  remarks: '',
};
const operators = ['Bharat Mobile Special', 'Bharat Mobile ', 'Konkan Tel'].map(
  (PRE_OPERATOR_NAME, PRE_OPERATOR_MST_ID) => ({ PRE_OPERATOR_NAME, PRE_OPERATOR_MST_ID }),
);
const urls = { VERIFICATION_URL: 'check', PAYMENT_URL: 'pay' };
const params = { detail: { cursor2: operators }, getSetData: {} };

it('writes the session number and the times of the gateway', () => {
  expect(sessionNo(new Date(2024, 11, 9, 15, 4, 5))).toBe('MonDec092024150405');
  const order = (EMAILID?: string) =>
    pgEncryptRequest(
      { ...recharge, login: { ...login, EMAILID: EMAILID! } },
      {} as PgMerchantRecord,
      'R',
      new Date(2024, 2, 5, 21, 5, 3),
    );
  vi.spyOn(settings.recharge, 'placeholderMail', 'get').mockReturnValue('none@example.com');
  expect(order()).toMatchObject({
    TRANSACTION_DATE: '05-Mar-2024',
    TRANSACTION_TIME: '9:05:03',
    PAYER_DETAILS: 'Asha~98~none@example.com',
  });
  expect(order('').PAYER_DETAILS).toBe('Asha~98~');
});

it.each([
  [
    'the request for plans',
    planListRequest(login, 1, 'Goa', 'Konkan Tel', '98'),
    'circle operator Request_From Pre_Serv_Id Client_Mst_Id Sub_Ag_Mst_Id Request_Type Request_Url Pre_Session Consumer_Number Account_Number Authenticator Tran_Amount Amount_All Term_Id Remark Request_String Method_Name PRE_REQ_DET_ID',
  ],
  [
    'the validation',
    validationRequest(recharge, 'S'),
    'SessionNo SDCode APCode OPCode mobno amount comment url account authenticator3 Request_From Pre_Serv_Id Client_Mst_Id Sub_Ag_Mst_Id Request_Type Request_Url Pre_Session Consumer_Number Account_Number Authenticator Request_String Method_Name PRE_REQ_DET_ID Tran_Amount Amount_All Term_Id Remark',
  ],
  [
    'the recharge',
    rechargeRecord(recharge, 7),
    'Request_From Pre_Req_Det_Id Pre_Serv_Id Pre_Ac_Link_Id Client_Mst_Id Sub_Ag_Mst_Id Sd_Code Ap_Code Op_Code SDCode APCode OPCode Pre_Session Consumer_Number Account_Number Authenticator Tran_Amount Amount_All Term_Id Remark Pre_Operator_Mst_Id Ac_Link_Name Request_String Request_Type Request_Url Method_Name',
  ],
  [
    'the UPI payment',
    upiPayGateRequest(recharge),
    'Request_From Client_Mst_Id CLIENT_MST_ID Request_String Biller_Type Biller_Name Consumer_Number Bill_Amount',
  ],
])('%s quotes itself in the order that the server expects', (_, record, order) => {
  const quoted = JSON.parse(record.Request_String);
  expect(Object.keys(quoted).join(' ')).toBe(order);
  expect(quoted).toEqual({ ...record, Request_String: '' });
});

it.each([
  ['status=Success&RESPONSECODE=00&TXNID=T1=x&ApprovalRefNo=R1&', undefined, 'T1', 'paid'],
  ['Status=SUCCESS&responseCode=01', 'Transaction failed.Please try again', ''],
  ['Status=FAILURE&responseCode=ZM', 'Incorrect PIN', ''],
  ['Status=Submitted&txnId=T2&', undefined, 'T2', 'pending'],
  ['Status=SUCCESS&responseCode=0', undefined, '', 'pending'],
  ['Status=SUCCESS&responseCode=null', undefined, '', 'pending'],
  ['', 'Payment cancelled by user.', ''],
])('the UPI answer "%s" means "%s"', (text, reason, upiTxnId, state = 'failed') => {
  const outcome = reason ? { state, reason } : { state };
  expect(readUpiResult(text)).toEqual({ outcome, values: expect.objectContaining({ upiTxnId }) });
});

it('lets no name change the payee or the amount of a UPI payment', () => {
  const address = upiAddress({ upiId: 'a@b', name: 'X&am=1&pa=thief@b', txRefId: 1, remark: '', amount: '199.00' });
  const query = new URLSearchParams(address.split('?')[1]);
  expect([query.getAll('pa'), query.getAll('am')]).toEqual([['a@b'], ['199.00']]);
});

it.each([
  ['bharat mobile', 1],
  ['konkan', 2],
  ['Malabar', undefined],
  [' ', undefined],
])('the look-up "%s" chooses operator %s', (text, id) => {
  expect(operatorNamed(operators, text)?.PRE_OPERATOR_MST_ID).toBe(id);
});

it('groups plans by the first appearance of their type', () => {
  const groups = getCategory([...'ABACB'].map((RecordType) => ({ RecordType }) as RechargePlanRow));
  expect(groups.map(({ name, plans }) => `${name}${plans.length}`)).toEqual(['A2', 'B2', 'C1']);
});

it.each<[string, (form: RechargeForm) => void, string]>([
  ['number', (form) => form.setNumber('9811100078'), ''],
  ['operator, whose circles never come', (form) => form.setOperator(operators[0]), ''],
  [
    'operator of the same circle',
    (form) => (form.setOperator(operators[0]), form.setCircles(urls, [{ CIRCLE_NAME: 'Goa' }])),
    'Goa',
  ],
  ['circle', (form) => form.setCircle('Mumbai'), 'Mumbai'],
])('nothing can be paid after a change of %s', (_, change, circle) => {
  const form = new RechargeForm();
  form.setNumber('9811100077');
  form.setOperator(operators[2]);
  form.setCircles(urls, [{ CIRCLE_NAME: 'Goa' }, { CIRCLE_NAME: 'Mumbai' }]);
  form.setCircle('Goa');
  form.setAmount('199.00');
  form.showPayOption.set(true);
  change(form);
  expect([form.showPayOption(), form.checks().some(([, wrong]) => wrong), form.circle()]).toEqual([
    false,
    true,
    circle,
  ]);
});

it('ignores the look-up of a number that has been changed meanwhile', async () => {
  let answer = (_: object) => {};
  const { page, tap, settled, asked } = await showPage(PrepaidPage, {
    params,
    bank: { '/api/cyberplat/GetMobOperatorFromService': () => new Promise((resolve) => (answer = resolve)) },
  });
  page['form'].setNumber('9811100077');
  await settled();
  await tap('PROCEED');
  page['form'].setNumber('8811100077');
  answer({ operator: 'Bharat Mobile' });
  await settled();
  expect([asked.length, page['form'].showOperator()]).toEqual([1, false]);
});

it.each([
  [new BankError('No connection.', false), 'No connection.'],
  [REFUSING, 'Core system down'],
])('asks again for the accounts before the debit, when they could not be read at first: %o', async (first, reason) => {
  const accounts = [first, { cursor1: [{ ACCOUNT_NUMBER: '1011' }] as never }];
  const { page, asked, alerts } = await showPage(PrepaidPage, {
    params,
    session: { selectedBankData: {} as SelectedBankRecord },
    bank: {
      '/api/quandimore/Get_TranAccount': () => accounts.shift()!,
      '/api/quandimore/GetTranOTPRequest': new BankError('Wrong PIN.'),
    },
  });
  page['TPIN'].set('445566');
  await page['Get_TranOTPProcess'](recharge).catch(() => undefined);
  expect(alerts).toEqual([reason]);
  expect(asked.at(-1)).toMatchObject(['/api/quandimore/GetTranOTPRequest', { Account_No: '1011' }]);
});

it.each(['upi', 'pg'])('a lost answer before the way "%s" has taken money warns of nothing', async (way) => {
  const lost = new BankError('No connection.', false);
  const { page, alerts } = await showPage(PrepaidPage, {
    params,
    bank: { '/api/quandimore/tranUpireq': lost, '/api/cyberplat/GetCyberPlatRequest': lost },
  });
  page['segment'].set(way);
  await page['payElsewhere'](recharge);
  expect(alerts).toEqual(['No connection.']);
});

it.each([
  ['Status=SUBMITTED', `Your UPI payment is pending. ${MAYBE_PAID}`],
  ['Status=SUCCESS&responseCode=00', `No connection. ${MAYBE_PAID}`], // paid for, but perhaps not recharged
  ['Status=FAILURE&responseCode=ZM', 'Try later.'],
])('when the UPI answer "%s" cannot be reported, the customer reads only "%s"', async (answer, message) => {
  vi.spyOn(upi, 'startActivityForResult').mockResolvedValue(answer);
  const { page, alerts, settled } = await showPage(PrepaidPage, {
    params,
    bank: {
      '/api/quandimore/tranUpireq': {},
      '/api/quandimore/tranUpiResponse': new BankError('Try later.'),
      '/api/cyberplat/GetCyberPlatRequest': ({ Method_Name }) =>
        Method_Name === 'Validation' ? { ERROR: 0, RESULT: 0 } : new BankError('No connection.', false),
      '/api/cyberplat/getPostData': {},
    },
  });
  page['segment'].set('upi');
  await page['payElsewhere'](recharge);
  await settled();
  expect(alerts).toEqual([message]);
});

it.each<[string, () => Promise<string>, string | undefined]>([
  ['has not answered when the application ends', () => new Promise(() => undefined), MAYBE_PAID.toString()],
  ['has an unknown result', () => Promise.reject(new UpiFailure('2222')), MAYBE_PAID.toString()],
  ['has not answered when he comes back', async () => '', MAYBE_PAID.toString()],
  ['answers nothing in words', async () => 'txnId=undefined&Status=undefined', MAYBE_PAID.toString()],
  ['could not be opened', () => Promise.reject(new UpiFailure('3333')), undefined],
  ['says that nothing was paid', async () => 'Status=FAILURE&responseCode=ZM', undefined],
])('a UPI application that %s: the same user reads "%s" once before he pays again', async (_, answer, warning) => {
  vi.spyOn(upi, 'startActivityForResult').mockImplementation(answer);
  vi.spyOn(dialogs, 'alert').mockReturnValue();
  const bank = { '/api/quandimore/tranUpireq': {}, '/api/quandimore/tranUpiResponse': {} };
  const { page, settled } = await showPage(PrepaidPage, { params, bank });
  page['segment'].set('upi');
  void page['payElsewhere'](recharge);
  await settled();

  TestBed.resetTestingModule();
  const restarted = (await showPage(PrepaidPage, { params })).page;
  const another = { ...recharge, login: { ...login, INET_USER_ID: 'Z' } };
  const outcomes = [];
  for (const next of [another, recharge, recharge])
    outcomes.push(await TestBed.inject(RechargePayments).resume(restarted, next));
  expect(outcomes).toEqual([undefined, warning && { text: warning }, undefined]);
});

describe('once the money has been taken', () => {
  const zero = { ERROR: '0', RESULT: 0 };
  const DEBITED = 'The amount has been debited. Please contact the bank with reference S77.';

  it.each([
    [{ ERROR: 21, RESULT: 1 }, {}, `Please Contact to Administrator. ${DEBITED}`, undefined],
    [
      zero,
      { ERROR: 0, RESULT: 1 },
      `Please Contact to Administrator. ${DEBITED}`,
      expect.objectContaining({ RESULT: 1 }),
    ],
    [zero, { msg: 'Barred.', ...zero }, `Barred. ${DEBITED}`, expect.objectContaining({ msg: 'Barred.' })],
    [zero, { msg: 'Pending', ...zero }, `Pending. ${MAYBE_PAID}`, expect.objectContaining({ msg: 'Pending' })],
    [zero, new BankError('No connection.', false), `No connection. ${MAYBE_PAID}`, 'No connection.'],
    [zero, {}, `Please Contact to Administrator. ${MAYBE_PAID}`, expect.objectContaining({ code: 1 })],
    [
      zero,
      { ERROR: '', RESULT: '' },
      `Please Contact to Administrator. ${MAYBE_PAID}`,
      expect.objectContaining({ code: 1 }),
    ],
    [
      zero,
      { ERROR: 0, RESULT: '' },
      `Please Contact to Administrator. ${MAYBE_PAID}`,
      expect.objectContaining({ code: 1 }),
    ],
    [
      zero,
      { ERROR: 21, RESULT: '' },
      `Please Contact to Administrator. ${DEBITED}`,
      expect.objectContaining({ code: 1 }),
    ],
    [zero, { ...zero, PRE_REQ_DET_ID: 9 }, 'Your recharge has been made.', 9],
  ])('validation %j and payment %j end with "%s"', async (validation, payment, text, recordedId) => {
    const { page, asked, alerts } = await showPage(PrepaidPage, {
      params,
      bank: {
        '/api/cyberplat/GetCyberPlatRequest': ({ Method_Name }) =>
          Method_Name === 'Validation' ? validation : payment,
        '/api/cyberplat/getPostData': { ERROR: 1 },
      },
    });
    const ending = await TestBed.inject(Settlement).run(page, TestBed.inject(RechargePayments).plan(recharge, 'S77'));
    const [validated, paid, recorded] = asked.map(([, request]) => request as unknown as Record<string, unknown>);
    expect(ending.text).toBe(text);
    expect(recorded?.['Pre_Req_Det_Id']).toEqual(recordedId);
    if (paid) expect(paid).toMatchObject({ SessionNo: validated['SessionNo'], url: 'pay', Request_String: '' });
    expect(alerts).toEqual([]);
  });
});
