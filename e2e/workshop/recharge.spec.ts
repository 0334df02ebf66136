import type { Page } from '@playwright/test';
import type { BankProbe } from '../support/bank.ts';
import { closeGateway, gatewayPage, payAtGateway } from '../support/gateway.ts';
import { choosePlan, typeNumber } from '../support/recharge.ts';
import { openFlow, readMessage, select, TRANSACTION_PIN, typeOtp } from '../support/steps.ts';
import {
  atRest,
  expect,
  expectAccessible,
  expectOnTop,
  expectRoomForFinger,
  screenshot,
  test,
} from '../support/test.ts';

const SAVINGS = '003011001011';
const receipt = (page: Page) => page.locator('page-Axisbbps-transaction');
const payBill = (page: Page) => page.getByRole('button', { name: 'PAY BILL' });
const payments = async (bank: BankProbe) =>
  (await bank.received('/api/cyberplat/GetCyberPlatRequest')).filter(({ body }) => body.Method_Name === 'Payment');

test('a refused recharge says what became of the money, and a contact is recharged once', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  const before = (await bank.balances())[SAVINGS]!;
  await typeNumber(page, '9811100091');
  const form = await choosePlan(page, 'Bank Acccount');
  await form.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await payBill(page).click();
  await typeOtp(page, bank);
  await readMessage(page, /The amount has been debited\. Please contact the bank with reference S\d+\./);
  expect(await bank.received('/api/quandimore/TranRevRequest')).toEqual([]);
  await expect(form.getByText('₹184,051.75')).toBeVisible();

  await form.getByRole('button', { name: 'Contacts' }).click();
  await page.getByRole('button', { name: 'Bhavna Iyer' }).click();
  await expect(form.getByLabel('Mobile Number')).toHaveValue('9800000110');
  await expect(payBill(page)).toHaveCount(0);
  await choosePlan(page, 'Bank Acccount', async (plans) => {
    await plans.getByRole('button', { name: 'Data Packs' }).click();
    await expect(plans.getByText('₹151.50')).toBeVisible();
    await plans.getByRole('button', { name: 'Unlimited' }).click();
    await plans.getByText('₹299.00').click();
    await expect(plans.getByText('the speed is 64 kbps')).toBeVisible();
    await expectRoomForFinger(plans.getByRole('button', { name: 'Description' }).first());
    await expectAccessible(page);
    await screenshot(page, 'plans');
  });
  await expectAccessible(page);
  await screenshot(page, 'ways');
  await payBill(page).dblclick();
  await typeOtp(page, bank);
  await expect(receipt(page)).toContainText('Bill Payment Process Done.');
  await screenshot(page, 'receipt');
  expect((await payments(bank)).map(({ body }) => body['mobno'])).toEqual(['9811100091', '9800000110']);
  expect((await bank.balances())[SAVINGS]).toBe(before - 2 * 199_00);
});

test('when the answer and the new balance are lost, the warning stands alone and no old balance', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100093');
  const form = await choosePlan(page, 'Bank Acccount');
  await form.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await payBill(page).click();
  await bank.fault('/api/quandimore/Get_TranAccount', 'lostAfter');
  await typeOtp(page, bank);
  await expectOnTop(page, 'Your payment may have been made.');
  await expect(page.locator('ion-alert')).toHaveCount(1);
  await expect(form).not.toContainText('₹184,');
});

test('after a failed recharge the customer can leave while the new balance is still awaited', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100091');
  const form = await choosePlan(page, 'Bank Acccount');
  await form.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
  await payBill(page).click();
  await bank.fault('/api/quandimore/Get_TranAccount', 'late', { ms: 60_000 });
  await typeOtp(page, bank);
  await readMessage(page, 'The amount has been debited.');
  await atRest(page);
  await page.goBack();
  await expect(form).toHaveCount(0);
});

test('a pending UPI payment stays on the page, and a wrong PIN recharges nothing', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100077');
  await screenshot(page, 'form');
  await choosePlan(page, 'UPI');
  await payBill(page).click();
  await page.getByRole('button', { name: 'Leave pending' }).click();
  const answer = page.getByRole('dialog', { name: 'Kavu Business' });
  await answer.waitFor();
  await expectOnTop(page, 'Your payment may have been made.');
  await page.goBack(); // does not close a warning
  await screenshot(page, 'pending');
  await readMessage(page, 'Your payment may have been made.');
  await answer.waitFor({ state: 'detached' });

  await payBill(page).click();
  await page.getByRole('button', { name: 'Wrong PIN' }).click();
  await expect(receipt(page)).toContainText('9811100077');
  await expect(receipt(page)).not.toContainText('Bill Payment Process Done.');
  expect(await payments(bank)).toEqual([]);
});

test('a card payment that follows a cancelled one is checked and recharged once', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100077');
  await choosePlan(page, 'CREDIT/ DEBIT');
  await payBill(page).click();
  await gatewayPage(page).getByRole('button', { name: 'Cancel' }).click();
  await page.locator('.payment-browser').waitFor({ state: 'detached' });
  await payBill(page).click();
  await payAtGateway(page);

  const [, second] = await bank.received('/api/axisbbps/EncryptRequest');
  await expect(receipt(page)).toContainText('Bill Payment Process Done.');
  await expect(receipt(page)).toContainText(second!.body.REQ_CLIENT_TRAN_REF_NO);
  const checks = await bank.received('/api/axisbbps/checkPGResponce');
  expect(checks.filter(({ body }) => body.Reference_No === second!.body.REQ_CLIENT_TRAN_REF_NO)).toHaveLength(1);
  expect(await payments(bank)).toHaveLength(1);
});

/** The card is charged, but the gateway's last page never comes. */
async function chargeCard(page: Page): Promise<void> {
  await page.route('**/gateway/transactionPgResponse*', () => undefined);
  const charged = page.waitForRequest('**/gateway/transactionPgResponse*');
  await gatewayPage(page).getByRole('button', { name: 'Pay' }).click();
  await charged;
}

async function closeChargedGateway(page: Page): Promise<void> {
  await chargeCard(page);
  await closeGateway(page);
}

/** The customer closes the gateway while the card is still being charged. The returned function ends the charge. */
async function closeChargingGateway(page: Page): Promise<() => Promise<unknown>> {
  const choice = '**/gateway/choice';
  await page.route(choice, () => undefined);
  const charging = page.waitForRequest(choice);
  await gatewayPage(page).getByRole('button', { name: 'Pay' }).click();
  const request = await charging;
  const [url, data, headers] = [request.url(), request.postDataBuffer()!, await request.allHeaders()];
  await closeGateway(page);
  return () => page.request.post(url, { data, headers: { 'content-type': headers['content-type']! } });
}

async function expectPaidByCardOnly(page: Page, bank: BankProbe): Promise<void> {
  await expect(receipt(page)).toContainText('Bill Payment Process Done.');
  expect(await bank.received('/api/axisbbps/EncryptRequest')).toHaveLength(1);
  expect(await bank.received('/api/quandimore/GetTranOTPRequest')).toEqual([]);
  expect(await bank.received('/api/quandimore/tranUpireq')).toEqual([]);
  expect(await payments(bank)).toHaveLength(1);
}

test('a card that was charged before the gateway was closed pays for its recharge at once', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100077');
  await choosePlan(page, 'CREDIT/ DEBIT');
  await payBill(page).click();
  await closeChargedGateway(page);
  await expectPaidByCardOnly(page, bank);
});

test('a card that was charged before the application ended pays for the same recharge later', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  for (const leave of [async () => void (await chargeCard(page), await page.reload()), () => undefined]) {
    await openFlow(page, 'Mobile recharge');
    await typeNumber(page, '9811100077');
    await choosePlan(page, 'CREDIT/ DEBIT');
    await payBill(page).click();
    await leave();
  }
  await expectPaidByCardOnly(page, bank);
});

for (const [way, step, operation] of [
  ['Bank Acccount', 'validated', 'GetCyberPlatRequest'],
  ['CREDIT/ DEBIT', 'recorded', 'getPostData'],
] as const)
  test(`an application that ended while a recharge was ${step} warns before it is paid again`, async ({ phone }) => {
    const { page, bank } = await phone('asha', { workshop: true });
    const start = async () => {
      await openFlow(page, 'Mobile recharge');
      await typeNumber(page, '9811100077');
      return choosePlan(page, way);
    };
    const form = await start();
    if (way === 'Bank Acccount') await form.getByLabel('Enter TPIN').fill(TRANSACTION_PIN);
    await payBill(page).click();
    if (way !== 'Bank Acccount') await gatewayPage(page).getByRole('button', { name: 'Pay' }).waitFor();
    await bank.fault(`/api/cyberplat/${operation}`, 'late', { ms: 200_000 });
    const sent = page.waitForRequest(`**/cyberplat/${operation}`);
    await (way === 'Bank Acccount' ? typeOtp(page, bank) : payAtGateway(page));
    await sent;
    await page.reload();

    await start();
    await payBill(page).click();
    await readMessage(page, 'Your payment may have been made.');
    await payBill(page).click();
    if (way === 'Bank Acccount') await readMessage(page, 'Enter TPIN.');
    else await expect(gatewayPage(page).getByRole('button', { name: 'Pay' })).toBeVisible();
  });

test('a card that is charged just after the gateway was closed pays in place of the account', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100077');
  const form = await choosePlan(page, 'CREDIT/ DEBIT');
  await payBill(page).click();
  const charge = await closeChargingGateway(page);
  await expect.poll(() => bank.received('/api/axisbbps/checkPGResponce')).toHaveLength(1);
  await atRest(page);
  await expect(page.locator('ion-alert, ion-toast')).toHaveCount(0);
  await charge();

  await form.getByRole('radio', { name: 'Bank Acccount' }).click();
  await payBill(page).click();
  await expectPaidByCardOnly(page, bank);
});

for (const [way, leaveGateway] of Object.entries({
  'CREDIT/ DEBIT': async (page: Page, bank: BankProbe) => {
    await bank.fault('/api/axisbbps/checkPGResponce', 'lostBefore'); // the check after closing, too
    await payAtGateway(page);
  },
  'Bank Acccount': closeChargedGateway,
  UPI: closeChargedGateway,
}))
  test(`while nobody knows whether the card was charged, "${way}" takes no money`, async ({ phone }) => {
    const { page, bank } = await phone('asha', { workshop: true });
    await openFlow(page, 'Mobile recharge');
    await typeNumber(page, '9811100077');
    const form = await choosePlan(page, 'CREDIT/ DEBIT');
    await payBill(page).click();
    await bank.fault('/api/axisbbps/checkPGResponce', 'lostBefore');
    await leaveGateway(page, bank);
    await readMessage(page, 'Your payment may have been made.');

    await form.getByRole('radio', { name: way }).click();
    await bank.fault('/api/axisbbps/checkPGResponce', 'lostBefore');
    await payBill(page).click();
    await readMessage(page, 'Your payment may have been made.');
    await payBill(page).click();
    await expectPaidByCardOnly(page, bank);
  });

for (const [fault, play] of Object.entries({
  'failed to load': (bank: BankProbe) => bank.fault('/api/cyberplat/getPostData', 'error', { method: 'GETOPURL' }),
  'are missing': (bank: BankProbe) =>
    bank.reply('/api/cyberplat/getPostData', { code: 1, msg: 'SUCCESS' }, { method: 'GETOPURL' }),
}))
  test(`circles that ${fault} are asked for again when the same operator is chosen`, async ({ phone }) => {
    const { page, bank } = await phone('asha', { workshop: true });
    await openFlow(page, 'Mobile recharge');
    const form = page.locator('page-prepaid');
    await form.waitFor();
    await play(bank);
    await typeNumber(page, '9811100077');
    await readMessage(page, 'invalid user.');
    await select(form, 'Operator', 'Bharat Mobile');
    await expect(form.locator('ion-select-option', { hasText: 'Maharashtra' })).toBeAttached();
  });
