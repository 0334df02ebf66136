import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';
import { LOGIN_PIN, readMessage, typePin } from './support/steps.ts';

// No control leads to these pages, so the workshop opens them.

const CLOSED = '/api/quandimore/Close_Account_Request';
const deposit = { ACCOUNT_NUMBER: '003111001011', ACCOUNT_NAME: 'Asha Kulkarni', ACC_BAL: 250000 };

const group = (page: Page) => page.locator('page-operativeacc');
const details = (page: Page) => page.locator('page-account-details');
const tab = (page: Page, name: string) => group(page).locator('ion-segment-button', { hasText: name });

async function openDetails(page: Page) {
  await group(page).getByRole('button', { name: 'Banking' }).click();
  await page.getByRole('button', { name: 'Account Details' }).click();
}

test('a deposit opened by mobile has an advice, a closed one is listed apart', async ({ phone }) => {
  const params = JSON.stringify({ data: [deposit], pageName: 'Deposite A/c' });
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'OperativeAccPage', with: params });
  await typePin(page, LOGIN_PIN);
  await expect(group(page)).toContainText('₹250,000.00');
  await expectAccessible(page);

  await openDetails(page);
  const download = page.waitForEvent('download');
  await details(page).getByRole('button', { name: 'Generate Deposit Receipt' }).click();
  const file = await download;
  expect(file.suggestedFilename()).toBe('Transaction_receipt.pdf');
  expect((await readFile(await file.path())).subarray(0, 5).toString()).toBe('%PDF-');
  await expectAccessible(page);
  await page.goBack();

  await bank.reply(CLOSED, { code: 0, msg: 'Day end is going on.' });
  await tab(page, 'Close A/C').click();
  await readMessage(page, 'Day end is going on.');
  await expect(group(page).locator('balances-card')).toHaveCount(0);

  await tab(page, 'Active A/C').click();
  await tab(page, 'Close A/C').click();
  await expect(group(page)).toContainText('003111001012');
  expect(await bank.received(CLOSED)).toHaveLength(2);
  await openDetails(page);
  await expect(details(page)).toContainText('Closed');
  await expect(details(page)).toContainText('₹50,000.00');
  await expect(details(page).getByRole('button', { name: 'Generate Deposit Receipt' })).toHaveCount(0);
  await screenshot(page, 'closed-deposit');
});
