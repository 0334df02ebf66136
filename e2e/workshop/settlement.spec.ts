import { closeGateway, gatewayPage, payAtGateway } from '../support/gateway.ts';
import { openFlow, readMessage, typeOtp } from '../support/steps.ts';
import { expect, screenshot, test } from '../support/test.ts';

const FLOW = 'Reversal and card gateway';

test('what follows a debit runs to its end although back is pressed and the network goes', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, FLOW);
  await page.getByRole('button', { name: 'Debit for a provider who refuses' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  await page.getByRole('button', { name: 'Verify OTP' }).waitFor();
  const before = await bank.balances();
  await bank.fault('/api/quandimore/Authorize', 'late', { ms: 500 });
  await typeOtp(page, bank);
  await page.goBack();
  await page.evaluate(() => window.dispatchEvent(new Event('offline')));

  await expect(page.locator('page-settlement-bench')).toHaveCount(0);
  expect(await bank.received('/api/quandimore/TranRevRequest')).toHaveLength(1); // before the page went
  await readMessage(page, 'The provider has refused. The amount has been returned.');
  expect(await bank.balances()).toEqual(before);
});

test('only a card payment that the bank confirms goes on', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, FLOW);
  const log = page.getByRole('log');
  const open = async () => {
    await page.getByRole('button', { name: 'Pay by card' }).click();
    await gatewayPage(page).getByText('Rs. 100.00').waitFor();
  };

  await open();
  await screenshot(page, 'gateway');
  await gatewayPage(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(log).toHaveText('returned');

  await open();
  await page.goBack();
  await expect(log).toHaveText('closed');

  await open();
  await payAtGateway(page, '4111111111111191');
  await page.goBack();
  await expect(log).toHaveText('unpaid');

  await open();
  await payAtGateway(page);
  await screenshot(page, 'paid');
  await closeGateway(page);
  await expect(log).toHaveText('Your payment has been made.');
  expect((await bank.balances())['Transit']).toBe(100_00);
});
