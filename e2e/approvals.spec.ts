/*
 * Plays a transfer through two hands: one phone enters it, a second phone approves or rejects it,
 * and the bank probe then tells which requests came in and what happened to the money. Both tests
 * run enter on the maker's phone, then process on the checker's. The phones share one bank, so the
 * entry has to be saved before the checker opens his list. Each fault is set shortly before the
 * step whose request it should hit.
 */
import type { Page } from '@playwright/test';
import { logIn, readMessage, TRANSACTION_PIN, typeOtp, typePin } from './support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';

const PIN = '/api/quandimore/Pending_Auth_OTP';
const AUTHORIZE = '/api/quandimore/Authorize';
const CURRENT = '003022001061';

/** The maker sends money to another bank, and comes back for the next transfer. */
async function enter(page: Page, amount: string) {
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await page.locator('page-sub-menu').getByRole('button', { name: 'NEFT', exact: true }).click();
  // Waits until the payee is there, since the picker below takes whatever row comes first.
  await expect(page.locator('page-TestBankTransfer')).toContainText('Sahyadri Foods');
  await page.getByRole('button', { name: 'Transfer to' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  await page.getByLabel('Enter Amount').fill(amount);
  await page.getByLabel('Enter Remark').fill('Packaging');
  await page.getByRole('button', { name: 'Proceed' }).click();
  await page.getByRole('button', { name: 'Pay Now' }).click();
  await typePin(page, TRANSACTION_PIN);
  await readMessage(page, 'Your transfer is saved and waits for approval.');
}

const details = (page: Page) => page.locator('page-approval-detail-model');

/** The checker opens the first request that waits for him. */
async function process(page: Page) {
  await page.locator('page-approval').getByRole('button', { name: 'Process' }).first().click();
  await expect(details(page)).toContainText('Packaging');
}

/** Up to the OTP. */
async function decide(page: Page, decision: 'Approve' | 'Reject') {
  await details(page).getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await details(page).getByRole('button', { name: decision }).click();
}

test('a transfer that the checker approves is made once', async ({ phone }) => {
  const maker = await phone('maker');
  await logIn(maker.page);
  await enter(maker.page, '2500');

  const { page, bank } = await phone('checker');
  await logIn(page);
  // Both figures are read after the maker's entry, so the differences checked at the end come from
  // the approval alone.
  const [before, total] = [await bank.balances(), await bank.total()];
  await page.getByRole('button', { name: 'Approval' }).click();
  await expect(page.locator('page-approval')).toContainText('Rs. 2,500.00');
  await expectAccessible(page);
  await screenshot(page, 'list');

  await process(page);
  // The first try goes without a TPIN and ends at the prompt. It sends no request, or the count at
  // the end would be two.
  await details(page).getByRole('button', { name: 'Approve' }).click();
  await readMessage(page, 'Please enter TPIN');
  await expectAccessible(page);
  await screenshot(page, 'details');
  await details(page).getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await details(page).getByRole('button', { name: 'Approve' }).dblclick();
  // Set between Approve and the OTP, because Authorize is asked when the OTP is verified. The
  // outcome is then uncertain, and the digits already typed are verified once more.
  await bank.fault(AUTHORIZE, 'lostBefore');
  await typeOtp(page, bank);
  await readMessage(page, 'Your payment may have been made.');
  await page.getByRole('button', { name: 'Verify OTP' }).click();

  const result = page.locator('page-approveSucess');
  await expect(result).toContainText('The request has been approved.');
  await expect(result.getByRole('heading', { name: /2,500/ })).toBeFocused();
  await expectAccessible(page);
  await screenshot(page, 'result');
  await result.getByRole('button', { name: 'Close' }).click();
  await readMessage(page, 'No pending records found.');
  await expect(page.getByRole('button', { name: 'Process' })).toHaveCount(0);

  expect(await bank.received(PIN)).toHaveLength(1);
  // Balances count hundredths of a rupee: 2502_50 is Rs. 2,502.50, the 2,500.00 sent and 2.50 on
  // top. The total stays equal because what leaves this account arrives elsewhere in the same
  // bank's books.
  expect((await bank.balances())[CURRENT]).toBe(before[CURRENT]! - 2502_50);
  expect(await bank.total()).toBe(total);
});

test('a transfer is rejected with a reason, and the money stays', async ({ phone }) => {
  const maker = await phone('maker');
  await logIn(maker.page);
  await enter(maker.page, '900');
  const { page, bank } = await phone('checker');
  await logIn(page);
  const before = await bank.balances();
  await page.getByRole('button', { name: 'Approval' }).click();
  await process(page);

  const reason = page.locator('page-reason-model');
  await decide(page, 'Reject');
  await expect(reason).toBeVisible();
  await page.goBack(); // thinks better of it
  await expect(details(page)).toHaveCount(0);
  // One step back has closed the reason and the details together, without fetching the list again.
  expect(await bank.received('/api/quandimore/Get_PendingApproval')).toHaveLength(1);

  await process(page);
  await decide(page, 'Reject');
  await reason.getByRole('button', { name: 'Submit' }).click();
  await expect(page.locator('ion-alert')).toContainText('please enter valid Reason');
  await page.getByRole('button', { name: 'Dismiss' }).click();
  // The TPIN that decide typed is still in its field, so pressing Reject is enough here.
  await details(page).getByRole('button', { name: 'Reject' }).click();
  await reason.getByRole('textbox').fill('Paid twice');
  await expectAccessible(page);
  await screenshot(page, 'reason');
  await bank.fault(PIN, 'lostBefore');
  await reason.getByRole('button', { name: 'Submit' }).click();
  await readMessage(page, 'Service unavailable');

  await details(page).getByRole('button', { name: 'Approve' }).click();
  // The listener has to stand before the click, since Playwright dismisses a dialog that nobody
  // listens for.
  page.once('dialog', (dialog) => dialog.accept());
  await details(page).locator('otp-control').getByRole('button', { name: 'Cancel' }).click();
  // Leaving the OTP empties the TPIN, which is why decide has to fill it again.
  await expect(details(page).getByLabel('Enter TPIN')).toHaveValue('');
  await decide(page, 'Reject');
  await reason.getByRole('textbox').fill('Paid already');
  await reason.getByRole('button', { name: 'Submit' }).click();
  await typeOtp(page, bank);
  await expect(page.locator('page-approveSucess')).toContainText('The request has been rejected.');
  await atRest(page);
  await page.goBack();
  await readMessage(page, 'No pending records found.');
  // The probe also lists the rejection that was lost on its way, so there are three entries. The
  // approval between the two rejections must not carry the reason typed before it.
  const decisions = (await bank.received(PIN)).map(({ body }) => [body.Accept_Reject, body.rejectReason]);
  expect(decisions).toEqual([['R', 'Paid twice'], ['Y', ''], ['R', 'Paid already']]); // prettier-ignore
  expect(await maker.bank.lastSms()).toContain('Reason: Paid already');
  expect(await bank.balances()).toEqual(before);
});
