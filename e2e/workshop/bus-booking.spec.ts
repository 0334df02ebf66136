/*
 * Drives a bus booking in the browser from the search to payment, then back through My Booking and
 * cancellation, and checks the money against the balance the bank itself holds. Apart from the
 * cancellation test, each test starts with toSummary; from there payFromAccount pays in one go,
 * while askForOtp stops early where something has to happen before the OTP. The balance is read
 * after the summary and before the payment, so the difference is the debit alone. Delays and
 * losses are arranged through bank.fault ahead of the request they are meant for. Counting the
 * requests the bank received shows that repeated taps did not book twice.
 */
import type { Page } from '@playwright/test';
import type { BankProbe } from '../support/bank.ts';
import { chooseSeats, enterPassengers, pressBack, searchTrips } from '../support/bus.ts';
import { download, pdfText } from '../support/documents.ts';
import { closeGateway, payAtGateway } from '../support/gateway.ts';
import { plainMessages } from '../support/pictures.ts';
import { button, openFlow, readMessage, TRANSACTION_PIN, typeOtp } from '../support/steps.ts';
import { atRest, expect, expectAccessible, test } from '../support/test.ts';

/**
 * Key into bank.balances() for the account that every balance check here compares.
 */
const SAVINGS = '003011001011';
const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const savings = async (bank: BankProbe) => (await bank.balances())[SAVINGS]!;
/**
 * Takes the first amount after "₹" or "Amount Rs." and gives whole paise: "₹1234.50" becomes
 * 123450. Rounding is needed because 1.15 * 100 is 114.99999999999999 in floating point. The
 * pattern stops at a comma, so a grouped figure must lose its commas first. Text without an amount
 * gives NaN, and the comparison that uses it fails.
 */
const paiseIn = (text: string | null) => Math.round(Number(/(?:₹|Amount Rs\.)([\d.]+)/.exec(text ?? '')?.[1]) * 100);
/**
 * Several kinds of request go to this one address, so they are told apart by Method_Name in the
 * body. The comparison minds capitals: blockTicket and bookticket have to be spelt as they are
 * sent.
 */
const sent = async (bank: BankProbe, method: string) =>
  (await bank.received('/api/redBus/getRedBusData')).filter(({ body }) => body.Method_Name === method);

/** From the login to "Ticket Summary". Gives the amount to pay, in paise. */
async function toSummary(page: Page, seats: string[], mobile?: string): Promise<number> {
  await openFlow(page, 'Bus tickets');
  // The operator can have more than one bus in the list, and a click on a locator with several
  // matches fails, hence first().
  await (await searchTrips(page)).getByRole('button', { name: 'Nilvara Travels' }).first().click();
  await chooseSeats(page, ...seats);
  // One name for each seat: a single seat takes the first name, two seats take both. The list ends
  // there, so a test with three seats has to lengthen it.
  const summary = await enterPassengers(page, ['Asha', 'Suresh'].slice(0, seats.length), mobile);
  return paiseIn(await summary.locator('.total').textContent());
}

/**
 * Stops before the OTP is typed, so that a test can let time pass at that point. The card test
 * also calls it alone, because there the ticket comes without any OTP.
 */
async function askForOtp(page: Page): Promise<void> {
  await page.getByRole('radio', { name: 'BANK' }).click();
  await page.getByLabel('ENTER TPIN').fill(TRANSACTION_PIN);
  // Two taps in a row must come to one payment. The first test proves it with a single blockTicket
  // request and a balance that falls by the amount once.
  await button(page, 'PAY NOW').dblclick();
}

/**
 * Ends with the typed OTP and does not look for the ticket, so callers wait for a button or a
 * message before they read the balance.
 */
async function payFromAccount(page: Page, bank: BankProbe): Promise<void> {
  await askForOtp(page);
  await typeOtp(page, bank);
}

test('two seats are paid once from the account; the ticket, its PDF and the way back follow', async ({
  phone,
  context,
}) => {
  // The clock goes in before the phone opens its page, so that the page runs on it from the start.
  // Setting the system time later moves the date without firing timers.
  await context.clock.install();
  const { page, bank } = await phone('asha', { workshop: true });
  const amount = await toSummary(page, ['1', 'L1']);
  const before = await savings(bank);
  await expectAccessible(page);
  await payFromAccount(page, bank);
  await button(page, 'View Ticket').click();
  await expect(page.getByText('Details sent Via email to asha@mail.in & SMS sent on 9800000101')).toBeVisible();
  expect(await savings(bank)).toBe(before - amount);
  expect(await sent(bank, 'blockTicket')).toHaveLength(1);

  // Holds back the cancellation data for 200 seconds, longer than this test stays on the page, so
  // the loading sign is certain to be there when it is looked for.
  await bank.fault('/api/redBus/getRedBusData', 'late', { ms: 200_000, method: 'cancellationdata' });
  await button(page, 'View Tickets Details').click();
  // The ticket number is taken from the SMS and then has to turn up in the file name, the PDF and
  // the list. An SMS without one throws here.
  const pnr = /TS\w+/.exec(await bank.lastSms())![0];
  const { name, bytes } = await download(page, button(page, 'Download'));
  expect(name).toBe(`TicketDetails${pnr}.pdf`);
  // The amount goes back from paise to rupees: 119800 is looked for as "₹1198 ". The space after
  // it keeps a longer number from matching. A dot does not cross a line break, so number, amount
  // and both passengers must stand in one line of the extracted text.
  expect(await pdfText(bytes)).toMatch(
    new RegExp(`PNR No: ${pnr}.*₹${amount / 100} .*Asha MALE \\| 34yrs 1 Suresh MALE \\| 34yrs L1`),
  );
  await button(page, 'Cancellation Policy').click();
  await expect(page.locator('page-confirm-ticket-details').getByRole('status', { name: 'Loading' })).toBeVisible();
  await pressBack(page); // the wait ends with its page
  await button(page, 'Book Return').click();
  await expect(page.locator('page-home-screen:visible')).toContainText(/From Mumbai.*To Pune/);
  await atRest(page);
  await expect(page.locator('meta[name=theme-color]')).toHaveAttribute('content', '#001E6C');

  await page.clock.setSystemTime(Date.now() + 301_000); // a little less than the idle limit
  await tab(page, 'My Booking').click();
  // My Booking can hold other bookings of this client, as the cancellation test relies on, so the
  // card is picked by its ticket number.
  await page.locator('booking-card', { hasText: pnr }).getByRole('button', { name: 'View Ticket Details' }).click();
  await expect(button(page, 'Cancel Ticket')).toBeVisible();
});

test('a closed gateway leaves a hold that My Booking can pay; closing right after paying cancels nothing', async ({
  phone,
}) => {
  const { page, bank } = await phone('asha', { workshop: true });
  // Gathers the messages from the beginning. The whole list is compared at the end, so one message
  // too many fails the test as well.
  const alerts = plainMessages(page);
  await toSummary(page, ['1']);
  await button(page, 'PAY NOW').click();
  await expect(page.locator('.payment-browser')).toBeVisible();
  await page.waitForTimeout(500); // a hold of this very second counts as outside its window
  await closeGateway(page);
  // A hold lasts five minutes, so shortly after closing the countdown must read between 04:50 and
  // 04:59.
  await expect(button(page, /Retry Payment within 04:5\d/)).toBeVisible();
  await pressBack(page);

  await expect(page.locator('page-preview-ticket-for-payment')).toHaveCount(0);
  await tab(page, 'My Booking').click();
  await bank.fault('/api/redBus/getRedBusData', 'late', { method: 'cancellationdata', ms: 200_000 });
  await button(page, 'Pay Now').click();
  await button(page, /Pay Now 04:\d\d/).click();
  await page.getByRole('radio', { name: 'UPI' }).click(); // whatever the page beneath still waits for
  await button(page, 'PAY NOW').click();
  await readMessage(page, 'Your payment may have been made.'); // once, for a charge may take a moment to be known
  await button(page, 'PAY NOW').click();
  await payAtGateway(page);
  await closeGateway(page);
  await button(page, 'View Ticket').click();
  await expect(page.getByRole('heading', { name: 'Booking Confirmed' })).toBeVisible();
  // The one message belongs to the first closing, before anything was paid. The closing after the
  // payment must not add a second.
  expect(alerts).toEqual(['You have cancelled this transaction.']);
  // The seat was blocked before the first closing, and the later payment used that same hold: one
  // block and one booking over both attempts.
  expect([(await sent(bank, 'blockTicket')).length, (await sent(bank, 'bookticket')).length]).toEqual([1, 1]);
});

test('after a booking without an answer PAY NOW brings the ticket without a second debit', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  const amount = await toSummary(page, ['1'], '9800000193');
  const before = await savings(bank);
  // Two seconds of delay keep the loading layer up long enough for the checks that follow.
  await bank.fault('/api/redBus/getRedBusData', 'late', { method: 'bookticket', ms: 2000 });
  await payFromAccount(page, bank);
  await expect(page.getByRole('status', { name: 'Loading' }).locator('img')).toBeVisible();
  // Asks for the topmost element in the middle of the screen, 40 pixels above its lower edge. If
  // the layer ended higher up or lay beneath the OTP step, another class name would come back.
  const foot = await page.evaluate(() => document.elementFromPoint(innerWidth / 2, innerHeight - 40)?.className);
  expect(foot, 'nothing of the OTP step shows while the ticket is booked').toBe('loading-layer');
  await readMessage(page, 'your ticket is not confirmed yet. Tap PAY NOW');
  const balance = page.locator('page-payment-mode-selection .pairs dd').first();
  // The balance is shown with grouping commas, at which paiseIn would stop: "₹12,345.00" would be
  // read as ₹12. It is polled because the page may still show the old figure for a moment.
  await expect.poll(async () => paiseIn((await balance.innerText()).replaceAll(',', ''))).toBe(before - amount);
  await button(page, 'PAY NOW').click();
  await expect(button(page, 'View Ticket')).toBeVisible();
  // The same difference as before the second PAY NOW, so the ticket came out of the first debit.
  expect(await savings(bank)).toBe(before - amount);
});

// Both ways start from a debit without a ticket and a page loaded afresh. My Booking ends with the
// ticket, a new search with the message that the amount was debited, and in both the balance has
// fallen once. The value of way is also the name of the tab to tap.
for (const way of ['My Booking', 'a new search'])
  test(`a ticket that was paid before the application ended is not paid again by ${way}`, async ({ phone }) => {
    const { page, bank } = await phone('asha', { workshop: true });
    const alerts = plainMessages(page);
    const amount = await toSummary(page, ['1'], '9800000194');
    const before = await savings(bank);
    await payFromAccount(page, bank);
    await readMessage(page, 'You will not be charged again.');
    // A reload drops all that the page held in memory, so the earlier payment has to be recognised
    // from what was stored or from the bank.
    await page.reload();
    if (way === 'My Booking') {
      await openFlow(page, 'Bus tickets');
      await tab(page, way).click();
      await button(page, 'Pay Now').click();
      await button(page.locator('page-previous-ticket-details'), 'Pay Now').click();
    } else {
      await bank.wait(6); // until the seat can be chosen again
      await toSummary(page, ['1'], '9800000194');
    }
    await button(page, 'PAY NOW').click();
    if (way === 'My Booking') await expect(button(page, 'View Ticket')).toBeVisible();
    else await expect.poll(() => alerts.join()).toContain('The amount has been debited. Please contact the bank');
    expect(await savings(bank)).toBe(before - amount);
  });

test('a card payment whose checks were lost becomes the ticket at the next PAY NOW', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await toSummary(page, ['1']);
  const before = await savings(bank);
  // The payment is checked twice, at the result and after closing, and each check needs its own
  // lost reply. With a single one the other check would learn of the payment, and the message
  // below would not appear.
  for (const _check of ['at the result', 'after closing'])
    await bank.fault('/api/axisbbps/checkPGResponce', 'lostAfter');
  await button(page, 'PAY NOW').click();
  await payAtGateway(page);
  await closeGateway(page);
  await readMessage(page, 'Your payment may have been made.');
  // The account is chosen this time, yet the card payment already made is found. No OTP is typed,
  // the savings stay as they were, and there is still one ReferenceNo request.
  await askForOtp(page);
  await expect(button(page, 'View Ticket')).toBeVisible();
  expect(await savings(bank)).toBe(before);
  expect(await bank.received('/api/quandimore/ReferenceNo')).toHaveLength(1);
});

test('a hold that lapses while the OTP is awaited is not paid', async ({ phone, context }) => {
  await context.clock.install();
  const { page, bank } = await phone('asha', { workshop: true });
  await toSummary(page, ['1']);
  const before = await savings(bank);
  await askForOtp(page);
  await expect(page.locator('otp-control digit-boxes')).toBeVisible();
  // 301 seconds is one second more than the five minutes of the hold. The OTP boxes are already
  // open by then, so the hold was still good when the OTP was asked for.
  await page.clock.setSystemTime(Date.now() + 301_000);
  await typeOtp(page, bank);
  await readMessage(page, 'Ticket expired, please book another ticket.');
  await expect(page.locator('otp-control digit-boxes')).toBeHidden();
  expect(await savings(bank)).toBe(before);
});

test('of two phones that want one seat the second chooses another, and pays for that', async ({ phone }) => {
  const [first, { page, bank }] = [await phone('shop', { workshop: true }), await phone('asha', { workshop: true })];
  const alerts = plainMessages(page);
  // Both phones may reach the summary with seat 1, because the seat is not held until PAY NOW.
  await Promise.all([toSummary(first.page, ['1']), toSummary(page, ['1'])]);
  await button(first.page, 'PAY NOW').click();
  // The open gateway shows that the first phone has its hold. Without this wait the second phone
  // could be the one to get the seat.
  await expect(first.page.locator('.payment-browser')).toBeVisible();

  await button(page, 'PAY NOW').click();
  await expect(button(page, 'Seat 1, booked')).toBeVisible();
  expect(alerts).toEqual(['Error: Seat is no longer available.']);
  await chooseSeats(page, '2');
  await enterPassengers(page, ['Asha']);
  await payFromAccount(page, bank);
  await expect(button(page, 'View Ticket')).toBeVisible();
  expect(await bank.lastSms()).toContain('seat 2,');
});

test('two of three seats are cancelled and refunded, and stand in the Cancellation tab', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Bus tickets');
  await tab(page, 'My Booking').click();
  await button(page, 'View Ticket Details').click();
  const before = await savings(bank);
  await button(page, 'Cancel Ticket').click();
  await button(page, 'Select All').click();
  // Select All ticks three seats and this tap takes L1 off again, which leaves 1 and 2 for the
  // message below.
  await page.getByRole('checkbox', { name: 'Seat L1' }).click();
  await button(page, 'CANCEL TICKET').dblclick();
  const success = page.getByText(/Your seat no. 1,2 has been cancelled successfully with cancellation charges/);
  // Reading the text waits for the message to appear, so the balance is not looked at before the
  // cancellation is through. The refund comes from the message and must equal what reached the
  // account.
  const refund = paiseIn(await success.textContent());
  expect(await savings(bank)).toBe(before + refund);
  await button(page, 'OK').click();
  await expect(page.locator('page-home-main')).toHaveCount(0);
  await pressBack(page);
  await expect(page.locator('page-flows-bench')).toBeVisible();

  await page.reload();
  await openFlow(page, 'Bus tickets');
  await tab(page, 'Cancellation').click();
  await button(page, 'View Details').first().click();
  await expect(page.locator('booked-seats')).toContainText(/Suresh Kulkarni.*Meera Kulkarni/);
  await expect(tab(page, 'Home')).toBeHidden();
  await pressBack(page); // only the page above the list goes
  await expect(page.locator('page-cancel-ticket-detail')).toHaveCount(0);
  await pressBack(page); // and on the list nothing happens
  await tab(page, 'Home').click();
  await tab(page, 'Cancellation').click();
  const loads = async () =>
    (await bank.received('/apiMB/redBus/getRedBusHelp')).filter(({ body }) => body.Keyword === 'CancelTicket|1');
  // Polled, since the request from the last tap on the tab may still be on its way.
  await expect.poll(loads).toHaveLength(3);
});
