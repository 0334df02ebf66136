/*
 * Opens the page for a group of accounts with its data passed in as JSON, types the login PIN and
 * visits the details and statements behind it. openEntry starts from the group page, so a test
 * goes back there before it opens another entry. Scripted refusals and a lost answer check that
 * old cards or lines do not stay on the screen when the bank fails.
 */
import type { Page } from '@playwright/test';
import { download } from '../support/documents.ts';
import { pickDay } from '../support/dates.ts';
import { expect, expectAccessible, screenshot, test } from '../support/test.ts';
import { LOGIN_PIN, readMessage, typePin } from '../support/steps.ts';

// No control leads to these pages, so the workshop opens them.

const CLOSED = '/api/quandimore/Close_Account_Request';
/**
 * The balance is in rupees, not paise: 250000 is expected on the page as ₹250,000.00.
 */
const deposit = { ACCOUNT_NUMBER: '003111001011', ACCOUNT_NAME: 'Asha Kulkarni', ACC_BAL: 250000 };

const group = (page: Page) => page.locator('page-operativeacc');
const details = (page: Page) => page.locator('page-account-details');
const tab = (page: Page, name: string) => group(page).locator('ion-segment-button', { hasText: name });

/**
 * The entry is looked up on the whole page and not within the group page, unlike the Banking
 * button that opens the choice.
 */
async function openEntry(page: Page, name: string) {
  await group(page).getByRole('button', { name: 'Banking' }).click();
  await page.getByRole('button', { name }).click();
}

test('a deposit opened by mobile has an advice, a closed one is listed apart', async ({ phone }) => {
  const params = JSON.stringify({ data: [deposit], pageName: 'Deposite A/c' });
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'OperativeAccPage', with: params });
  await typePin(page, LOGIN_PIN);
  await expect(group(page)).toContainText('₹250,000.00');
  await expectAccessible(page);

  await openEntry(page, 'Account Details');
  const file = await download(page, details(page).getByRole('button', { name: 'Generate Deposit Receipt' }));
  expect(file.name).toBe('Transaction_receipt.pdf');
  // A PDF begins with these five characters, so a file of another kind under the same name would
  // fail.
  expect(file.bytes.subarray(0, 5).toString()).toBe('%PDF-');
  await expectAccessible(page);
  await page.goBack();

  // The refusal has to be in place before the tab is tapped. It serves for one request, and the
  // second visit to the tab gets the real list.
  await bank.reply(CLOSED, { code: 0, msg: 'Day end is going on.' });
  await tab(page, 'Close A/C').click();
  await readMessage(page, 'Day end is going on.');
  // The open deposit must disappear even though no list came, or it would seem to be a closed one.
  await expect(group(page).locator('balances-card')).toHaveCount(0);

  // Leaving the tab and returning makes the page ask again. The two requests counted below show
  // that a refusal is not kept as the answer.
  await tab(page, 'Active A/C').click();
  await tab(page, 'Close A/C').click();
  await expect(group(page)).toContainText('003111001012');
  expect(await bank.received(CLOSED)).toHaveLength(2);
  await openEntry(page, 'Account Details');
  await expect(details(page)).toContainText('Closed');
  await expect(details(page)).toContainText('₹50,000.00');
  await expect(details(page).getByRole('button', { name: 'Generate Deposit Receipt' })).toHaveCount(0);
  await screenshot(page, 'closed-deposit');
});

test('an account of a group has its recent transactions, and a statement on the screen and as a PDF', async ({
  phone,
}) => {
  const savings = { ACCOUNT_NUMBER: '003011001011', ACCOUNT_NAME: 'Asha Kulkarni' };
  const params = JSON.stringify({ data: [savings], pageName: 'Transaction A/c' });
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'OperativeAccPage', with: params });
  await typePin(page, LOGIN_PIN);
  await openEntry(page, 'Mini Statement');
  const recent = page.locator('page-ministatement');
  await expect(recent.locator('li')).toHaveCount(10);
  await expect(recent.locator('li').first()).toContainText('Balance:₹184,250.75 CR');
  await page.goBack();
  // The group page is in front again once this one has gone, and openEntry needs it there.
  await expect(recent).toHaveCount(0);

  await openEntry(page, 'Account Statement');
  const statement = page.locator('page-account-statement');
  const lines = statement.locator('li');
  const show = statement.getByRole('button', { name: 'Show' });
  // Show is tried with no date and then with the first alone, and the message has to name the date
  // that is missing.
  await show.click();
  await readMessage(page, 'Select From Date');
  const calendar = page.getByRole('dialog', { name: 'Date' });
  await statement.getByRole('button', { name: 'From Date' }).click();
  await calendar.getByRole('button', { name: 'Previous month' }).click();
  const today = new Date();
  // Without a day the date falls on the 1st, so 31 March gives February and does not spill over
  // into March. In January the month is -1, which gives December of the year before.
  const lastMonth = new Date(today.getFullYear(), today.getMonth() - 1).toLocaleDateString('en-US', { month: 'long' });
  // The calendar must have turned before a day is tapped, otherwise the 1st of the current month
  // could be taken.
  await expect(calendar.getByRole('button', { name: 'Show year picker' })).toContainText(lastMonth);
  // The spaces keep out days such as 10, 21 and 31.
  await calendar.getByRole('button', { name: / 1 / }).click();
  await calendar.getByRole('button', { name: 'Ok' }).click();
  await show.click();
  await readMessage(page, 'Select To Date');
  await pickDay(statement, 'Upto Date');

  await show.click();
  await expect(lines.filter({ hasText: 'SALARY' }).first()).toBeVisible();
  await expectAccessible(page);
  await screenshot(page, 'older statement');
  const { name } = await download(page, statement.getByRole('button', { name: 'Generate PDF' }));
  // Both dates stand in the name, as in Account_Statement01-May-2024-15-Jun-2024.pdf, and the
  // first is the 1st picked above.
  expect(name).toMatch(/^Account_Statement01-\w{3}-\d{4}-\d\d-\w{3}-\d{4}\.pdf$/);

  // What was on the screen goes when the bank cannot say what the statement holds.
  await bank.fault('/api/quandimore/Ac_Statement ', 'lostBefore');
  await show.click();
  await readMessage(page, 'Service unavailable, Please try after sometime.');
  await expect(lines).toHaveCount(0);
  await expect(statement.getByRole('button', { name: 'Generate PDF' })).toHaveCount(0);
});
