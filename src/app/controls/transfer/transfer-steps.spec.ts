/*
 * Runs the step form in a bare page against scripted bank replies and checks the account, balance,
 * limits, step and alerts that result. A test starts with `open`, which leaves the first replies
 * pending; awaiting `answered` lets them in. Later replies are scripted by changing the returned
 * `bank` and `accounts`, and `session.noteDebit` sets off the next reading.
 */
import { Component, CUSTOM_ELEMENTS_SCHEMA, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AccountRecord, BeneficiaryRecord } from '#contract';
import { BankError } from '../../core/server/bank-error';
import { inFront } from '../../core/testing/otp-and-pin';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { lockForm } from '../../core/lock-form';
import { Pick } from '../pick/pick';
import { TransferChannel } from './transfer-entry';
import { TransferSteps } from './transfer-steps';

/**
 * The page provides the form itself because `TransferSteps` is not provided in root; the schema
 * lets the template use `ion-content` without importing it.
 */
@Component({ template: '<ion-content />', providers: [TransferSteps], schemas: [CUSTOM_ELEMENTS_SCHEMA] })
class TransferPage {
  readonly steps = inject(TransferSteps);
}

type Circumstances = NonNullable<Parameters<typeof showPage>[1]>;

const NEFT: TransferChannel = { Tran_Mode: 'FUND_NEFT', Tran_Flag: 'N', Charges_Flag: 'NEFT', payees: 'O' };
const account = (ACCOUNT_NUMBER: string, AVAIL_BAL: number) => ({ ACCOUNT_NUMBER, AVAIL_BAL }) as AccountRecord;
/**
 * A zero timeout fires only after the queued promise callbacks, so replies that are ready at once
 * have been handled by then.
 */
const answered = () => new Promise((resolve) => setTimeout(resolve));

afterEach(() => vi.restoreAllMocks());

/**
 * Entries in `answers` replace the defaults because they are spread last. Nothing here waits for
 * the replies, so a test can still act before the account list arrives.
 */
async function open(answers: Circumstances['bank'] = {}) {
  const accounts = { cursor1: [account('11', 900), account('22', 500)] };
  const bank = {
    '/api/quandimore/Get_Account': accounts,
    '/api/quandimore/Get_Tran_Limit': { cursor1: [] },
    ...answers,
  };
  const shown = await showPage(TransferPage, { bank });
  shown.page.steps.open(NEFT);
  return { ...shown, steps: shown.page.steps, accounts, bank };
}

it('keeps the account that was chosen before the list arrived', async () => {
  const { steps } = await open();
  steps.account.set(account('22', 500));
  await answered();
  expect(steps.payment().Account_No).toBe('22');
});

it('reads balance and limits again after a debit, and only then', async () => {
  const { steps, accounts, asked, session, settled } = await open();
  await answered();
  steps.account.set(accounts.cursor1[1]);
  // One request for the accounts and one for the limits; choosing another account added none.
  expect(asked).toHaveLength(2);

  accounts.cursor1 = [account('11', 900), account('22', 400)];
  session.noteDebit();
  await settled();
  expect(asked.slice(2).map(([path]) => path.split('/').at(-1))).toEqual(['Get_Account', 'Get_Tran_Limit']);
  expect(steps.account()).toEqual(account('22', 400));
});

it('shows no old balance or limit when they cannot be read after a debit, and asks again to check an amount', async () => {
  const { steps, accounts, alerts, bank, session, settled } = await open();
  await answered();
  // The scripted limit list is empty, so a limit is planted here; otherwise finding undefined
  // later would not prove that it was cleared.
  steps.TranLimitResp.set({} as never);
  const lost = new BankError('Lost.', false);
  Object.assign(bank, { '/api/quandimore/Get_Account': lost, '/api/quandimore/Get_Tran_Limit': lost });
  session.noteDebit();
  await settled();
  expect([steps.account(), steps.TranLimitResp()]).toEqual([{ ACCOUNT_NUMBER: '11', AVAIL_BAL: '' }, undefined]);

  steps.payee.set({ ToAccountNumber: '77' } as never);
  steps.amount.set('800');
  steps.remark.set('Rent');
  // The balance is read before the checks run, so this attempt ends with "Lost." The next one
  // reads 100, which is less than the 800 to be sent, and is refused. Neither leaves the first
  // step.
  await steps.proceedToConfirm();
  accounts.cursor1 = [account('11', 100)];
  bank['/api/quandimore/Get_Account'] = accounts;
  await steps.proceedToConfirm();
  expect([alerts, steps.step()]).toEqual([['Lost.', 'Insufficient Balance for Transfer.'], 'FromAccountNumberDiv']);
});

it('keeps no balance that comes late from before a debit', async () => {
  const { accounts, bank, session, settled } = await open();
  await answered();
  // Holds back the reading after the first debit until a second debit has been noted. When its 700
  // finally arrives, `debitAccounts` sees that `debitCount` has changed, drops the rows and asks
  // again, which gives 300.
  let answer!: (reply: object) => void;
  bank['/api/quandimore/Get_Account'] = () => new Promise((resolve) => (answer = resolve));
  session.noteDebit();
  await settled();
  accounts.cursor1 = [account('11', 300)];
  bank['/api/quandimore/Get_Account'] = accounts;
  session.noteDebit();
  await settled();
  answer({ cursor1: [account('11', 700)] });
  await settled();
  expect(session.FRACAllDetails).toEqual([account('11', 300)]);
});

it('emptied after a payment, begins with the first account, and no lost reading covers what has become of the money', async () => {
  const { steps, accounts, alerts, bank, session, settled } = await open();
  await answered();
  const lost = new BankError('Lost.', false);
  Object.assign(bank, { '/api/quandimore/Get_Account': lost, '/api/quandimore/Get_Tran_Limit': lost });
  steps.account.set(accounts.cursor1[1]);
  session.noteDebit();
  steps.Callbak_Clear();
  await settled();
  expect([steps.account(), alerts]).toEqual([{ ACCOUNT_NUMBER: '11', AVAIL_BAL: '' }, []]);
});

it('tells why it has no account to begin with', async () => {
  const { alerts } = await open({ '/api/quandimore/Get_Account': REFUSING });
  await answered();
  expect(alerts).toEqual(['Core system down']);
});

// The request is already under way when each row changes the situation, and only then does it
// fail. In the last row the step is still the first one, so the step alone could not tell that the
// form is locked.
it.each([
  ['the form is in front', () => undefined, ['Late.']],
  ['another page is in front', () => inFront().mockReturnValue(false), []],
  ['the page asks for the OTP', (steps: TransferSteps) => steps.askForOtp(), []],
  ['an OTP step has locked the form', (_: TransferSteps, page: HTMLElement) => lockForm(page, true), []],
])('limits that fail late, when %s', async (_, goOn, told) => {
  inFront();
  let fail!: (error: Error) => void;
  const limits = new Promise<never>((_, reject) => (fail = reject));
  const { steps, alerts, element } = await open({ '/api/quandimore/Get_Tran_Limit': () => limits });
  goOn(steps, element);
  fail(new BankError('Late.', false));
  await answered();
  expect(alerts).toEqual(told);
});

it('does not keep the account to debit as its payee', async () => {
  const { steps, page, settled } = await open();
  // Opened again because the clearing of an equal payee applies only to the channel kind "own";
  // `open` began with "O". It happens in an effect, hence the `settled` before the check.
  page.steps.open({ ...NEFT, payees: 'own' });
  await answered();
  vi.spyOn(TestBed.inject(Pick), 'ownAccount').mockResolvedValue(account('22', 500));
  await steps.ToDropdown();
  vi.spyOn(TestBed.inject(Pick), 'account').mockResolvedValue(account('22', 500));
  await steps.fromAccountDetail();
  await settled();
  expect([steps.account()?.ACCOUNT_NUMBER, steps.payee()]).toEqual(['22', undefined]);
});

// The debit account is 11, the first in the list. At another bank the same number is a different
// account, so the second row must stay payable; in the first row `BENE_ACCOUNT_NUMBER` wins over
// `ACCOUNT_NUMBER`.
it.each([
  ['has a second account number', { BENE_ACCOUNT_NUMBER: '77', ACCOUNT_NUMBER: '22' }],
  ["has the debit account's number", { BENE_ACCOUNT_NUMBER: '11' }],
])('pays a payee at another bank whose row %s', async (_, row) => {
  const { steps, alerts } = await open();
  await answered();
  vi.spyOn(TestBed.inject(Pick), 'payee').mockResolvedValue(row as BeneficiaryRecord);
  await steps.ToDropdown();
  expect([steps.payment().Bene_Account, alerts]).toEqual([row.BENE_ACCOUNT_NUMBER, []]);
});
