/*
 * Shows pages on small screens, mostly with text at 200 %, and checks that amounts, numbers,
 * titles and buttons can still be read or reached. Text that is cut off or wrapped still counts as
 * visible for Playwright, so `expectWhole` and `expectWholeWords` measure the rectangles of the
 * text itself. The first repeats its measurement until it holds; the second measures once, so its
 * caller must wait for the page to rest. Screen size and enlargement are set before measuring, in
 * some tests only after the page has been used.
 */
import type { Locator } from '@playwright/test';
import { button, LOGIN_PIN, logIn, openFlow, tap, tapInFront, typePin } from '../support/steps.ts';
import { atRest, enlargeText, expect, screenshot, test } from '../support/test.ts';

test.use({ isMobile: true }); // only a phone's browser enlarges text

/** The amount stands on one line, in the middle of its place and within its edges. */
async function expectWhole(amount: Locator, text: string): Promise<void> {
  const isWhole = () =>
    amount.evaluate((element, text) => {
      // The value of an input is no text node that a range could measure. Text too long for the
      // field shows in a `scrollWidth` greater than `clientWidth`.
      if (element instanceof HTMLInputElement)
        return element.value === text && element.scrollWidth <= element.clientWidth;
      const range = document.createRange();
      range.selectNodeContents(element);
      // The range yields a rectangle for each line, so a second one means that the amount has
      // wrapped, and none at all that it is not laid out.
      const [line, ...more] = range.getClientRects();
      if (!line || more.length || element.textContent.trim() !== text) return false;
      const place = element.getBoundingClientRect();
      const aside = line.y + line.height / 2 - (place.y + place.height / 2);
      // One pixel of tolerance on either side allows for fractions. In height, a line of 24 pixels
      // may lie less than 6 off the middle of its place.
      return line.left > place.left - 1 && line.right < place.right + 1 && Math.abs(aside) < line.height / 4;
    }, text);
  // Polled because the layout may still be adapting. The expected text serves as the message on
  // failure.
  await expect.poll(isWhole, text).toBe(true);
}

/** No word is torn apart or cut off at the end of the line. The text stands in this element itself. */
async function expectWholeWords(text: Locator): Promise<void> {
  const torn = await text.evaluate((element) => {
    const line = element.parentElement!.getBoundingClientRect();
    const range = document.createRange();
    // Works on the first child, which must be the text node. In "Cheque Book Per Leaves" the words
    // start at 0, 7, 12 and 16, and each is measured by itself.
    return [...element.firstChild!.textContent!.matchAll(/\S+/g)].flatMap(({ 0: word, index }) => {
      range.setStart(element.firstChild!, index);
      range.setEnd(element.firstChild!, index + word.length);
      const parts = range.getClientRects();
      // A word broken over two lines has two rectangles. The right edge that counts is that of the
      // parent, as the element itself may reach beyond it. A good word gives an empty array, which
      // `flatMap` drops, so a failure lists just the torn words.
      return parts.length === 1 && parts[0]!.right <= line.right ? [] : word;
    });
  });
  expect(torn).toEqual([]);
}

test('all three wheels of a birth date can be read on a small phone with text at 200 %', async ({ phone }) => {
  const params = JSON.stringify({ wheels: true, value: '21/Sep/1992' });
  const { page } = await phone('asha', { workshop: 'open', page: 'DatePickerPage', with: params });
  await typePin(page, LOGIN_PIN);
  await page.setViewportSize({ width: 320, height: 640 });
  await enlargeText(page);
  // Slightly less than the full height is enough, so that rounding at the edge of a wheel does not
  // fail the test.
  for (const wheel of ['day', 'month', 'year'])
    await expect(page.locator(`.${wheel}-column .option-active`)).toBeInViewport({ ratio: 0.95 });
});

const UPRIGHT = { width: 320, height: 640 };
const ON_ITS_SIDE = { width: 640, height: 320 };

test('with text at 200 % every amount is whole, and on one line', async ({ phone }) => {
  // Takes the same arguments as `phone` and returns its result, already upright and enlarged, so
  // that each phone in this test begins alike.
  const start = async (...whose: Parameters<typeof phone>) => {
    const started = await phone(...whose);
    await started.page.setViewportSize(UPRIGHT);
    await enlargeText(started.page);
    return started;
  };
  const { page } = await start('asha');
  // The account card is laid out at a width of 640 and then narrowed to 320, so the amount must
  // fit after a turn and not merely after a fresh start.
  await page.setViewportSize(ON_ITS_SIDE);
  await logIn(page);
  await atRest(page);
  await page.setViewportSize(UPRIGHT);
  await expectWhole(page.locator('account-card b').first(), '₹ 184250.75');
  await page.getByRole('button', { name: 'Account Details' }).first().click();
  await expectWhole(page.locator('page-new-account-details .hero'), '₹ 184,250.75');
  await atRest(page);
  await page.goBack();
  await tapInFront(page, 'Enquiry');
  const loan = page.locator('page-enquiry');
  await loan.locator('ion-segment-button', { hasText: 'Loan' }).click();
  await tap(loan, /Loan Scheme/);
  await tapInFront(page, 'Housing Loan');
  // The list has to be gone before the form beneath it is filled in.
  await page.locator('pick-list').waitFor({ state: 'detached' });
  await loan.getByLabel('Amount').fill('2500000');
  await loan.getByLabel('Months').fill('360');
  await tap(loan, 'Go');
  await expectWhole(loan.locator('tbody td:nth-child(2)').first(), '19935.94');
  // The total has seven digits before the point where the monthly figure has five, so it is the
  // harder one to fit.
  await expectWhole(loan.locator('tfoot td:nth-child(2)'), '7176947.37');

  const shop = (await start('shop', { workshop: true })).page;
  await openFlow(shop, 'QR for one amount');
  const code = shop.locator('page-QR');
  await code.getByLabel('Enter Bill Number').fill('B17');
  // The amount is entered and completed to 100000.00 on the wide screen, then checked again once
  // the screen is narrow.
  await shop.setViewportSize(ON_ITS_SIDE);
  await code.getByLabel('Enter Amount').fill('100000');
  await shop.keyboard.press('Enter');
  await expectWhole(code.getByLabel('Enter Amount'), '100000.00');
  await shop.setViewportSize(UPRIGHT);
  await expectWhole(code.locator('.total dd'), '₹98,938.00');
  await expectWhole(code.getByLabel('Enter Amount'), '100000.00');
  await tap(code, 'Process');
  await expectWhole(code.locator('.hero'), '₹100,000.00');

  const closing = await start('asha', { workshop: 'open', page: 'CloseAccountPage' });
  // Set before the PIN is typed, so that it is in place when the page asks for the balance. The
  // reply has no separators; the page has to add them, which makes the text longer still.
  await closing.bank.reply('/api/quandimore/GetBal', { code: 1, msg: 'SUCCESS', result: '1234567.50' });
  await typePin(closing.page, LOGIN_PIN);
  await expectWhole(closing.page.locator('.hero'), '₹1,234,567.50');
});

test('with text at 200 % a mobile number can be checked beside the contacts button', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  const recharge = page.locator('page-prepaid');
  await tap(recharge, 'Contacts');
  await tap(page, /Bhavna Iyer/);
  await enlargeText(page);
  for (const width of [360, 320]) {
    await page.setViewportSize({ width, height: 640 });
    // The new width has to be laid out before the number is measured; the second round narrows the
    // same page further.
    await atRest(page);
    await expectWhole(recharge.getByLabel('Mobile Number'), '9800000110');
  }
  await screenshot(page, 'recharge');

  const other = await phone('asha', { workshop: 'open', page: 'AddBeneficieryPage' });
  await other.page.setViewportSize({ width: 320, height: 640 });
  await enlargeText(other.page);
  await typePin(other.page, LOGIN_PIN);
  const payee = other.page.locator('page-AddBeneficiery');
  await tap(payee, 'Contacts');
  await tap(other.page, /Bhavna Iyer/);
  await expectWhole(payee.getByLabel('Mobile Number'), '9800000110');
});

test('with text at 200 % the numbers of a card and of an account are not torn in two', async ({ phone }) => {
  const { page } = await phone('asha');
  await page.setViewportSize(UPRIGHT);
  await enlargeText(page);
  await logIn(page);
  // The names are tapped one after the other, each on the page that the previous tap has brought.
  await tapInFront(page, 'Cards', 'Card PIN', 'Card Number XXXX 4821', 'UPDATE LIMIT');
  // Sixteen characters without a space: wherever a line broke, it would be inside the number.
  await expectWhole(page.locator('card-action dd', { hasText: 'XXXX' }), 'XXXXXXXXXXXX4821');
  await tapInFront(page, 'Back', 'Back', 'Back');
  await tapInFront(page, 'Standing Instruction', 'View Existing Standing Instruction', 'Submit');
  await expectWhole(page.locator('page-standing-order-transaction-det .order b > span'), '003021001011');
});

test('with text at 200 % who has forgotten his PIN sees his whole account number', async ({ phone }) => {
  const { page } = await phone('asha');
  await page.setViewportSize({ width: 320, height: 640 });
  await enlargeText(page);
  await tap(page, 'Forgot Password');
  await page.getByLabel('Account Number').fill('003011001011');
  await expectWhole(page.getByLabel('Account Number'), '003011001011');
});

test('with text at 200 % titles and labels are whole', async ({ phone }) => {
  // Rows without parameters fall back to an empty JSON object. The height is part of the row, as
  // two of the pages are tested on a taller screen.
  for (const [name, text, height, params = '{}'] of [
    ['FDRDAccountPage', 'Fixed/Recurring Deposit Account Opening', 640],
    ['PaymentGatewayPage', 'PaymentGateway', 740],
    ['ChqBookReqPage', 'Cheque Book Per Leaves', 740],
    ['CardDashboardPage', 'Card Block/Unblock', 640],
    ['TransactionDetailPage', 'Recent Transaction', 640, '{"KEY":"FUND_NEFT"}'],
  ] as const) {
    const { page } = await phone('shop', { workshop: 'open', page: name, with: params });
    await page.setViewportSize({ width: 320, height });
    await enlargeText(page);
    await typePin(page, LOGIN_PIN);
    const shown = page.getByText(text, { exact: true });
    await shown.waitFor();
    // `expectWholeWords` does not repeat its measurement, so a page still sliding in would give
    // wrong edges.
    await atRest(page);
    await expectWholeWords(shown);
  }
});

test('a warning can be closed on the smallest phone with text at 200 %', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await page.setViewportSize({ width: 320, height: 568 });
  await logIn(page);
  await page.getByRole('button', { name: 'Electricity' }).click();
  const form = page.locator('electricBillPayment');
  await tap(form, /Account number/);
  await page.locator('ion-modal .rows button').first().click();
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  // The fields are found by position: the account number goes into the first input, 4107 into the
  // second and 100 into the third.
  for (const [at, text] of ['170019284463', '4107', '100'].entries()) await form.locator('input').nth(at).fill(text);
  // The lost answer is what brings up the warning.
  await bank.fault('/api/quandimore/electricBillDetails', 'lostAfter');
  await tap(form, 'Proceed');
  const alert = page.locator('ion-alert');
  await alert.waitFor();
  // The text grows while the alert is already open, so the alert itself must keep its button on
  // the screen.
  await enlargeText(page);
  await expect(button(alert, 'Ok')).toBeInViewport({ ratio: 1 });
  await screenshot(page, 'warning');
});

test('the title of a long list stays whole', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: 'open', page: 'CheckCibilPage' });
  await page.setViewportSize(UPRIGHT);
  await typePin(page, LOGIN_PIN);
  await page.locator('ion-select:visible', { hasText: 'State' }).click();
  // The whole title must be in view, so a long list has to scroll beneath it instead of pushing it
  // out.
  await expect(page.locator('ion-alert .alert-title')).toBeInViewport({ ratio: 1 });
});

test('a tall footer makes way while the keyboard is open, and comes back', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await page.locator('page-sub-menu').getByRole('button', { name: 'NEFT', exact: true }).click();
  await page.getByRole('button', { name: 'Transfer to' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  const [amount, proceed] = [page.getByLabel('Enter Amount'), page.getByRole('button', { name: 'Proceed' })];
  await amount.click();
  // No real keyboard opens here. The lower viewport stands for the room that one would leave, and
  // the next size gives it back.
  await page.setViewportSize({ width: 360, height: 400 });
  await expect(proceed).not.toBeInViewport();
  await expect(amount).toBeInViewport({ ratio: 1 });
  // Hiding the footer must not take the focus from the field; on a phone that would close the
  // keyboard again.
  await expect(amount).toBeFocused();
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(proceed).toBeInViewport({ ratio: 1 });
});

test('the fixed QR code is whole and free on a small phone, without scrolling', async ({ phone }) => {
  const { page } = await phone('shop', { workshop: true });
  await openFlow(page, 'Fixed QR');
  const code = page.locator('page-fixed-qr qr-code'); // with the white around it
  // The row with large text has to be last, because nothing in the loop makes the text small
  // again.
  for (const [width, height, large] of [
    [390, 844, false],
    [360, 740, false],
    [360, 640, false],
    [320, 640, false],
    [360, 640, true],
  ] as const) {
    await page.setViewportSize({ width, height });
    if (large) await enlargeText(page);
    await atRest(page);
    await expect(code).toBeInViewport({ ratio: 1 });
    const [box, help] = [await code.boundingBox(), await page.getByRole('button', { name: 'Help' }).boundingBox()];
    // Being in the viewport says nothing about being covered, so the positions are compared: a
    // code from 120 with a height of 300 ends at 420, and "Help" may begin there at the earliest.
    expect(box!.y + box!.height, `${width} by ${height}`).toBeLessThanOrEqual(help!.y);
  }
});
