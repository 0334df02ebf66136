import type { Page } from '@playwright/test';
import { LOGIN_PIN, readMessage, TRANSACTION_PIN, typeOtp, typePin } from '../support/steps.ts';
import { atRest, expect, expectAccessible, fetchNoMore, screenshot, test } from '../support/test.ts';

// No control leads to these pages, so the workshop opens them.

const SAVINGS = '003011001011';
const PIN = '/api/quandimore/GetTranOTPRequest';

async function fill(page: Page, values: Record<string, string>) {
  for (const [label, value] of Object.entries(values)) await page.getByLabel(label).last().fill(value);
  await page.getByRole('button', { name: 'Submit' }).click();
}

for (const [name, title, account, charge] of [
  ['NeftPage', 'NEFT Fund Transfer', 'Clearing', 2_50],
  ['RtgsPage', 'RTGS Fund Transfer', 'Clearing', 25_00],
  ['OwnPage', 'Fund Transfer to Own Account', '003021001011', 0],
  ['OtherPage', 'Fund Transfer to Other Account', '003011001021', 0],
] as const) {
  test(`${name} sends money once and gives a receipt`, async ({ phone }) => {
    const { page, bank } = await phone('asha', { workshop: 'open', page: name });
    await typePin(page, LOGIN_PIN);
    await expect(page.getByText('Remaining number of Transaction')).toBeVisible();
    await page.getByRole('button', { name: 'To Account' }).click();
    await page.locator('page-DropdownSearchModel .rows button').first().click();
    await fill(page, { 'Enter Amount': '750.5', 'Enter Remark': 'March rent', 'Enter TPIN': TRANSACTION_PIN });
    await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).dblclick();
    await expect(page.getByRole('button', { name: 'Verify OTP' })).toBeVisible();
    const [before, total] = [await bank.balances(), await bank.total()];
    await fetchNoMore(page);
    await typeOtp(page, bank);

    const receipt = page.locator('page-TRANVIEWDETAIL');
    await expect(receipt).toContainText(title);
    await expect(receipt).toContainText('₹750.50');
    await screenshot(page, 'receipt');
    await page.goBack();
    await expect(page.getByLabel('Enter Amount')).toHaveValue('');
    const after = await bank.balances();
    expect(after[SAVINGS]).toBe(before[SAVINGS]! - 750_50 - charge);
    expect(after[account]).toBe(before[account]! + 750_50);
    expect(await bank.total()).toBe(total);
    expect(await bank.received(PIN)).toHaveLength(1);
  });
}

test('back, pressed again and again while the bank is asked, leaves the receipt in place', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'NeftPage' });
  await typePin(page, LOGIN_PIN);
  await page.getByRole('button', { name: 'To Account' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  await fill(page, { 'Enter Amount': '100', 'Enter Remark': 'Rent', 'Enter TPIN': TRANSACTION_PIN });
  await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'Verify OTP' }).waitFor();
  await bank.fault('/api/quandimore/Authorize', 'late', { ms: 700 });
  await typeOtp(page, bank);
  await page.evaluate(async () => {
    while (!document.querySelector('page-TRANVIEWDETAIL') && document.querySelector('page-Neft')) {
      document.dispatchEvent(new Event('backbutton'));
      await new Promise((resolve) => setTimeout(resolve));
    }
  });
  await atRest(page);
  await expect(page.locator('page-TRANVIEWDETAIL')).toBeVisible();
});

test('the menu leads to the forms, which say what is missing', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'FundTransferPage' });
  await typePin(page, LOGIN_PIN);
  await expectAccessible(page);
  await page.getByRole('button', { name: 'NEFT' }).click();
  await fill(page, {});
  await readMessage(page, 'Select To Account Number.');
  await page.getByRole('button', { name: 'To Account' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  await fill(page, { 'Enter Amount': '184250.76' });
  await readMessage(page, 'Insufficient Balance for Transfer.');
  await fill(page, { 'Enter Amount': '100', 'Enter Remark': 'Rent', 'Enter TPIN': '44556' });
  await readMessage(page, 'Enter Your 6 digit TPIN .');
  await expectAccessible(page);
  await screenshot(page, 'form');
  await fill(page, { 'Enter TPIN': '000000' });
  await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
  await readMessage(page, 'Wrong transaction PIN.');
  await expect(page.getByLabel('Enter Remark')).toHaveValue('Rent');

  await page.getByText('Existing').click();
  await expect(page.getByLabel('Enter Remark')).toHaveValue('');
  expect(await bank.received(PIN)).toHaveLength(1);
});
