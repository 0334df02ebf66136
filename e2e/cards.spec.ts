/*
 * Follows bank cards through blocking, card status, limits, activation, PIN and prepaid top-ups.
 * Every test opens the cards menu with openCards and goes on from there by tapping captions.
 * Dialogs are answered by listeners on the page, which have to be in place before the step that
 * raises the question. Much of it is about doubtful moments: a lost answer, a slow one, a step
 * back at the wrong time, and money that has to return.
 */
import type { Page } from '@playwright/test';
import { logIn, readMessage, tap, TRANSACTION_PIN, typeOtp } from './support/steps.ts';
import { atRest, expect, expectAccessible, expectOnTop, screenshot, test } from './support/test.ts';

async function openCards(page: Page): Promise<void> {
  await logIn(page);
  await tap(page, 'Cards');
}

async function goBack(page: Page): Promise<void> {
  // Rests on both sides of the tap, so that neither this tap nor the next one meets a page that is
  // still moving.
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
  // From here on each question is accepted. This may follow only after the single listener above
  // has been used up, as two listeners cannot both answer one dialog.
  page.on('dialog', (question) => question.accept());
  await toggle.click();
  await tpin.fill('123456');
  await tap(page, 'Process');
  await readMessage(page, 'Wrong transaction PIN');
  // The switch has been moved, but the text still tells what the bank knows, and a refused TPIN
  // has changed nothing there.
  await expect(toggle).toHaveText('Your Card is Active');
  await expectAccessible(page);

  const process = async () => {
    await tpin.fill(TRANSACTION_PIN);
    await screenshot(page, 'debit-cards');
    await tap(page, 'Process');
    await typeOtp(page, bank);
    await readMessage(page, 'Save Suucessfully.');
    // Saving closes the page, so each later check opens it again and sees the state read from the
    // bank.
    await expect(toggle).toHaveCount(0);
  };
  await process();
  await tap(page, 'Card PIN');
  // The grey face must be the card just blocked, the one ending in 4821 on that account.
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

test('a card that may have been blocked is read again after the warning, and back is free meanwhile', async ({
  phone,
}) => {
  const { page, bank } = await phone('asha');
  page.on('dialog', (question) => question.accept());
  await openCards(page);
  await tap(page, 'ATM Card');
  await page.locator('page-atmcard ion-toggle').first().click();
  await page.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await tap(page, 'Process');
  // Authorize goes out with the OTP, so the fault has to be set before it is typed.
  await bank.fault('/api/quandimore/Authorize', 'lostAfter');
  await typeOtp(page, bank);
  await readMessage(page, 'Your request may have been carried out.');
  // Slows down the next reading of the cards by a minute. The page must neither start it before
  // the warning is read nor hold the customer while it runs.
  await bank.fault('/api/quandimore/Get_CardAcDetails', 'late', { ms: 60_000 });
  await tap(page, 'Cancel');
  await expectOnTop(page, 'Your request may have been carried out.');
  // Still the single reading from when the page was opened; the second follows once the warning
  // has been read.
  expect(await bank.received('/api/quandimore/Get_CardAcDetails')).toHaveLength(1);
  await readMessage(page, 'Your request may have been carried out.');
  await expect.poll(() => bank.received('/api/quandimore/Get_CardAcDetails')).toHaveLength(2);
  await page.goBack();
  await expect(page.locator('page-atmcard')).toHaveCount(0);
});

test('below the lower card the PIN and "Process" come into sight, however little room the keyboard leaves', async ({
  phone,
}) => {
  const { page } = await phone('asha');
  page.on('dialog', (question) => question.accept());
  await page.setViewportSize({ width: 360, height: 640 });
  await openCards(page);
  await tap(page, 'ATM Card');
  // The field is open below both cards, and what is typed stands in both.
  for (const at of [0, 1]) await page.locator('page-atmcard ion-toggle').nth(at).click();
  // The field appears once below each card, and the last one belongs to the lower card.
  const tpin = page.getByLabel('Enter TPIN').last();
  await expect(tpin).toBeInViewport({ ratio: 1 });
  await tpin.click();
  // Takes 240 of the 640 pixels away, as an open keyboard would.
  await page.setViewportSize({ width: 360, height: 400 });
  await tpin.fill(TRANSACTION_PIN);
  // A ratio of 1 asks for the whole button, not just its edge.
  await expect(page.getByRole('button', { name: 'Process' }).last()).toBeInViewport({ ratio: 1 });
  await screenshot(page, 'lower-card');
});

test('who goes back just when his cards turn out unreadable goes back once', async ({ phone }) => {
  const { page } = await phone('asha');
  page.on('dialog', (alert) => void alert.accept());
  await openCards(page);
  // Holds the request for the cards open. The promise hands over a function that makes it fail, so
  // the test decides when that happens.
  const asked = new Promise<() => Promise<void>>((isAsked) => {
    void page.route('**/Get_CardAcDetails', (route) => isAsked(() => route.abort()));
  });
  await tap(page, 'ATM Card');
  const lose = await asked;
  await atRest(page);
  // Sends the event that Cordova raises for the back key of an Android phone. The request fails
  // right after it, while the page is already leaving.
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await lose();
  await expect(page.locator('page-atmcard')).toHaveCount(0);
  await atRest(page);
  // Had the failure gone back a second time, the menu below would be closed too.
  await expect(page.locator('page-sub-menu')).toBeVisible();
});

test('the status and the limits of a card are changed at the card switch', async ({ phone }) => {
  const { page } = await phone('rich');
  page.on('dialog', (question) => question.accept());
  await openCards(page);
  await tap(page, 'Card PIN');
  // Opens the menu of the same card each time, since both changes start there.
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
  // Grey marks a card that is not in use; after the change to Normal Card none may be left.
  await expect(page.locator('card-face.grey')).toHaveCount(0);

  await choose('UPDATE LIMIT');
  const cash = page.getByLabel('Cash Withdrawal Amount').first();
  await expect(cash).toHaveValue('10000.00');
  await cash.fill('12.5');
  await cash.press('Enter');
  // Enter leaves the amount with two decimals, so 12.5 becomes 12.50.
  await expect(cash).toHaveValue('12.50');
  await expectAccessible(page);
  await screenshot(page, 'limits');
  await tap(page, 'Update');
  await readMessage(page, 'Your card Limit request processed successfully');
});

test('a new card is activated and gets its PIN on the page of the card switch', async ({ phone }) => {
  const { page } = await phone('asha');
  page.on('dialog', (question) => question.accept());
  await openCards(page);
  await tap(page, 'Card PIN');
  const menu = 'Card Number XXXX 9642';
  await tap(page, menu);
  await tap(page, 'ACTIVATE CARD');
  await tap(page, 'Activate');
  await readMessage(page, 'Your card activation request processed successfully.');
  await goBack(page);

  await tap(page, menu);
  await tap(page, 'SET PIN');
  await tap(page, 'Set');
  // Finds the frame again at each use, so it still works after the page has been closed and opened
  // anew.
  const pinPage = page.frameLocator('iframe');
  await expect(pinPage.getByText('For the card ending in 9642')).toBeVisible();
  await tap(page, 'Close'); // the page stays, and "Set" gets a new token
  await tap(page, 'Set');
  await pinPage.getByLabel('New PIN').fill('2580');
  await pinPage.getByLabel('Repeat PIN').fill('2580');
  await screenshot(page, 'pin');
  await pinPage.getByRole('button', { name: 'Save PIN' }).click();
  // The page closes by itself once the PIN is saved, and the menu then offers to set it again.
  await expect(page.locator('page-gp-set-pin')).toHaveCount(0);
  await tap(page, menu);
  await expect(page.getByRole('button', { name: 'RE-SET PIN' })).toBeVisible();
});

test('a top-up loads the card of the chosen account; when that is blocked, the money comes back', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const [savings, current] = ['003011001011', '003021001011'];
  page.on('dialog', (question) => question.accept());
  await openCards(page);
  await tap(page, 'Prepaid Card');
  await screenshot(page, 'prepaid');
  const before = await bank.balances();
  const chooseAccount = async (number: string) => {
    await page.getByRole('button', { name: 'Account No' }).click();
    await tap(page, number);
    // The sheet must be gone before the next tap, or it would still lie over the form.
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  };
  const topUp = async () => {
    await tap(page, 'Card Topup');
    await chooseAccount(current);
    await page.getByLabel('Enter Amount').fill('500');
    await page.getByLabel('Debit Particulars').fill('Travel');
    await page.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
    await screenshot(page, 'top-up');
    await page.getByRole('button', { name: 'Pay' }).dblclick();
  };

  await topUp();
  await expect(page.locator('page-success-pop')).toContainText('₹500.00');
  await expectAccessible(page);
  await screenshot(page, 'topped-up');
  // The second click must not reach the form behind the result, which should still be open and
  // empty.
  await page.getByRole('button', { name: 'Close', exact: true }).dblclick();
  await expect(page.getByLabel('Enter Amount')).toHaveValue('');
  await chooseAccount(current);
  await expect(page.locator('prepaid-account')).toContainText('₹91,810.40');
  await expectAccessible(page);
  await goBack(page);

  await tap(page, 'Card Info Enquiry');
  // The leading zeros keep these keys plain strings, so the loop takes savings first and then
  // current. A balance from the wrong card would fail here.
  for (const [account, balance] of Object.entries({ [savings]: '1250.50', [current]: '800.00' })) {
    await chooseAccount(account);
    await tap(page, 'Submit');
    await expect(page.locator('page-card-enquiry .values dd').first()).toHaveText(balance);
  }
  await screenshot(page, 'enquiry');
  await goBack(page);

  await tap(page, 'Card Block/Unblock');
  await chooseAccount(current);
  await tap(page, 'Block');
  await readMessage(page, 'Card  Blocked Successfully');
  await goBack(page);
  // The same top-up once more, now with the card blocked: it is refused, and its debit has to be
  // reversed.
  await topUp();
  await readMessage(page, 'This card is blocked.');
  const steps = await bank.received('/api/topupcard/PD_REQUEST');
  expect(steps.filter(({ body }) => body.KEYWORD === 'INSTAREVERSAL')).toHaveLength(1);
  // Two top-ups were ordered, yet the account is down by 50_000 hundredths, the 500.00 of the
  // first. A missing reversal, or a double click on Pay that counted twice, would leave less.
  expect(await bank.balances()).toMatchObject({ [savings]: before[savings], [current]: before[current]! - 50_000 });
});
