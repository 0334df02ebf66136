import { TestBed } from '@angular/core/testing';
import type { ChargeSlabRow } from '#contract';
import { provideTranslateService } from '@ngx-translate/core';
import { AlertService } from '../../core/alert.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { chargeOf } from './charges.component';
import { DropdownSearchModelPage } from './dropdown-search-model.page';
import { matching } from './matching';
import { Pick } from './pick';

const ask = vi.fn();
const showToastBottom = vi.fn().mockResolvedValue(undefined);
const closeModal = vi.fn();
const openModal = vi.fn();
let session: UserLoginDataService;

beforeEach(() => {
  for (const mock of [ask, closeModal, openModal]) mock.mockReset();
  showToastBottom.mockClear();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ApiService, useValue: { CBS: 'Y', ask } },
      { provide: AlertService, useValue: { showToastBottom } },
      { provide: Navigation, useValue: { closeModal, openModal } },
    ],
  });
  session = TestBed.inject(UserLoginDataService);
  session.loginInfo = { CLIENT_MST_ID: 5001 } as never;
});

const rows = (...cursor1: object[]) => ({ code: 1, msg: 'SUCCESS', cursor1 });
const account = (ACCOUNT_NUMBER: string) => ({ ACCOUNT_NUMBER });
const payees = (count: number) =>
  rows(...Array.from({ length: count }, (_, at) => ({ BENE_NAME: `Payee ${at}`, NEXT_FETCH_ID: (at * 7) % 211 })));

/** Opens the list and gives what it shows. */
async function open(params: object) {
  const page = TestBed.createComponent(DropdownSearchModelPage);
  for (const [name, value] of Object.entries(params)) page.componentRef.setInput(name, value);
  const element: HTMLElement = page.nativeElement;
  await page.whenStable();
  return {
    shown: () => element.querySelectorAll('.rows > button').length,
    tap: async (text: string) => {
      [...element.querySelectorAll<HTMLElement>('button, ion-button')]
        .find((button) => button.textContent?.includes(text))!
        .click();
      await page.whenStable();
    },
    offers: (text: string) => element.textContent?.includes(text),
    component: page.componentInstance,
  };
}
const asked = () => ask.mock.calls.map(([, request]) => request.AcKeyword ?? request.Bene_Confirm_Flag);

describe('the accounts to choose from', () => {
  it('are asked for once a session when they can be debited', async () => {
    ask.mockResolvedValueOnce(rows()).mockResolvedValueOnce(rows(account('1'), account('2')));
    expect((await open({ AcType: 'FromAC' })).shown()).toBe(0);
    expect(showToastBottom).toHaveBeenCalledWith('No Record Available');
    expect((await open({ AcType: 'FromAC' })).shown()).toBe(2);
    expect((await open({ AcType: 'FromAC', newKeyword: 'OPAC' })).shown()).toBe(2);
    expect(asked()).toEqual(['FRAC', 'FRAC']);

    ask.mockResolvedValueOnce(rows(account('3')));
    expect((await open({ AcType: 'FromAC', newKeyword: 'QRAC' })).shown()).toBe(1);
    expect(session.FRACAllDetails).toHaveLength(2);
  });

  it('leave out the one that is debited, and close when no other is left', async () => {
    ask.mockResolvedValueOnce(rows(account('1'), account('2'))).mockResolvedValueOnce(rows(account('1')));
    const list = await open({ AcType: 'ownToAC', f_ac: '1' });
    await list.tap('2');
    expect(closeModal).toHaveBeenLastCalledWith({ ViewModalData: account('2') });

    await open({ AcType: 'ownToAC', f_ac: '1' });
    expect(showToastBottom).toHaveBeenCalledWith('No Record Available');
    expect(closeModal).toHaveBeenLastCalledWith(undefined);
  });
});

it.each([
  ['a failed payment', { TRANSACTION_ID: 'T1' }, 1, []],
  ['a refusal', {}, 0, ['Core system down']],
])('a single row with an error code is %s among the payments to an address', async (_, row, shown, said) => {
  ask.mockResolvedValue(rows({ ...row, RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down' }));
  expect((await open({ isMcc: 'VPA_Tran' })).shown()).toBe(shown);
  expect(showToastBottom.mock.calls.flat()).toEqual(said);
});

it('payees come page by page, and an empty page leaves the one before', async () => {
  ask.mockResolvedValueOnce(payees(200)).mockResolvedValueOnce(rows()).mockResolvedValueOnce(payees(199));
  const list = await open({ AcType: 'ToAC' });
  await list.tap('Next');
  expect(list.shown()).toBe(200);
  await list.tap('Next');
  expect(list.shown()).toBe(199);
  expect(list.offers('Next')).toBe(false);
  expect(asked()).toEqual(['Y|0', 'Y|210', 'Y|210']);
});

it.each([
  ['some lack their id', (at: number) => (at ? undefined : 7), true],
  ['none has an id', () => null, false],
])('there is a next page of payees only behind a known id: %s', async (_, idOf, more) => {
  ask.mockResolvedValue(rows(...Array.from({ length: 200 }, (_, at) => ({ NEXT_FETCH_ID: idOf(at) }))));
  const list = await open({ AcType: 'ToAC' });
  expect(list.offers('Next')).toBe(more);
  if (!more) return;
  await list.tap('Next');
  expect(asked()).toEqual(['Y|0', 'Y|7']);
});

it('a deposit is closed only with six digits of a PIN', async () => {
  const deposit = { TOTAL_PAYABLE: 100 };
  const list = await open({ depoAccDetails: deposit });
  for (const [tpin, message] of [
    ['', 'Please  Enter Your TPIN'],
    ['12345', 'Enter Valid 6 digit TPIN .'],
  ]) {
    list.component['tpin'].set(tpin);
    await list.tap('Close Investment');
    expect(showToastBottom).toHaveBeenLastCalledWith(message);
  }
  expect(closeModal).not.toHaveBeenCalled();
  list.component['tpin'].set('012345');
  await list.tap('Close Investment');
  expect(closeModal).toHaveBeenCalledWith({ ViewModalData: { ...deposit, tpin: '012345' } });
});

describe('a branch', () => {
  const steps = ['Indus First Bank', 'Maharashtra', 'Pune', 'Baner'];
  const walk = (count: number) => {
    for (const name of steps.slice(0, count))
      openModal.mockResolvedValueOnce({ name, IFSCCode: name === 'Baner' ? 'INFB0000081' : '', key: 1 });
    return TestBed.inject(Pick).branch();
  };

  it('is found by way of bank, state and city', async () => {
    expect(await walk(4)).toMatchObject({ BANK_NAME: steps[0], BRANCH_NAME: 'Baner', IFSC: 'INFB0000081' });
    expect(openModal.mock.calls.at(-1)).toEqual([
      'BankSearchModalPage',
      { input: 'BRANCH~Indus First Bank~Maharashtra~Pune' },
    ]);
  });
  it.each([0, 1, 2, 3])('is not taken over in part, when the list behind %i choices is closed', async (count) => {
    expect(await walk(count)).toBeUndefined();
  });
});

it.each([
  ['SHA', ['Sharad Kale']],
  [' sha', []],
  ['   ', ['Sharad Kale', 'Tara']],
  ['54', ['Tara']], // a number is searched as text
  ['0', []], // zero counts as nothing
])('a search for "%s" finds %j', (typed, found) => {
  const people = [
    { name: 'Sharad Kale', code: 0 },
    { name: 'Tara', code: 5411 },
  ];
  expect(matching(people, ['name', 'code'], typed).map(({ name }) => name)).toEqual(found);
});

it.each([
  [{ COMMISSION_FLAG: 'A', COMMISSION_AMOUNT: 2.5 }, '₹2.50'],
  [{ COMMISSION_FLAG: 'P', COMMISSION_AMOUNT: 0.5 }, '0.5%'],
])('a charge of %j is shown as %s', (slab, shown) => expect(chargeOf(slab as ChargeSlabRow)).toBe(shown));
