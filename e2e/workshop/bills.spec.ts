/*
 * Pays bills through the flows called generic, Dore and YES, and holds what the page says against
 * the balances at the test bank. A biller is chosen through newBiller or recentConsumer, the
 * amount is read from the form, and pay enters the PIN and the one-time code. Late answers,
 * scripted replies and a held request produce the refused, slow and unclear payments. Where pauses
 * are long, the test installs a fake clock before it opens the phone and moves it by hand.
 */
import type { Locator, Page } from '@playwright/test';
import { format } from 'date-fns';
import type { BankProbe } from '../support/bank.ts';
import { download } from '../support/documents.ts';
import { chooseFlow, openFlow, readMessage, select, tap, TRANSACTION_PIN, typeOtp } from '../support/steps.ts';
import { atRest, expect, expectAccessible, expectOnTop, screenshot, test } from '../support/test.ts';

/**
 * The balances are keyed by account number, and this leads to it from the name the phone was
 * opened with.
 */
const ACCOUNTS = { rich: '003011001131', asha: '003011001011', shop: '003021001121' };

const picker = (page: Page) => page.locator('biller-picker');

/**
 * Returns once the picker has gone, so the fields filled next are those of the bill.
 */
async function newBiller(page: Page, name: string): Promise<void> {
  await tap(page.locator('page-moreCategory'), 'Electricity');
  await tap(picker(page), 'New');
  await tap(picker(page), name);
  await picker(page).waitFor({ state: 'detached' });
}

/**
 * Leaves the picker open, unlike newBiller, because the callers go on to read or reprint the
 * consumer's past payments in it.
 */
async function recentConsumer(page: Page, biller: string, number: string): Promise<void> {
  await tap(page.locator('page-moreCategory'), 'Electricity');
  await tap(picker(page), biller);
  await tap(picker(page), new RegExp(number));
}

/**
 * Returns as soon as the code is typed, without waiting for the outcome. The callers use that
 * moment to press back or to move the clock while the payment is under way.
 */
async function pay(page: Page, bank: BankProbe, button: string): Promise<void> {
  await page.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await tap(page, button);
  await typeOtp(page, bank);
}

const amountField = (page: Page) => page.locator('bill-amount input');
/**
 * Rounding is needed because 19.99 * 100 comes out slightly below 1999. Whole paise can then be
 * subtracted from a balance and compared exactly.
 */
const paiseIn = async (field: Locator) => Math.round(Number(await field.inputValue()) * 100);

test('generic: a new bill is fetched and paid, found again and complained about', async ({ phone }) => {
  const { page, bank } = await phone('rich', { workshop: true });
  await openFlow(page, 'Pay a bill: generic');
  await newBiller(page, 'Ujvalika Power');
  const before = (await bank.balances())[ACCOUNTS.rich]!;
  // Typed key by key with a space and a hyphen. The consumer is later found as 170012345678, so
  // the separators must not reach the bank.
  await page.getByLabel('Consumer Number').pressSequentially('1700 1234-5678');
  await tap(page, 'Fetch Bill');
  await expect(page.locator('bill-lines')).toContainText('COU Customer convenience Fees');
  const amount = await paiseIn(amountField(page));
  await expectAccessible(page);
  await screenshot(page, 'bill');
  await pay(page, bank, 'Proceed to Pay');
  await readMessage(page, 'Transaction Successfull');
  const result = page.locator('page-bbps-transaction');
  await expect(result).toContainText('Ujvalika Power');
  await expectAccessible(page);
  await screenshot(page, 'paid');
  // Exactly one debit of the amount shown: a second one, or a fee added on top, would fail here.
  expect((await bank.balances())[ACCOUNTS.rich]).toBe(before - amount);
  await tap(result, 'Close');

  await chooseFlow(page, 'Pay a bill: generic');
  await recentConsumer(page, 'Ujvalika Power', '170012345678');
  await expect(picker(page)).toContainText(new RegExp(`${format(new Date(), 'dd/MM/yyyy')} .*SUCCESS`));
  await tap(picker(page), 'Back');

  await chooseFlow(page, 'Bills, generic: search and complain');
  await page.getByRole('textbox', { name: 'Mobile Number' }).fill('9800000113');
  await tap(page, 'Submit');
  // The search takes rupees, so 123450 paise would be entered as 1234.5.
  await page.getByLabel('Search by Amount').fill(String(amount / 100));
  await tap(page, 'Raise Complaint');
  const complaint = page.locator('page-bbpsregcomplaints');
  await select(page, 'Complaint Reason', /Amount deducted multiple times/);
  await complaint.getByLabel('Description').fill('Paid twice');
  await tap(complaint, 'Register');
  await expect(page.locator('ion-toast')).toContainText(/Compliant Id: CC\d+/);
  await tap(page.locator('ion-toast'), 'OK');
  await tap(complaint.locator('ion-footer'), 'Back');

  await bank.wait(61);
  await chooseFlow(page, 'Bills, generic: complaint status');
  await tap(page, 'View');
  await tap(page, 'Check Status');
  await readMessage(page, 'Your complaint Status is IN PROGRESS');
});

test('generic: a refused bill is reversed, although back is pressed meanwhile', async ({ phone }) => {
  const { page, bank } = await phone('rich', { workshop: true });
  await openFlow(page, 'Pay a bill: generic');
  await newBiller(page, 'Konkan Prepaid Meter');
  const before = await bank.balances();
  await page.getByLabel('Consumer Number').fill('170091');
  await amountField(page).fill('150.5');
  // The delay of 800 ms keeps the payment open while back is pressed. If the answer came first,
  // back would leave the result and the test would show nothing about an interrupted payment.
  await bank.fault('/api/quandimore/GetBBPSRequest', 'late', { ms: 800, method: 'PayBillPayOnly' });
  await pay(page, bank, 'Proceed to Pay');
  await page.goBack();
  await expect(page.locator('page-bbps-transaction')).toContainText(/declined the payment.*Will be Reversed/);
  // Debit and reversal must cancel out, and comparing the whole set shows that no other account
  // was touched.
  expect(await bank.balances()).toEqual(before);
});

test('generic: a bill that the biller has not confirmed waits, with a warning not to pay it again', async ({
  phone,
}) => {
  const { page, bank } = await phone('rich', { workshop: true });
  await openFlow(page, 'Pay a bill: generic');
  await newBiller(page, 'Ujvalika Power');
  await page.getByLabel('Consumer Number').fill('170012345698');
  await tap(page, 'Fetch Bill');
  await pay(page, bank, 'Proceed to Pay');
  await readMessage(page, 'Please check your last transactions before you pay again.');
  // A string here is compared with the whole class attribute, so a mark that is waiting and
  // something else besides would fail.
  await expect(page.locator('page-bbps-transaction status-mark')).toHaveClass('waiting');
  await screenshot(page, 'pending');
});

test('Dore: a new consumer is registered, pays, shares the receipt and prints it again', async ({ phone, context }) => {
  // Installed before the page loads, so that the page sets its timers on the clock that hurryUntil
  // moves.
  await context.clock.install();
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Pay a bill: Dore');
  await newBiller(page, 'Ujvalika Power');
  const before = (await bank.balances())[ACCOUNTS.asha]!;
  await page.getByLabel('Consumer Number').pressSequentially('1700 1234 5678');
  // Holds the registration open long enough for the back press below to fall into it.
  await bank.fault('/api/axisbbps/GetBBPSRequest', 'late', { ms: 800, method: 'biller' });
  await tap(page, 'Process');
  await page.goBack(); // does nothing: the consumer is being registered
  await hurryUntil(page, page.locator('bill-lines'));
  const amount = await paiseIn(amountField(page));
  await screenshot(page, 'bill');
  await page.getByLabel('Enter TPIN').scrollIntoViewIfNeeded();
  await tap(page, 'Select Account');
  await tap(page.locator('tran-account-list'), new RegExp(ACCOUNTS.asha));
  await pay(page, bank, 'PAY BILL');
  const receipt = page.locator('page-Axisbbps-transaction');
  await expect(receipt).toContainText(/Bill Payment Process Done\..*Ujvalika Power.*170012345678/);
  await expectAccessible(page);
  await screenshot(page, 'receipt');
  expect((await bank.balances())[ACCOUNTS.asha]).toBe(before - amount);
  // Kept to show that the receipt printed again from the history is for this same payment and not
  // another one.
  const reference = /SL01\d+/.exec(await receipt.innerText())![0];
  // On a small phone the receipt is longer than the screen, and the picture must still show all of it.
  await page.setViewportSize({ width: 360, height: 640 });
  // Both are started together, because the frame that isWholeWhenCaptured waits for exists only
  // while the picture is being made. Begun after the download, the watch would come too late.
  const [shared, whole] = await Promise.all([
    download(page, receipt.getByRole('button', { name: 'Share' })),
    receipt.evaluate(isWholeWhenCaptured),
  ]);
  expect([shared.name, whole]).toEqual(['Receipt.png', true]);

  await chooseFlow(page, 'Pay a bill: Dore');
  await recentConsumer(page, 'Ujvalika Power', '170012345678');
  await tap(picker(page), 'Print Reciept');
  await expect(receipt).toContainText(reference);
});

test('Dore: a registration that is rejected after the debit gives the money back', async ({ phone, context }) => {
  await context.clock.install();
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Pay a bill: Dore');
  await newBiller(page, 'Gram Urja');
  const before = await bank.balances();
  await page.getByLabel('Consumer Number').fill('170095');
  await amountField(page).fill('500');
  await pay(page, bank, 'PAY BILL');
  // Back is pressed while the registration is running and must not leave the page, since PAY BILL
  // is expected there after the rejection.
  await page.goBack();
  await hurryUntil(page, page.locator('ion-alert'));
  await readMessage(page, 'Rejected');
  await expect(page.getByRole('button', { name: 'PAY BILL' })).toBeVisible();
  expect(await bank.balances()).toEqual(before);
});

test('Dore: a query about a past payment, how it stands, and the payment found again', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  await openFlow(page, 'Pay a bill: Dore');
  // Nothing is paid in this test, so it depends on the test bank already holding a payment for
  // this consumer.
  await recentConsumer(page, 'Sahyadri Electric', '170019284463');
  await expect(picker(page)).toContainText('IN PROCESS');
  await expectAccessible(page);
  await picker(page).getByRole('button', { name: 'Raise Query' }).first().click();
  const complaint = page.locator('page-bbpsregcomplaints');
  // The form is filled in from the payment chosen. Its reference is what the search below goes by
  // and what the second complaint form must show again.
  const reference = await complaint.getByLabel('Transaction Id').inputValue();
  await tap(complaint, /Order Date/);
  await tap(page.locator('page-date-picker'), 'Ok');
  await select(complaint, 'Disposition', /Double payment updated/);
  await complaint.getByLabel('Description').fill('Paid twice');
  await tap(complaint, 'Register');
  await readMessage(page, 'Your complaint has been received.');
  await tap(page.locator('ion-toast'), 'OK');
  await tap(complaint, 'Close');

  await chooseFlow(page, 'Bills, Dore: complaint status');
  await select(page.locator('page-REGCOMPLAINTSTATUS'), 'Transaction Id', /CC0/);
  await tap(page, 'View');
  await expect(page.locator('fact-card')).toContainText('ASSIGNED');
  await page.goBack();

  await chooseFlow(page, 'Bills, Dore: search');
  const search = page.locator('page-bbpstransearch');
  await search.getByRole('textbox', { name: 'Mobile Number' }).fill('9800000101');
  await tap(search, 'Submit');
  await readMessage(page, 'No payment was found.'); // today
  // The first search has to be emptied, so that the second goes by the reference alone and can
  // reach a payment of an earlier day.
  await tap(search, 'Clear');
  await search.getByLabel('Transaction Ref. Number').fill(reference);
  await tap(search, 'Submit');
  const found = page.locator('transaction-list');
  await expect(found).toContainText(new RegExp(`₹1,486.50.*${reference}.*SUCCESS`));
  await expectAccessible(page);
  await screenshot(page, 'found');
  await tap(found, 'Raise Complaint');
  await expect(complaint.getByLabel('Transaction Id')).toHaveValue(reference);
});

test('YES: a bill is paid with its paise, a refused one is reversed, and an unclear one waits', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  const receipt = page.locator('page-YESbbps-transaction');
  const payBill = async (number: string) => {
    await newBiller(page, 'Ujvalika Power');
    await page.getByLabel('Consumer Number').focus();
    // Text goes in as one input without key presses, to whatever has the focus, which is why the
    // field is focused first.
    await page.keyboard.insertText(number); // pasted
    await page.getByRole('textbox', { name: 'Mobile' }).fill('9800000112');
    await tap(page, 'Process');
    // Read before paying, as the receipt then takes the place of the form.
    const amount = await paiseIn(amountField(page));
    await screenshot(page, 'bill');
    await pay(page, bank, 'PAY BILL');
    return amount;
  };
  await openFlow(page, 'Pay a bill: YES');
  const before = (await bank.balances())[ACCOUNTS.shop]!;
  const amount = await payBill('1700-1234 5678 ');
  await expect(receipt).toContainText('Status: Bill Proccess Success');
  // Guards the test itself: with a bill of whole rupees, the balance below would come out right
  // even if the paise were lost.
  expect(amount % 100).not.toBe(0);
  await screenshot(page, 'paid');
  await tap(receipt, 'Close');

  await chooseFlow(page, 'Pay a bill: YES');
  await payBill('170091');
  await readMessage(
    page,
    'The biller has declined the payment. Any Amount Deducted From Your Account Will be Reversed',
  );
  await expect(receipt).toContainText('Status: Not Paid');
  await expect(receipt.locator('status-mark')).toHaveClass('failed');
  // Still lower by the first bill alone, so the refused one has been given back in full.
  expect((await bank.balances())[ACCOUNTS.shop]).toBe(before - amount);
  await tap(receipt, 'Close');

  await chooseFlow(page, 'Pay a bill: YES');
  // The outer code reports success while the inner one says the biller's answer is awaited. The
  // page must go by the inner one and call the payment neither paid nor unpaid.
  const unclear = {
    code: 1,
    msg: 'SUCCESS',
    respCode: 1,
    response: { responseCode: '009', responseReason: 'Awaited' },
  };
  // Limited to the Pay method, so that other requests to the same address, such as those before
  // the payment, get their usual answers.
  await bank.reply('/api/yesbankbbps/GetBBPSRequest', unclear, { method: 'Pay' });
  await payBill('170012345679');
  await readMessage(page, 'Awaited. Your payment may have been made.');
  await expect(receipt.locator('status-mark')).toHaveClass('waiting');
  await expect(receipt).not.toContainText('Not Paid');
  await screenshot(page, 'unknown');
  await tap(receipt, 'Close');

  await chooseFlow(page, 'Pay a bill: YES');
  await recentConsumer(page, 'Sahyadri Electric', '170019284463');
  // The consumer may have several payments, so the one in process is picked by its status. Its
  // reprint must not read like a receipt for a finished payment.
  const waiting = picker(page).locator('section', { hasText: 'IN PROCESS' });
  await tap(waiting, 'Print Reciept');
  await expect(receipt).toContainText('Status:IN PROCESS');
  await expect(receipt.locator('status-mark')).toHaveClass('waiting');
  await expect(receipt).not.toContainText(/Success|Done/);
  await screenshot(page, 'reprint');
});

test('YES: a refusal after two minutes is read after the warning, names its payment, and the balance follows', async ({
  phone,
  context,
}) => {
  await context.clock.install();
  const { page, bank } = await phone('shop', { workshop: true });
  const [alert, balance] = [page.locator('ion-alert'), page.locator('pay-card dd')];
  // Holds the payment request until the page has warned of the delay, then lets it through and
  // reads both messages in turn. It returns the balance from before the payment, for the caller to
  // compare with.
  const payLate = async (number: string, ending: RegExp) => {
    await page.getByLabel('Consumer Number').fill(number);
    await page.getByRole('textbox', { name: 'Mobile' }).fill('9800000112');
    await tap(page, 'Process');
    await amountField(page).waitFor();
    const before = await balance.innerText();
    let answer!: () => void;
    // A promise runs its function at once, so answer is set by the time it is called below.
    const held = new Promise<void>((resolve) => (answer = resolve));
    // Placed after the bill has been fetched, because the pattern would hold back any earlier
    // request to this address as well.
    await page.route('**/yesbankbbps/GetBBPSRequest', (route) => held.then(() => route.continue()));
    // The wait is set up before paying so the request cannot slip past. The clock moves once the
    // request is really on its way, so the two minutes count against a pending payment.
    const asked = page.waitForRequest('**/yesbankbbps/GetBBPSRequest');
    await pay(page, bank, 'PAY BILL');
    await asked;
    await page.clock.fastForward(120_000);
    await expectOnTop(page, 'The bank is taking longer than usual.');
    // The debit already shows while the biller's answer is still outstanding.
    await expect(balance).not.toHaveText(before);

    const reversed = page.waitForResponse('**/TranRevRequest');
    answer();
    await reversed;
    await atRest(page);
    for (const text of [/taking longer than usual/, ending]) {
      // An array of one text demands exactly one alert. The refusal must therefore wait behind the
      // warning and not cover or replace it.
      await expect(alert).toHaveText([text]);
      await tap(alert, 'Ok');
    }
    await expect(alert).toHaveCount(0);
    // Removes the hold, so that the next call fetches its bill freely and sets up a promise of its
    // own.
    await page.unrouteAll();
    return before;
  };
  await openFlow(page, 'Pay a bill: YES');
  await newBiller(page, 'Ujvalika Power');
  await payLate('170092', /^Your payment at \d+:\d\d [AP]M: The biller has declined.*The amount has been debited/);
  // The payment before this one ends with its amount still debited, so the balance to return to is
  // the one read at the start of this second call.
  const before = await payLate('170091', /^Your payment at \d+:\d\d [AP]M: The biller has declined/);
  await expect(balance).toHaveText(before);
});

test('the last of 2,000 billers is found by its name, and the list goes on under the finger', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  await openFlow(page, 'Pay a bill: Dore');
  await tap(page.locator('page-moreCategory'), 'Education Fees');
  const rows = picker(page).locator('.rows > button');
  await expect(rows).toHaveCount(20);
  await atRest(page);
  // The list grows by 20 rows when its last row comes into view, so 20 become 40.
  await rows.last().scrollIntoViewIfNeeded();
  await expect(rows).toHaveCount(40);
  // Small letters must match as well, and the comma after 20 keeps out a number such as 200.
  await page.getByLabel('Search Provider').fill('vidya school no. 20, w');
  await expect(rows).toHaveText(['Vidya School No. 20, Wardha']);
});

/** Lets the pauses of a registration pass faster. */
async function hurryUntil(page: Page, shown: Locator): Promise<void> {
  // Skips one second of the page's time per try and looks again. One long jump would not do, since
  // a pause that begins after a later answer is not yet set when the clock moves. The clock must
  // have been installed beforehand.
  await expect(async () => {
    await page.clock.fastForward(1000);
    await expect(shown).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [50] });
}

/** A browser's screenshot is drawn from a copy of the page, in a frame that appears at that moment. */
async function isWholeWhenCaptured(receipt: Element): Promise<boolean> {
  // Runs inside the browser, so it can use nothing from the module around it. It watches for nodes
  // added directly to the body and goes on once a frame is there, which is when the page is laid
  // out for the picture.
  await new Promise<void>((resolve) =>
    new MutationObserver(() => document.querySelector('iframe') && resolve()).observe(document.body, {
      childList: true,
    }),
  );
  const boxOf = (part: string) => receipt.querySelector(part)!.getBoundingClientRect();
  const [card, screen, help] = [boxOf('.receipt'), boxOf('ion-content'), boxOf('idle-help')];
  // The card has to fit between the top and bottom of the content area. If that area kept the
  // height of the small screen, a longer receipt would end below it and give false. A width of 0
  // means that the help is not displayed.
  return card.top >= screen.top && card.bottom <= screen.bottom && !help.width;
}
