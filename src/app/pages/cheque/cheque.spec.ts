import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AccountRecord, DepositInterestRow, StandingOrderRow, StandingOrderTerms } from '#contract';
import { Pick } from '../../controls/pick/pick';
import { AlertService } from '../../core/alert.service';
import { BankError } from '../../core/server/bank-error';
import { Navigation } from '../../core/navigation/navigation';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { ChequeBookIntemationPage } from './cheque-book-intemation.page';
import { ChequeListPage } from './cheque-list.page';
import { ChqBookReqPage } from './chq-book-req.page';
import { depositCertificate, interestTotals } from './deposit-certificate';
import { InterestCertiPage } from './interest-certi.page';
import { standingOrderChecks } from './standing-order-checks';
import { deletionOf, StandingOrderTransactionDetPage } from './standing-order-transaction-det.page';
import { StdExecutionPage } from './std-execution.page';
import { StopPayReqPage } from './stop-pay-req.page';

const [first, second] = ['111', '222'].map((ACCOUNT_NUMBER) => ({ ACCOUNT_NUMBER }) as AccountRecord) as [
  AccountRecord,
  AccountRecord,
];
const INTIMATION = '/api/quandimore/GetBankChqbookIntimation';

afterEach(() => vi.restoreAllMocks());

describe('a standing order', () => {
  const order: StandingOrderTerms = {
    Flag: 'N',
    Account_Number: '111',
    Bene_AcNo: '222',
    From_Date: '07/Sep/2026',
    To_Date: '07/Sep/2027',
    Amount: '5',
    Transfer_Day: '31',
    Transfer_Frequency: 'M',
  };

  it.each([
    [{}, '000000', undefined],
    [{ To_Date: '07/Sep/2026' }, '445566', undefined],
    [{ From_Date: '08/Sep/2026' }, '', 'From Date should not be greater or less than working date.'],
    [{ To_Date: '06/Sep/2026' }, '', 'To Date should not be greater or less than working date.'],
    [{ Amount: '.' }, '', 'Amount Must Be Greater Than Zero.'],
    [{}, '44556', 'Enter Your 6 digit TPIN .'],
  ])('with %o and the PIN %s reads %s', (change, tpin, message) => {
    const checks = standingOrderChecks({ ...order, ...change }, tpin, new Date(2026, 8, 7, 15));
    expect(checks.find(([, wrong]) => wrong)?.[2]).toBe(message);
  });

  it.each([
    [{ close: 'F' }, ['Standing Order Fail Please Try again ...']],
    [{ close: 'F', unknown: true }, []],
  ] as const)('whose OTP step ends with %o keeps its form and adds %j', async (result, texts) => {
    const { page, alerts } = await showPage(StdExecutionPage);
    page['amount'].set('5');
    page.Callback_Clear(result);
    expect([alerts, page['amount']()]).toEqual([texts, '5']);
  });

  it.each([
    [{ close: 'F' }, {}, '3301'],
    [{ close: 'F', unknown: true }, {}, 'No Record Available'],
    [{ close: 'F', unknown: true }, { msg: 'Closed for the day' }, 'Submit'],
  ] as const)('whose deletion ends with %o leaves, after %j, a list that reads %s', async (result, reply, text) => {
    const list = { msg: 'SUCCESS', cursor1: [{ STANDING_ORD_DET_ID: 3301 } as StandingOrderRow] };
    const { page, alerts, read, settled, tap } = await showPage(StandingOrderTransactionDetPage, {
      session: { FRACAllDetails: [first] },
      bank: { '/api/quandimore/Standing_Order_Det_Report': list },
    });
    page.ionViewWillEnter();
    await settled();
    await tap('Submit');
    await settled();
    Object.assign(list, { cursor1: [] }, reply);
    page.Callback_Clear(result);
    await settled();
    expect([read(), alerts]).toEqual([expect.stringContaining(text), []]);
  });

  it('is not made up of a refusing row', async () => {
    const { page, alerts, settled, tap } = await showPage(StandingOrderTransactionDetPage, {
      session: { FRACAllDetails: [first] },
      bank: { '/api/quandimore/Standing_Order_Det_Report': REFUSING },
    });
    page.ionViewWillEnter();
    await settled();
    await tap('Submit');
    await settled();
    expect([alerts, page['TransactionArray']()]).toEqual([['Core system down'], undefined]);
  });

  it('is deleted by the values of its row', () => {
    const row = {
      STANDING_ORD_DET_ID: 9,
      DEBITED_AC_NUMBER: '111',
      CREDITED_AC_NUMBER: '222',
      TRANSFER_AMOUNT: '5',
      TRANSFER_FREQ: null,
      APPLICABLE_FROM_DATE: '2026-09-07T00:00:00',
      APPLICABLE_UPTO_DATE: '07-SEP-27',
    };
    expect(deletionOf(row)).toEqual({
      ...order,
      Flag: 'D',
      STANDING_ORD_DET_ID: 9,
      Transfer_Day: '1',
      Transfer_Frequency: '',
    });
  });
});

describe('the deposit certificate', () => {
  const rows = (...pairs: [unknown, unknown][]) =>
    pairs.map(([PAYABLE_AMT, ACCRUED_INT]) => ({ PAYABLE_AMT, ACCRUED_INT }) as DepositInterestRow);

  it.each([
    [rows([10, '100.5'], [0.25, 20]), ['10.25', '120.50', '130.75']],
    [rows([0.1, null], [0.2, '1,000']), ['0.30', '1000.00', '1000.30']],
    [rows([10, 'n/a']), ['10.00', '', '']],
    [rows([0, null], [null, ' ']), ['0.00', '', '0.00']],
  ])('of %j has the totals %j', (deposits, totals) => {
    expect(Object.values(interestTotals(deposits))).toEqual(totals);
  });

  it('invents nothing for a row without values', () => {
    const bank = { name: '', address: '', logo: '', watermark: '' };
    expect(JSON.stringify(depositCertificate(rows([null, null]), bank))).not.toMatch(
      /null|undefined|NaN|Invalid|0\.00/,
    );
  });
});

it('offers the leaves of the chosen account, although those of the first arrive later', async () => {
  let answerFirst = (_: object) => {};
  const { page, element, settled } = await showPage(ChqBookReqPage, {
    bank: {
      '/api/quandimore/Get_Account': { cursor1: [first] },
      '/api/quandimore/GetCheque_Leaves': ({ Account_No }) =>
        Account_No === '222' ? { cursor1: [{ CHEQUE_LEAVES: 50 }] } : new Promise((answer) => (answerFirst = answer)),
    },
  });
  page.ionViewWillEnter();
  await settled();
  vi.spyOn(Pick.prototype, 'account').mockResolvedValue(second);
  element.querySelector<HTMLElement>('field-button')!.click();
  await settled();
  answerFirst({ cursor1: [{ CHEQUE_LEAVES: 10 }] });
  await settled();
  const leaves = element.querySelectorAll('ion-select')[1]!;
  expect(leaves.textContent?.trim()).toBe('50');
});

it('asks for the leaves again when their choice opens after a failure, and only then', async () => {
  const answers = [
    new BankError('No line', false),
    { cursor1: [{ CHEQUE_LEAVES: 10 }] },
    { cursor1: [{ CHEQUE_LEAVES: 50 }] },
  ];
  const { page, element, settled } = await showPage(ChqBookReqPage, {
    bank: {
      '/api/quandimore/Get_Account': { cursor1: [first] },
      '/api/quandimore/GetCheque_Leaves': () => answers.shift()!,
    },
  });
  page.ionViewWillEnter();
  await settled();
  const leaves = element.querySelectorAll('ion-select')[1]!;
  for (let times = 0; times < 2; times++) {
    leaves.click();
    await settled();
    expect(leaves.textContent?.trim()).toBe('10');
  }
});

describe('positive pay', () => {
  async function filledForm(answer: object = {}) {
    const shown = await showPage(ChequeBookIntemationPage, {
      bank: { '/api/quandimore/Get_Account': { cursor1: [first] }, [INTIMATION]: answer },
    });
    const tapField = async (index: number) => {
      shown.element.querySelectorAll<HTMLElement>('field-button')[index]!.click();
      await shown.settled();
    };
    shown.page.ionViewWillEnter();
    await shown.settled();
    const cheque = { CHEQUE_NUMBER: '000123', CHECK_BOOK_DET_ID: 77 };
    Object.assign(TestBed.inject(Navigation), { openModal: async () => ({ data: cheque }) });
    vi.spyOn(Pick.prototype, 'day').mockResolvedValue('07/Sep/2026');
    for (const index of [1, 2]) await tapField(index);
    for (const field of ['favourOf', 'ChequeAmount', 'remark'] as const) shown.page[field].set('5');
    const submit = async (whileAsking?: () => Promise<void>) => {
      Object.assign(TestBed.inject(AlertService), { ask: async () => (await whileAsking?.(), true) });
      await shown.tap('Submit');
      await shown.settled();
      return shown.asked.filter(([path]) => path === INTIMATION).map(([, request]) => request);
    };
    return { ...shown, tapField, submit };
  }

  it('sends the number without its zeros, and with its id', async () => {
    const { submit, alerts } = await filledForm();
    expect(await submit()).toMatchObject([{ New_Ac_Number: '111', Cheque_Number: 123, Cheque_Book_Det_Id: 77 }]);
    expect(alerts).toEqual(['Cheque Intimation Saved Successfully.']);
  });

  it.each([
    [{ Po_Error: 'Cheque is paid' }, 'Cheque is paid'],
    [{ msg: 'Cheque is paid' }, 'Cheque is paid'],
    [REFUSING, 'Core system down'],
  ])('is not saved when the bank answers %o', async (answer, text) => {
    const { submit, alerts, page } = await filledForm(answer);
    await submit();
    expect([alerts, page['remark']()]).toEqual([[text], '5']);
  });

  it("never sends one account's cheque for another", async () => {
    const { submit, alerts, tapField } = await filledForm();
    vi.spyOn(Pick.prototype, 'account').mockResolvedValue(second);
    await tapField(0);
    expect(await submit()).toEqual([]);
    expect(alerts).toEqual(['Please select cheque number.']);
  });

  it('sends nothing when the form was cleared under the question', async () => {
    const { submit, tap } = await filledForm();
    expect(await submit(() => tap('Clear'))).toEqual([]);
  });

  it('does not ask for the cheques of an account that has none', async () => {
    const { asked, read, settled } = await showPage(ChequeListPage, {
      params: { account_no: '111' },
      bank: { [INTIMATION]: {} },
    });
    await settled();
    expect(asked).toHaveLength(1);
    expect(read()).toContain('No Record Available');
  });

  it('lists no intimated cheque of the days before when the bank has none of the new ones', async () => {
    const answers = [{ cursor1: [{ PARTY_NAME: 'Ravi Rane' }] as never[] }, { msg: 'No Record Found' }];
    const { read, tap, settled } = await showPage(ChequeListPage, {
      params: { account_no: '111', page: 'chequehistory' },
      bank: { [INTIMATION]: () => answers.shift()! },
    });
    await tap('Submit').then(settled);
    expect(read()).toContain('Ravi Rane');
    await tap('Submit').then(settled);
    expect(read()).not.toContain('Ravi Rane');
  });
});

it.each([
  [REFUSING, ['Core system down']],
  [{ msg: 'Not now' }, ['Not now']],
  [{ msg: 'Record found.', cursor1: [] }, []],
])('accounts answered with %j are read as %j, and none is made up', async (answer, texts) => {
  const { page, alerts, settled } = await showPage(ChqBookReqPage, { bank: { '/api/quandimore/Get_Account': answer } });
  page.ionViewWillEnter();
  await settled();
  expect([alerts, page['FromAccountDetails']()]).toEqual([texts, undefined]);
});

it('asks for the financial years again when their choice opens after a failure, and only then', async () => {
  const year = { FINANCIAL_START_DATE: '2025-04-01', FINANCIAL_END_DATE: '2026-03-31' };
  const answers = [new BankError('Lost.', false), { cursor1: [year] }];
  const { asked, element, settled } = await showPage(InterestCertiPage, {
    bank: { '/api/quandimore/GetFinYear ': () => answers.shift()! },
  });
  await settled();
  for (let times = 0; times < 2; times++) {
    element.querySelector('ion-select')!.click();
    await settled();
    expect(element.querySelectorAll('ion-select-option')).toHaveLength(1);
  }
  expect(asked).toHaveLength(2);
});

it.each([
  [StopPayReqPage, 'Payment of cheque 101 is stopped.', 'Payment of cheque 101 is stopped.'],
  [StopPayReqPage, 'SUCCESS', 'Done.'],
  [StandingOrderTransactionDetPage, null, 'Done.'],
])(
  '%o, ended with the message %j, says "%s"',
  async (type: Type<StopPayReqPage | StandingOrderTransactionDetPage>, RESPONSE_MESSAGE, text) => {
    const { page, alerts } = await showPage(type, { bank: { '/api/quandimore/Standing_Order_Det_Report': {} } });
    page.Callback_Clear({ MainDispMsg: 'Done.', RESP: { RESPONSE_MESSAGE } } as never);
    expect(alerts).toEqual([text]);
  },
);

it.each([
  ['a refusing row', REFUSING, 'Core system down'],
  ['an empty list', { msg: 'Record found.' }, 'No Record Available'],
])('no interest certificate is made of %s', async (_, reply, text) => {
  const { page, alerts } = await showPage(InterestCertiPage, {
    bank: { '/api/quandimore/GetFinYear ': {}, '/api/quandimore/GetInterestCertificate ': reply },
  });
  const delivered = vi.spyOn(page['pdf'], 'deliver').mockResolvedValue(undefined as never);
  page['selFinYr'].set({ FINANCIAL_START_DATE: '2025-04-01', FINANCIAL_END_DATE: '2026-03-31' } as never);
  await page['dateValidate']();
  expect([alerts, delivered.mock.calls]).toEqual([[text], []]);
});
