import type { Page } from '@playwright/test';
import { logIn, readMessage, TRANSACTION_PIN, typeOtp } from './support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

async function openCards(page: Page): Promise<void> {
  await logIn(page);
  await tap(page, 'Cards');
}

async function goBack(page: Page): Promise<void> {
  await atRest(page);
  await tap(page, 'Back');
  await atRest(page);
}

test('a debit card reads blocked only when the bank has blocked it', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await openCards(page);
  await tap(page, 'ATM Card');
  const toggle = page.locator('page-atmcard ion-toggle').first();
  const tpin = page.getByLabel('Enter TPIN');

  // Cancel puts the switch back, and the next move asks again.
  page.once('dialog', (question) => question.dismiss());
  await toggle.click();
  await expect(toggle).toBeChecked();
  await expect(tpin).toHaveCount(0);
  page.on('dialog', (question) => question.accept());
  await toggle.click();
  await tpin.fill('123456');
  await tap(page, 'Process');
  await readMessage(page, 'Wrong transaction PIN');
  await expect(toggle).toHaveText('Your Card is Active');
  await expectAccessible(page);

  const process = async () => {
    await tpin.fill(TRANSACTION_PIN);
    await screenshot(page, 'debit-cards');
    await tap(page, 'Process');
    await typeOtp(page, bank);
    await readMessage(page, 'Save Suucessfully.');
    await expect(toggle).toHaveCount(0);
  };
  await process();
  await tap(page, 'Card PIN');
  await expect(page.locator('page-green-pin card-face.grey')).toHaveText(/003011001011.*XXXX XXXX XXXX 4821/);
  await expectAccessible(page);
  await screenshot(page, 'hub');
  await goBack(page);

  await tap(page, 'ATM Card');
  await expect(toggle).toHaveText('Your Card is Temporary Block');
  await toggle.click();
  await process();
  await tap(page, 'ATM Card');
  await expect(toggle).toHaveText('Your Card is Active');
});

test('the status and the limits of a card are changed at the card switch', async ({ phone }) => {
  const { page } = await phone('rich');
  page.on('dialog', (question) => question.accept());
  await openCards(page);
  await tap(page, 'Card PIN');
  const choose = async (option: string) => {
    await tap(page, 'Card Number XXXX 4821');
    await tap(page, option);
  };

  await choose('CHANGE CARD STATUS');
  await expect(page.getByText('Your Card status is Locked Card')).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Lock Card', exact: true })).toBeChecked();
  await page.getByRole('radio', { name: 'Normal Card' }).click();
  await screenshot(page, 'status');
  await tap(page, 'Change');
  await readMessage(page, 'processed successfully');
  await expect(page.getByText('Your Card status is Normal Card')).toBeVisible();
  await goBack(page);
  await expect(page.locator('card-face.grey')).toHaveCount(0);

  await choose('UPDATE LIMIT');
  const cash = page.getByLabel('Cash Withdrawal Amount').first();
  await expect(cash).toHaveValue('10000.00');
  await cash.fill('12.5');
  await cash.press('Enter');
  await expect(cash).toHaveValue('12.50');
  await expectAccessible(page);
  await screenshot(page, 'limits');
  await tap(page, 'Update');
  await readMessage(page, 'Your card Limit request processed successfully');
});
