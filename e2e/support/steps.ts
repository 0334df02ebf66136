import type { Locator, Page } from '@playwright/test';
import type { BankProbe } from './bank.ts';
import { atRest, expect } from './test.ts';

export const LOGIN_PIN = '112233';
export const TRANSACTION_PIN = '445566';

/** The button with exactly this name. */
export const button = (within: Page | Locator, name: string | RegExp): Locator =>
  within.getByRole('button', { name, exact: true });

export const tap = (within: Page | Locator, name: string | RegExp): Promise<void> => button(within, name).click();

/** Taps these buttons in turn, each once the screen is still, and on the page in front. A part of the name is enough. */
export async function tapInFront(within: Page | Locator, ...names: (string | RegExp)[]): Promise<void> {
  for (const name of names) {
    await atRest('page' in within ? within.page() : within);
    await within.getByRole('button', { name }).last().click();
  }
}

/** What a phone's keyboard does in the focused field: it composes what is typed, then puts its own word in the place. */
export async function compose(page: Page, typed: string, word: string): Promise<void> {
  const keyboard = await page.context().newCDPSession(page);
  const end = typed.length;
  await keyboard.send('Input.imeSetComposition', { text: typed, selectionStart: end, selectionEnd: end });
  await keyboard.send('Input.insertText', { text: word });
}

/** One tap of a finger, late enough not to be the second of a double tap. A mouse's `click()` never is. */
export async function touch(target: Locator): Promise<void> {
  await target.page().waitForTimeout(400);
  await target.tap();
}

/**
 * Two taps of a finger, a fifth of a second apart by their time stamps however busy the machine is. `between` waits for
 * what the first tap brings under the finger.
 */
export async function doubleTap(target: Locator, between?: () => Promise<unknown>): Promise<void> {
  const page = target.page();
  await atRest(page);
  await target.tap({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  const screen = await page.context().newCDPSession(page);
  const touch = (timestamp: number, aside: number) =>
    Promise.all([
      screen.send('Input.dispatchTouchEvent', {
        type: 'touchStart',
        touchPoints: [{ x: x + width / 2 + aside, y: y + height / 2 }],
        timestamp,
      }),
      screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp: timestamp + 0.05 }),
    ]);
  const now = Date.now() / 1000;
  await touch(now - 0.25, 0);
  await between?.();
  await touch(now - 0.05, 4);
  await atRest(page);
}

/** Types a PIN for the keypad in front: its first digit by a tap, the others on the keyboard, which is faster. */
export async function typePin(page: Page, pin: string): Promise<void> {
  const keypad = page.locator('pin-keypad:visible').last();
  await tap(keypad, pin.charAt(0));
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
  await chooseFlow(page, name);
}

/** Taps a line of the workshop's list, and unfolds the single pages first if it is one of them. */
export async function chooseFlow(page: Page, name: string): Promise<void> {
  const list = page.locator('page-flows-bench');
  const line = list.getByText(name, { exact: true });
  await list.locator('summary').waitFor();
  if (!(await line.isVisible())) await list.locator('summary').click();
  await line.click();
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
  await alert.getByRole('button').click(); // "Ok", in the customer's language
  await expect(alert).toBeHidden();
}

/** Chooses an option of the `ion-select` with this label; an empty label takes the only one. */
export async function select(within: Page | Locator, label: string, option: string | RegExp): Promise<void> {
  const field = within.locator('ion-select:visible', { hasText: label });
  await field.click();
  const alert = field.page().getByRole('alertdialog', { name: /./ }); // a screen reader says what is to be chosen
  const named = { name: option, exact: true };
  await alert.getByRole('radio', named).or(alert.getByRole('checkbox', named)).first().click();
  await alert.getByRole('button', { name: 'OK' }).click();
  await alert.waitFor({ state: 'detached' });
}
