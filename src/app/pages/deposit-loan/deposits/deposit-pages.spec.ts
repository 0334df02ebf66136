import { TestBed } from '@angular/core/testing';
import type { AccountRecord, BankOtpRow, DepositPayoutRecord, DepositSchemeQuote, LoanEmiRow } from '#contract';
import { Pick } from '../../../controls/pick/pick';
import { ApiService } from '../../../core/server/api.service';
import { BankError } from '../../../core/server/bank-error';
import { late } from '../../../core/testing/form-steps';
import { inFront } from '../../../core/testing/otp-and-pin';
import { showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { CloseInvestmentPage } from './close-investment.page';
import { EnquiryPage } from '../enquiry.page';
import { FDRDAcSavePage } from './fdrd-ac-save.page';
import { FDRDAccountPage } from './fdrd-account.page';
import { adviceRows, readOpeningMessage } from './opening-advice';

const QUOTE = '/api/quandimore/Get_Deposit_EnquiryNew';
const OPEN = '/api/quandimore/OpenBankAccRequest';
const CLOSE = '/api/quandimore/DepositPrematurity';
const LOAN = '/api/quandimore/Get_Loan_Enquiry';

const quote: DepositSchemeQuote = { GL_CODE: 11, SCHEME_ID: 111, SCHEME_NAME: 'Income', MUTUAL_AMT: 10000, MUTUAL_DATE: '2031-06-15T00:00:00', INTEREST_RATE: 7.25, PERIODIC_INTEREST: 1250, YEILD_ROI: 7.4, INTEREST_AMOUNT: 3625, AUTO_RENEW_FLAG: 'P' }; // prettier-ignore
const current = { ACCOUNT_NUMBER: 'CURRENT', INTEREST_TRANSFER_TOAC: '' } as AccountRecord;
const wrongPin = { cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Wrong TPIN' } as BankOtpRow] };

afterEach(() => vi.restoreAllMocks());

describe('asking for the schemes of a deposit', () => {
  const show = () =>
    showPage(FDRDAccountPage, { bank: { '/api/quandimore/GetGlListForAcPpen': {}, [QUOTE]: { cursor1: [quote] } } });

  it.each([
    ['', '5', 'Please Enter Amount.'],
    ['0.00', '', 'Amount Must Be Greater Than Zero.'],
    ['.', '5', 'Amount Must Be Greater Than Zero.'],
    ['10', '', 'Please Enter Months.'],
  ])('stops "%s" for "%s" months with "%s"', async (amount, duration, message) => {
    const { page, tap, alerts, asked } = await show();
    page['amount'].set(amount);
    page['duration'].set(duration);
    await tap('Next');
    expect([alerts, asked.length]).toEqual([[message], 1]);
  });

  it('empties the count with a new unit, and the form with a new kind', async () => {
    const { page, asked } = await show();
    const form = () => [page['amount'](), page['duration'](), page['periodCaption']()];
    page['amount'].set('10');
    page['duration'].set('5');
    page['AccountType']('FD');
    expect(form()).toEqual(['10', '5', 'Months']);
    page['onChangePeriod']('YY');
    expect(form()).toEqual(['10', '', 'Years']);
    page['AccountType']('RD');
    expect(form()).toEqual(['', '', 'Months']);
    expect(asked.map(([, request]) => request)).toMatchObject([{ Keyword: 'FDGL' }, { Keyword: 'RDGL' }]);
  });
});

describe('confirming a deposit', () => {
  it.each([
    ['P', false, 'N'],
    ['P', true, 'Y'],
    ['Y', false, 'Y'],
    ['N', true, 'N'],
  ])('sends the flag "%s" with the switch at %s as "%s", and tells a refusal', async (flag, on, sent) => {
    const Data = { ...quote, AUTO_RENEW_FLAG: flag };
    const params = { Data, amount: '10000.00', duration: '5', selectPeriod: 'YY', periodCaption: 'Years' };
    const { page, tap, asked, alerts, element } = await showPage(FDRDAcSavePage, {
      params,
      bank: { [OPEN]: wrongPin },
    });
    expect(!!element.querySelector('ion-toggle')).toBe(flag === 'P');
    await tap('Confirm');
    page['FromAccDetails'].set(current);
    page['OnOff'].set(on);
    page['tpin'].set('445566');
    await tap('Confirm');
    expect(asked).toMatchObject([[OPEN, { Auto_Renewal_Flag: sent, Depo_Freq: 'Y', Depo_Period: '5' }]]);
    await vi.waitFor(() => expect(alerts).toEqual(['Please select Debit Account Number.', 'Wrong TPIN']));
    expect(page['tpin']()).toBe('445566');
  });

  it.each([
    [false, { cursor1: [{ ...current, AVAIL_BAL: 400 }] }, '₹900.00'],
    [true, { cursor1: [{ ...current, AVAIL_BAL: 400 }] }, '₹400.00'],
    [true, new BankError('Lost.', false), undefined],
  ])(
    'after a cancelled OTP step (unknown: %s) and the reading %j shows the balance %s',
    async (unknown, answer, shown) => {
      const params = { Data: quote, amount: '500.00', duration: '5', selectPeriod: 'YY', periodCaption: 'Years' };
      const bank = { '/api/quandimore/Get_Account': answer };
      const { page, read, session, settled } = await showPage(FDRDAcSavePage, { params, bank });
      page['FromAccDetails'].set({ ...current, AVAIL_BAL: 900 });
      if (unknown) session.noteDebit();
      await page.Callback_Clear({ close: 'F', unknown } as never);
      await settled();
      expect(read().match(/Balance: (₹\S+)/)?.[1]).toBe(shown);
    },
  );
});

describe("the bank's message on an opening", () => {
  const none = { product: '', caption: '', accountNumber: '', holder: '' };
  it.each([
    [
      'x-y-FIXED DEPOSIT-Opened!!FD A/c No-00123 on 01/02/2026-RAVI',
      { product: 'FIXED DEPOSIT', success: 'Opened', caption: 'FD A/c No', accountNumber: '00123', holder: 'RAVI' },
    ],
    [
      'x-y-FD-Opened-00123-RAVI',
      { product: 'FD', success: 'x-y-FD-Opened-00123-RAVI', caption: '', accountNumber: '00123', holder: 'RAVI' },
    ],
    ['Success', { ...none, success: 'Success' }],
    [null, { ...none, success: '' }],
  ])('%s is read', (message, read) => {
    expect(readOpeningMessage(message)).toEqual(read);
  });

  it.each([
    [{}, ['15-06-2031', '7.25 %', '10000.00', '1250.00']],
    [
      { MATURITY_DATE: '01-Jan-2030', MATURITY_AMOUNT: '5.5', PERODIC_INTEREST: 0 },
      ['01-01-2030', '7.25 %', '5.50', '0.00'],
    ],
    [{ MUTUAL_DATE: null, INTEREST_RATE: null, MUTUAL_AMT: null, PERIODIC_INTEREST: null }, ['', '', '', '']],
  ])('gives an advice on a quote with %o', (change, printed) => {
    const rateDetail = { ...quote, ...change } as DepositSchemeQuote;
    const opening = {
      rateDetail,
      periodCaption: 'Years',
      Deposit_Amt: '1.00',
      Depo_Period: '5',
      FromAccDetailsData: current,
    };
    const rows = Object.fromEntries(adviceRows(opening, readOpeningMessage(''), new Date()));
    const captions = ['Maturity Date:-', 'Rate of Interest (%) :-', 'Maturity Amount:-', 'Periodic Interest:-'];
    expect(captions.map((caption) => rows[caption])).toEqual(printed);
  });
});

describe('closing a deposit', () => {
  const figures = { INTEREST_TRANSFER_TOAC: 'SAVINGS', ACCOUNT_NUMBER: 'FD1' } as DepositPayoutRecord;

  async function show(answer: object, toPin: object = wrongPin) {
    inFront();
    const bank = {
      '/api/quandimore/Get_Account': { cursor1: [{ ACCOUNT_NUMBER: 'FD1' } as AccountRecord] },
      [CLOSE]: answer,
    };
    const shown = await showPage(CloseInvestmentPage, { bank });
    await vi.waitFor(() => expect(shown.read()).toContain('FD1'));
    const pick = TestBed.inject(Pick);
    return {
      ...shown,
      close: () => shown.page['DepositPrematurity'](shown.page['accountlist']()![0]),
      questions: vi.spyOn(dialogs, 'confirm').mockReturnValue(true),
      accounts: vi.spyOn(pick, 'account').mockResolvedValue(current),
      payout: vi.spyOn(pick, 'closeDeposit').mockImplementation(async (row) => {
        bank[CLOSE] = toPin;
        return { ...row, tpin: '111111' };
      }),
    };
  }

  it('says that there is none once the bank has answered, and not before', async () => {
    const { reply, give } = late<{ cursor1: AccountRecord[] }>();
    const { read, settled } = await showPage(CloseInvestmentPage, {
      bank: { '/api/quandimore/Get_Account': () => reply },
    });
    expect(read()).not.toContain('No Record Available');
    give({ cursor1: [] });
    await settled();
    expect(read()).toContain('No Record Available');
  });

  it('pays to the chosen account, which the figures then name, and opens no OTP step after a refused TPIN', async () => {
    const { close, asked, alerts, questions, accounts, payout, element } = await show({ cursor1: [figures] });
    await close();
    expect(asked.slice(1).map(([, request]) => request)).toMatchObject([
      { OPFlag: 'C', TranPswd: '', Debit_Ac_Number: 'FD1', Credit_Ac_Number: 'CURRENT' },
      { OPFlag: 'P', TranPswd: '111111', Debit_Ac_Number: 'FD1', Credit_Ac_Number: 'CURRENT' },
    ]);
    expect(payout).toHaveBeenCalledWith({ ...figures, INTEREST_TRANSFER_TOAC: 'CURRENT', INTEREST_TRF_SUBACC: '' });
    expect(questions).toHaveBeenCalledTimes(3);
    expect(alerts).toEqual(['Wrong TPIN']);
    expect(element.querySelector('digit-boxes')).toBeNull();
    accounts.mockResolvedValue(undefined);
    await close();
    expect([accounts.mock.calls.length, asked.length]).toEqual([2, 3]); // no choice, no closing
  });

  it('pays to the transfer account of the chosen account, where that has one', async () => {
    const { close, asked, accounts } = await show({ cursor1: [figures] });
    accounts.mockResolvedValue({ ...current, INTEREST_TRANSFER_TOAC: 'LINKED' });
    await close();
    expect(asked.slice(1).map(([, request]) => request)).toMatchObject(Array(2).fill({ Credit_Ac_Number: 'LINKED' }));
  });

  it.each([
    [{ RRN_NUMBER: 'R7', RESPONSE_CODE: '0' }, true, []],
    [{}, false, ['Please Contact to Administrator.']],
    [{ RRN_NUMBER: 'R7', RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Wrong TPIN' }, false, ['Wrong TPIN']],
  ])('after the TPIN is answered with %o the OTP step opens: %s', async (row, opens, messages) => {
    const { close, alerts, element, settled } = await show({ cursor1: [figures] }, { cursor1: [row] });
    void close();
    await settled();
    expect([!!element.querySelector('digit-boxes'), alerts]).toEqual([opens, messages]);
  });

  it.each([
    [{ cursor1: [{ RESPONSE_CODE: '14', RESPONSE_MESSAGE: 'Under lien' }] }, 'Under lien'],
    [{ cursor1: null }, 'Please Contact to Administrator.'],
  ])('shows no figures for %o', async (answer, message) => {
    const { close, alerts, payout } = await show(answer);
    await close();
    expect([alerts, payout.mock.calls]).toEqual([[message], []]);
  });

  it('reads the list again after a cancelled OTP step only when the closing may have been made', async () => {
    const { page, asked } = await show({});
    page.Callback_Clear({ close: 'F' });
    expect(asked).toHaveLength(1);
    page.Callback_Clear({ close: 'F', unknown: true });
    expect(asked).toHaveLength(2);
  });

  it('lays no failure of that reading over the warning, and reads again at a tap', async () => {
    const { page, alerts, settled, element, read } = await show({});
    vi.spyOn(TestBed.inject(ApiService), 'ask').mockRejectedValueOnce(new BankError('No line', false));
    page.Callback_Clear({ close: 'F', unknown: true });
    await settled();
    expect([alerts, read()]).toEqual([[], expect.not.stringContaining('FD1')]);
    element.querySelector<HTMLElement>('ion-segment-button')!.click();
    await settled();
    expect(read()).toContain('FD1');
  });

  it('lists only what was asked for last', async () => {
    const { page } = await show({});
    const late: ((reply: never) => void)[] = [];
    vi.spyOn(TestBed.inject(ApiService), 'ask').mockImplementation(() => new Promise((resolve) => late.push(resolve)));
    page['AccountType']('RDDEPOAC');
    page['AccountType']('FDDEPOAC');
    for (const [at, ACCOUNT_NUMBER] of [
      [1, 'FD2'],
      [0, 'RD1'],
    ] as const)
      late[at]({ msg: 'SUCCESS', cursor1: [{ ACCOUNT_NUMBER }] } as never);
    await new Promise((resolve) => setTimeout(resolve));
    expect(page['accountlist']()).toEqual([{ ACCOUNT_NUMBER: 'FD2' }]);
  });
});

describe('the enquiry', () => {
  async function show() {
    const bank: Record<string, object> = {
      [QUOTE]: { cursor1: [{ ...quote, YEILD_ROI: null }] },
      [LOAN]: { cursor1: [{ SRNO: 1, EMI: '10.50', INTEREST_RATE: 9 } as LoanEmiRow] },
    };
    const shown = await showPage(EnquiryPage, { bank });
    const go = async (amount: string, duration = '12') => {
      shown.page['amount'].set(amount);
      shown.page['duration'].set(duration);
      await shown.page['getDepositEnquiry']();
      TestBed.tick();
    };
    return { ...shown, bank, go };
  }

  it('keeps the quoted amount and period on its cards, until an enquiry fails', async () => {
    const { go, read, alerts, bank } = await show();
    await go('10000');
    await go('-500000', '60');
    expect(alerts).toEqual(['Amount Must Be Greater Than Zero.']);
    expect(read()).toMatch(/₹ 10,000.00 Period 12 Months .* 15-Jun-31 .* Yield ROI Go$/);
    bank[QUOTE] = new BankError('Closed for the day');
    await go('10000');
    expect(read()).not.toContain('Income');
  });

  it('sends an amount that was typed with commas as a plain number, and no other number', async () => {
    const { page, element, settled, asked, alerts } = await show();
    const type = async (text: string) => {
      const field = await element.querySelector<HTMLIonInputElement>('amount-field ion-input')!.getInputElement();
      field.value = text;
      for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
      await settled();
      await page['getDepositEnquiry']();
    };
    page['duration'].set('12');
    await type('1,00,000 ');
    await type('120,50');
    expect(asked).toMatchObject([[QUOTE, { Amount: '100000' }]]);
    expect(alerts).toEqual(['Please Enter Amount.']);
  });

  it('says so when no scheme fits the amount and period', async () => {
    const { go, alerts, bank } = await show();
    bank[QUOTE] = { cursor1: [] };
    await go('5');
    expect(alerts).toEqual(['No Record Available']);
  });

  it('keeps a loan result after a failure, and hides it for a reply without rows', async () => {
    const { page, go, read, alerts, bank } = await show();
    page['openSegeent']('loan');
    await go('100');
    page['scheme'].set({ SCHEME_ID: 7, SCHEME_NAME: 'Car' });
    await go('100');
    bank[LOAN] = new BankError('Too long');
    page['scheme'].set({ SCHEME_ID: 8, SCHEME_NAME: 'Two Wheeler' });
    await go('90000');
    expect(alerts).toEqual(['please select scheme', 'Too long']);
    expect(read()).toContain('Car Amount ₹100.00 Months 12 EMI Amount ₹10.50 Interest Rate 9 %');
    bank[LOAN] = {};
    await go('100');
    expect(read()).not.toContain('EMI');
    expect(alerts.at(-1)).toBe('No Record Available');
  });
});
