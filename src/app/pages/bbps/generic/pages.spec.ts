import { afterEach, describe, expect, it, vi } from 'vitest';
import type { AccountRecord, BbpsCustomerTranRow, BbpsMethodRequest } from '#contract';
import { BankError, MAYBE_PAID } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { LOST, row } from '../shared/testing';
import { BbpsComplaintStatusPage } from './bbps-complaint-status.page';
import { BbpsRegisterComplaintPage } from './bbps-register-complaint.page';
import { BbpsTransactionDataModalPage } from './bbps-transaction-data-modal.page';
import { BbpsTransactionSearchPage } from './bbps-transaction-search.page';
import { BbpsTransactionPage } from './bbps-transaction.page';
import { ElectricBillPaymentPage } from './electric-bill-payment.page';

const METHODS = '/api/quandimore/GetBBPSRequest';
const REGISTER = '/api/quandimore/BbpsComplentDetails';
const oneBank = { '/api/quandimore/Get_KAVUCLIENTBANK': { cursor1: [{ BANK_REG_MST_ID: '0', BBPS_FLAG: 'Y' }, { BANK_REG_MST_ID: '17', BBPS_FLAG: 'Y' }] } as object }; // prettier-ignore
const sentTo = (asked: [string, object][], path: string) =>
  asked.flatMap(([to, request]) => (to === path ? [request] : []));
const payment = (amount: string): BbpsCustomerTranRow => ({
  agentId: 'A1',
  amount,
  billerId: 'B1',
  txnDate: '05-03-2021',
  txnReferenceId: `R${amount}`,
  txnStatus: 'SUCCESS',
});

afterEach(() => void vi.useRealTimers());

describe('electricity', () => {
  async function pay(answer: object, amount = '250.00') {
    const shown = await showPage(ElectricBillPaymentPage, {
      bank: { '/api/quandimore/electricBillDetails': answer, '/api/quandimore/Get_Account': {} },
    });
    const { page } = shown;
    page['account'].set({ ACCOUNT_NUMBER: '003', ACCOUNT_NAME: 'ASHA' } as AccountRecord);
    page['consumerNumber'].set('17');
    page['bunit'].set('4');
    page['amount'].set(amount);
    await page['proceedToConfirm']();
    return shown;
  }

  it.each([
    [row('00'), []],
    [{ cursor1: [{}] }, []],
    [row(''), []],
    [row('0'), []],
    [row('51', 'Insufficient funds'), ['Insufficient funds']],
    [row('51'), ['Please Contact to Administrator.']],
    [{ msg: 'Closed' }, ['Closed']],
    [{ cursor1: [{}], Po_Error: 'Closed' }, ['Closed']],
    [{ cursor1: [] }, [`Please Contact to Administrator. ${MAYBE_PAID}`]],
    [{ ...row('00'), msg: null }, [`Please Contact to Administrator. ${MAYBE_PAID}`]],
    [LOST, [`No connection. ${MAYBE_PAID}`]],
  ])('%j reads %j', async (answer, messages) => {
    const { alerts, opened } = await pay(answer);
    expect(alerts).toEqual(messages);
    expect(opened.map(([name]) => name)).toEqual(messages.length ? [] : ['ElectricBillDetailsPage']);
  });

  it('reads the balance again when the debit is answered after the page was released', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    let answer!: (reply: object) => void;
    const paying = pay(() => new Promise((resolve) => (answer = resolve)));
    await vi.advanceTimersByTimeAsync(120_000);
    const { asked } = await paying;
    const readings = () => asked.filter(([path]) => path === '/api/quandimore/Get_Account').length;
    await vi.waitFor(() => expect(readings()).toBe(1));
    answer(row('00'));
    await vi.waitFor(() => expect(readings()).toBe(2));
  });

  it('sends "0" and no remark that was never typed', async () => {
    const { asked } = await pay(row('13', 'No.'), '0');
    expect(JSON.stringify(asked[0])).toMatch(/"Amount":"0"}/);
  });

  it('refuses an amount that is no number', async () => {
    expect(await pay({}, '.')).toMatchObject({ asked: [], alerts: ['Amount Must Be Greater Than Zero.'] });
  });
});

describe('the result page, opened with a request and no debit', () => {
  const params = {
    PayBill: { Method_Name: 'PayBill' },
    PayBillPayOnly: { Method_Name: 'PayBillPayOnly', Bank_Reg_Mst_Id: 17 },
  };

  it('posts one payment and records it', async () => {
    const bank = {
      [METHODS]: { errorMessages: [], amount: 50_000, Tran_Amount: 50_000 },
      '/api/quandimore/BbpsTransaction': {},
    };
    const { asked, read, settled } = await showPage(BbpsTransactionPage, { params, bank });
    await settled();
    expect(asked.map(([, request]) => request)).toMatchObject([{ Method_Name: 'PayBillPayOnly', VARCHAR_17: '' }, { Bill_Amount: '500.00', Bank_Reg_Mst_Id: 17, Rrn_Number: '' }]); // prettier-ignore
    expect(read()).toContain('Bill Amount ₹500.00');
  });

  it('shows every line of a refusal, and neither reverses nor speaks of a debit', async () => {
    const bank = { [METHODS]: { errorMessages: [{ errorDtl: 'One.' }, { errorDtl: 'Two.' }] } };
    const { asked, read, settled } = await showPage(BbpsTransactionPage, { params, bank });
    await settled();
    expect([asked.length, read()]).toEqual([1, 'BBPS Transaction One. Two. Close']);
  });

  it.each([
    [{ errorMessages: [{ errorDtl: 'No.' }] }, 'img[src$="TFailed.png"]', 'No.'],
    [LOST, 'status-mark.waiting', `${MAYBE_PAID}`],
  ])('answered %j draws %s, and says in bold what has become of the money', async (answer, mark, last) => {
    const { element, settled } = await showPage(BbpsTransactionPage, { params, bank: { [METHODS]: answer } });
    await settled();
    expect([...element.querySelectorAll('.receipt > :not(p)')].map((shown) => shown.matches(mark))).toEqual([true]);
    expect([...element.querySelectorAll('.outcome')].at(-1)?.textContent).toBe(last);
  });
});

describe('the search', () => {
  it.each([
    [
      undefined,
      '9800000101',
      {
        VARCHAR_1: '9800000101',
        VARCHAR_2: '2026-03-05',
        VARCHAR_3: '2026-03-09',
        fromdate: '05/Mar/2026',
        Bank_Reg_Mst_Id: '17',
      },
      'No Data Found',
    ],
    ['AB123', '', { VARCHAR_1: 'AB123', VARCHAR_2: '', VARCHAR_3: '', uptodate: '09/Mar/2026' }, 'No Data Found'],
    ['AB12', undefined, undefined, 'Enter Transaction Reference Number'],
    [undefined, '980000010', undefined, 'Enter valid Mobile Number'],
    ['AB123', '9800000101', undefined, 'Enter Either Transaction Reference Number or Mobile Number'],
  ])('by %j and %j', async (reference, mobile, request, message) => {
    const { page, asked, alerts, settled } = await showPage(BbpsTransactionSearchPage, {
      bank: { ...oneBank, [METHODS]: { txnDetails: null } },
    });
    await settled();
    page['form'].TRF_REF_NUMBER.set(reference);
    page['form'].MOBILE.set(mobile);
    page['form'].lblFDate.set('05/Mar/2026');
    page['form'].lblTDate.set('09/Mar/2026');
    await page['Submit']();
    expect([sentTo(asked, METHODS), alerts]).toMatchObject([request ? [request] : [], [message]]);
  });

  it.each([
    [{ msg: 'Closed' }, 'Closed'],
    [{ message: 'Down.' }, 'Down.'],
  ])('answered %j does not say that there is nothing', async (answer, message) => {
    const { page, alerts, settled } = await showPage(BbpsTransactionSearchPage, {
      bank: { ...oneBank, [METHODS]: answer },
    });
    await settled();
    page['form'].TRF_REF_NUMBER.set('AB123');
    await page['Submit']();
    expect(alerts).toEqual([message]);
  });

  it.each([
    ['150.5', '₹ 150.5'],
    ['150.50', '₹ 150.5'],
    ['1,486', '₹ 1486.5'],
  ])('narrows its payments by the rupees: "%s"', async (value, found) => {
    const { element, read, settled } = await showPage(BbpsTransactionDataModalPage, {
      params: { page: 'ser', data: ['15050', '1500', '15000', '148650'].map(payment) },
    });
    Object.assign(element.querySelector('ion-input')!, { value }).dispatchEvent(new Event('ionInput'));
    await settled();
    expect(read().match(/₹ [\d.]+/g)).toEqual([found]);
  });
});

describe('a complaint', () => {
  async function form(raised: object, recorded: object = {}) {
    const lists = { dispositions: [{ name: 'Twice' }], serviceReasons: [{ name: 'Rude' }] };
    const bank = {
      [METHODS]: ({ Method_Name }: BbpsMethodRequest) => (Method_Name === 'RaiseComplaint' ? raised : lists),
      [REGISTER]: recorded,
    };
    const shown = await showPage(BbpsRegisterComplaintPage, { params: { data: payment('15050'), FROM: '' }, bank });
    await shown.settled();
    shown.page['Disposition'].set(['Twice']);
    shown.page['DESC'].set('Paid twice');
    return shown;
  }
  const REGISTERED = 'Complaint Registered successfully. Compliant Id: C1';

  it.each([
    [{ complaintId: 'C1' }, {}, [REGISTERED], 1],
    [{}, {}, [REGISTERED.slice(0, -2)], 1],
    [{ msg: null, errorMessages: [], message: 'Noted.' }, {}, [REGISTERED.slice(0, -2)], 1],
    [{ errorMessages: [{ errorDtl: 'Unknown.' }] }, {}, ['Unknown.'], 0],
    [{ errorMessages: { errorDtl: 'Unknown.' } }, {}, ['Unknown.'], 0],
    [{ message: 'Too old.' }, {}, ['Too old.'], 0],
    [{ ValidationSummary: ['VARCHAR_2'], message: 'Invalid.' }, {}, ['Invalid.'], 0],
    [{ errorMessages: [{ errorDtl: 'Late.' }], complaintId: 'C1' }, {}, ['Late.', REGISTERED], 1],
    [{ complaintId: 'C1' }, { msg: 'Not saved.' }, ['Not saved.', REGISTERED], 1],
    [{ msg: 'FAILED' }, {}, ['FAILED'], 0],
  ])('answered %j and recorded %j reads %j', async (raised, recorded, messages, records) => {
    const { page, alerts, asked } = await form(raised, recorded);
    await page['Submit']();
    expect(alerts).toEqual(messages);
    expect(sentTo(asked, REGISTER)).toMatchObject(
      Array(records).fill({ Trandate: '05-Mar-2021', Transaction_Amount: '15050', Complent_Reason: ['Twice'] }),
    );
  });

  it('asks again for reasons whose answer was lost', async () => {
    const lists: (object | Error)[] = [LOST, LOST, { dispositions: { name: 'Twice' } }];
    const bank = { [METHODS]: () => lists.shift()! };
    const { page, alerts, settled } = await showPage(BbpsRegisterComplaintPage, { params: { FROM: '' }, bank });
    await settled();
    page['TRF_REF_NUMBER'].set('R1');
    for (const _ of lists.slice()) await page['Submit']();
    expect(alerts).toEqual(['No connection.', 'No connection.', 'Select Complaint Reason']);
    expect(page['DispositionItems']()).toEqual([{ name: 'Twice' }]);
  });

  it('forgets the reasons of the other participant', async () => {
    const { page, alerts } = await form({});
    page['TypeofComplaint'].set('S');
    page['MOBILE'].set('980');
    page['Reason'].set(['Rude']);
    page['setServiceReason']();
    await page['Submit']();
    expect(alerts).toEqual(['Enter Complaint Reason.']);
  });

  it.each([
    [
      { complaintStatus: 'RESOLVED' },
      'Your complaint Status is RESOLVED',
      [{ Complent_ID: 'C1', Complent_Status: 'RESOLVED' }],
    ],
    [{ errorMessages: [{ errorDtl: 'Try later.' }] }, 'Try later.', []],
    [{}, 'No data available', []],
  ])('whose status is answered %j reads %j', async (answer, message, records) => {
    const listed = { '/api/quandimore/Get_BBPS_Complaint_Data': { cursor1: [{ COMPLENT_ID: 'C1' }] } as object };
    const { tap, settled, alerts, asked } = await showPage(BbpsComplaintStatusPage, {
      bank: { ...oneBank, ...listed, [METHODS]: answer, [REGISTER]: {} },
    });
    for (const button of ['View', 'Check Status']) await settled().then(() => tap(button));
    await settled();
    expect([alerts, sentTo(asked, REGISTER)]).toMatchObject([[message], records]);
  });

  it.each([METHODS, REGISTER])('whose status is lost at %s warns of nothing', async (path) => {
    const listed = { '/api/quandimore/Get_BBPS_Complaint_Data': { cursor1: [{ COMPLENT_ID: 'C1' }] } as object };
    const { tap, settled, alerts } = await showPage(BbpsComplaintStatusPage, {
      bank: { ...oneBank, ...listed, [METHODS]: { complaintStatus: 'OPEN' }, [path]: new BankError('Lost', false) },
    });
    for (const button of ['View', 'Check Status']) await settled().then(() => tap(button));
    await settled();
    expect(alerts).toEqual(['Lost']);
  });
});
