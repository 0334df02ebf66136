/*
 * Checks the collection reports by the entries that payments and transfers leave in the statement,
 * for a shop and for an administrator. Chart, tabs and rows all sit in the statement page, so the
 * small helpers search inside it and not in the pages beneath. openLatest closes the chart to
 * reach the list, where the newest entry stands first; the transfer and the gateway tests look for
 * their own payment there. The administrator's figures are compared from page to page, not with
 * fixed amounts.
 */
import type { Page } from '@playwright/test';
import { closeGateway, payAtGateway } from '../support/gateway.ts';
import { button, chooseFlow, openFlow, readMessage, typeOtp } from '../support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from '../support/test.ts';

const REPORTS = 'Collections: reports and transfer';
const statement = (page: Page) => page.locator('page-statement');
/**
 * Just the direct children count as entries; a button nested deeper in a row would spoil the count
 * and the order.
 */
const entries = (page: Page) => statement(page).locator('statement-rows > button');
const tab = (page: Page, name: string) => statement(page).locator('ion-segment-button', { hasText: name });

/**
 * Has to start where the Statement button is shown. The message comes once the chart is closed and
 * must be read before the rows can be used.
 */
async function openLatest(page: Page): Promise<void> {
  await button(page, 'Statement').click();
  await button(statement(page), 'Close').click();
  await readMessage(page, 'SUCCESS');
}

test('a shop goes from the donut through tabs and filters to one entry', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  await openFlow(page, REPORTS);
  await button(page, 'Statement').click();
  await expect(statement(page).getByRole('button', { name: 'Total' })).toContainText('12480.50');
  await expectAccessible(page);
  await screenshot(page, 'donut');
  await button(statement(page), /Fix QR/).click();
  await readMessage(page, 'SUCCESS');
  await expect(entries(page).filter({ hasText: 'UPI Fix QR' })).toHaveCount(10);

  await tab(page, 'Failed').click();
  await expect(entries(page).first()).toContainText('Declined');
  await entries(page).first().click();
  await expect(statement(page)).toBeHidden();
  // The change of page must have ended before going back, and again before the position of the
  // list is judged.
  await atRest(page);
  await page.goBack();
  await atRest(page);
  // At least nine tenths of the first row must be in view, so coming back from an entry may not
  // leave the list scrolled away.
  await expect(entries(page).first()).toBeInViewport({ ratio: 0.9 });
  await tab(page, 'Received').click();
  await button(page, 'UPI Fix QR').click();
  await page.getByRole('radio', { name: 'All' }).click();
  await screenshot(page, 'gateways');
  await button(page, 'Submit').click();
  await button(page, 'Select Amount').click();
  await page.getByLabel('Enter From Amount').fill('1000');
  await button(page.locator('page-amount-modal'), 'Submit').click();
  await atRest(page); // until the modal has gone, the page opens no other
  await statement(page).getByRole('button', { name: 'Select Date' }).click();
  await page.getByRole('radio', { name: '1 Week' }).click();
  await expect(statement(page).getByText('From:')).toBeVisible();
  await expectAccessible(page);
  await screenshot(page, 'statement');
  // The last request carries the filters together: "All" goes out as gateway 0, and the typed 1000
  // as the text "1000.00". Further fields, such as the dates, are not compared here.
  expect((await bank.received('/api/quandimore/GetStatement')).at(-1)!.body).toMatchObject({
    gateway_mst_id: 0,
    fromamt: '1000.00',
  });

  await entries(page).first().click();
  await expect(page.locator('page-statement-details')).toContainText(/₹1,\d{3}\.\d\d/);
  await screenshot(page, 'details');
});

test('a swipe and an OTP move the balance to the bank account, also when the answer is lost', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  // Playwright dismisses a dialog that nobody listens for, which would answer a question with no.
  // The listener has to be there before the first one opens.
  page.on('dialog', (dialog) => dialog.accept());
  await openFlow(page, REPORTS);
  await button(page, 'Fund Transfer').click();
  const item = page.locator('page-bal-transfer .lane b');
  await expect(item).toContainText('₹');
  const [before, total] = [await bank.balances(), await bank.total()];
  await atRest(page);
  // The place is measured once, so the page has to be still by now. The drag starts 20 pixels
  // inside the item and goes 150 to the right in three moves, so the page sees movement between
  // press and release.
  const { x, y } = (await item.boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 170, y + 20, { steps: 3 });
  await page.mouse.up();
  await expectAccessible(page);
  await screenshot(page, 'armed');

  await button(page, 'Confirm').click();
  await page.getByRole('dialog', { name: 'One Time Password' }).waitFor();
  // Set while the OTP dialog is open, because typing the OTP sends the transfer. The bank carries
  // it out and just the answer is lost, which is why the page speaks of a possible payment while
  // the balance has already grown.
  await bank.fault('/api/quandimore/BalanceTransfer', 'lostAfter');
  await typeOtp(page, bank);
  await expect(page.locator('page-bal-transfer .receipt')).toContainText('Your payment may have been made.');
  await screenshot(page, 'unknown');
  const received = (await bank.balances())['003021001121']! - before['003021001121']!;
  // Amounts are in paise, so 9_000_00 is ₹9,000.00. An unchanged total over the accounts shows
  // that the money was moved and not created.
  expect([received > 9_000_00, await bank.total()]).toEqual([true, total]);

  await page.goBack();
  await openLatest(page);
  await tab(page, 'Paid').click();
  // 945050 paise would be looked for as "9,450.50"; without the two decimals it would read
  // "9,450.5" and miss the row.
  await expect(entries(page).first()).toContainText(
    (received / 100).toLocaleString('en', { minimumFractionDigits: 2 }),
  );
});

test("an administrator goes down to one client's entries, and the figures agree", async ({ phone }) => {
  const { page } = await phone('checker', { workshop: true });
  await openFlow(page, REPORTS);
  await button(page, 'Corporate Summary').click();
  let payable = '';
  for (const [summary, name] of [
    ['corporate-summary', 'Sahyadri Foods Nashik'],
    ['client-summary', 'Nashik Outlet'],
  ] as const) {
    const screen = page.locator(`page-${summary}`);
    // From the second summary on, the headline must equal the tile tapped on the page before. The
    // last tile's amount is then expected on the channel page and on the statement as well.
    if (payable) await expect(screen.locator('.hero')).toHaveText(payable);
    const tile = screen.getByRole('button', { name });
    // Cuts off what stands before the rupee sign, so a label in the tile does not disturb the
    // comparison with the bare headline.
    payable = (await tile.locator('strong').innerText()).replace(/^[^₹]*/, '');
    await screenshot(page, summary);
    await tile.click();
  }
  const channels = page.locator('page-state-chart');
  await expect(channels.locator('.hero')).toHaveText(payable);
  await expectAccessible(page);
  await screenshot(page, 'channels');
  await channels.getByRole('button', { name: 'AADHAR PAY' }).click();
  await readMessage(page, 'SUCCESS');
  await expect(statement(page).locator('.hero')).toHaveText(payable);
  await expect(entries(page).first()).toContainText('Aadhaar Pay');
});

test('what is collected through the gateway shows in the statement', async ({ phone }) => {
  const { page } = await phone('shop', { workshop: true });
  await openFlow(page, 'Collections: by card gateway');
  const form = page.locator('page-payment-gateway');
  await form.getByLabel('Enter Amount').fill('150.5');
  await screenshot(page, 'gateway-form');
  // A double tap must still lead to a single gateway, which is then paid and closed once.
  await button(form, 'Pay').dblclick();
  await payAtGateway(page);
  await closeGateway(page);
  await expect(form.getByLabel('Enter Amount')).toHaveValue('');

  await button(form, 'Back').click();
  // The client is logged in already, so the next flow is chosen from the list without starting
  // over as openFlow does.
  await chooseFlow(page, REPORTS);
  await openLatest(page);
  await expect(entries(page).first()).toContainText(/E-Payment Gateway.*₹150\.50/);
});
