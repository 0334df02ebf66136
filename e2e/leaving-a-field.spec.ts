/*
 * Playwright tests that leave form fields in different ways and check which ways raise a message.
 * Forms for a cheque book, IMPS, a loan and quick pay are filled, then left by the back key, a
 * button, a picker or a touch elsewhere. Silence is proved either by expectNoMessage, which reads
 * the alerts on a page at rest, or by the list from plainMessages, which gathers texts while the
 * test runs. The PIN is filled last, so that the next touch is the one that leaves it.
 */
import type { Locator, Page } from '@playwright/test';
import { pressBack } from './support/bus.ts';
import { plainMessages } from './support/pictures.ts';
import { button, logIn, readMessage, select, tap, touch, TRANSACTION_PIN } from './support/steps.ts';
import { atRest, expect, test } from './support/test.ts';

async function open(page: Page, ...tiles: string[]): Promise<void> {
  for (const tile of tiles) {
    await atRest(page);
    await button(page, tile).last().click();
  }
}

/**
 * The texts are read once, without retrying, so the wait for rest must come first, or a message
 * still on its way would be missed. Comparing texts instead of a count lets a failure show what
 * was said.
 */
async function expectNoMessage(page: Page): Promise<void> {
  await atRest(page);
  expect(await page.locator('ion-alert').allInnerTexts()).toEqual([]);
}

/** Taps the field of a picker, which must open without a message, and takes its first row. */
async function pickQuietly(form: Locator, name: string): Promise<void> {
  await touch(form.getByRole('button', { name }));
  const row = form.page().locator('ion-modal .rows button').first();
  await row.waitFor();
  await expectNoMessage(form.page());
  await touch(row);
  // Once the row is gone the choice has closed the picker, and the next step cannot hit a modal
  // that is still leaving.
  await row.waitFor({ state: 'detached' });
}

test('cheque book: only going on from the PIN asks, and the question closes with its page', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await open(page, 'Cheques');
  const form = page.locator('page-ChqBookReq');
  // Starts from the Cheques page, where the two rounds before the last must end. Filling the TPIN
  // also focuses it, so the caller decides how that field is left.
  const fillIn = async () => {
    await open(page, 'Cheque Book');
    await select(form, 'No. of Chequebook', '1');
    await select(form, 'Cheque Book Per Leaves', '20');
    await form.getByLabel('TPIN').fill(TRANSACTION_PIN);
  };

  await fillIn();
  await form.locator('tpin-field label').tap({ position: { x: 20, y: 8 } });
  await expectNoMessage(page);
  await expect(form.getByLabel('TPIN')).toBeFocused();
  await pressBack(page);
  await form.waitFor({ state: 'detached' });
  await expectNoMessage(page);

  await fillIn();
  // The select opens an alert of its own. Matching its title tells it from the payment question,
  // and a second alert would fail the strict locator.
  await touch(form.locator('ion-select').first());
  await expect(page.locator('ion-alert')).toHaveText(/No. of Chequebook/);
  await pressBack(page);
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await form.getByLabel('TPIN').fill('111111');
  await touch(button(form, 'Clear'));
  await expectNoMessage(page);
  await form.getByLabel('TPIN').fill(TRANSACTION_PIN);
  await touch(button(form, 'Back'));
  await form.waitFor({ state: 'detached' });
  await expectNoMessage(page);

  await fillIn();
  await touch(form.getByRole('heading'));
  await expect(page.locator('ion-alert')).toContainText('Do You Want To Procced ?');
  // The question is still unanswered when the network goes. The form closes, and its question must
  // not outlive it.
  await page.context().setOffline(true);
  await form.waitFor({ state: 'detached' });
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(await bank.received('/api/quandimore/Get_ChequbookOTP')).toEqual([]);
});

test('IMPS to Mobile: the picker orders no payment, and none opens over the OTP step', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const questions = plainMessages(page);
  await logIn(page);
  await open(page, 'Fund Transfer', 'IMPS Services', 'IMPS to Mobile');
  const form = page.locator('page-ImpsP2p');
  await form.getByText('9100101').waitFor();
  // Insertion order matters: TPIN comes last, so the picker below is opened straight from the PIN
  // field.
  const entries = {
    'Mobile Number': '9800000103',
    'Enter MMID': '9100103',
    'Enter Amount': '500',
    'Enter Remark': 'Tea',
    TPIN: TRANSACTION_PIN,
  };
  for (const [label, text] of Object.entries(entries)) await form.getByLabel(label).fill(text);
  await pickQuietly(form, 'From Account');
  expect(questions).toEqual([]);

  await touch(button(form, 'Submit'));
  const otpStep = page.getByRole('dialog', { name: 'One Time Password' });
  await otpStep.waitFor();
  // A key press needs no uncovered target, unlike a tap, so it reaches the account field beneath
  // the OTP step and shows whether a picker would open there.
  await form.locator('account-field button').press('Enter');
  await atRest(page);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  expect(await bank.received('/api/quandimore/GetTranOTPRequest')).toHaveLength(1);

  await tap(form, 'Cancel');
  await form.getByLabel('TPIN').fill('111111');
  await touch(button(form, 'Back'));
  await form.waitFor({ state: 'detached' });
  // Exactly two questions for the whole test: one from Submit, one from Cancel. Leaving the
  // refilled PIN by Back has added none.
  expect(questions).toEqual(['Do You Want To Procced ?', 'Do You Want To Cancel?']);
});

test('IMPS to Mobile: going on into the amount orders the payment, which then takes no typing', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  plainMessages(page);
  await logIn(page);
  await open(page, 'Fund Transfer', 'IMPS Services', 'IMPS to Mobile');
  const form = page.locator('page-ImpsP2p');
  await expect(form.getByLabel('Mobile Number')).toBeFocused();
  const entries = { 'Mobile Number': '9800000103', 'Enter MMID': '9100103', Amount: '3000', Remark: 'Tea' };
  for (const [label, text] of Object.entries({ ...entries, TPIN: '111111' })) await form.getByLabel(label).fill(text);
  // The delay keeps the request under way long enough to press a key while the form is loading.
  await bank.fault('/api/quandimore/GetTranOTPRequest', 'late', { ms: 1500 });
  const amount = form.getByLabel('Amount');
  await touch(amount);
  await form.getByRole('status', { name: 'Loading' }).waitFor();
  // Focus went to the amount with the touch. If the field still took typing, 3000 would become 300
  // here.
  await page.keyboard.press('Backspace');
  await expect(amount).toHaveValue('3000');

  await readMessage(page, 'Wrong transaction PIN');
  await amount.fill('300');
  await expect(amount).toHaveValue('300');
});

test('loan and quick pay: a picker opens without a message; sums run, and Submit checks', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  await open(page, 'Loan Application');
  const loan = page.locator('page-loanApplication');
  await loan.getByLabel('Gross Salary').fill('100');
  // With a gross salary of 100, deducting 40 gives 60.00, while deducting 200 leaves the net
  // empty. The picker stays silent in both rounds; the complaint about the 200 comes only with
  // Submit.
  for (const [deduction, net] of [
    ['40', '60.00'],
    ['200', ''],
  ] as const) {
    await loan.getByLabel('Deduct Salary').fill(deduction);
    await pickQuietly(loan, 'Loan Type');
    await expect(loan.getByLabel('Net Salary')).toHaveValue(net);
  }
  await touch(button(loan, 'Submit'));
  await readMessage(page, 'Gross Salary should be greater than deduct salary');
  await pressBack(page);

  await open(page, 'Fund Transfer', 'IMPS Services', 'Quick IMPS');
  await page.getByRole('button', { name: 'Quick Pay' }).click();
  const pay = page.locator('page-QuickPay');
  // Both values are too short to be valid, yet opening the picker from either field must not
  // complain.
  for (const [label, text] of Object.entries({ Mobile: '98', 'IFSC CODE': 'B' })) {
    await pay.getByLabel(label).fill(text);
    await pickQuietly(pay, 'From Account');
  }
  await touch(button(pay, 'Submit'));
  await readMessage(page, 'Enter 10 Digit Mobile Number.');
  await pay.getByLabel('IFSC CODE').fill('BH');
  await touch(button(pay, 'Back'));
  await pay.waitFor({ state: 'detached' });
  await expectNoMessage(page);
});
