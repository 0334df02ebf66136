import { openFlow } from '../support/steps.ts';
import { nothing } from './java.ts';
import { expect, test } from './test.ts';

test("the gateway opens in the phone's in-app browser, which closes after the result", async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  phone.java['InAppBrowser.openWebView'] = () => ({ id: '1' });
  phone.java['InAppBrowser.close'] = nothing;
  const page = await phone.start();
  await openFlow(page, 'Reversal and card gateway');
  const open = async (times: number) => {
    await page.getByRole('button', { name: 'Pay by card' }).click();
    await expect.poll(() => phone.called('InAppBrowser.openWebView')).toHaveLength(times);
  };

  await open(1);
  const [{ url, title }] = phone.called('InAppBrowser.openWebView');
  expect([url, title]).toEqual([expect.stringMatching(/^https:.*\/gateway\/pay\?/), 'Kavu Business']);
  await phone.emit('closeEvent', { url });
  await expect(page.getByRole('log')).toHaveText('closed');
  expect(phone.called('InAppBrowser.close')).toEqual([]); // it has closed itself

  // An address alone pays nothing: the bank is asked, and knows of no payment.
  await open(2);
  await phone.emit('urlChangeEvent', { url: 'https://gateway.example/transactionPgResponse' });
  await phone.emit('browserPageLoaded');
  await expect(page.getByRole('log')).toHaveText('unpaid');
  expect(await phone.bank.received('/api/axisbbps/checkPGResponce')).toHaveLength(1);
  expect(phone.called('InAppBrowser.close')).toHaveLength(1);
});
