/*
 * Tests the settings that a customer changes: transaction PIN, login PIN, unlocking and language.
 * The three PIN settings share confirmWithOtp, which asks for an OTP and types it, before a new
 * PIN is entered or the unlocking is reported. Lasting effects are then proved from outside the
 * setting, by a reload, a new login or the request that the bank received.
 */
import type { Page } from '@playwright/test';
import type { BankProbe } from './support/bank.ts';
import { answerPinPad, LOGIN_PIN, logIn, readMessage, typeOtp, typePin } from './support/steps.ts';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

async function openSetting(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name }).click();
}

async function confirmWithOtp(page: Page, bank: BankProbe): Promise<void> {
  // The double click makes a hurried second press part of each confirmation.
  await page.getByRole('button', { name: 'Generate OTP' }).dblclick();
  await typeOtp(page, bank);
}

test('who has no transaction PIN is asked for one until it is set', async ({ phone }) => {
  const { page, bank } = await phone('fresh');
  await typePin(page, LOGIN_PIN);
  const setting = page.locator('page-set-transaction-pin');
  await expect(setting).toContainText('XXXXXX0103');
  await expectAccessible(page);
  await screenshot(page, 'set-transaction-pin');

  await confirmWithOtp(page, bank);
  await answerPinPad(page, { 'Enter TPIN': '001122', 'Enter Confirm TPIN': '001123' });
  await readMessage(page, 'PIN and Confirm PIN are not same');
  // Only the confirmation is typed again, so the first entry must have survived the mismatch.
  await answerPinPad(page, { 'Enter Confirm TPIN': '001122' });
  await readMessage(page, 'Your transaction PIN has been set successfully');
  const [request, ...more] = await bank.received('/auth/local/Set_TPin');
  // Exactly one request, so the mismatched pair was never sent. The PIN travels as text, which
  // keeps its leading zeros.
  expect([request?.body.Tpin, more.length]).toEqual(['001122', 0]);

  await expect(page.locator('page-bank-account-details')).toBeVisible();
  await expect(setting).toBeHidden();
  await page.reload();
  await logIn(page);
  await expect(setting).toBeHidden();
});

test('the login PIN changes only for who knows it', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await openSetting(page, 'Change Login Password');
  // The refused round must leave the setting open, because the second one starts on the same page
  // with a new OTP.
  for (const [current, answer] of [
    ['999999', 'Wrong PIN'],
    [LOGIN_PIN, 'Password changed successfully..'],
  ] as const) {
    await confirmWithOtp(page, bank);
    await answerPinPad(page, {
      'Enter Current MPIN': current,
      'Enter New MPIN': '246810',
      'Enter Confirm MPIN': '246810',
    });
    await readMessage(page, answer);
  }
  // There is no reload before this, so the change itself must have led back to the login, where
  // the new PIN now has to work.
  await logIn(page, '246810');
});

test('a locked transaction PIN is unlocked with an OTP', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await openSetting(page, 'Unlock Transaction PIN');
  await confirmWithOtp(page, bank);
  await readMessage(page, 'Unlock TPIN Successfully');
  const unlocked = await bank.received('/auth/local/userUnlock');
  expect(unlocked.map(({ body }) => body.Flag)).toEqual(['T']);
});

test('the application speaks the language that the customer chooses, also after the next login', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await openSetting(page, 'Change Language');
  await page.getByRole('button', { name: 'Submit' }).click();
  await readMessage(page, 'Select different language');
  await page.getByRole('radio', { name: 'मराठी' }).click();
  await expectAccessible(page);
  // Saving takes two seconds, which leaves time to go back while the answer is still out.
  await bank.fault('/api/quandimore/SaveLanguage', 'late', { ms: 2000 });
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.goBack(); // must not part the application from what the bank has stored
  await readMessage(page, 'Language Change Successfully');
  await page.getByRole('button', { name: 'मेनू' }).click();
  await expect(page.getByRole('button', { name: 'भाषा बदला' })).toBeVisible();
  // After the reload nobody is logged in, and the login page must already speak the chosen
  // language.
  await page.reload();
  await expect(page.getByRole('button', { name: 'पासवर्ड विसरलात' })).toBeVisible();
});
