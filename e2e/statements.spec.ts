/*
 * Tests account statements from the list on the screen to the PDF on disk. Helpers open a
 * statement, choose days in its calendar and read the downloaded file, while the bank probe shows
 * which requests were sent and can replace or lose a reply. Dates run through all of this: sent
 * gives the form that the fields show and the bank receives, and with dashes for slashes it makes
 * up the file names. The later tests feed empty, failing and untidy data to the same pages.
 */
import { readFile } from 'node:fs/promises';
import type { Download, Locator, Page } from '@playwright/test';
import { pickDay } from './support/dates.ts';
import { pdfText, download as saved } from './support/documents.ts';
import { logIn, readMessage } from './support/steps.ts';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

/**
 * The space at the end is part of the path. Requests, replies and faults are all looked up under
 * this exact text.
 */
const AC_STATEMENT = '/api/quandimore/Ac_Statement ';

/** "01/Dec/2026" */
function sent(date: Date): string {
  const month = date.toLocaleDateString('en-US', { month: 'short' });
  return `${String(date.getDate()).padStart(2, '0')}/${month}/${date.getFullYear()}`;
}

/**
 * Taken once when the file loads, so the days chosen and the days expected agree throughout.
 */
const today = new Date();
const monthStart = new Date(today.getFullYear(), today.getMonth(), 1);

async function openStatement(page: Page): Promise<Locator> {
  await page.locator('account-card').first().getByRole('button', { name: 'Account Statement' }).click();
  return page.locator('accountStatementsDetails');
}

/**
 * Goes from year to month to day, then checks that the field shows the choice. The calendar is
 * expected to open on the current month, whichever field it serves.
 */
async function chooseDay(statement: Locator, field: string, day: Date): Promise<void> {
  await statement.getByRole('button', { name: field }).click();
  const calendar = statement.getByRole('dialog', { name: 'SET DATE' });
  // Exact names keep day 1 from matching 10 or 21, and also tell "Dec" from "DEC". Where a name
  // occurs twice, the last one is taken.
  const choose = (name: string) => calendar.getByRole('button', { name, exact: true }).last().click();
  await calendar.locator('.year').click();
  await choose(String(day.getFullYear()));
  // The button for the current month, such as "Dec", opens the list of months, whose names are in
  // capitals. That is why today is used here and the wanted day only in the next step.
  await choose(String(today.toLocaleDateString('en-US', { month: 'short' })));
  await choose(day.toLocaleDateString('en-US', { month: 'short' }).toUpperCase());
  await choose(String(day.getDate()));
  await choose('Proceed');
  await expect(statement.getByRole('button', { name: field })).toContainText(sent(day));
}

async function chooseRange(statement: Locator, from: Date): Promise<void> {
  await statement.locator('ion-segment-button', { hasText: 'Detailed Statement' }).click();
  await chooseDay(statement, 'Start Date', from);
  await chooseDay(statement, 'End Date', today);
}

async function download(page: Page, from: Locator): Promise<[name: string, pages: number]> {
  // The wait begins before the click, or a quick download could pass unseen.
  const arrives = page.waitForEvent('download');
  await from.getByRole('button', { name: 'Download' }).click();
  const file = await arrives;
  await expect(page.locator('ion-loading')).toHaveCount(0);
  return read(file);
}

/** The name of a PDF, and how many pages it has. */
async function read(file: Download): Promise<[name: string, pages: number]> {
  // Latin-1 turns each byte into one character, so a binary PDF can be searched with patterns
  // without being damaged by decoding.
  const document = await readFile(await file.path(), 'latin1');
  expect(document).toMatch(/^%PDF-1\.7/);
  // The word boundary leaves out "/Type /Pages", the node that groups the pages, so only real
  // pages are counted.
  return [file.suggestedFilename(), document.match(/\/Type \/Page\b/g)!.length];
}

test('The last transactions and a month of them can be seen, printed and sent', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const statement = await openStatement(page);
  await expect(statement.locator('li')).toHaveCount(10);
  await expectAccessible(page);
  await screenshot(page, 'statement');
  const day = sent(today).replaceAll('/', '-');
  expect(await download(page, statement)).toEqual([`Account_Statement${day}-${day}.pdf`, 1]);

  await statement.locator('ion-segment-button', { hasText: 'Detailed Statement' }).click();
  await statement.getByRole('button', { name: 'Get Statement' }).click();
  await readMessage(page, 'Please select from date & to date');
  await chooseRange(statement, monthStart);
  await expectAccessible(page);
  await screenshot(page, 'statement range');
  await statement.getByRole('button', { name: 'Email Statement' }).click();
  await readMessage(page, 'Account statement has been sent to registered email address please check..!');

  // Clicked twice, yet the check below allows a single request, with 0 as the last record.
  await statement.getByRole('button', { name: 'Get Statement' }).dblclick();
  const transactions = page.locator('allTransactions');
  await expect(transactions.getByRole('button', { name: 'Download' })).toBeVisible();
  await expectAccessible(page);
  await screenshot(page, 'all transactions');
  const requests = await bank.received(AC_STATEMENT);
  expect(requests.map(({ body }) => [body.FromDate, body.UptoDate, body.Last_rec_Id])).toEqual([
    [sent(monthStart), sent(today), 0],
  ]);
  const [name] = await download(page, transactions);
  expect(name).toBe(`Account_Statement${sent(monthStart).replaceAll('/', '-')}-${day}.pdf`);

  await page.goBack();
  await expect(transactions).toBeHidden();
  await expect(statement.getByRole('button', { name: 'Start Date' })).toContainText(sent(monthStart));
  await statement.locator('ion-segment-button', { hasText: 'Last 10 Transaction' }).click();
  await expect(statement.locator('li')).toHaveCount(10);
  // Returning to the last ten transactions shows them again without a second request.
  expect(await bank.received('/api/quandimore/Get_MiniStatement')).toHaveLength(1);
});

test('Two months of a thousand transactions each are leafed through, and printed whole', async ({ phone }) => {
  const { page, bank } = await phone('rich');
  await logIn(page);
  const statement = await openStatement(page);
  // Month arithmetic may go below zero: in January the month is -1, which Date takes as December
  // of the year before.
  await chooseRange(statement, new Date(today.getFullYear(), today.getMonth() - 1, 1));
  await statement.getByRole('button', { name: 'Get Statement' }).click();
  const transactions = page.locator('allTransactions');
  const lines = transactions.locator('li');
  await expect(lines).toHaveCount(1000, { timeout: 20_000 });
  const first = await lines.first().textContent();

  // The second page is lost on its way once: the first one stays.
  const next = transactions.getByRole('button', { name: 'Next' });
  await bank.fault(AC_STATEMENT, 'lostBefore');
  await next.click();
  await readMessage(page, 'Service unavailable, Please try after sometime.');
  await expect(lines.first()).toHaveText(first!);
  await next.click();
  await expect(lines.first()).not.toHaveText(first!);
  // The new page must start at its top, although Next was pressed with the old one scrolled to
  // wherever the button is.
  await expect(lines.first()).toBeInViewport();

  // The back key answers while the document is being made.
  let arrived = false;
  // Reading is chained to the wait, so the promise yields name and page count, while the flag
  // tells at any moment whether the file has come.
  const arrives = page.waitForEvent('download').then((file) => {
    arrived = true;
    return read(file);
  });
  await transactions.getByRole('button', { name: 'Download' }).click();
  await expect(page.locator('ion-loading')).toBeVisible();
  await page.goBack();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  // Still false, so the loader went because of the back key and not because the document was
  // finished. The document arrives all the same.
  expect(arrived).toBe(false);
  const [, pages] = await arrives;
  expect(pages).toBeGreaterThan(60);
  // Works only if the back key closed the loader and left the transactions open beneath it.
  await transactions.getByRole('button', { name: 'Previous' }).click();
  await expect(lines.first()).toHaveText(first!);
  await expect(transactions.getByRole('button', { name: 'Previous' })).toBeHidden();
});

test('A statement from the account list says when there is nothing, and loads what is new', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const miniStatement = '/api/quandimore/Get_MiniStatement';
  await logIn(page);
  await page.getByRole('button', { name: 'Transaction A/c' }).click();
  await bank.reply(miniStatement, { code: 1, msg: 'SUCCESS', cursor1: [] });
  await page.locator('page-newaccountlistshow').getByRole('button', { name: 'Statement' }).first().click();
  const statement = page.locator('page-newministatement');
  await expect(statement).toContainText('No transactions found.');
  await expectAccessible(page);
  await page.goBack();
  await expect(statement).toHaveCount(0);

  await bank.fault(miniStatement, 'lostBefore');
  await page.locator('page-newaccountlistshow').getByRole('button', { name: 'Statement' }).first().click();
  await readMessage(page, 'Service unavailable, Please try after sometime.');
  await expect(statement).toBeVisible();
  // A failed request must not pass for an empty account. The page stays open, and choosing the
  // segment loads the list again.
  await expect(statement).not.toContainText('No transactions found.');
  await statement.locator('ion-segment-button', { hasText: 'Last 10 Transaction' }).click();
  await expect(statement.locator('li')).toHaveCount(10);

  await statement.locator('ion-segment-button', { hasText: 'Detailed Statement' }).click();
  await expect(statement.getByRole('heading', { name: 'Account Statement' })).toBeVisible();
  for (const field of ['Start Date', 'End Date']) {
    await pickDay(statement, field);
    await expect(statement.getByRole('button', { name: field })).toContainText(sent(today));
  }
  // One row without a serial number stands for no data. The list is not empty, so counting its
  // rows would not be enough to notice.
  const nothing = { SRNO: null, MAX_CUMVOUCH_DET_ID: 0 } as never;
  await bank.reply(AC_STATEMENT, { code: 1, msg: 'SUCCESS', cursor1: [nothing] });
  await statement.getByRole('button', { name: 'Get Statement' }).click();
  await readMessage(page, 'No Data Found');
  await expect(page.locator('allTransactions')).toHaveCount(0);
});

test('An untidy statement is printed with all its columns on the paper', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const PARTICULAR = 'IMPS/P2A/436112345678/9876543210/003011001011000123/Rent';
  // Untidy on purpose: the serial number 0 is printed as 1, 05-DEC-26 as 05/Dec/2026, and the
  // plain number 125000 as 125000.00. The long particulars contain no space at which a line could
  // break.
  const line = {
    SRNO: '0',
    TRAN_DATE: '05-DEC-26',
    PARTICULAR,
    DR_AMOUNT: 125000,
    LINE_BALANCE: '1250.50 Cr',
    DR_CR: 'CR',
  };
  await bank.reply('/api/quandimore/Get_MiniStatement', { code: 1, msg: 'SUCCESS', cursor1: [line as never] });
  const statement = await openStatement(page);
  const { bytes } = await saved(page, statement.getByRole('button', { name: 'Download' }));
  // The s flag lets the dot cross line ends, since the particulars may be spread over several
  // lines. The final CR shows that the last column is on the paper too.
  expect(await pdfText(bytes)).toMatch(/CR\/DR\s+1\s+05\/Dec\/2026.*Rent\s+125000\.00\s+1250\.50\s+Cr\s+CR/s);
});

test('A statement is printed without a logo that no PDF can hold', async ({ phone }) => {
  const { page } = await phone('asha');
  await page.route('**/CheckDeviceNew', async (route) => {
    const reply = await (await route.fetch()).json();
    // Replaces the logo with the six bytes that open a GIF, a format that PDF has no image filter
    // for.
    reply.cursor1[0].BANK_LOGO.data = [...Buffer.from('GIF89a')];
    await route.fulfill({ json: reply });
  });
  // The route was set after the phone had opened the page, so the device check has to be made once
  // more to receive the changed logo.
  await page.reload();
  await logIn(page);
  const statement = await openStatement(page);
  const { bytes } = await saved(page, statement.getByRole('button', { name: 'Download' }));
  expect(await pdfText(bytes)).toContain('003011001011');
  // The account number above proves that the statement was printed; here no image object may be in
  // it.
  expect(bytes.toString('latin1')).not.toContain('/Subtype /Image');
});
