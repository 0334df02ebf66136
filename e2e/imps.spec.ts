import type { Locator, Page } from '@playwright/test';
import type { BankProbe } from './support/bank.ts';
import { download, pdfText } from './support/documents.ts';
import { button, logIn, readMessage, TRANSACTION_PIN, typeOtp, typePin } from './support/steps.ts';
import { atRest, expect, expectAccessible, expectOnTop, screenshot, test } from './support/test.ts';

const [SAVINGS, CURRENT, FARIDA] = ['003011001011', '003021001011', '003011001031'];

const receiptOf = (page: Page) => page.locator('page-TRANVIEWDETAIL');

/** From the dashboard through the transfers' menu. */
async function open(page: Page, tile: string, inner?: string) {
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await button(page.locator('page-sub-menu'), tile).click();
  if (inner) await button(page.locator('page-mini-sub-menu'), inner).click();
}

async function choose(page: Page, field: string, row = '') {
  await page.getByRole('button', { name: field }).click();
  const list = page.locator('page-DropdownSearchModel');
  await list.locator('.rows button').filter({ hasText: row }).first().click();
  await list.waitFor({ state: 'detached' });
}

async function fill(form: Locator, fields: Record<string, string>) {
  for (const [label, text] of Object.entries(fields)) await form.getByLabel(label).fill(text);
}

/** From the login to the OTP of a payment to the first payee. */
async function payPayee(page: Page) {
  await logIn(page);
  await open(page, 'IMPS Services', 'Quick IMPS');
  await button(page, 'With Beneficiary').click();
  await choose(page, 'Transfer to');
  await fill(page.locator('transfer-steps'), { 'Enter Amount': '2500', 'Enter Remark': 'Rent' });
  await button(page, 'Proceed').click();
  await button(page, 'Pay Now').click();
  await typePin(page, TRANSACTION_PIN);
}

/** Authorises the debit; tells later by how much the accounts have changed. */
async function authorise(page: Page, bank: BankProbe) {
  await expect(page.getByRole('dialog', { name: 'One Time Password' })).toBeVisible();
  const before = await bank.balances();
  await page.getByText(await bank.lastOtp()).click(); // puts the text away, which would cover the top of the page
  await typeOtp(page, bank);
  return async () => {
    const changes = Object.entries(await bank.balances()).map(([account, now]) => [account, now - before[account]!]);
    return Object.fromEntries(changes.filter(([, change]) => change));
  };
}

async function closeReceipt(page: Page) {
  await button(receiptOf(page), 'Close').click();
  await receiptOf(page).waitFor({ state: 'detached' });
}

for (const [tile, first, title] of [
  ['IMPS to Account', undefined, 'IMPS P2A Fund Transfer'],
  ['Quick IMPS', 'With Beneficiary', 'Composite Pay Fund Transfer'],
] as const)
  test(`${tile} pays a saved payee, and balance, limit and last transactions follow`, async ({ phone }) => {
    const { page, bank } = await phone('asha');
    await logIn(page);
    await open(page, 'IMPS Services', tile);
    if (first) {
      await screenshot(page, 'imps-choice');
      await button(page, first).click();
    }
    const steps = page.locator('transfer-steps');
    await choose(page, 'Transfer to');
    await fill(steps, { 'Enter Amount': '2500', 'Enter Remark': 'Rent' });
    await button(page, 'Proceed').click();
    await button(page, 'Pay Now').click();
    await typePin(page, TRANSACTION_PIN);
    const moved = await authorise(page, bank);
    await expect(receiptOf(page)).toContainText(title);
    expect(await moved()).toEqual({ [SAVINGS]: -2505_00, Clearing: 2500_00, Income: 5_00 });

    await closeReceipt(page);
    const balance = (await bank.balances())[SAVINGS]! / 100;
    await expect(steps).toContainText(balance.toLocaleString('en-US', { minimumFractionDigits: 2 }));
    await expect(steps).toContainText('₹197,500.00');
    await button(page, 'Last Transactions').click();
    await expect(page.locator('TransactionDetail')).toContainText(/2,500.00.*successfully done/s);
  });

test('an account gets an MMID, pays a mobile number with it, and gives it up', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const questions: string[] = [];
  let agrees = true;
  page.on('dialog', (dialog) => {
    questions.push(dialog.message());
    void (agrees ? dialog.accept() : dialog.dismiss());
  });
  await logIn(page);
  await open(page, 'IMPS Services', 'MMID');
  const mmid = page.locator('page-MmidGeneration');
  const menu = page.locator('page-mini-sub-menu');
  const carryOut = async (action: string, message: string) => {
    await mmid.locator('ion-segment-button', { hasText: action }).click();
    await choose(page, 'From Account', CURRENT);
    await button(mmid, action).click();
    await readMessage(page, message);
  };
  const leaveFor = async (tile: string) => {
    await atRest(page);
    await page.goBack();
    await button(menu, tile).click();
  };
  await carryOut('Create', 'MMID Create successfully.');
  await carryOut('View', 'Your MMID is = 9200001');
  await expect(mmid).toContainText('MMID is = 9200001');
  await expectAccessible(page);
  await screenshot(page, 'imps-mmid');

  await leaveFor('IMPS to Mobile');
  const form = page.locator('page-ImpsP2p');
  await choose(page, 'From Account', CURRENT);
  await fill(form, {
    'Mobile Number': '9800000103',
    'Enter MMID': '9100103',
    'Enter Amount': '500',
    'Enter Remark': 'Tea',
  });
  await expectAccessible(page);
  await screenshot(page, 'imps-p2p');
  // The tap on Submit asks once, though it ends the typing too; and leaving the PIN asks without a tap.
  [questions.length, agrees] = [0, false];
  await form.getByLabel('TPIN').fill('111111');
  await button(form, 'Submit').click();
  await expect.poll(() => questions).toHaveLength(1);
  agrees = true;
  await form.getByLabel('TPIN').fill(TRANSACTION_PIN);
  await page.keyboard.press('Enter');
  const moved = await authorise(page, bank);
  await expect(receiptOf(page)).toContainText(/IMPS P2P Fund Transfer.*9800000103/s);
  expect(questions).toEqual(['Do You Want To Procced ?', 'Do You Want To Procced ?']);
  expect(await moved()).toMatchObject({ [CURRENT]: -500_00, [FARIDA]: 500_00 });
  expect(await bank.received('/api/quandimore/GetTranOTPRequest')).toMatchObject([
    { body: { Bene_Account: '9800000103', Bene_ID: '9100103', Tran_Amount: '500' } },
  ]);
  const { bytes } = await download(page, button(page, 'Print Receipt'));
  expect(await pdfText(bytes)).toMatch(new RegExp(`Asha Kulkarni ${CURRENT}.*9800000103`));
  await closeReceipt(page);

  await leaveFor('MMID');
  await carryOut('Delete', 'MMID Delete successfully.');
});

test('quick pay within the bank finds the account of a contact', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await open(page, 'Within Bank');
  await button(page, 'Quick Pay').click();
  const form = page.locator('page-QuickPay');
  await button(form, 'Contacts').click();
  await page.getByRole('button', { name: 'Farida Shaikh' }).click();
  await page.locator('page-benificary-model').getByRole('button', { name: FARIDA }).click();
  await page.locator('page-benificary-model').waitFor({ state: 'detached' });
  await fill(form, { Nickname: 'Farida', Amount: '250', Remark: 'Books', 'Enter TPIN': TRANSACTION_PIN });
  await button(form, 'Submit').click();
  const moved = await authorise(page, bank);
  await expect(receiptOf(page)).toContainText('Amount Transfer successfully.');
  expect(await moved()).toEqual({ [SAVINGS]: -250_00, [FARIDA]: 250_00 });
});

/** From the dashboard to a payment of 3,000 to an account at another bank, ready to be submitted. */
async function fillQuickPay(page: Page): Promise<Locator> {
  await open(page, 'IMPS Services', 'Quick IMPS');
  await page.getByRole('button', { name: 'Quick Pay' }).click();
  const form = page.locator('page-QuickPay');
  await expect(form.getByLabel('Mobile')).toBeFocused();
  await fill(form, { Mobile: '9811100077', 'Account Name': 'Ravi Naik' });
  await form.getByLabel('Account Number').pressSequentially('6021-4478 991');
  await fill(form, { Nickname: 'Ravi', 'IFSC CODE': 'BHVB0001204' });
  await page.keyboard.press('Enter');
  await expect(form.getByLabel('Amount')).toBeFocused();
  await fill(form, { Amount: '3000', Remark: 'Fees', 'Enter TPIN': TRANSACTION_PIN });
  return form;
}

test('quick pay takes no correction while its debit request is out', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const form = await fillQuickPay(page);

  // Submit looks the IFSC up once more, and that answer comes first.
  let answer!: () => void;
  const held = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/Quick_Transfer_OTP_Request', (route) => held.then(() => route.continue()));
  const lookedUp = page.waitForResponse('**/GetIFSCFromBank');
  await button(form, 'Submit').click();
  await lookedUp;
  await page.waitForTimeout(1300); // the cursor would have moved by now
  await expect(form.getByRole('status', { name: 'Loading' })).toBeVisible();
  await expect(form.getByLabel('Amount')).not.toBeFocused();
  answer();
  const moved = await authorise(page, bank);
  await expect(receiptOf(page)).toContainText('3,000.00');
  expect(await moved()).toMatchObject({ [SAVINGS]: -3002_50 });
});

test('quick pay goes on to the OTP without the second look-up, and its warning stays uncovered', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const form = await fillQuickPay(page);
  await page.route('**/GetIFSCFromBank', () => undefined);
  await button(form, 'Submit').click();
  await expect(page.getByRole('dialog', { name: 'One Time Password' })).toBeVisible();
  await expect(page.locator('.loading-layer')).toHaveCount(0);

  await bank.fault('/api/quandimore/Authorize', 'lostAfter');
  await typeOtp(page, bank);
  await readMessage(page, 'Your payment may have been made.');
  await bank.fault('/api/quandimore/Get_Account', 'lostBefore');
  page.once('dialog', (dialog) => dialog.accept());
  await button(form, 'Cancel').click();
  await expect.poll(() => bank.received('/api/quandimore/Get_Account')).toHaveLength(3);
  await expectOnTop(page, 'Your payment may have been made.');
  await expect(page.locator('ion-alert')).toHaveCount(1);
});

test('a receipt stays uncovered when balance and limits cannot be read after it', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await payPayee(page);
  await page.getByRole('dialog', { name: 'One Time Password' }).waitFor();
  for (const reading of ['Get_Account', 'Get_Tran_Limit'] as const)
    await bank.fault(`/api/quandimore/${reading}`, 'lostBefore');
  await authorise(page, bank);
  await expect(receiptOf(page)).toContainText('Composite Pay Fund Transfer');
  await expect.poll(() => bank.received('/api/quandimore/Get_Account')).toHaveLength(3);
  await atRest(page);
  await expect(page.locator('ion-alert')).toHaveCount(0);
});

test('Scan & Pay pays once, also when Back is pressed and the records fail', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await open(page, 'Scan & Pay');
  const form = page.locator('page-CompositeUpi');
  const scanner = page.getByRole('dialog', { name: 'Scan a code' });
  const pay = async () => {
    await fill(form, { 'Enter TPIN': TRANSACTION_PIN });
    await button(form, 'Submit').click();
    return authorise(page, bank);
  };

  // A long address that is typed is not cut off.
  const address = form.getByLabel('Enter VPA');
  await address.pressSequentially('kulkarni.asha1988@okhdfcbank');
  await expect(address).toHaveValue('kulkarni.asha1988@okhdfcbank');

  await button(form, 'Scan & Pay').click();
  await screenshot(page, 'imps-scanner');
  await scanner.getByRole('button', { name: 'A bill of the tea house' }).click();
  await form.getByLabel('Amount').click();
  await expectAccessible(page);
  await screenshot(page, 'imps-upi');
  let moved = await pay();
  await expect(receiptOf(page)).toContainText(/Transaction Successful.*teahouse@bharatvikas/s);
  expect(await moved()).toEqual({ [SAVINGS]: -1234_56, Clearing: 1234_56 });
  await closeReceipt(page);

  await button(form, 'Scan & Pay').click();
  await scanner.getByRole('textbox').fill('upi://pay?pa=stall96@konkan&pn=Stall&am=80&tn=Flowers');
  await page.keyboard.press('Enter');
  await bank.fault('/api/quandimore/CompositePay', 'late', { ms: 700 });
  moved = await pay();
  await expect.poll(() => bank.received('/api/quandimore/CompPayRequest')).toHaveLength(2);
  await page.goBack();
  await readMessage(page, 'The response could not be saved.');
  await expect(receiptOf(page)).toContainText('Transaction Successful');
  expect(await moved()).toEqual({ [SAVINGS]: -80_00, Clearing: 80_00 });
  await closeReceipt(page);
  await expect(form.getByLabel('Enter VPA')).toHaveValue('');
});

test('a composite quick pay that does not end well says where the money is', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await open(page, 'IMPS Services', 'Quick IMPS');
  await page.getByRole('button', { name: 'Quick Pay' }).click();
  const form = page.locator('page-QuickPay');
  const pay = async (account: string) => {
    await choose(page, 'From Account', SAVINGS);
    await fill(form, {
      'Account Name': 'Ravi Naik',
      'Account Number': account,
      Nickname: 'Ravi',
      'IFSC CODE': 'bhvb0001204',
    });
    await page.keyboard.press('Enter');
    await expect(form).toContainText('Shivajinagar');
    await fill(form, { Amount: '300', Remark: 'Fees', 'Enter TPIN': TRANSACTION_PIN });
    await screenshot(page, 'imps-quick');
    await button(form, 'Submit').click();
    return authorise(page, bank);
  };

  let moved = await pay('60214478995');
  await readMessage(page, /could not be registered. The amount has been debited. .* reference S\d+/);
  expect(await moved()).toEqual({ [SAVINGS]: -302_50, Transit: 300_00, Income: 2_50 });
  await expect(form.getByLabel('Account Number')).toHaveValue('');
  await expectAccessible(page);

  moved = await pay('60214478993');
  await expect(receiptOf(page)).toContainText('Your payment may have been made.');
  await screenshot(page, 'imps-unknown');
  expect(await moved()).toEqual({ [SAVINGS]: -302_50, Clearing: 300_00, Income: 2_50 });

  // Going back from the empty IFSC field is no reason to ask for the code.
  await closeReceipt(page);
  await form.getByLabel('IFSC CODE').focus();
  await atRest(page);
  await page.goBack();
  await form.waitFor({ state: 'detached' });
  await button(page, 'With Beneficiary').click();
  await expect(page.locator('transfer-steps')).toContainText('Remaining Transaction Amount');
  await expect(page.locator('ion-alert')).toBeHidden();
});

test('a message that comes just before the receipt stands above it, and back closes it first', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await payPayee(page);
  await bank.reply('/api/quandimore/CompPayResponse', { code: 0, msg: 'The response could not be saved.' });
  await authorise(page, bank);

  await receiptOf(page).waitFor();
  await expectOnTop(page, 'The response could not be saved.');
  await screenshot(page, 'imps-message-above');
  await page.goBack();
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await expect(page.getByRole('dialog', { name: 'Composite Pay Fund Transfer' })).toBeVisible();
  await closeReceipt(page);
});
