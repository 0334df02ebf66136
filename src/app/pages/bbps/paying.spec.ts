// The customer's way through the three bill pages, from the choice of a biller to the bank's records.
import { Type } from '@angular/core';
import { of } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Navigation } from '../../core/navigation/navigation';
import { inFront, typeOtp } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { DoreBbpsPage } from './dore/dore-bbps.page';
import { BillPaymentPage } from './generic/bill-payment.page';
import { LOST, row, scope } from './shared/testing';
import { YesBbpsPage } from './yes/yes-bbps.page';

/** By the method of the bill service, or by the end of the path. A list is answered in turn. */
type Replies = Record<string, object | object[]>;

const fine = { errorMessages: [] };
const BANK: Replies = {
  Get_KAVUCLIENTBANK: { cursor1: [{ BANK_REG_MST_ID: 17, BBPS_FLAG: 'Y', SECRET_KEY: 'K' }] },
  Get_TranAccount: { cursor1: [{ ACCOUNT_NUMBER: '003' }] },
  GetTranOTPRequest: { cursor1: [{ RESPONSE_CODE: '00', RRN_NUMBER: '77' }] },
  TranReqResponse: row('00'),
  TranRevRequest: row('00'),
};
const GENERIC: Replies = {
  GetBillerCustomerParameters: { ...fine, customParams: { name: 'Number', type: 'NUMERIC', isMandatory: 1 } },
  FetchBill: { ...fine, refId: 'F1', billerResponse: { tags: { value: 'Bill Amount=980.00' } } },
  ValidatePaymentAmount: { isValid: 'true' },
  GetTaxAmount: { errors: [] },
  ValidateCustomerParameters: { ...fine, refId: 'V1' },
  GenerateTxnReferenceId: { id: 'T1' },
  PayBillPayOnly: fine,
};
const late = { name: 'Late Payment Amount', value: '1000' };
const overdue = { atm: 980, expiryDate: '2020-01-31', amount: { tag: late }, addnlInfo: { tag: { name: 'Tariff' } } };
const DORE: Replies = {
  billdueenquiry: { message: 'SUCCESS', data: overdue },
  billprocessci: { message: 'SUCCESS', data: { errorId: 'ERR999', string2: 'P1' } },
};
const YES: Replies = {
  billerParams: { data: { customerParams: { paramName: 'Number', dataType: 'NUMERIC' } } },
  Fetch: { status: 'SUCCESS', response: { billerResponse: { amount: 980 } } },
  Pay: { data: { respCode: 1, response: { responseCode: '000' } } },
};

/** A biller of the list, and a consumer whom the customer has saved. */
const biller = (row: object = {}) => ({ ViewModalData: { id: 'B1', name: 'Gram Urja', billerId: 'B1', ...row } });
const saved = (adhocFlag: string, parameter: object) => ({
  ViewBiilerData: {
    name: 'Gram Urja',
    corpCode: 'B1',
    adhocFlag,
    inputObj: { REG_UNIQUE_ID: 'R1', AC_LINK_NAME: 'Home', PAYMENT_AMT_EXACT: 'Exact', INPUT_OBJECT: JSON.stringify([{ ...parameter, value: '170017' }]) }, // prettier-ignore
  },
});
const ofDore = saved('2', { fieldDesc: 'Number', fieldIdentify: '11' });
const ofYes = saved('N', { paramName: 'Number' });

type BillPage = BillPaymentPage | DoreBbpsPage | YesBbpsPage;

/** Shows a bill page, on which the customer chooses this. */
async function choose(page: Type<BillPage>, picked: object, replies: Replies) {
  const sent: [name: string, request: Record<string, unknown>][] = [];
  const answer = (path: string) => (request: Record<string, unknown>) => {
    const name = String(request['Method_Name'] ?? path.split('/').at(-1));
    const turns = [replies[name] ?? BANK[name] ?? {}].flat();
    const turn = sent.filter(([asked]) => asked === name).length;
    sent.push([name, request]);
    return turns[turn] ?? turns.at(-1);
  };
  const moves: unknown[] = [];
  const move = (to: unknown) => void moves.push(to);
  const navigation = {
    openModal: async () => picked,
    prepare: () => undefined,
    setRoot: move,
    pop: () => move('back'),
    canGoBack: async () => true,
  };
  const shown = await showPage(page, {
    params: { CategoryName: scope.category },
    bank: new Proxy({}, { get: (_, path: string) => answer(path) }),
    providers: [{ provide: Navigation, useValue: navigation }],
    api: { sendToServer: () => of({ cursor1: [{ RESPONSE_CODE: '00' }] }) } as object,
  });
  await shown.settled();
  const { element, settled, tap } = shown;
  const type = async (field: string, value: string) => {
    const box = element.querySelector(`${field} ion-input, ion-input${field}`)!;
    Object.assign(box, { value }).dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await settled();
  };
  return {
    ...shown,
    moves,
    type,
    sent: (name: string) => sent.flatMap(([asked, request]) => (asked === name ? [request] : [])),
    async pay(button: string) {
      await type('tpin-field', '445566');
      await tap(button);
      await settled();
      if (!element.querySelector('digit-boxes')) return;
      await typeOtp(shown, '417283');
      await settled();
    },
  };
}

beforeEach(() => void inFront());
afterEach(() => vi.restoreAllMocks());

describe('a service that sends one record in place of a list', () => {
  it.each<[Replies, number, number]>([
    [{}, 1, 0],
    [{ PayBillPayOnly: { ...fine, ValidationSummary: [] } }, 1, 0],
    [{ PayBillPayOnly: { errorMessages: { errorDtl: 'Closed.' } } }, 1, 1],
    [{ GetTaxAmount: { errors: { errorDtl: 'No fees.' } } }, 0, 1],
  ])('generic, %j: %i payments and %i reversals', async (replies, payments, reversals) => {
    const { type, pay, sent } = await choose(BillPaymentPage, biller(), { ...GENERIC, ...replies });
    await type('bill-parameters', '170017');
    await type('bill-amount', '150.50');
    await pay('Proceed to Pay');
    expect([sent('PayBillPayOnly').length, sent('TranRevRequest').length]).toEqual([payments, reversals]);
  });

  it.each<[string, Type<BillPage>, object, Replies, string, string]>([
    ['Dore', DoreBbpsPage, ofDore, DORE, 'billprocessci', '1000.00'],
    ['YES', YesBbpsPage, ofYes, YES, 'Pay', '980.00'],
  ])('%s: a paid bill is not reversed', async (_, page, picked, replies, method, amount) => {
    const { pay, sent } = await choose(page, picked, replies);
    await pay('PAY BILL');
    expect([sent('GetTranOTPRequest'), sent(method).length, sent('TranRevRequest')]).toMatchObject([[{ Tran_Amount: amount }], 1, []]); // prettier-ignore
  });
});

it.each([
  [[LOST, GENERIC['GetTaxAmount']!], 1],
  [[LOST], 0],
])('a bill whose fees were lost is debited only once they are known', async (GetTaxAmount, debits) => {
  const { type, tap, pay, sent, settled } = await choose(BillPaymentPage, biller({ fetchRequirement: 'MANDATORY' }), { ...GENERIC, GetTaxAmount }); // prettier-ignore
  await type('bill-parameters', '170017');
  await tap('Fetch Bill');
  await settled();
  await pay('Proceed to Pay');
  expect([sent('GetTranOTPRequest').length, sent('PayBill')]).toMatchObject([debits, Array(debits).fill({ VARCHAR_12: 0, VARCHAR_14: 0 })]); // prettier-ignore
});

it.each([
  ['', '9800000101', 'Number is Mandatory', 0],
  ['17', '', 'Enter Mobile Number', 0],
  ['17', '98000', 'Enter Proper Mobile Number', 0],
  ['17', '9800000101', undefined, 1],
])(
  'YES, without a bill to fetch: the number "%s" and the mobile "%s" read %s',
  async (number, mobile, text, debits) => {
    const { type, pay, sent, alerts } = await choose(YesBbpsPage, biller({ fetchRequirement: 'NOT_SUPPORTED' }), YES);
    await type('bill-parameters', number);
    await type('bill-amount', '150');
    await type('[number-control]:not(tpin-field *)', mobile);
    await pay('PAY BILL');
    expect([alerts[0], sent('GetTranOTPRequest').length]).toEqual([text, debits]);
  },
);

it.each<[Type<BillPage>, string, object]>([
  [DoreBbpsPage, 'getregistrationform', { message: 'SUCCESS', data: { fieldDesc: 'Number', fieldIdentify: '11' } }],
  [YesBbpsPage, 'billerParams', YES['billerParams']!],
])('%o: "Process" asks again for a form whose answer was lost', async (page, method, form) => {
  const picked = biller({ adhocFlag: '2', fetchRequirement: 'MANDATORY' });
  const { tap, settled, alerts, read } = await choose(page, picked, { getbillerlocation: { message: 'SUCCESS' }, [method]: [LOST, form] }); // prettier-ignore
  expect(read()).not.toContain('Number');
  await tap('Process');
  await settled();
  expect(alerts).toEqual(['No connection.', 'Number is Mandatory']);
});

it('YES: the name of a saved consumer can not be typed over, and goes with another number', async () => {
  const { element, type } = await choose(YesBbpsPage, saved('Y', { paramName: 'Number', dataType: 'NUMERIC' }), {
    ...YES,
    Fetch: LOST,
  });
  const name = [...element.querySelectorAll('ion-input')].find(({ label }) => label === 'Link Account Name')!;
  expect([name.readonly, name.value]).toEqual([true, 'Home']);
  await type('bill-parameters', '170018');
  expect(name.value).toBe('');
});

it('a bank without a logo can be changed', async () => {
  const { tap, settled, sent } = await choose(BillPaymentPage, biller(), GENERIC);
  await tap('Select Bank');
  await settled();
  expect(sent('Get_KAVUCLIENTBANK')).toHaveLength(2);
});

it.each<[Type<BillPage>, Replies, string]>([
  [BillPaymentPage, { Get_KAVUCLIENTBANK: LOST }, 'No connection.'],
  [BillPaymentPage, { Get_KAVUCLIENTBANK: { cursor1: [] } }, 'Account Not Found'],
  [DoreBbpsPage, { Get_TranAccount: LOST }, 'No connection.'],
  [YesBbpsPage, { Get_TranAccount: { msg: 'Closed' } }, 'Closed'],
])('%o is left when %j would keep it empty', async (page, replies, text) => {
  const { alerts, moves } = await choose(page, biller(), replies);
  expect([alerts, moves]).toEqual([[text], ['back']]);
});
