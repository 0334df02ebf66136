import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../../core/alert.service';
import { Navigation } from '../../../core/navigation/navigation';
import { ApiService } from '../../../core/server/api.service';
import { BankError } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { AddGurantorPage } from './add-gurantor.page';
import { LoanApplicationPage } from './loan-application.page';
import { LoanApplicationForm } from './loan-form';
import { LoanSearchModalPage } from './loan-search-modal.page';
import { LoanStatusPage } from './loan-status.page';

const LOAN = '/api/quandimore/LoanApplcationReq';
const guarantor = { custId: '7', designation: 'Clerk', gname: 'Ravi' };
const refusingRow = { cursor1: [{ RESPONSE_CODE: '05', RESPONSE_MESSAGE: 'Not today' }] };
const settled = () => new Promise((resolve) => setTimeout(resolve)).then(() => TestBed.tick());

function fill(form: LoanApplicationForm, change: object = {}): LoanApplicationForm {
  const filled = { custId: '1', officename: 'Mill', designation: 'Fitter', grossSal: '50000.75', deductSal: '12000.50', glCodeName: 'Car', loanAplyamt: '300000.99', loanPurspos: 'Car', guarantorList: [guarantor, guarantor], wname: 'A', w1name: 'B' }; // prettier-ignore
  for (const [field, value] of Object.entries({ ...filled, ...change })) form[field as 'custId'].set(value as string);
  return form;
}

describe('the loan form', () => {
  it.each([
    ['50000.75', '12000.50', ['50000.75', '12000.50', '38000.00'], undefined],
    ['900', '900.90', ['900', '900.90', '0.00'], undefined],
    ['900', '950', ['', '', ''], 'Gross Salary should be greater than deduct salary'],
    ['', '150', ['', '', ''], 'Please enter gross salary'],
    ['900', '.', ['900', '.', ''], undefined],
  ])('makes "%s" less "%s" into %o', (grossSal, deductSal, salaries, message) => {
    const form = fill(new LoanApplicationForm(), { grossSal, deductSal, netSal: '1.00' });
    expect(form.changeDeductSal()).toBe(message);
    expect([form.grossSal(), form.deductSal(), form.netSal()]).toEqual(salaries);
  });

  it.each([
    [{}, undefined],
    [{ designation: '', wname: '' }, 'Please enter destination'],
    [{ loanAplyamt: '.' }, 'Please enter loan amount'],
    [{ guarantorList: [] }, 'Please enter guarantor information'],
    [{ guarantorList: [guarantor], wname: '' }, 'Please add atleast two guarantor'],
    [{ w1name: '' }, 'Please enter witness two name'],
  ])('with %o says %s', (change, message) => {
    const form = fill(new LoanApplicationForm(), { netSal: '1.00', ...change });
    expect(form.checks().find(([, wrong]) => wrong)?.[2]).toBe(message);
  });
});

describe('the loan application', () => {
  async function show(answer: object) {
    const shown = await showPage(LoanApplicationPage, { bank: { [LOAN]: answer } });
    Object.assign(TestBed.inject(AlertService), { ask: async () => true });
    Object.assign(TestBed.inject(Navigation), { popTo: async (name: string) => shown.opened.push([name]) });
    return { ...shown, form: shown.page['loanApplication'] };
  }

  it.each([
    [{ cursor1: [{ CUSTOMER_NAME: 'Asha', OFFICE_NAME: 'Orbit', NPA_FLAG: 'N' }] }, [], []],
    [{ cursor1: [{ NPA_FLAG: 'Y' }] }, [expect.stringContaining('is NPA')], [['BankAccountDetailsPage']]],
    [{ msg: 'Unknown customer' }, ['Unknown customer'], []],
    [new BankError('No connection'), [], []],
  ])('looks the applicant up, %o, and keeps the office that he has typed', async (answer, read, left) => {
    const { page, form, alerts, opened } = await show(answer);
    form.officename.set('Mill');
    await page['getCustIdInfo']();
    expect([form.officename(), alerts, opened]).toEqual(['Mill', read, left]);
  });

  it.each([
    [refusingRow, 'Not today'],
    [{}, 'Please Contact to Administrator.'],
  ])('is sent in whole rupees, and stays filled after %o', async (answer, message) => {
    const { page, form, alerts, asked } = await show(answer);
    fill(form).changeDeductSal();
    await page['submit']();
    expect(asked[0][1]).toMatchObject({
      Gross_Salary: 50000,
      Deduct_Salary: 12000,
      Net_Salary: '38000.00',
      Ln_Apply_Amount: 300000,
    });
    expect([alerts, form.guarantorList().length]).toEqual([[message], 2]);
  });

  it('is taken by a reply without a `msg`', async () => {
    const { page, form, alerts } = await show({ msg: null, cursor1: [{ RESPONSE_CODE: '00' }] });
    fill(form).changeDeductSal();
    await page['submit']();
    expect([alerts, form.guarantorList()]).toEqual([[expect.stringContaining('has been submitted')], []]);
  });

  it('takes no third guarantor', async () => {
    const { page, form, alerts, opened } = await show({});
    fill(form);
    await page['addGurantor']();
    expect([alerts, opened]).toEqual([['Guarantor Limit Is Reached.!'], []]);
  });
});

describe('a guarantor', () => {
  const found = { cursor1: [{ CUSTOMER_ID: 7, CUSTOMER_NAME: 'Ravi', NPA_FLAG: 'N', OTP_DET_ID: 55 }] };

  async function show() {
    const shown = await showPage(AddGurantorPage, { bank: { [LOAN]: found } });
    shown.page['setMobile']('9800000102');
    shown.page['gdesignation'].set('Clerk');
    const state = () => (['gcustId', 'custName', 'isOtp', 'otp'] as const).map((field) => shown.page[field]());
    return { ...shown, state, close: vi.spyOn(shown.page, 'close').mockReturnValue() };
  }

  it('is forgotten, with his OTP, when the number changes', async () => {
    const { page, state } = await show();
    await page['getCustomerDetails']();
    await page['Submit']();
    page['otp'].set('123456');
    expect(state()).toEqual([7, 'Ravi', true, '123456']);
    page['setMobile']('980000010');
    expect(state()).toEqual(['', '', false, '']);
  });

  it.each([0, 1, 2])('gets nothing from reply %i when the number has changed meanwhile', async (late) => {
    const { page, state, close } = await show();
    const steps = [() => page['getCustomerDetails'](), page['Submit'], page['verifyOtp']];
    for (const step of steps.slice(0, late)) await step();
    page['otp'].set('123456');
    vi.spyOn(TestBed.inject(ApiService), 'ask').mockImplementation(async () => {
      page['setMobile']('9800000107');
      return { code: 1, msg: 'SUCCESS', ...found } as never;
    });
    await steps[late]();
    expect([state(), close.mock.calls]).toEqual([['', '', false, ''], []]);
  });
});

describe('the status of applications', () => {
  it.each([
    [{}, true, []],
    [new BankError('No loan application found for this customer'), true, []],
    [{ msg: 'Nothing applied for' }, true, []],
    [refusingRow, true, []],
    [new BankError('Lost', false), false, ['Lost']],
  ])('after %o invites to apply (%s), or says why and goes back', async (answer, invites, read) => {
    const shown = await showPage(LoanStatusPage, { bank: { [LOAN]: answer } });
    await settled();
    expect([shown.read().includes('Apply Now'), shown.alerts]).toEqual([invites, read]);
    expect(shown.opened).toEqual(invites ? [] : [['back']]);
  });

  it('calls nothing approved without a flag, and goes back to the list first', async () => {
    const cursor1 = ['N', 'R', '', null].map((LOAN_SANCTION_FLA) => ({ LOAN_SANCTION_FLA, SANCTION_AMOUNT: '0.00' }));
    const { page, read, element, opened } = await showPage(LoanStatusPage, { bank: { [LOAN]: { cursor1 } as object } });
    await settled();
    expect(read().match(/In Process|Aproved/g)).toEqual(['In Process', 'Aproved']);
    element.querySelector<HTMLElement>('.rows > :last-child')!.click();
    await settled();
    expect(read()).toMatch(/Application Status Application Type Individual Sanction Amount ₹ 0 GL/);
    page.onBack();
    expect(opened).toEqual([]);
    page.onBack();
    expect(opened).toEqual([['back']]);
  });
});

describe('the lists of the loan application', () => {
  it.each([
    ['scheme', { GL_Code: 21 }, 'Select Option Car'],
    ['recom', { REQKEYWORD: 'GETDCTLIST', Keyword: 'DIRINFO' }, 'Select Option Mane'],
    ['glList', { REQKEYWORD: 'LOANAPLIGL' }, 'Select Option'],
  ])('asks for "%s"', async (Type, request, shown) => {
    const { asked, read } = await showPage(LoanSearchModalPage, {
      params: { Type, glCode: 21 },
      bank: {
        '/api/quandimore/GetSchmeListForAcPpen': { cursor1: [{ SCHEME_ID: 1, SCHEME_NAME: 'Car' }] },
        '/api/quandimore/GetGlListForAcPpen': {},
        [LOAN]: { cursor1: [{ DIRECTOR_ID: 1, DIRECTOR_NAME: 'Mane' }] },
      },
    });
    await settled();
    expect([asked[0][1], read()]).toMatchObject([request, shown]);
  });

  it.each<[object, string[]]>([
    [new BankError('Lost', false), ['Lost']],
    [new BankError('No scheme for this customer'), []],
    [{ msg: 'None' }, []],
  ])('closes and says why only when the answer is lost: %o', async (answer, texts) => {
    const close = vi.spyOn(LoanSearchModalPage.prototype, 'close').mockReturnValue();
    const { alerts } = await showPage(LoanSearchModalPage, {
      params: { Type: 'glList' },
      bank: { '/api/quandimore/GetGlListForAcPpen': answer },
    });
    await settled();
    expect([alerts, close.mock.calls.length]).toEqual([texts, texts.length]);
    close.mockRestore();
  });
});
