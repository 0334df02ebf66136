/*
 * Pays electricity bills and compares the bank's balance before and after, so that a refusal costs
 * nothing and a double click pays once. The second test loses the answer to a payment and checks
 * that the warning cannot be dismissed by accident or lead to paying again. It runs in Gujarati,
 * so it finds fields by structure and position where the first test uses English labels.
 */
import { logIn, readMessage } from './support/steps.ts';
import { atRest, expect, expectAccessible, expectOnTop, screenshot, test } from './support/test.ts';

const SAVINGS = '003011001011';

test('an electricity bill is paid once; a refused one costs nothing', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  const before = (await bank.balances())[SAVINGS]!;
  await page.getByRole('button', { name: 'Electricity' }).click();
  const form = page.locator('electricBillPayment');
  await form.getByRole('button', { name: 'Last Transactions' }).click();
  await expect(page.locator('ion-modal')).toContainText('appears in your account statement.');
  await page.locator('ion-modal').getByRole('button', { name: 'Back' }).click();
  // Both this window and the account list are an ion-modal, so one has to be gone before the other
  // is looked for.
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await form.getByRole('button', { name: 'Account number' }).click();
  await page.locator('ion-modal').getByRole('button', { name: SAVINGS }).click();
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await form.getByLabel('Consumer number').fill('170019284491');
  await form.getByLabel('Billing unit').fill('4107');
  await form.getByLabel('Enter Amount').fill('1250.5');
  await form.getByRole('button', { name: 'Proceed' }).click();
  await readMessage(page, 'does not know this consumer');
  expect((await bank.balances())[SAVINGS]).toBe(before);

  // Only the consumer number is replaced; the account, billing unit and amount must have survived
  // the refusal.
  await form.getByLabel('Consumer number').fill('170019284463');
  await expectAccessible(page);
  await screenshot(page, 'form');
  await form.getByRole('button', { name: 'Proceed' }).dblclick();
  const details = page.getByRole('dialog', { name: 'Electric Bill Details' });
  await expect(details).toContainText(/170019284463.*003011001011.*4107.*1250\.50/);
  await screenshot(page, 'details');
  await details.getByRole('button', { name: 'OK' }).click();
  await expect(form).toContainText('₹183,000.25');
  // 1250.5 rupees are 125,050 hundredths. A second payment from the double click would have taken
  // twice that.
  expect((await bank.balances())[SAVINGS]).toBe(before - 125_050);

  await form.getByRole('button', { name: 'Back' }).click();
  await page.locator('.ways button').first().click();
  await expect(page.locator('statement-lines .entry').first()).toContainText(
    /Electricity bill 170019284463.*1,250\.50/,
  );
});

test('the warning after a lost answer is in the customer’s language, and only its button closes it', async ({
  phone,
}) => {
  const { page, bank } = await phone('gita');
  await logIn(page);
  await page.getByRole('button', { name: 'Electricity' }).click();
  const form = page.locator('electricBillPayment');
  await form.locator('field-button button').click();
  await page.locator('ion-modal .rows button').first().click();
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  // The position stands for the field: 0 is the consumer number, 1 the billing unit and 2 the
  // amount.
  for (const [at, text] of ['170019284463', '4107', '100'].entries()) await form.locator('input').nth(at).fill(text);
  await bank.fault('/api/quandimore/electricBillDetails', 'lostAfter');
  const proceed = form.locator('ion-footer ion-button');
  await proceed.click();

  const warning = 'તમારી ચુકવણી થઈ ગઈ હોઈ શકે છે.';
  await expectOnTop(page, warning);
  const { x, y } = (await proceed.boundingBox())!;
  // The mouse clicks at the coordinates of Proceed because a click on the button itself would wait
  // for the alert to stop covering it.
  const ways = [() => page.mouse.click(x + 20, y + 20), () => page.goBack(), () => page.keyboard.press('Escape')];
  for (const close of ways) {
    await close();
    // An alert that is fading out still counts as visible, so movement has to end before the check
    // means anything.
    await atRest(page);
    await expect(page.locator('ion-alert')).toBeVisible();
  }
  await screenshot(page, 'warning');
  await readMessage(page, warning);
  await expect(form).toBeVisible();
  // One request in total: the click on the spot where Proceed lies did not reach it through the
  // alert.
  expect(await bank.received('/api/quandimore/electricBillDetails')).toHaveLength(1);
});
