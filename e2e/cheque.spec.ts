/*
 * Drives the app as a customer would through cheque services, standing orders and interest
 * certificates, then checks the outcome on screen, in downloaded PDFs and in what the bank
 * received. The phone fixture supplies the page together with a bank whose balances and requests
 * can be read and whose clock can be moved. Steps inside a test build on earlier ones: the cheque
 * stopped first is missing from the list offered later, and the standing order has to exist before
 * it can pay, be listed or be deleted.
 */
import type { Locator, Page } from '@playwright/test';
import { addMonths } from 'date-fns';
import { pickDay } from './support/dates.ts';
import { download, pdfText } from './support/documents.ts';
import { button, logIn, readMessage, select, TRANSACTION_PIN, typeOtp } from './support/steps.ts';
import { expect, expectAccessible, expectFocusWithoutRing, screenshot, test } from './support/test.ts';

const [SAVINGS, CURRENT] = ['003011001011', '003021001011'];

/**
 * Presses the tiles one after another, so each has to be on the screen that the one before it
 * opened: 'Cheques', then 'Cheque Book'. Going back from a form shows the Cheques menu again,
 * which is why later calls name a single tile.
 */
async function open(page: Page, ...tiles: string[]): Promise<void> {
  for (const tile of tiles) await button(page, tile).click();
}

/**
 * The text has to match the app's own spelling. Waiting until the alert is detached, not merely
 * answered, keeps a message or question that follows from being mixed up with one that is still
 * closing.
 */
async function confirm(page: Page): Promise<void> {
  const question = page.locator('ion-alert', { hasText: 'Do You Want To Procced ?' });
  await button(question, 'Yes').click();
  await question.waitFor({ state: 'detached' });
}

test('an ordered cheque book can be picked from, and a cheque is intimated once or stopped', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await open(page, 'Cheques', 'Cheque Book');
  const order = page.locator('page-ChqBookReq');
  await select(order, 'No. of Chequebook', '1');
  await select(order, 'Cheque Book Per Leaves', '20');
  await expectAccessible(page);
  await screenshot(page, 'cheque-book');
  // The wrong PIN goes first and must leave the form usable for the right one. Both passes reach
  // the question, so the PIN is judged only after Yes. The second pass expects no message because
  // the OTP comes next.
  for (const pin of ['000000', TRANSACTION_PIN]) {
    await order.getByLabel('TPIN').fill(pin);
    await order.getByLabel('TPIN').blur(); // leaving the PIN submits
    await confirm(page);
    if (pin !== TRANSACTION_PIN) await readMessage(page, 'Wrong transaction PIN');
  }
  await typeOtp(page, bank);
  await readMessage(page, 'Cheque Book Request done successfully.');
  await page.goBack();

  await open(page, 'Stop Payment');
  const stop = page.locator('page-StopPayReq');
  await stop.getByText(SAVINGS).waitFor();
  const entries = {
    'Instrument No.': '000101',
    'Instrument Amount': '1500',
    'Payee Name': 'Ravi',
    Reason: 'Lost',
    TPIN: TRANSACTION_PIN,
  };
  // The keys are the labels on the form, so renaming a label there means renaming it here.
  for (const [label, text] of Object.entries(entries)) await stop.getByLabel(label).fill(text);
  await pickDay(stop, 'To Date');
  // Typed as 1500, the amount gains its two decimals once the field has been left.
  await expect(stop.getByLabel('Instrument Amount')).toHaveValue('1500.00');
  await screenshot(page, 'stop-payment');
  await button(stop, 'Submit').click();
  await confirm(page);
  await typeOtp(page, bank);
  await readMessage(page, 'Payment of cheque 000101 is stopped.');
  await page.goBack();

  await open(page, 'Cheque Intimation');
  const form = page.locator('page-ChequeBookIntemation');
  const list = page.locator('page-ChequeListPage');
  await form.getByText(SAVINGS).waitFor();
  await form.getByRole('button', { name: 'Cheque Number' }).click();
  // 29 rows: the 20 leaves ordered above join 10 others, and the stopped cheque is no longer
  // offered.
  await expect(list.locator('.rows button')).toHaveCount(10 + 20 - 1);
  await screenshot(page, 'cheques');
  await list.getByRole('button', { name: '000102' }).click();
  await pickDay(form, 'Cheque Issue Date');
  for (const [label, text] of Object.entries({ 'In Favour Of': 'Ravi Rane', 'Cheque Amount': '60000', Remark: 'Rent' }))
    await form.getByLabel(label).fill(text);
  await screenshot(page, 'positive-pay');
  await button(form, 'Submit').tap();
  await confirm(page);
  await readMessage(page, 'Cheque Intimation Saved Successfully.');
  const sent = await bank.received('/api/quandimore/GetBankChqbookIntimation');
  // An array given to toMatchObject must also agree in length, so this proves that exactly one
  // intimation was sent. The cheque picked as 000102 travels as the number 102.
  expect(sent.filter(({ body }) => body.Keyword === 'POSITIVEPAY')).toMatchObject([{ body: { Cheque_Number: 102 } }]);

  await form.getByRole('button', { name: 'From Account' }).click();
  await page.getByRole('button', { name: SAVINGS }).click();
  await button(form, 'View Positive Pay History').click();
  // The history uses the same list page that offered the cheques, and that page has its own
  // Submit, separate from the one on the form.
  await button(list, 'Submit').click();
  await expect(list.getByText('₹60,000.00')).toBeVisible();
  await screenshot(page, 'positive-pay-report');
});

test('a monthly standing order moves the money once a month, until it is deleted', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await open(page, 'Standing Instruction');
  const form = page.locator('page-STDExecution');
  // The list of accounts opens outside the place that asked for it, so it is looked up on the
  // whole page. It must be gone before the next pick, or the locator could find the closing list.
  const pickAccount = async (place: Locator, label: string, number: string) => {
    await place.getByRole('button', { name: label }).click();
    await page.locator('page-DropdownSearchModel').getByRole('button', { name: number }).click();
    await page.locator('page-DropdownSearchModel').waitFor({ state: 'detached' });
  };
  await pickAccount(form, 'To Account', CURRENT);
  // The same account on both sides is refused as soon as it is picked, before any Submit. Only To
  // Account is changed afterwards, so the order pays from CURRENT to SAVINGS.
  await pickAccount(form, 'From Account', CURRENT);
  await readMessage(page, 'Self tranaction Not Done');
  await pickAccount(form, 'To Account', SAVINGS);
  await form.getByLabel('Enter Amount').fill('700');
  await screenshot(page, 'standing-order');
  await select(form, 'Frequency', 'Monthly');
  await select(form, 'Transfer Day', String(new Date().getDate()));
  await pickDay(form, 'From Date');
  // Two months keep the order in force throughout the 35 days that pass below.
  await pickDay(form, 'Upto Date', addMonths(new Date(), 2));
  await form.getByLabel('TPIN').fill(TRANSACTION_PIN);
  await expectAccessible(page);
  await button(form, 'Submit').click();
  await confirm(page);
  await typeOtp(page, bank);
  await readMessage(page, 'Standing Order Done successfully ...');

  // Read after the order has been placed, so only money that moves later is counted.
  const before = (await bank.balances())[CURRENT]!;
  // The wait is in minutes: 35 × 24 × 60 = 50,400. That is longer than any month and shorter than
  // any two, so a monthly order pays once. Balances are in hundredths, hence 700_00 for 700
  // rupees.
  await bank.wait(35 * 24 * 60);
  expect((await bank.balances())[CURRENT]).toBe(before - 700_00);

  await button(form, 'View Existing Standing Instruction').click();
  const list = page.locator('page-standing-order-transaction-det');
  await pickAccount(list, 'From Account', CURRENT);
  await button(list, 'Submit').click();
  await expect(list.getByText('700.00', { exact: true })).toBeVisible();
  await screenshot(page, 'standing-orders');
  const bin = list.getByRole('button', { name: 'Delete' });
  await bin.click();
  await page.locator('ion-alert').getByPlaceholder('TPIN').click();
  // Going back on an unfinished PIN closes the alert without deleting anything: the bin is still
  // there, has the focus again, and can be pressed a second time.
  await page.keyboard.type('12');
  await page.goBack();
  await expectFocusWithoutRing(bin);
  await bin.click();
  await page.locator('ion-alert').getByPlaceholder('TPIN').fill(TRANSACTION_PIN);
  await screenshot(page, 'delete-order');
  await confirm(page);
  await typeOtp(page, bank);
  await readMessage(page, 'Your standing order is deleted.');
  await expect(list.getByText('No Record Available')).toBeVisible();
});

test('both interest certificates download under their names', async ({ phone }) => {
  const { page } = await phone('rich');
  await logIn(page);
  await open(page, 'Deposits', 'Interest Certificate');
  const form = page.locator('page-InterestCerti');
  const generate = button(form, 'Generate PDF');
  await select(form, 'Financial Year', /^01\/04/);
  await screenshot(page, 'certificate');
  const deposits = await download(page, generate);
  expect(deposits.name).toMatch(/^Deposite Interest Certificate_01-Apr-\d{4}_31-Mar-\d{4}\.pdf$/);
  // [^] also matches line breaks, which a plain dot would not, so the parts may lie on different
  // lines of the PDF. GLCode has to occur at least twice before the total.
  expect(await pdfText(deposits.bytes)).toMatch(/Rohan Mehta[^]*GLCode[^]*GLCode[^]*Total/);

  await form.locator('ion-segment-button', { hasText: 'Loan' }).click();
  await form.getByRole('button', { name: 'Loan Account' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  // The year chosen for the deposits does not carry over to the Loan half, so generating at once
  // is refused until a year is selected again.
  await generate.click();
  await readMessage(page, 'Please select Financial Year.');
  await select(form, 'Financial Year', /^01\/04/);
  const loan = await download(page, generate);
  expect(loan.name).toMatch(/^Loan Interest Certificate_01-Apr-/);
  expect(await pdfText(loan.bytes)).toContain('003211001131');
});
