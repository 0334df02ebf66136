import type { Locator, Page } from '@playwright/test';
import type { BankProbe } from './bank.ts';
import { expect } from './test.ts';

export const LOGIN_PIN = '112233';
export const TRANSACTION_PIN = '445566';

/** Types a PIN for the keypad in front: its first digit by a tap, the others on the keyboard, which is faster. */
export async function typePin(page: Page, pin: string): Promise<void> {
  const keypad = page.locator('pin-keypad:visible').last();
  await keypad.getByRole('button', { name: pin.charAt(0), exact: true }).click();
  await page.keyboard.type(pin.slice(1));
}

/** From the login to the dashboard. */
export async function logIn(page: Page, pin = LOGIN_PIN): Promise<void> {
  await typePin(page, pin);
  await expect(page.locator('page-bank-account-details')).toBeVisible();
}

/** From the login of a phone with `workshop: true` into a flow of the workshop's list. */
export async function openFlow(page: Page, name: string): Promise<void> {
  await typePin(page, LOGIN_PIN);
  await page.locator('page-flows-bench').getByRole('button', { name, exact: true }).click();
}

/** A new or changed PIN on the PIN pad: the prompts in their order, each with what is typed. */
export async function answerPinPad(page: Page, answers: Record<string, string>): Promise<void> {
  for (const [prompt, pin] of Object.entries(answers)) {
    await expect(page.getByRole('dialog', { name: prompt })).toBeVisible();
    await typePin(page, pin);
    await page.getByRole('button', { name: 'Accept' }).click();
  }
}

/** Types the OTP of the latest text into the OTP sheet. */
export async function typeOtp(page: Page, bank: BankProbe): Promise<void> {
  await page.getByRole('dialog', { name: 'One Time Password' }).getByRole('textbox').first().focus();
  await page.keyboard.type(await bank.lastOtp());
  await page.getByRole('button', { name: 'Verify OTP' }).click();
}

/** Reads the standard message and closes it. */
export async function readMessage(page: Page, text: string | RegExp): Promise<void> {
  const alert = page.locator('ion-alert');
  await expect(alert).toContainText(text);
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toBeHidden();
}

/** Chooses an option of the `ion-select` with this label. */
export async function select(form: Locator, label: string, option: string | RegExp): Promise<void> {
  await form.locator('ion-select', { hasText: label }).click();
  const alert = form.page().locator('ion-alert');
  await alert.getByRole('radio', { name: option, exact: true }).first().click();
  await alert.getByRole('button', { name: 'OK' }).click();
  await alert.waitFor({ state: 'detached' });
}
