/*
 * Sends money from a customer's savings account through the screens and checks what they show
 * against what the bank's accounts hold. The helpers follow the order of the screens: channel,
 * payee, amount with remark, then PIN and OTP, so each one needs the screen on which the step
 * before it ends. `BankProbe` supplies the OTP, makes single requests fail and gives balances in
 * paise, which are read before the payment goes out and compared afterwards. Every test starts a
 * phone of its own, so balances and faults don't carry over.
 */
import type { Page } from '@playwright/test';
import type { BankProbe } from './support/bank.ts';
import { download } from './support/documents.ts';
import { logIn, readMessage, TRANSACTION_PIN, typePin } from './support/steps.ts';
import { expect, expectAccessible, expectFocusWithoutRing, fetchNoMore, screenshot, test } from './support/test.ts';

const AUTHORIZE = '/api/quandimore/Authorize';
/**
 * The account that pays; `balances()` has its accounts under such numbers.
 */
const SAVINGS = '003011001011';

async function openChannel(page: Page, tile: string) {
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await page.locator('page-sub-menu').getByRole('button', { name: tile, exact: true }).click();
  await expect(page.locator('page-TestBankTransfer')).toContainText('Asha Kulkarni');
}

/** From the dashboard to the amount for the first payee. */
async function choosePayee(page: Page, tile: string) {
  await openChannel(page, tile);
  await page.getByRole('button', { name: 'Transfer to' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
}

/**
 * It waits for no next screen after the tap, so it serves for refused forms as well as for good
 * ones.
 */
async function fill(page: Page, amount: string, remark: string) {
  await page.getByLabel('Enter Amount').fill(amount);
  await page.getByLabel('Enter Remark').fill(remark);
  await page.getByRole('button', { name: 'Proceed' }).click();
}

/** From the transaction PIN to the OTP, of which the last digit is still missing. */
async function upToOtp(page: Page, bank: BankProbe) {
  await typePin(page, TRANSACTION_PIN);
  await expect(page.getByRole('heading', { name: 'Enter OTP' })).toBeVisible();
  // Read once the heading is there: a text from an earlier request could otherwise be taken for
  // the new one.
  const otp = await bank.lastOtp();
  // The sixth digit sends the payment without a further button. Stopping at five lets a test read
  // balances or set a fault just before it.
  await typePin(page, otp.slice(0, 5));
  return otp;
}

// The channel, the account that is credited, and the charge in paise: 2_50 is ₹2.50.
for (const [tile, account, charge] of [
  ['NEFT', 'Clearing', 2_50],
  ['RTGS', 'Clearing', 25_00],
  ['IMPS', 'Clearing', 0],
  ['Own Account', '003021001011', 0],
  ['Within Bank', '003011001021', 0],
] as const) {
  test(`money is sent by ${tile}`, async ({ phone }) => {
    const { page, bank } = await phone('asha');
    await logIn(page);
    await choosePayee(page, tile);
    // One decimal on purpose: 750.5 has to arrive as ₹750.50, which is 75050 paise.
    await fill(page, '750.5', 'March rent');
    await page.getByRole('button', { name: 'Pay Now' }).click();
    const otp = await upToOtp(page, bank);
    const [before, total] = [await bank.balances(), await bank.total()];
    // From here no script can be loaded, so the result must show with what the application already
    // has when the money moves.
    await fetchNoMore(page);
    await typePin(page, otp.at(-1)!);
    const result = page.locator('paymentStatus');
    await expect(result).toContainText('Successfully Transfer');
    await expect(result).toContainText('₹750.50');
    await expect(result.getByRole('heading', { name: 'Successfully Transfer' })).toBeFocused();
    // The OTP has been used and must be gone from the text messages on the screen.
    expect(await page.getByRole('status', { name: 'Text messages' }).textContent()).not.toContain(otp);

    const after = await bank.balances();
    // With NEFT, 75050 + 250 = 75300 paise leave the savings and 75050 reach the clearing account.
    // As the total must stay the same, the charge has to land in another account.
    expect(after[SAVINGS]).toBe(before[SAVINGS]! - 750_50 - charge);
    expect(after[account]).toBe(before[account]! + 750_50);
    expect(await bank.total()).toBe(total);
    await result.getByRole('button', { name: 'Done' }).click();
    await expect(page.getByRole('button', { name: 'Transfer to' })).toBeVisible();
    await expect(page.locator('page-TestBankTransfer h1')).toBeFocused();
  });
}

test('a form that is not complete goes no further, and says why', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  await choosePayee(page, 'NEFT');
  // The balance is ₹184,250.75, so the third amount is one paisa too much. `fill` overwrites both
  // fields, so no row depends on what the row before it left.
  for (const [amount, remark, reason] of [
    ['', 'Rent', 'Enter Amount.'],
    ['.', 'Rent', 'Amount Must Be Greater Than Zero.'],
    ['184250.76', 'Rent', 'Insufficient Balance for Transfer.'],
    ['100', '', 'Enter Remark.'],
  ] as const) {
    await fill(page, amount, remark);
    await readMessage(page, reason);
  }
  await expectAccessible(page);
});

test('a refused PIN or OTP moves no money, and can be typed again', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const before = await bank.balances();
  await choosePayee(page, 'NEFT');
  await fill(page, '100', 'Rent');
  await page.getByRole('button', { name: 'Pay Now' }).click();
  await typePin(page, '000000');
  await readMessage(page, 'Wrong transaction PIN. Tries left: 2');
  // The refused PIN must be cleared, or the next six digits would be added to it.
  await expect(page.getByLabel('0 of 6 digits entered')).toBeVisible();
  await expectAccessible(page);

  await typePin(page, TRANSACTION_PIN);
  await expect(page.getByRole('heading', { name: 'Enter OTP' })).toBeVisible();
  const otp = await bank.lastOtp();
  // Certain to be wrong: should the real OTP be 111111, the other one is typed.
  await typePin(page, otp === '111111' ? '222222' : '111111');
  await readMessage(page, 'Wrong OTP. Please try again.');
  await screenshot(page, 'refused-otp');
  await expect(page.locator('paymentStatus')).toHaveCount(0);
  expect(await bank.balances()).toEqual(before);

  await page.getByRole('button', { name: 'Delete' }).click();
  await typePin(page, otp);
  await expect(page.locator('paymentStatus')).toBeVisible();
  // Exactly two requests, the refused one and the good one, have to carry the same `RRN_Number`. A
  // new number for the second try, or a third request, fails here.
  const references = (await bank.received(AUTHORIZE)).map(({ body }) => body.RRN_Number);
  expect(references).toEqual([references[0], references[0]]);
});

test('a transfer whose answer is late or lost happens once, and the customer learns of it', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const { [SAVINGS]: before } = await bank.balances();
  await choosePayee(page, 'IMPS');
  await fill(page, '100', 'Rent');
  // The bank handles this request but its answer is lost. The fault hits one request, so typing
  // the PIN again in `upToOtp` gets through.
  await bank.fault('/api/quandimore/GetTranOTPRequest', 'lostAfter');
  await page.getByRole('button', { name: 'Pay Now' }).click();
  await typePin(page, TRANSACTION_PIN);
  await readMessage(page, 'Service unavailable');
  const otp = await upToOtp(page, bank);
  // Set between the fifth and the sixth digit, before the payment goes out. The bank never gets
  // it, but the application can't know that, so its message has to leave the outcome open.
  await bank.fault(AUTHORIZE, 'lostBefore');
  await typePin(page, otp.at(-1)!);
  await readMessage(page, 'Your payment may have been made. Please check your last transactions');

  // The delay keeps the payment under way long enough for the back step below, which must not take
  // the customer away from it.
  await bank.fault(AUTHORIZE, 'late', { ms: 1500 });
  await typePin(page, otp);
  await page.goBack();
  await expect(page.locator('paymentStatus')).toContainText('Successfully Transfer');
  await page.goBack(); // nothing to go back to: the transfer is done
  await expect(page.locator('paymentStatus')).toContainText('Successfully Transfer');
  // Of the two attempts one was carried out, and IMPS has no charge: 10000 paise are gone, not
  // 20000.
  expect((await bank.balances())[SAVINGS]).toBe(before! - 100_00);

  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.locator('page-TestBankTransfer')).toContainText('₹184,150.75'); // still there, with the new balance
  await page.getByRole('button', { name: 'Last Transactions' }).click();
  await expect(page.locator('TransactionDetail').getByText('Transaction successfully done.')).toHaveCount(1);
  // Each page must be gone before the next step back, which could otherwise meet a page that is
  // still leaving.
  for (const left of ['TransactionDetail', 'page-TestBankTransfer', 'page-sub-menu']) {
    await page.goBack();
    await page.locator(left).waitFor({ state: 'detached' });
  }
  await expect(page.locator('account-card').first()).toContainText('184150.75');
});

test('every transfer has a receipt, later too', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  await openChannel(page, 'NEFT');
  // Nothing is sent in this test: the receipt is for a transfer that the bank already lists.
  await page.getByRole('button', { name: 'Last Transactions' }).click();
  const list = page.locator('TransactionDetail');
  await expect(list).toContainText('NEFT Transaction Details');
  await expectAccessible(page);
  await list.getByRole('button', { name: 'Print Receipt' }).first().click();
  const receipt = page.locator('page-TRANVIEWDETAIL');
  await expect(receipt).toContainText('Transaction successfully done.');
  await expectAccessible(page);
  const { name } = await download(page, receipt.getByRole('button', { name: 'Print Receipt' }));
  expect(name).toMatch(/^TransactionRecipt-\d{5}\.pdf$/);
});

test('the focus follows the pages and steps, and comes back to the button', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  const heading = (name: string | RegExp) => page.getByRole('heading', { name });
  await openChannel(page, 'NEFT');
  await expect(heading('NEFT Transfer')).toBeFocused();
  const earlier = page.getByRole('button', { name: 'Last Transactions' }); // a button of Ionic's
  await earlier.click();
  await expect(heading('NEFT Transaction Details')).toBeFocused();
  await page.goBack();
  await expect(earlier).toBeFocused();
  const payee = page.getByRole('button', { name: 'Transfer to' });
  await payee.click();
  await page.locator('page-DropdownSearchModel').getByRole('searchbox').click();
  // After a key press a browser tends to draw a ring around the element that gets the focus. The
  // payee button was tapped, so it must come back without one.
  await page.keyboard.type('x');
  await page.goBack();
  await expectFocusWithoutRing(payee);
  await payee.click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  await fill(page, '100', 'Rent');
  await expect(heading('Transaction Details')).toBeFocused();
  await page.getByRole('button', { name: 'Pay Now' }).click();
  await expect(heading('Enter TPIN')).toBeFocused();

  // Three of six digits, so nothing is sent. One step back from here leaves the whole transfer and
  // returns to the menu.
  await typePin(page, '123');
  await page.goBack();
  const tile = page.locator('page-sub-menu').getByRole('button', { name: 'NEFT', exact: true });
  await expect(tile).toBeFocused();
  await expect(tile).toHaveCSS('outline-style', 'none'); // he had tapped it
  // One step forward and one back must end on the tile again, so the keyboard carries on from
  // where the focus was put.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(tile).toBeFocused();
});
