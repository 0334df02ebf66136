/*
 * Drives the login screen of phones that are already registered: typing the PIN, ending a login
 * elsewhere, unlocking after wrong PINs and replacing a forgotten one. Unlocking and replacing
 * both go through askForOtp and then typeOtp, which needs the text that the first has caused. Most
 * tests finish with a real login, because a message alone would not prove that the PIN works.
 */
import type { Page } from '@playwright/test';
import { chooseDay } from './support/dates.ts';
import { answerPinPad, LOGIN_PIN, logIn, readMessage, typeOtp, typePin } from './support/steps.ts';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

const asha = { account: '003011001011', mobile: '9800000101', born: '14 March 1988' };
const lata = { account: '003011001111', mobile: '9800000111', born: '11 February 1969' };

async function askForOtp(page: Page, { account, mobile, born }: typeof asha): Promise<void> {
  await page.getByLabel('Account Number').fill(account);
  await page.getByLabel('Mobile Number').fill(mobile);
  await page.getByRole('button', { name: 'Date Of Birth' }).click();
  await chooseDay(page, born);
  // Clicked twice on purpose, as an impatient customer would.
  await page.getByRole('button', { name: 'Generate OTP' }).dblclick();
}

test('two thumbs type the PIN, and the dashboard opens', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await expect(page.getByRole('heading', { name: 'Hi, Asha Kulkarni' })).toBeVisible();
  await expectAccessible(page);

  // Each key is touched before the finger has left the one before it.
  const touches = await page.context().newCDPSession(page);
  const touchPoints: { x: number; y: number; id: number }[] = [];
  for (const [id, digit] of [...LOGIN_PIN].entries()) {
    const { x, y } = (await page.getByRole('button', { name: digit, exact: true }).boundingBox())!;
    // The list grows with each digit, because a touchStart names all fingers that are down: the
    // third event carries ids 0, 1 and 2. The 20 pixels move the touch from the key's corner into
    // the key.
    touchPoints.push({ x: x + 20, y: y + 20, id });
    await touches.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  }
  // An empty list lifts all the fingers at once.
  await touches.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await expect(page.locator('page-bank-account-details')).toBeVisible();
  // Exactly one login request may go out, holding the digits in the order touched.
  const [login, ...more] = await bank.received('/auth/local/GetLSALT');
  expect([login?.body.login_pass, more.length]).toEqual([LOGIN_PIN, 0]);
});

test('a login on another device is ended only when the customer says so', async ({ phone }) => {
  const { page, bank } = await phone('busy');
  page.once('dialog', (question) => void question.dismiss());
  await typePin(page, LOGIN_PIN);
  // Refusing leaves the six digits standing and logs nobody out. They have to be cleared before
  // the PIN can be typed again.
  await expect(page.getByRole('img', { name: '6 of 6 digits entered' })).toBeVisible();
  expect(await bank.received('/auth/local/UserLogout')).toHaveLength(0);

  await page.getByRole('button', { name: 'Clear' }).click();
  page.once('dialog', (question) => void question.accept());
  await typePin(page, LOGIN_PIN);
  await readMessage(page, 'logged out on the other device');
  await logIn(page);
});

test('after three wrong PINs the login is locked until the customer has shown who he is', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  for (const answer of ['Tries left: 2', 'Tries left: 1', 'is locked now']) {
    await typePin(page, '999999');
    await readMessage(page, answer);
  }
  // Even the right PIN is refused now, so the lock does not depend on what is typed.
  await typePin(page, LOGIN_PIN);
  await readMessage(page, 'Your login is locked');

  await page.getByRole('button', { name: 'Unlock User' }).click();
  await askForOtp(page, asha);
  await typeOtp(page, bank);
  await readMessage(page, 'User unlock successfully');
  await page.goBack();
  await logIn(page);
});

test('a forgotten PIN is replaced by its owner, and by nobody else', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await page.getByRole('button', { name: 'Forgot Password' }).click();
  await page.getByRole('button', { name: 'Generate OTP' }).click();
  await readMessage(page, 'Enter Account Number');
  await expectAccessible(page);
  await screenshot(page, 'forgotten-pin');

  await askForOtp(page, lata);
  await readMessage(page, 'do not match');
  // Lata's details do not belong to this phone, and they are turned down before an OTP is asked
  // for.
  expect(await bank.received('/api/quandimore/getBankOTP')).toHaveLength(0);

  await askForOtp(page, asha);
  await typeOtp(page, bank);
  await answerPinPad(page, { 'Enter MPIN': '012345', 'Enter Confirm MPIN': '543210' });
  await readMessage(page, 'PIN and Confirm PIN are not same');
  // The delay of 700 ms keeps the answer open long enough for the step back below. The poll makes
  // sure that the request has left first.
  await bank.fault('/auth/local/ForgetPassword', 'late', { ms: 700 });
  // Only the second pad is answered again; the first entry is still held.
  await answerPinPad(page, { 'Enter Confirm MPIN': '012345' });
  await expect.poll(() => bank.received('/auth/local/ForgetPassword')).toHaveLength(1);
  await page.goBack(); // while it is being saved
  await readMessage(page, 'Your Password changed successfully');
  await logIn(page, '012345');
});

test('a new PIN that the bank has refused is not reported as changed', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await page.getByRole('button', { name: 'Forgot Password' }).click();
  await askForOtp(page, asha);
  await typeOtp(page, bank);
  // The envelope reports success while Po_Error holds a refusal, so the app has to look at both.
  await bank.reply('/auth/local/ForgetPassword', { code: 1, msg: 'SUCCESS', Po_Error: 'OTP expired' });
  await answerPinPad(page, { 'Enter MPIN': '012345', 'Enter Confirm MPIN': '012345' });
  await readMessage(page, 'OTP expired');
  await expect(page.getByLabel('Account Number')).toHaveValue('');
});
