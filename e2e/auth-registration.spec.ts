import type { Page } from '@playwright/test';
import type { BankProbe } from './support/bank.ts';
import { chooseDay } from './support/dates.ts';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

const nikhil = { mobile: '9800000102', account: '003011001021', born: '21 July 1992' };

/** Types the OTP of the bank's latest text into the step shown. */
async function typeOtp(page: Page, bank: BankProbe): Promise<void> {
  await page.getByRole('textbox', { name: 'Digit 1 of 6' }).click();
  await page.keyboard.type(await bank.lastOtp());
  await page.getByRole('button', { name: 'Verify OTP' }).click();
}

async function choosePin(page: Page, pin: string): Promise<void> {
  for (const row of ['PIN', 'Confirm PIN']) {
    await page.getByRole('group', { name: row, exact: true }).getByLabel('Digit 1 of 6').click();
    await page.keyboard.type(pin);
  }
  await page.getByRole('button', { name: 'Set PIN' }).click();
}

async function confirmAccount(page: Page, { account, born }: typeof nikhil): Promise<void> {
  await page.getByLabel('Account number').fill(account);
  await page.getByRole('button', { name: 'Select DOB' }).click();
  await chooseDay(page, born);
  await page.getByRole('button', { name: 'Continue' }).click();
}

test('a new phone registers, sets its PIN and logs in', async ({ phone }) => {
  const { page, bank } = await phone('new');
  await page.getByRole('button', { name: 'SKIP' }).click();

  const login = page.getByRole('button', { name: 'Login' });
  await page.getByLabel('Mobile Number').fill(nikhil.mobile);
  await expect(login).toBeDisabled();
  await page.getByRole('checkbox').click();
  await expectAccessible(page);
  await login.dblclick();

  await typeOtp(page, bank);
  await choosePin(page, '246810');
  await confirmAccount(page, nikhil);
  await typeOtp(page, bank);
  await page.getByRole('dialog', { name: 'Registration completed!' }).getByRole('button', { name: 'Continue' }).click();

  await expect(page.getByText('Nikhil Joshi')).toBeVisible();
  for (const digit of '246810') await page.getByRole('button', { name: digit, exact: true }).click();
  await expect(page.locator('page-bank-account-details')).toBeVisible();
  await screenshot(page, 'registered');
});
