/*
 * Takes the credit report from the empty form to the finished PDF, once in a browser and twice on
 * a phone. The form is filled either by an OTP to the mobile number or from a photographed or
 * typed identity document. prefill and inSection hold the repeated steps, and both wait until
 * their modal has left the page, because the next tap is meant for the page beneath. The untidy
 * report is run through the same sections to see that gaps in its data do not show as broken
 * values.
 */
import type { Locator, Page } from '@playwright/test';
import { download, pdfText } from '../support/documents.ts';
import { chooseFile, chooseSample, photograph } from '../support/pictures.ts';
import { knowEveryInstall } from '../support/known-install.ts';
import { openFlow, readMessage, select, tapInFront } from '../support/steps.ts';
import { expect, expectAccessible, screenshot, test } from '../support/test.ts';

const formOf = (page: Page) => page.locator('page-check-cibil');
const proofOf = (page: Page) => page.locator('page-cibil-karza-modal');

// Runs ahead of each test body, and so before phone opens a page there.
test.beforeEach(({ context, baseURL }) => knowEveryInstall(context, baseURL));

/**
 * The SMS is handed over as a function because it is sent by the tap on Verify. A text read by the
 * caller beforehand would be that of an earlier message.
 */
async function prefill(page: Page, mobile: string, lastSms: () => Promise<string>): Promise<void> {
  await formOf(page).getByLabel('Mobile Number').fill(mobile);
  await tapInFront(formOf(page), 'Verify');
  const modal = page.locator('page-cibil-otp-modal');
  await expect(modal).toBeVisible();
  // The code is the first four characters of the message.
  await modal.getByLabel('OTP').fill((await lastSms()).slice(0, 4));
  await tapInFront(modal, 'Submit');
  await expect(modal).toHaveCount(0);
}

/**
 * Runs the check while the section is open. The check must leave it open, since Close is tapped in
 * its footer afterwards.
 */
async function inSection(page: Page, name: string, look: (section: Locator) => Promise<void>): Promise<void> {
  const section = page.locator('page-cibil-modal');
  await tapInFront(page.locator('page-cibil-data'), name);
  await expect(section.getByRole('heading', { level: 1 })).toHaveText(name);
  await look(section);
  await tapInFront(section.locator('ion-footer'), 'Close');
  await expect(section).toHaveCount(0);
}

test('in a browser: the form is filled by OTP, the bureau refuses and then reports, and the PDF needs a password', async ({
  phone,
}) => {
  const { page, bank } = await phone('asha', { workshop: true });
  const form = formOf(page);
  await openFlow(page, 'Credit report');
  await prefill(page, '9800000101', () => bank.lastSms());
  await expect(form.getByLabel('Date Of Birth')).toHaveValue('14/Mar/1988');
  // Typed in small letters with a hyphen. The PDF later opens with ABCPA0101K, so the form has to
  // bring the value into that shape.
  await form.getByLabel('ID Type').fill('abcpa-0101k');
  await select(formOf(page), 'State', 'Maharashtra');
  // The pincode decides how the bureau answers. Keys that are whole numbers are walked in rising
  // order, and Object.entries gives them as text, which is what fill needs.
  const refusals = { 411091: 'cannot be reached', 411092: 'not in this state', 411093: 'could not complete' };
  for (const [pincode, reason] of Object.entries(refusals)) {
    await form.getByLabel('Pincode').fill(pincode);
    await tapInFront(form, 'NEXT');
    await readMessage(page, reason);
  }
  await form.getByLabel('Pincode').fill('411005');
  await expectAccessible(page);
  await form.getByRole('button', { name: 'NEXT' }).dblclick();

  await expect(page.locator('score-gauge .score')).toHaveText('782');
  await expect(page.locator('score-gauge')).toContainText('Excellent');
  // Three refusals and one report make four requests, so the double click on NEXT sent one and not
  // two.
  expect(await bank.received('/api/equiFax/getEqifaxData')).toHaveLength(4);
  await inSection(page, 'Your Borrowings', async (section) => {
    await expect(section).toContainText('You have 4 accounts, out of which 2 are loans . and 2 is credit card.');
    await tapInFront(section, 'Orvel Cards');
    await tapInFront(section, 'Tarn Valley Bank');
    // Two accounts were tapped, but one history is left: opening the second closes the first.
    await expect(section.getByRole('heading', { name: 'History 48 Months' })).toHaveCount(1);
    await expectAccessible(page);
  });
  // Each pattern names its figures in the order in which they stand in the section, with anything
  // allowed between them.
  const figures = {
    'Portfolio Age': /3Y,7M.*1Y,2M/,
    'Payment History': /Delayed Payments 2.*2 Delayed.*0 Delayed/,
    'Card Utilization': /47\.5%.*25 \(low\).*70 \(high\)/,
    'Mix of Borrowings': /Secure Accounts 1.*Unsecured Accounts 2/,
    Enquiries: /Total Enquiries 1.*Orvel Cards/,
  };
  for (const [name, text] of Object.entries(figures))
    await inSection(page, name, (section) => expect(section).toContainText(text));
  await expectAccessible(page);
  await screenshot(page, 'dashboard');

  const { name, bytes } = await download(page, page.getByRole('button', { name: 'Generate PDF' }));
  expect(name).toMatch(/^CREDIT_BUREAU_.*_ASHA KULKARNI\.pdf$/);
  // Opening the file without a password must fail; only then do the two passwords tried next mean
  // anything.
  await expect(pdfText(bytes)).rejects.toThrow(/password/i);
  expect(await pdfText(bytes, 'ABCPA0101K')).toContain('END OF REPORT ON ASHA KULKARNI');
  // The text has one line for each page. With five pages later holds four, and the first must say
  // "Page 1 of 5". The member id is missing on the first page and present on all the others.
  const [first, ...later] = (await pdfText(bytes, 'report123')).split('\n');
  expect(first).toContain(`Page 1 of ${later.length + 1}`);
  expect(first).not.toContain('MEMBER ID:');
  for (const text of later) expect(text).toContain('MEMBER ID:SOLVANE');
});

test('on a phone: a PAN card and then a licence are read, verified and taken into the form', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true, android: true });
  const [form, proof] = [formOf(page), proofOf(page)];
  // Takes one document through picture, check and acceptance. It expects the proof page to be open
  // already, and ends when that page is gone and the form can be used again.
  const prove = async (sample: string, shown: string) => {
    await tapInFront(proof, 'Attach Image');
    await chooseSample(page, sample);
    // The picture has to be in its frame before Verify is tapped, or there would be nothing to
    // check.
    await expect(proof.locator('capture-frame img')).toHaveAttribute('src', /^data:/);
    await tapInFront(proof, 'Verify');
    // Being visible is not enough here: the result must lie within the screen without the client
    // scrolling to it.
    await expect(proof.getByText(shown)).toBeInViewport();
    await expectAccessible(page);
    await screenshot(page, shown);
    await tapInFront(proof, 'Procced');
    await expect(proof).toHaveCount(0);
  };
  await openFlow(page, 'Credit report');
  await tapInFront(form, 'ID Type');
  await prove("Asha's PAN card", 'ABCPA0101K');
  await expect(form).toContainText('PAN Value: ABCPA0101K');
  await expect(form.getByLabel('Last Name')).toHaveValue('Kulkarni');

  await tapInFront(form, 'ID Type');
  await proof.locator('ion-select').click();
  await page.getByRole('radio', { name: 'Driving License' }).click();
  // The list of choices has to be gone before the next tap, which is meant for the page under it.
  await expect(page.locator('ion-popover')).toHaveCount(0);
  await prove("Asha's driving licence", 'MH12 20100010101');
  // The licence is shown as "MH12 20100010101", but the form takes it over without the space.
  await expect(form).toContainText('Driving License Value: MH1220100010101');
  await expect(form).toContainText('14/Mar/1988');
  await expect(form.getByLabel('Pincode')).toHaveValue('411005');
  await screenshot(page, 'form');
});

test('an unreadable picture leads to typing, and an untidy report shows whole', async ({ phone }) => {
  const { page, bank } = await phone('rich', { workshop: true, android: true });
  const [form, proof] = [formOf(page), proofOf(page)];
  await openFlow(page, 'Credit report: an untidy one');
  await tapInFront(form, 'ID Type');
  await tapInFront(proof, 'Attach Image');
  await chooseFile(page, await photograph());
  await expect(proof.locator('capture-frame img')).toHaveAttribute('src', /^data:/);
  await tapInFront(proof, 'Verify');
  await expect(proof).toContainText('Invalid PAN Photo!');
  await screenshot(page, 'warning');
  await tapInFront(proof, 'Click here');
  // Five letters, four digits and a letter are the shape of a PAN, so this value is not refused
  // for its length or pattern alone.
  await proof.getByLabel('PAN Number').fill('zzzps9999z');
  await tapInFront(proof.locator('ion-footer'), 'Verify');
  await readMessage(page, 'Please Enter Proper PAN !');
  await proof.getByLabel('PAN Number').fill('abcpr0113k');
  await tapInFront(proof.locator('ion-footer'), 'Verify');
  await expect(proof).toContainText('Rohan Mehta');
  await tapInFront(proof, 'Procced');
  await expect(proof).toHaveCount(0);

  await prefill(page, '9800000113', () => bank.lastSms());
  await select(formOf(page), 'State', 'Maharashtra');
  await form.getByLabel('Pincode').fill('411005');
  await tapInFront(form, 'NEXT');
  await expect(page.locator('score-gauge .score')).toHaveText('684');
  // What missing data turns into when it is formatted or calculated with. The six sections and the
  // text of the PDF are all searched for it.
  const nonsense = /NaN|undefined|null|Infinity/;
  for (const name of [
    'Your Borrowings',
    'Portfolio Age',
    'Payment History',
    'Card Utilization',
    'Mix of Borrowings',
    'Enquiries',
  ])
    await inSection(page, name, (section) => expect(section).not.toContainText(nonsense));

  const { bytes } = await download(page, page.getByRole('button', { name: 'Generate PDF' }));
  // The password is the PAN in capitals, though it was typed in small letters.
  const text = await pdfText(bytes, 'ABCPR0113K');
  // Gaps in the report are printed in words. The exact count fails both when one is left blank and
  // when a known value is reported as missing.
  expect(text.match(/NOT DISCLOSED/g)).toHaveLength(15);
  expect(text).not.toMatch(nonsense);
});
