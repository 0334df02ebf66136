/*
 * Keeps the lists of payees in order, at this bank and at others: adding, changing, removing and
 * paging. Each test enters through openPayees, which logs in and hands back the list, and later
 * steps search inside that list or inside the form opened from it. The tests look closely at
 * fields that depend on each other, such as a branch on its IFSC or a holder's name on his
 * account. What counts in the end is the body that reached Bene_Save, or the list shown
 * afterwards.
 */
import type { Page } from '@playwright/test';
import { compose, logIn, readMessage, TRANSACTION_PIN } from './support/steps.ts';
import { atRest, expect, expectAccessible, fetchNoMore, screenshot, test } from './support/test.ts';

/** Opens the payees from the dashboard's menu. */
async function openPayees(page: Page, caption: 'Own Bank Beneficiary' | 'Other Bank Beneficiary') {
  await logIn(page);
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await page.getByRole('button', { name: caption }).click();
  const list = page.locator('page-beneficiery');
  await expect(list.getByRole('heading', { name: caption })).toBeVisible();
  // Callers keep this locator for the whole test, since it finds the list again after a form has
  // been closed.
  return list;
}

/** What the form asks for beside the account. */
async function fillTerms(page: Page, form: ReturnType<Page['locator']>): Promise<void> {
  await form.getByRole('button', { name: 'Relationship' }).click();
  // The choices open outside the form, so they are looked up on the page.
  await page.getByRole('button', { name: 'Friend' }).click();
  // Waits for the choice to arrive in the form before the next field is filled.
  await expect(form.getByRole('button', { name: 'Relationship' })).toContainText('Friend');
  await form.getByLabel('Transaction limit').fill('5000');
}

async function maintain(list: ReturnType<Page['locator']>, name: string, entry: string): Promise<void> {
  await list.getByRole('button', { name: `Beneficiary Maintenance ${name}` }).click();
  // The menu lies outside the list as well, and list.page() leads back to the page that holds
  // both.
  await list.page().getByRole('button', { name: entry }).click();
}

test('a payee at another bank is added once, and only under the bank of his IFSC', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const list = await openPayees(page, 'Other Bank Beneficiary');
  await expectAccessible(page);
  await screenshot(page, 'payees');
  await list.getByRole('button', { name: 'Add New Beneficiary' }).click();

  const form = page.locator('page-AddBeneficiery');
  const add = form.getByRole('button', { name: 'Add', exact: true });
  // Five digits are too few, and the form says so before anything is saved. The contact chosen
  // next replaces them with a full number.
  await form.getByLabel('Mobile Number').fill('98111');
  await add.click();
  await readMessage(page, 'Enter 10 Digit Mobile Number.');
  await form.getByRole('button', { name: 'Contacts' }).click();
  await page.getByRole('button', { name: 'Plumber Ganesh' }).click();
  await expect(form.getByLabel('Mobile Number')).toHaveValue('9811100077');
  await form.getByLabel('Account Number').focus();
  await compose(page, '6021', '6021447899060214478990602144789906'); // cut, it would be another account
  await expect(form.getByLabel('Account Number')).toHaveValue('');
  await form.getByLabel('Account Number').fill('60214478990');
  await form.getByLabel('Beneficiary Name').fill('Ganesh Pawar');
  await form.getByLabel('Nick Name').fill('Plumber');
  await fillTerms(page, form);

  await form.getByLabel('IFSC').focus();
  // Small letters and the blank at the end must not keep the branch from being found.
  await compose(page, 'infb', 'infb0000075 '); // keyboards put a blank behind their words
  await form.getByRole('button', { name: 'Verify' }).click();
  await expect(form.getByLabel('Branch Name')).toHaveValue('Indiranagar');
  await expectAccessible(page);

  // The code changes: the branch goes, and Add only asks for the new one.
  await form.getByLabel('IFSC').fill('DCMB0000012');
  await expect(form.getByLabel('Bank Name')).toHaveValue('');
  // A wrong TPIN goes in on purpose. The first Add only looks up the new code, so it passes
  // unnoticed; the second Add really saves and is refused.
  await form.getByLabel('Enter TPIN').fill('000000');
  await add.click();
  await expect(form.getByLabel('Bank Name')).toHaveValue('Deccan Mercantile Bank');
  // Nothing may be saved while the customer has not seen which bank the new code belongs to.
  expect(await bank.received('/api/quandimore/Bene_Save')).toHaveLength(0);

  await add.click();
  await readMessage(page, 'Wrong transaction PIN. Tries left: 2');
  await form.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await fetchNoMore(page);
  // The TPIN is right now, so a second request from this double click would add the payee twice.
  await add.dblclick();
  const result = page.locator('page-transfer-model');
  await expect(result).toContainText('Beneficiary added successfully.');
  await expectAccessible(page);
  await screenshot(page, 'payee-added');
  await result.getByRole('button', { name: 'Close' }).click();
  await expect(form).toBeHidden();

  const saved = await bank.received('/api/quandimore/Bene_Save');
  // One request had the wrong TPIN and one the right one, so the double click has added nothing to
  // the count.
  expect(saved).toHaveLength(2);
  // The body has to name the bank of the second IFSC, not the one verified first. The limit typed
  // as 5000 goes out as 5000.00.
  expect(saved[1]!.body).toMatchObject({
    Bene_Account_Number: '60214478990',
    Bene_Name: 'Ganesh Pawar',
    Ifsc_Code: 'DCMB0000012',
    Bank_Name: 'Deccan Mercantile Bank',
    Max_Tran_Limit: '5000.00',
  });
});

test('a payee at this bank always has the name of the account that is typed', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const list = await openPayees(page, 'Own Bank Beneficiary');
  await list.getByRole('button', { name: 'Add New Beneficiary' }).click();

  const form = page.locator('page-AddBeneficiery');
  const add = form.getByRole('button', { name: 'Add', exact: true });
  const name = form.getByLabel('Beneficiary Name');
  await form.getByRole('button', { name: 'Contacts' }).click();
  await page.getByRole('button', { name: 'Zoya Khan' }).click(); // 98000-00108 is no number that the bank takes
  await form.getByLabel('Mobile Number').fill('9800000108');
  // Moving on to this field takes the focus from the mobile number. The accounts kept under that
  // number are then offered without a further button.
  await form.getByLabel('Nick Name').fill('Zoya');
  const accounts = page.locator('page-benificary-model');
  await expect(accounts).toContainText('Zoya Khan');
  await expectAccessible(page);
  await accounts.getByRole('button', { name: 'Savings' }).click();
  await expect(name).toHaveValue('Zoya Khan');
  await form.getByLabel('Nick Name').fill('Zoya');
  await fillTerms(page, form);
  await form.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);

  // Another account: its holder is not known until the bank has named him.
  await form.getByLabel('Account Number').fill('003011001031');
  // The old name must go at once, or Zoya's name could be saved with another person's account.
  await expect(name).toHaveValue('');
  await add.click();
  await readMessage(page, 'Please enter valid account number or mobile number.');
  // An answer that comes after the number has changed names nobody.
  await bank.fault('/api/quandimore/getDetailFromAcc', 'late', { ms: 1000 });
  await form.getByRole('button', { name: 'GO' }).click();
  await expect(form.getByRole('status')).toBeVisible();
  await form.getByLabel('Account Number').fill('003011001041');
  // The status has to go before the name is checked: an empty name while it still shows would
  // prove nothing.
  await expect(form.getByRole('status')).toBeHidden();
  await expect(name).toHaveValue('');
  await form.getByLabel('Account Number').fill('003011001031');
  await form.getByRole('button', { name: 'GO' }).click();
  await expect(name).toHaveValue('Farida Shaikh');

  // Farida is a payee already.
  await add.click();
  await readMessage(page, 'Beneficiary Already Present..!!');
  // After the refusal the name is gone again, so another Add would need a new lookup.
  await expect(name).toHaveValue('');
  // The Add without a name was stopped in the form, which leaves a single request, for the account
  // looked up last.
  const [request, ...more] = await bank.received('/api/quandimore/Bene_Save');
  expect(more).toHaveLength(0);
  expect(request!.body).toMatchObject({ Bene_Account_Number: '003011001031', Bene_Name: 'Farida Shaikh' });
});

test('a change and a removal wait for the branch', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const list = await openPayees(page, 'Own Bank Beneficiary');
  await maintain(list, 'Nikhil Joshi', 'Update Beneficiary');
  const change = page.locator('page-UpdateBeneficiery');
  await expect(change.getByLabel('TPIN')).toBeVisible();
  await expectAccessible(page);
  // An empty limit is caught before the request, even with the right TPIN in place.
  await change.getByLabel('Transaction limit').fill('');
  await change.getByLabel('TPIN').fill(TRANSACTION_PIN);
  const update = change.getByRole('button', { name: 'Update' });
  await update.click();
  await readMessage(page, 'Enter Transfer Limit.');
  await change.getByLabel('Transaction limit').fill('750');
  await update.click();
  await expect(page.locator('page-transfer-model')).toContainText('updation request  succesfully saved and pending');
  await atRest(page);
  // One step back closes the result and the form behind it.
  await page.goBack();
  await expect(change).toBeHidden();

  await maintain(list, 'Nikhil Joshi', 'Remove Beneficiary');
  const removal = page.locator('page-RemoveBeneficiery');
  await removal.getByLabel('TPIN').fill(TRANSACTION_PIN);
  await removal.getByRole('button', { name: 'Remove' }).click();
  // The change of Nikhil's limit is still waiting, and a payee with an open request takes no
  // second one. Farida has none, so her removal is accepted below.
  await readMessage(page, 'Beneficiary is Already pending For Approval ...!!');
  await removal.getByRole('button', { name: 'Back' }).click();

  await maintain(list, 'Farida Shaikh', 'Remove Beneficiary');
  await expect(removal.getByLabel('TPIN')).toBeVisible();
  await expectAccessible(page);
  await removal.getByLabel('TPIN').fill(TRANSACTION_PIN);
  await removal.getByRole('button', { name: 'Remove' }).click();
  // The time passes before the result is closed, so that the list seen next can already show both
  // outcomes: Farida gone and Nikhil's limit at 750.
  await bank.wait(15); // the branch has approved both
  await page.locator('page-transfer-model').getByRole('button', { name: 'Close' }).click();
  await expect(list).not.toContainText('Farida Shaikh');
  await expect(list).toContainText('₹750.00');
});

test('more payees than the bank sends at once come page by page', async ({ phone }) => {
  const { page, bank } = await phone('rich');
  const list = await openPayees(page, 'Other Bank Beneficiary');
  const cards = list.locator('.card');
  // Counting does not wait for anything, so a first card has to be visible or the count could be
  // zero.
  await expect(cards.first()).toBeVisible();
  const first = await cards.count();
  await list.getByRole('button', { name: 'Next' }).click();
  // Compares with the number on the first page, so the test does not depend on how many payees a
  // page holds.
  await expect(cards).not.toHaveCount(first);
  await expect(list.getByRole('button', { name: 'Next' })).toBeHidden();
  const asked = await bank.received('/api/quandimore/Bene_List');
  expect(asked.map(({ body }) => body.Bene_Confirm_Flag)[0]).toBe('Y|0');
  // Two pages have cost two requests, and the first one started at 0.
  expect(asked).toHaveLength(2);
});
