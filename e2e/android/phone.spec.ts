import type { Locator, Page } from '@playwright/test';
import { chooseDay } from '../support/dates.ts';
import { button, logIn } from '../support/steps.ts';
import { screenshot } from '../support/test.ts';
import { expect, expectClearOfBars, test } from './test.ts';

test('a new phone registers although it cannot read the OTP, and knows it after a restart', async ({
  androidPhone,
}) => {
  const phone = await androidPhone('new');
  const page = await phone.start();
  const typeInto = async (place: Page | Locator, digits: () => string | Promise<string>) => {
    await place.getByRole('textbox', { name: 'Digit 1 of 6' }).click();
    await page.keyboard.type(await digits());
  };
  await button(page, 'SKIP').click();
  expect(phone.called('SplashScreen.hide')).not.toEqual([]);

  await button(page, 'SELECT GOOGLE ACCOUNT').click();
  await expect(page.getByText('asha@example.com')).toBeVisible();
  await page.getByRole('textbox', { name: 'Mobile Number' }).fill('9800000102');
  await page.getByRole('checkbox').click();
  await expectClearOfBars(page);
  await button(page, 'Login').click();

  await typeInto(page, () => phone.bank.lastOtp());
  await expectClearOfBars(page);
  await screenshot(page, 'otp');
  await button(page, 'Verify OTP').click();
  for (const name of ['PIN', 'Confirm PIN'])
    await typeInto(page.getByRole('group', { name, exact: true }), () => '246810');
  await button(page, 'Set PIN').click();
  await page.getByLabel('Account number').fill('003011001021');
  await page.getByRole('button', { name: 'Select DOB' }).click();
  await chooseDay(page, '21 July 1992');
  await button(page, 'Continue').click();
  await typeInto(page, () => phone.bank.lastOtp());
  await button(page, 'Verify OTP').click();
  await button(page.getByRole('dialog', { name: 'Registration completed!' }), 'Continue').click();
  await expect(page.locator('pin-keypad:visible')).toBeVisible();

  await logIn(await phone.start(), '246810');
});

test('a statement opens as PDF, and the back key leaves the page, asks, and ends the application', async ({
  androidPhone,
}) => {
  const phone = await androidPhone('asha');
  const page = await phone.start();
  await page.locator('pin-keypad').waitFor();
  await expectClearOfBars(page);
  await logIn(page);
  await expectClearOfBars(page);

  const statement = page.locator('accountStatementsDetails');
  await button(page.locator('account-card').first(), 'Account Statement').click();
  await expect(statement.locator('li')).toHaveCount(10);
  await statement.getByRole('button', { name: 'Download' }).click();
  await expect.poll(() => phone.opened?.toString('latin1', 0, 8), { timeout: 60_000 }).toBe('%PDF-1.7');
  await expect(page.locator('ion-loading')).toHaveCount(0);

  await phone.back();
  await expect(statement).toHaveCount(0);
  await phone.back();
  await button(page, 'Yes').click();
  await expect.poll(() => phone.called('App.exitApp')).toHaveLength(1);
});

test('a transfer outlasts a network that Android has not validated, but not the loss of it', async ({
  androidPhone,
}) => {
  const phone = await androidPhone('asha');
  const page = await phone.start();
  await logIn(page);
  await button(page, 'Fund Transfer').click();
  await button(page.locator('page-sub-menu'), 'NEFT').click();
  await page.getByRole('button', { name: 'Transfer to' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  await page.getByLabel('Enter Amount').fill('10');
  await phone.networkIs(false, 'cellular');
  await page.getByLabel('Enter Remark').fill('Rent');
  for (const name of ['Proceed', 'Pay Now']) await button(page, name).click();
  await page.locator('pin-keypad:visible').waitFor();
  await expectClearOfBars(page);
  await screenshot(page, 'transaction-pin');

  await phone.networkIs(false, 'none');
  await expect(page.locator('page-internet-connection')).toBeVisible();
});

test('location is switched on, and a payee comes from the address book without a permission', async ({
  androidPhone,
}) => {
  const phone = await androidPhone('asha', {
    locationOn: false,
    network: { connected: false, connectionType: 'wifi' },
  });
  const page = await phone.start();
  await button(page, 'Turn on').click();
  await logIn(page);

  for (const name of ['Fund Transfer', 'Own Bank Beneficiary', 'Add New Beneficiary']) await button(page, name).click();
  const pick = page.getByRole('button', { name: 'Contacts' });
  await pick.click(); // and leaves the address book again
  await expect.poll(() => phone.called('CapacitorContacts.pickContact')).toHaveLength(1);
  phone.contact = '+91 98000 00110';
  await pick.click();
  await expect.poll(async () => (await phone.bank.received('/api/quandimore/GetAcList_FromMob')).length).toBe(1);
  await expect(page.locator('ion-alert')).toHaveCount(0);
});
