import { plainMessages } from '../support/pictures.ts';
import { choosePlan, typeNumber } from '../support/recharge.ts';
import { openFlow } from '../support/steps.ts';
import { refuse } from './java.ts';
import { expect, test } from './test.ts';

test('a recharge is paid in a UPI application, once there is one', async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  const page = await phone.start();
  const alerts = plainMessages(page);
  await openFlow(page, 'Mobile recharge');
  await typeNumber(page, '9811100077');
  await choosePlan(page, 'UPI');

  phone.java['IntentLauncher.startActivityAsync'] = () => refuse('No Activity found to handle Intent');
  await page.getByRole('button', { name: 'PAY BILL' }).click();
  await expect.poll(() => alerts).toEqual(['Transaction failed.Please try again']);

  const response = 'txnId=T77&responseCode=00&Status=SUCCESS&txnRef=R1';
  phone.java['IntentLauncher.startActivityAsync'] = () => ({ resultCode: -1, extra: { response } });
  await page.getByRole('button', { name: 'PAY BILL' }).click();
  await expect(page.locator('page-upi-payment-modal')).toContainText('T77');
  await expect(page.locator('page-Axisbbps-transaction')).toContainText('Bill Payment Process Done.');
  expect(phone.called('IntentLauncher.startActivityAsync')[1]!['data']).toMatch(
    /^upi:\/\/pay\?pa=recharge%40solvane&.*&am=199\.00/,
  );
});
