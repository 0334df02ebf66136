/*
 * Follows deposits and loans from the first form to the bank's records: opening and closing
 * deposits, applying for a loan with guarantors, and asking for quotes. Shared helpers fill fields
 * and bring a fixed deposit either to its quote or to its OTP, so the tests for a failing network
 * start from the same point as the ordinary one. Faults are set just before the step they should
 * hit. Results are compared on screen, in the printed advice, in the requests received and in the
 * balances, which are kept in hundredths of a rupee.
 */
import type { Locator, Page } from '@playwright/test';
import { download, pdfText } from './support/documents.ts';
import { button, doubleTap, logIn, readMessage, tap, touch, TRANSACTION_PIN, typeOtp } from './support/steps.ts';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

const SAVINGS = '003011001011';
const CURRENT = '003021001011';
const QUOTE = '/api/quandimore/Get_Deposit_EnquiryNew';

/**
 * The text may be any part of a row but must fit only one, since Playwright refuses to click when
 * several match.
 */
const pick = (page: Page, text: string) => page.locator('pick-list .rows button').filter({ hasText: text }).click();

/** Fields by their name, amounts by their label. */
async function fill(form: Locator, fields: Record<string, string>) {
  // A key such as duration finds the input of that name, while Gross Salary finds the amount-field
  // showing that label. Filling replaces earlier text, so a later call can correct a value.
  for (const [name, text] of Object.entries(fields))
    await form
      .locator(`input[name="${name}"]`)
      .or(form.locator('amount-field', { hasText: name }).locator('input'))
      .fill(text);
}

/** The form for ₹10,000 over five years, ready for "Next". */
async function fillDeposit(page: Page): Promise<Locator> {
  await tap(page, 'Deposits');
  await tap(page, 'Open Deposit');
  const form = page.locator('page-FDRDAccount');
  await form.locator('ion-select').click();
  await page.getByRole('dialog', { name: 'Period' }).getByRole('radio', { name: 'In Years' }).click();
  // The sheet of periods lies over the form and has to be gone before the fields are filled.
  await expect(page.locator('ion-action-sheet')).toBeHidden();
  await fill(form, { Amount: '10000', duration: '5' });
  return form;
}

test('a fixed deposit is opened, and its advice printed', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const form = await fillDeposit(page);
  await screenshot(page, 'opening');
  await tap(form, 'Next');

  const schemes = page.locator('page-FDRDAccountSchemeModel');
  await expect(schemes.locator('.card')).toHaveCount(3);
  // Period_In_Months carries the bare 5 although the customer chose years; Period_Flag Y supplies
  // the unit. The amount typed as 10000 is sent with two decimals.
  expect((await bank.received(QUOTE))[0]!.body).toMatchObject({
    Amount: '10000.00',
    Period_In_Months: '5',
    Period_Flag: 'Y',
  });
  await screenshot(page, 'schemes');
  // The scheme is chosen by its maturity amount, and the same figure has to return in the printed
  // advice.
  await schemes.locator('.card').filter({ hasText: '₹ 14,322.61' }).click();

  const confirmation = page.locator('page-FDRDAcSave');
  await confirmation.getByText('Auto Renewal').click();
  await confirmation.getByRole('button', { name: 'Debit Account No' }).click();
  await pick(page, SAVINGS);
  // A wrong PIN comes first to show that the confirmation keeps its choices: only the PIN is
  // entered again before the second Confirm.
  await confirmation.getByLabel('Enter TPIN').fill('111111');
  await tap(confirmation, 'Confirm');
  await readMessage(page, 'Wrong transaction PIN');
  await confirmation.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await expectAccessible(page);
  await screenshot(page, 'confirmation');
  await tap(confirmation, 'Confirm');
  // The countdown starts at ten minutes, and the pattern accepts 10:00 down to 09:50 to allow for
  // a slow start.
  await expect(page.getByRole('dialog', { name: 'One Time Password' })).toContainText(/09:5\d|10:00/);
  await typeOtp(page, bank);

  const result = page.locator('page-commonModel');
  await expect(result).toContainText('003111001013');
  // Index 0 is the request with the wrong PIN, so index 1 is the one that opened the deposit. Its
  // flag shows that the Auto Renewal choice survived the refusal.
  expect((await bank.received('/api/quandimore/OpenBankAccRequest'))[1]!.body.Auto_Renewal_Flag).toBe('Y');
  await screenshot(page, 'opened');
  const advice = await download(page, result.getByRole('button', { name: 'Generate PDF' }));
  expect(advice.name).toBe('TransactionRecipt.pdf');
  expect(await pdfText(advice.bytes)).toMatch(
    /003111001013 .* 5 Years .* Principal Amount:- 10000.00 Maturity Amount:- 14322.61/,
  );

  await tap(result, 'Close');
  // Closing the result must also remove the form underneath, so that the customer lands on the
  // dashboard.
  await form.waitFor({ state: 'detached' });
  const dashboard = page.locator('page-bank-account-details');
  await expect(dashboard).toContainText('003111001013');
  // The dashboard has been read again: 174250.75 is the opening 184250.75 less the 10000
  // deposited.
  await expect(dashboard).toContainText('174250.75');
});

/** From the login to the OTP for a fixed deposit. */
async function confirmDeposit(page: Page): Promise<Locator> {
  await logIn(page);
  await tap(await fillDeposit(page), 'Next');
  await page.locator('page-FDRDAccountSchemeModel .card').filter({ hasText: '₹ 14,322.61' }).click();
  const confirmation = page.locator('page-FDRDAcSave');
  await confirmation.getByRole('button', { name: 'Debit Account No' }).click();
  await pick(page, SAVINGS);
  await confirmation.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await tap(confirmation, 'Confirm');
  // Returned so that the caller can reach the OTP control and the Close button on this page.
  return confirmation;
}

test('a deposit that opens while the network goes is told in a sentence', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await confirmDeposit(page);
  // The order matters. The request first reaches the bank, which opens the account; then the
  // network is cut, and the answer is handed over only once the page itself knows it is offline.
  // The app therefore has to report a success without being able to load anything more.
  await page.route('**/Authorize', async (route) => {
    const response = await route.fetch();
    await page.context().setOffline(true);
    await page.waitForFunction(() => !navigator.onLine);
    await route.fulfill({ response });
  });
  await typeOtp(page, bank);
  await readMessage(page, 'Your account has been opened. FD Account Number 003111001013.');
});

test('a customer whose deposit may have been opened can leave while the balance is read', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  // Without a listener Playwright dismisses native dialogs, which answers a confirm with no.
  // Accepting them lets the customer leave.
  page.on('dialog', (question) => void question.accept());
  const confirmation = await confirmDeposit(page);
  // Set only now, so that the earlier steps run undisturbed and the fault meets the Authorize call
  // made by the OTP.
  await bank.fault('/api/quandimore/Authorize', 'lostAfter');
  await typeOtp(page, bank);
  await readMessage(page, 'Your payment may have been made.');
  // Reading the accounts now takes a minute, so Cancel and Close have to work while that request
  // is still open.
  await bank.fault('/api/quandimore/Get_Account', 'late', { ms: 60_000 });
  await tap(confirmation.locator('otp-control'), 'Cancel');
  // Cancelling the OTP repeats the warning, because the outcome is still unknown.
  await readMessage(page, 'Your payment may have been made.');
  await tap(confirmation, 'Close');
  await expect(confirmation).toHaveCount(0);
});

test('a recurring deposit is closed into the account that the customer has chosen', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  page.on('dialog', (question) => void question.accept());
  await logIn(page);
  const before = await bank.balances();
  await tap(page, 'Deposits');
  await tap(page, 'Close Deposit');
  const list = page.locator('page-closeInvestment');
  await expect(list).toContainText('₹250,000.00');
  await expectAccessible(page);
  await screenshot(page, 'deposits');
  await list.locator('ion-segment-button', { hasText: 'RD' }).click();
  await expect(list).toContainText('Monthly Recurring Deposit');
  const figures = page.locator('deposit-payout');
  // Runs twice, once for each account. It checks that the payout names the chosen account before
  // the PIN is entered, so figures for an earlier choice cannot be mistaken for the new ones.
  const choose = async (account: string) => {
    await tap(list, 'Process to Close Account');
    await pick(page, account);
    await expect(figures.locator('div', { hasText: 'Interest Transfer To Account' })).toContainText(account);
    await page.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  };
  await choose(SAVINGS);
  await tap(page, 'Close Investment');
  await tap(list.locator('otp-control'), 'Cancel'); // the wrong account

  await choose(CURRENT);
  // Dropping everything but digits turns an amount with two decimals into hundredths, the unit of
  // the balances: ₹1,234.50 would become 123450.
  const payable = Number((await figures.locator('.total dd').innerText()).replace(/\D/g, ''));
  await tap(page, 'Close Investment');
  await typeOtp(page, bank);
  await readMessage(page, 'The deposit has been closed.');
  await expect(list.locator('.card')).toHaveCount(0);
  // The savings balance must not have moved, which proves that the cancelled first choice left no
  // trace. The current account gains exactly the total that was shown.
  expect(await bank.balances()).toMatchObject({ [SAVINGS]: before[SAVINGS], [CURRENT]: before[CURRENT]! + payable });
});

test('a loan is applied for with two guarantors who have agreed', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await tap(page, 'Loan Application');
  const form = page.locator('page-loanApplication');
  await expect(form.getByLabel('Office name')).toHaveValue('Orbit Systems');
  await screenshot(page, 'application');
  await fill(form, { designation: 'Engineer', 'Gross Salary': '50000.75', 'Deduct Salary': '12000.50' });
  // Gross Salary is entered a second time, lower than before, so the net has to be worked out from
  // 20000 and not from the first figure.
  await fill(form, { 'Gross Salary': '20000', 'Loan Request Amount': '300000', loanPurspos: 'A small car' });
  await fill(form, { wname: 'Anil Shinde', w1name: 'Kavita More' });
  await form.getByRole('button', { name: 'Loan Type' }).click();
  await pick(page, 'Vehicle Loan');

  const modal = page.locator('page-addGurantor');
  for (const [gmobile, name] of [
    ['9800000102', 'Nikhil Joshi'],
    ['9800000107', 'Faisal Khan'],
  ] as const) {
    await tap(form, 'Add Guarantor');
    // Only the first round tries an unsuitable guarantor. Pressing Tab leaves the field and starts
    // the lookup, and the refusal empties the number so that another can be entered.
    if (name === 'Nikhil Joshi') {
      await fill(modal, { gmobile: '9800000108' });
      await page.keyboard.press('Tab');
      await readMessage(page, 'One of the A/c of selected guarenter is NPA');
      await expect(modal.getByLabel('Mobile number')).toHaveValue('');
    }
    await fill(modal, { gdesignation: 'Teacher', gmobile });
    await touch(button(modal, 'Submit')); // at once: the number is looked up meanwhile
    await readMessage(page, `We have sent Otp to ${gmobile}`);
    // The code is read only after the message says it was sent; earlier, the bank's last OTP could
    // be one from a previous step.
    await fill(modal, { otp: await bank.lastOtp() });
    if (name === 'Nikhil Joshi') await screenshot(page, 'guarantor');
    await tap(modal, 'Verify OTP');
    await modal.waitFor({ state: 'detached' });
  }
  await form.getByText('ID: 100107').scrollIntoViewIfNeeded();
  await expectAccessible(page);
  await screenshot(page, 'guarantors');
  await tap(form, 'Submit');
  // The second tap must neither send the application again nor reach the form behind the alert,
  // where it could open a picker; the count of pick lists below checks the latter.
  await doubleTap(button(page.locator('ion-alert'), 'Yes'), () =>
    page.getByText('Are you sure').waitFor({ state: 'detached' }),
  );
  await readMessage(page, 'Your Loan Application has been submitted!');
  await expect(page.locator('pick-list')).toHaveCount(0);
  await expect(form.getByLabel('Designation')).toHaveValue('');
  const sent = (await bank.received('/api/quandimore/LoanApplcationReq')).at(-1)!.body;
  // 20000 less 12000.50 is 7999.50, but the net is expected as 8000.00, in whole rupees. The
  // customer number is that of the second guarantor, so the order of adding is kept.
  expect(sent).toMatchObject({ Glcode: 22, Gross_Salary: 20000, Net_Salary: '8000.00', Guar2_Cust_Id: '100107' });

  await form.getByRole('button', { name: 'Application Status' }).press('Enter'); // the SMS still lies over it
  const status = page.locator('page-loanStatus');
  // An array in toHaveText needs exactly as many rows, in this order: the new application stands
  // above the older one.
  await expect(status.locator('.rows button')).toHaveText([/In Process/, /Aproved/]);
  await screenshot(page, 'applications');
  await status.getByText('In Process').click();
  await expect(status).toContainText('A small car');
  await screenshot(page, 'details');
});

test('a deposit is quoted, and a loan with its instalments', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await tap(page, 'Enquiry');
  const form = page.locator('page-enquiry');
  // Switches between the Deposit and Loan halves, which share the page and some field names, such
  // as duration.
  const half = (name: string) => form.locator('ion-segment-button', { hasText: name }).click();
  await form.getByRole('button', { name: 'Period' }).click();
  await pick(page, 'In Days');
  await page.locator('pick-list').waitFor({ state: 'detached' });
  await fill(form, { Amount: '10000', duration: '400' });
  await tap(form, 'Go');
  await expect(form).toContainText(/400\s+In Days/);
  await screenshot(page, 'quotes');

  await half('Loan');
  await form.getByRole('button', { name: 'Loan Scheme' }).click();
  await pick(page, 'Housing Loan');
  await page.locator('pick-list').waitFor({ state: 'detached' });
  await fill(form, { Amount: '2500000', duration: '360' });
  await tap(form, 'Go');
  await expect(form).toContainText('₹19,935.94');
  const table = form.locator('emi-table');
  // Spacer rows carry no instalment, so they are left out before the first and last rows are
  // compared.
  const rows = table.locator('tbody tr:not(.spacer) td:first-child');
  await expect(table.locator('tfoot')).toContainText('2500000');
  // Sorting by the outstanding amount puts the final instalment, 360, on top, since the debt is
  // smallest there. The first instalment then comes last, and the table is scrolled to its end to
  // find it.
  await tap(table, 'Outstanding Amt.');
  await expect(rows.first()).toHaveText('360');
  await table.evaluate((element) => element.scrollTo(0, element.scrollHeight));
  await expect(rows.last()).toHaveText('1');
  await table.scrollIntoViewIfNeeded();
  await expect(rows.last()).toBeInViewport();
  await expectAccessible(page);
  await screenshot(page, 'instalments');

  await half('Deposit');
  // Coming back to this half starts with an empty form. No period is picked this time, so the 12
  // is taken as months.
  await expect(form.getByLabel('Deposit Amount')).toHaveValue('');
  await fill(form, { Amount: '5000', duration: '12' });
  await tap(form, 'Go');
  await expect(form).toContainText('₹ 5,000.00');
  // Each entry joins the two flags: FD with D for the 400 days, then FD with M for the 12 months.
  // The exact list also shows that the loan calculation asked for no deposit quote.
  expect((await bank.received(QUOTE)).map(({ body }) => body.Flag + body.Period_Flag)).toEqual(['FDD', 'FDM']);
});
