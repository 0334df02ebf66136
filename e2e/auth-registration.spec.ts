/*
 * Takes phones through becoming known to the bank: a new customer, one who changes phones, an
 * inactive user, an office user, and a second customer on one phone. The usual path is mobile
 * number, OTP, new PIN, account with date of birth, second OTP, and then a login with the PIN just
 * set. The helpers below each cover one step of that path. Requests counted at the probe show what
 * a step must send once or not at all.
 */
import type { Page } from '@playwright/test';
import type { BankProbe } from './support/bank.ts';
import { chooseDay } from './support/dates.ts';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

const asha = { mobile: '9800000101', account: '003011001011', born: '14 March 1988' };
const nikhil = { mobile: '9800000102', account: '003011001021', born: '21 July 1992' };

/** Types the OTP of the bank's latest text into the step shown. */
async function typeOtp(page: Page, bank: BankProbe, otp?: string): Promise<void> {
  // The click waits until the OTP step is on the screen, so the text is looked up after that. The
  // keyboard then types all six digits from the first box on, relying on the form to move the
  // focus.
  await page.getByRole('textbox', { name: 'Digit 1 of 6' }).click();
  // A test passes its own digits to try a wrong OTP; otherwise the latest one sent counts, and an
  // older one is never used.
  await page.keyboard.type(otp ?? (await bank.lastOtp()));
  await page.getByRole('button', { name: 'Verify OTP' }).click();
}

/** On a keypad. */
async function typePin(page: Page, pin: string): Promise<void> {
  for (const digit of pin) await page.getByRole('button', { name: digit, exact: true }).click();
}

async function choosePin(page: Page, pin: string): Promise<void> {
  // Both rows have boxes with the same labels, so each is looked up inside its group. The exact
  // name matters, because 'PIN' is also part of 'Confirm PIN'.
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
  await page.getByRole('textbox', { name: 'Mobile Number' }).fill(nikhil.mobile);
  // The number alone is not enough: the button stays disabled until the box is ticked.
  await expect(login).toBeDisabled();
  await page.getByRole('checkbox').click();
  await expectAccessible(page);
  // The first OTP gets lost, and has expired at once.
  const row = { RESPONSE_CODE: '00', RESPONSE_MESSAGE: '' };
  const lost = { code: 1, msg: 'SUCCESS', cursor1: [row], po_OTPExpDur: -1 };
  // This answer stands in for one real OTP request, so the bank sends no text for it and the
  // resend below has to bring the OTP that is typed.
  await bank.reply('/api/quandimore/getBankOTP', lost);
  await login.dblclick();
  await page.getByRole('button', { name: "Didn't recieve OTP? Resend" }).dblclick();
  // A fresh OTP runs for about three minutes. The pattern takes 02:50 to 02:59, which leaves the
  // test up to ten seconds to look.
  await expect(page.getByRole('timer')).toHaveText(/^02:5\d Sec$/);
  await expect(page.getByRole('textbox', { name: 'Digit 1 of 6' })).toBeFocused();
  // Two double clicks make two requests, one for Login and one for Resend, so the second click of
  // each pair was ignored.
  expect(await bank.received('/api/quandimore/getBankOTP')).toHaveLength(2);

  await typeOtp(page, bank);
  await choosePin(page, '246810');
  await confirmAccount(page, nikhil);
  // Confirming the account causes a second OTP, different in purpose from the one that proved the
  // number.
  await typeOtp(page, bank);
  await page.getByRole('dialog', { name: 'Registration completed!' }).getByRole('button', { name: 'Continue' }).click();

  await expect(page.getByText('Nikhil Joshi')).toBeVisible();
  await typePin(page, '246810');
  await expect(page.locator('page-bank-account-details')).toBeVisible();
  await screenshot(page, 'registered');
});

test('an Android phone takes number and OTPs from its SIM card', async ({ phone }) => {
  const { page, bank } = await phone('new', { android: true });
  await page.getByRole('button', { name: 'SKIP' }).click();
  await expectAccessible(page);
  await page.getByRole('radio', { name: 'SIM 1' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  // Nobody has typed the number; it has come with the choice of the SIM.
  await expect(page.getByRole('textbox', { name: 'Mobile Number' })).toHaveValue(nikhil.mobile);
  await page.getByRole('checkbox').click();
  // The first check of the OTP fails, to show that the digits read from the text survive the alert
  // and can be sent again.
  await bank.fault('/auth/local/CheckOTP', 'error');
  await page.getByRole('button', { name: 'Login' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('button', { name: 'Verify OTP' }).click(); // the digits are still there

  await choosePin(page, '246810');
  await confirmAccount(page, nikhil);
  // No OTP is typed after the account either, as the phone reads that one by itself too.
  await page.getByRole('dialog', { name: 'Registration completed!' }).getByRole('button', { name: 'Continue' }).click();
  await typePin(page, '246810');
  await expect(page.getByText(nikhil.account).first()).toBeVisible();
  // The failed OTP check must not lead to a second registration.
  expect(await bank.received('/auth/local/signUp')).toHaveLength(1);
  const [client] = await bank.received('/auth/local/addClient');
  expect(client?.body.mobile_no).toBe(nikhil.mobile);
});

test('a client whom the bank knows moves to a new phone with a new PIN', async ({ phone }) => {
  const { page, bank } = await phone('new');
  await page.getByRole('button', { name: 'SKIP' }).click();
  await page.getByRole('textbox', { name: 'Mobile Number' }).fill(asha.mobile);
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Login' }).click();
  await typeOtp(page, bank);
  await choosePin(page, '012345');
  await confirmAccount(page, asha);
  await typeOtp(page, bank);
  await page.getByRole('dialog', { name: 'Registration completed!' }).getByRole('button', { name: 'Continue' }).click();

  await expect(page.getByText('Hi, Asha Kulkarni')).toBeVisible();
  await typePin(page, '012345');
  await expect(page.locator('page-bank-account-details')).toBeVisible();
  // These two routes are for people the bank does not know yet. Calling them here would register
  // Asha a second time.
  for (const forNewClients of ['/auth/local/signUp', '/auth/local/addClient'] as const)
    expect(await bank.received(forNewClients)).toHaveLength(0);
});

test('an inactive user is activated with the right OTP and a new PIN', async ({ phone }) => {
  const { page, bank } = await phone('inactive');
  // A locator is looked up anew at each use, so this one serves every alert in the test.
  const ok = page.getByRole('button', { name: 'Ok' }).last(); // the alert before may still be fading out
  await ok.click(); // "Please Activate Your Account"
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByText('Instruction - Enter Registered Mobile Number')).toBeVisible();
  await ok.click();
  await page.getByRole('textbox', { name: 'Mobile Number' }).fill('9800000104');
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Continue' }).click();

  // The wrong OTP ends in an alert and leaves the step open, so the right one can be typed into
  // the same boxes.
  await typeOtp(page, bank, '000000');
  await ok.click();
  await expect(page.getByText('Your Number Successfully Verified')).toBeHidden();
  await typeOtp(page, bank);
  await page.getByRole('button', { name: 'Create Your PIN' }).click();
  for (const prompt of ['Enter MPIN', 'Enter Confirm MPIN']) {
    // Both pads have the same keys. Without waiting for the pad by its name, the second entry
    // could still land in the first one.
    await expect(page.getByRole('dialog', { name: prompt })).toBeVisible();
    await typePin(page, '246810');
    await page.getByRole('button', { name: 'Accept' }).click();
  }

  await expect(page.getByText('Your account has been activated.')).toBeVisible();
  await ok.click();
  await typePin(page, '246810');
  await expect(page.locator('page-bank-account-details')).toBeVisible();
});

test('the user of a company needs the key of his office', async ({ phone }) => {
  const { page, bank } = await phone('office');
  const ok = page.getByRole('button', { name: 'Ok' });
  await ok.click();
  await page.getByLabel('Corporate Office Code').fill('2005');
  await page.getByRole('textbox', { name: 'Mobile Number' }).fill('9800000105');
  await page.getByRole('button', { name: 'Generate Key' }).click();

  // Differs from the right key, 778899, in its last two digits. The bank must not be asked for an
  // OTP until the key fits.
  await page.getByLabel('Enter Key').fill('778890');
  await page.getByRole('button', { name: 'Continue' }).click();
  await ok.click();
  expect(await bank.received('/api/quandimore/getBankOTP')).toHaveLength(0);
  await page.getByLabel('Enter Key').fill('778899');
  await page.getByRole('button', { name: 'Continue' }).click();
  await typeOtp(page, bank);
  await expect(page.getByText('Your Number Successfully Verified')).toBeVisible();
  await screenshot(page, 'verified');
});

test('a registered phone links the account of one more customer', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await page.getByRole('button', { name: 'Link New User' }).click();
  const form = page.locator('page-RegisterCBSUser');
  await form.getByLabel('Account Number').fill(nikhil.account);
  await form.getByRole('button', { name: 'Date Of Birth' }).click();
  await chooseDay(page, nikhil.born);
  await form.getByRole('button', { name: 'Generate OTP' }).click();
  const ok = page.getByRole('button', { name: 'Ok' });
  await ok.click(); // the account is not that of the number on this phone
  expect(await bank.lastSms()).toBe('');

  // Only the mobile number changes; account and date of birth are still in the form.
  await form.getByLabel('Mobile Number').fill(nikhil.mobile);
  await expectAccessible(page);
  await form.getByRole('button', { name: 'Generate OTP' }).click();
  // Shows the last four digits alone: 9800000102 becomes xxxxxx0102.
  await expect(page.getByText(`xxxxxx${nikhil.mobile.slice(6)}`)).toBeVisible();
  await typeOtp(page, bank);
  await page.getByRole('button', { name: 'Nikhil Joshi User ID' }).click();
  await expect(page.getByRole('heading', { name: 'Hi, Nikhil Joshi' })).toBeVisible();
  // Linking asks for no new PIN, so Nikhil logs in with the one he has.
  await typePin(page, '112233');
  await expect(page.getByText(nikhil.account).first()).toBeVisible();
});
