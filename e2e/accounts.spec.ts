import type { Page } from '@playwright/test';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';
import { logIn, readMessage } from './support/steps.ts';

const DETAILS = '/api/quandimore/Get_AccountDetails';
const ACCOUNTS = '/api/quandimore/Get_Account';
const deposit = '003111001011';

const list = (page: Page) => page.locator('page-newaccountlistshow');
const details = (page: Page) => page.locator('page-new-account-details');
const card = (page: Page, number: string) => list(page).locator('balances-card', { hasText: number });

/** From the dashboard to the deposits. */
async function openDeposits(page: Page) {
  await page.getByRole('button', { name: 'Deposit A/c' }).click();
  await expect(list(page)).toBeVisible();
}

test('a customer sees what the deposits hold, and the details of one', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await openDeposits(page);
  await expect(list(page).locator('balances-card')).toHaveCount(2);
  await expect(card(page, deposit)).toContainText(`${deposit} (a/c)`);
  await expect(card(page, deposit)).toContainText('₹250,000.00');
  await expectAccessible(page);
  await screenshot(page, 'deposits');

  await card(page, deposit).getByRole('button', { name: 'Details' }).dblclick();
  await expect(details(page)).toContainText('(open from MOBILE)');
  await expect(details(page)).toContainText('₹ 250,000.00 / INR');
  await expectAccessible(page);
  await screenshot(page, 'details');
  const [asked, ...more] = await bank.received(DETAILS);
  expect(asked!.body.Account_No).toBe(deposit);
  expect(more).toEqual([]);

  await page.goBack();
  await expect(details(page)).toHaveCount(0);
  await expect(card(page, deposit)).toBeVisible();
  const lists = await bank.received(ACCOUNTS);
  expect(lists.filter(({ body }) => body.AcKeyword === 'FDAC')).toHaveLength(1);
});

test('only a bank that has answered says that there are no accounts', async ({ phone }) => {
  const { page, bank } = await phone('shop');
  await logIn(page);
  await expect(page.locator('account-card').first()).toBeVisible(); // it has been read

  await page.getByRole('button', { name: 'Loan A/c' }).click();
  await expect(list(page)).toContainText('No Account found.');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await atRest(page);
  await page.goBack();
  await expect(list(page)).toHaveCount(0);

  await bank.reply(ACCOUNTS, { code: 1, msg: 'SUCCESS', cursor1: [] });
  await page.getByRole('button', { name: 'Transaction A/c' }).click();
  await expect(list(page)).toContainText('No Account found.');
  await atRest(page);
  await page.goBack();
  await expect(list(page)).toHaveCount(0);

  await bank.fault(ACCOUNTS, 'lostBefore');
  await page.getByRole('button', { name: 'Transaction A/c' }).click();
  await readMessage(page, 'Service unavailable, Please try after sometime.');
  await expect(list(page)).toBeVisible();
  await expect(list(page)).not.toContainText('No Account found.');
});

test('what the bank does not tell leaves no details behind', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await openDeposits(page);
  const open = () => card(page, deposit).getByRole('button', { name: 'Details' }).click();

  await bank.reply(DETAILS, { code: 0, msg: 'Day end is going on.' });
  await open();
  await readMessage(page, 'Day end is going on.');
  await expect(details(page).locator('.card')).toHaveCount(0);
  await page.goBack();

  // A short answer stands in the head and is listed whole.
  const captions = { Channel: 'BRANCH', Branch: 'Camp', IFSC: 'SLVN1', 'Account Status': 'Dormant' };
  const cursor1 = Object.entries(captions).map(([CAPTION, CAPTION_DATA]) => ({ CAPTION, CAPTION_DATA }));
  await bank.reply(DETAILS, { code: 1, msg: 'SUCCESS', cursor1 });
  await open();
  await expect(details(page).getByRole('term')).toHaveText(Object.keys(captions).map((caption) => `${caption} :`));
  await expect(details(page).locator('.account-status')).toHaveText('Dormant');
});
