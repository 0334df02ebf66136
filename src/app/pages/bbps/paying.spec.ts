// The customer's way through the three bill pages: he chooses a biller or a saved consumer, fills in the form and pays.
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

type BillPage = BillPaymentPage | DoreBbpsPage | YesBbpsPage;

/** By the method of the bill service, or by the end of the path. Several replies are given in turn. */
type Replies = Record<string, object | object[]>;

// What is answered when all goes well. Wherever there could be a list, one record comes in its place.

const BANK: Replies = {
  Get_KAVUCLIENTBANK: { cursor1: { BANK_REG_MST_ID: 17, BBPS_FLAG: 'Y', SECRET_KEY: 'K' } },
  Get_TranAccount: { cursor1: { ACCOUNT_NUMBER: '003' } },
  GetTranOTPRequest: { cursor1: { RESPONSE_CODE: '00', RRN_NUMBER: '77' } },
  TranReqResponse: row('00'),
  TranRevRequest: row('00'),
};
const GENERIC: Replies = {
  GetBillerCustomerParameters: {
    errorMessages: [],
    customParams: { name: 'Number', type: 'NUMERIC', isMandatory: 1 },
  },
  FetchBill: { errorMessages: [], refId: 'F1', billerResponse: { tags: { value: 'Bill Amount=980.00' } } },
  ValidatePaymentAmount: { isValid: 'true' },
  GetTaxAmount: { errors: [] },
  ValidateCustomerParameters: { errorMessages: [], refId: 'V1' },
  GenerateTxnReferenceId: { id: 'T1' },
  PayBillPayOnly: { errorMessages: [] },
};
const DORE: Replies = {
  getbillerlocation: { message: 'SUCCESS' },
  getregistrationform: { message: 'SUCCESS', data: { fieldDesc: 'Number', fieldIdentify: '11' } },
  billdueenquiry: {
    message: 'SUCCESS',
    data: {
      atm: 980,
      expiryDate: '2020-01-31',
      amount: { tag: { name: 'Late Payment Amount', value: '1000' } },
      addnlInfo: { tag: { name: 'Tariff' } },
    },
  },
  billprocessci: { message: 'SUCCESS', data: { errorId: 'ERR999', string2: 'P1' } },
};
const YES: Replies = {
  billerParams: { data: { customerParams: { paramName: 'Number', dataType: 'NUMERIC' } } },
  Fetch: { status: 'SUCCESS', response: { billerResponse: { amount: 980 } } },
  Pay: { data: { respCode: 1, response: { responseCode: '000' } } },
};

/** A biller from the list. */
const biller = (more: object = {}) => ({ ViewModalData: { id: 'B1', name: 'Gram Urja', billerId: 'B1', ...more } });

/** A consumer whom the customer has saved as "Home", with his number. */
const savedConsumer = (adhocFlag: string, number: object) => ({
  ViewBiilerData: {
    name: 'Gram Urja',
    corpCode: 'B1',
    adhocFlag,
    inputObj: {
      REG_UNIQUE_ID: 'R1',
      AC_LINK_NAME: 'Home',
      PAYMENT_AMT_EXACT: 'Exact',
      INPUT_OBJECT: JSON.stringify([{ ...number, value: '170017' }]),
    },
  },
});

/** Shows a bill page. Whatever list it opens, the customer chooses `chosen`. */
async function open(page: Type<BillPage>, chosen: object, service: Replies) {
  const replies: Replies = { ...BANK, ...service };
  const nameOf = (path: string, request: object) =>
    (request as { Method_Name?: string }).Method_Name ?? path.split('/').at(-1)!;
  const answer = (path: string, request: object) => {
    const reply = replies[nameOf(path, request)] ?? {};
    if (!Array.isArray(reply)) return reply;
    return reply.length > 1 ? reply.shift() : reply[0];
  };
  const left = vi.fn();
  const navigation = {
    openModal: async () => chosen,
    prepare: vi.fn(),
    setRoot: vi.fn(),
    pop: left,
    canGoBack: async () => true,
  };
  const shown = await showPage(page, {
    params: { CategoryName: scope.category },
    bank: new Proxy({}, { get: (_, path: string) => (request: object) => answer(path, request) }),
    providers: [{ provide: Navigation, useValue: navigation }],
    api: { sendToServer: () => of(row('00')) } as object, // the OTP is right
  });
  const { asked, element, settled, tap } = shown;
  await settled();

  const field = (label: string) => [...element.querySelectorAll('ion-input')].find((input) => input.label === label)!;
  const type = async (label: string, value: string) => {
    Object.assign(field(label), { value }).dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await settled();
  };
  const press = (button: string) => tap(button).then(settled);
  return {
    ...shown,
    left,
    field,
    type,
    press,
    /** The requests of this name. */
    sent: (name: string) => asked.flatMap(([path, request]) => (nameOf(path, request) === name ? [request] : [])),
    /** With the transaction PIN, and with the OTP if the page comes to ask for it. */
    pay: async (button: string) => {
      await type('Enter TPIN', '445566');
      await press(button);
      if (element.querySelector('digit-boxes')) await typeOtp(shown, '417283').then(settled);
    },
  };
}

beforeEach(() => void inFront());
afterEach(() => vi.restoreAllMocks());

describe('the generic bill page', () => {
  it.each<[string, Replies, payments: number, reversals: number]>([
    ['nothing wrong', {}, 1, 0],
    ['an empty summary', { PayBillPayOnly: { errorMessages: [], ValidationSummary: [] } }, 1, 0],
    ['an error of the payment', { PayBillPayOnly: { errorMessages: { errorDtl: 'Closed.' } } }, 1, 1],
    ['an error of the fees', { GetTaxAmount: { errors: { errorDtl: 'No fees.' } } }, 0, 1],
  ])('after %s: %i payments and %i reversals', async (_, replies, payments, reversals) => {
    const { type, pay, sent } = await open(BillPaymentPage, biller(), { ...GENERIC, ...replies });
    await type('Number', '170017');
    await type('Amount', '150.50');
    await pay('Proceed to Pay');
    expect(sent('PayBillPayOnly')).toHaveLength(payments);
    expect(sent('TranRevRequest')).toHaveLength(reversals);
  });

  it.each<[string, object[], debits: number]>([
    ['once it has the fees, which were lost at first', [LOST, GENERIC['GetTaxAmount']!], 1],
    ['never without the fees', [LOST], 0],
  ])('debits a fetched bill %s', async (_, GetTaxAmount, debits) => {
    const chosen = biller({ fetchRequirement: 'MANDATORY' });
    const { type, press, pay, sent } = await open(BillPaymentPage, chosen, { ...GENERIC, GetTaxAmount });
    await type('Number', '170017');
    await press('Fetch Bill');
    await pay('Proceed to Pay');
    expect(sent('GetTranOTPRequest')).toHaveLength(debits);
    expect(sent('PayBill')).toMatchObject(Array(debits).fill({ VARCHAR_12: 0, VARCHAR_14: 0 }));
  });

  it('lets the customer change a bank that has no logo', async () => {
    const { press, sent } = await open(BillPaymentPage, biller(), GENERIC);
    await press('Select Bank');
    expect(sent('Get_KAVUCLIENTBANK')).toHaveLength(2);
  });
});

describe('Dore and YES', () => {
  it.each<[Type<BillPage>, object, Replies, payment: string, amount: string]>([
    [DoreBbpsPage, savedConsumer('2', { fieldDesc: 'Number', fieldIdentify: '11' }), DORE, 'billprocessci', '1000.00'],
    [YesBbpsPage, savedConsumer('N', { paramName: 'Number' }), YES, 'Pay', '980.00'],
  ])(
    '%o pays the bill of a saved consumer once, and reverses nothing',
    async (page, chosen, service, payment, amount) => {
      const { pay, sent } = await open(page, chosen, service);
      await pay('PAY BILL');
      expect(sent('GetTranOTPRequest')).toMatchObject([{ Tran_Amount: amount }]);
      expect(sent(payment)).toHaveLength(1);
      expect(sent('TranRevRequest')).toEqual([]);
    },
  );

  it.each<[Type<BillPage>, Replies, form: string]>([
    [DoreBbpsPage, DORE, 'getregistrationform'],
    [YesBbpsPage, YES, 'billerParams'],
  ])('%o asks again at "Process" for a form whose answer was lost', async (page, service, form) => {
    const chosen = biller({ adhocFlag: '2', fetchRequirement: 'MANDATORY' });
    const { press, alerts, field } = await open(page, chosen, { ...service, [form]: [LOST, service[form]!] });
    expect(field('Number')).toBeUndefined();
    await press('Process');
    expect(alerts).toEqual(['No connection.', 'Number is Mandatory']);
  });
});

describe('the YES page', () => {
  it.each([
    ['', '9800000101', 'Number is Mandatory'],
    ['17', '', 'Enter Mobile Number'],
    ['17', '98000', 'Enter Proper Mobile Number'],
    ['17', '9800000101', undefined],
  ])('without a bill to fetch checks number "%s" and mobile "%s": %s', async (number, mobile, problem) => {
    const { type, pay, sent, alerts } = await open(YesBbpsPage, biller({ fetchRequirement: 'NOT_SUPPORTED' }), YES);
    await type('Number', number);
    await type('Amount', '150');
    await type('Mobile', mobile);
    await pay('PAY BILL');
    expect(alerts[0]).toBe(problem);
    expect(sent('GetTranOTPRequest')).toHaveLength(problem ? 0 : 1);
  });

  it("keeps a saved consumer's name from being typed over, and drops it with his number", async () => {
    const chosen = savedConsumer('Y', { paramName: 'Number', dataType: 'NUMERIC' });
    const { field, type } = await open(YesBbpsPage, chosen, { ...YES, Fetch: LOST });
    const name = field('Link Account Name');
    expect([name.readonly, name.value]).toEqual([true, 'Home']);
    await type('Number', '170018');
    expect(name.value).toBe('');
  });
});

it.each<[Type<BillPage>, Replies, reason: string]>([
  [BillPaymentPage, { Get_KAVUCLIENTBANK: LOST }, 'No connection.'],
  [BillPaymentPage, { Get_KAVUCLIENTBANK: { cursor1: [] } }, 'Account Not Found'],
  [DoreBbpsPage, { Get_TranAccount: LOST }, 'No connection.'],
  [YesBbpsPage, { Get_TranAccount: { msg: 'Closed' } }, 'Closed'],
])('%o is left when %j would keep it empty', async (page, replies, reason) => {
  const { alerts, left } = await open(page, biller(), replies);
  expect(alerts).toEqual([reason]);
  expect(left).toHaveBeenCalledOnce();
});
