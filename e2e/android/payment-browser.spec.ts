import { button, openFlow } from '../support/steps.ts';
import { playInAppBrowser } from './in-app-browser.ts';
import { expect, test } from './test.ts';
import { BANK } from './world.ts';

test("the gateway opens in the phone's in-app browser, which closes after the result", async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  const browser = playInAppBrowser(phone);
  const page = await phone.start();
  await openFlow(page, 'Reversal and card gateway');
  const open = async () => {
    await button(page, 'Pay by card').click();
    await expect.poll(() => browser.views.size).toBe(1);
  };

  await open();
  expect(phone.called('InAppBrowser.openWebView')).toMatchObject([
    { url: expect.stringMatching(/^https:.*\/gateway\/pay\?/), title: 'Kavu Business', enabledSafeBottomMargin: true },
  ]);
  await browser.close();
  await expect(page.getByRole('log')).toHaveText('closed');
  expect(phone.called('InAppBrowser.close')).toEqual([]); // it has closed itself

  // An address alone pays nothing: the bank is asked, and knows of no payment.
  await open();
  await browser.load('https://gateway.example/transactionPgResponse');
  await expect(page.getByRole('log')).toHaveText('unpaid');
  const checks = await phone.bank.received('/api/axisbbps/checkPGResponce');
  expect(new Set(checks.map(({ body }) => body['Reference_No'])).size).toBe(2);
  expect(checks).toHaveLength(3); // the second visit at its result, and again once it has closed
  expect(browser.views.size).toBe(0);
});

test('the result is checked after a pop-up has closed, and when its page cannot load', async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  const browser = playInAppBrowser(phone);
  const page = await phone.start();
  await openFlow(page, 'Reversal and card gateway');
  await button(page, 'Pay by card').click();
  await expect.poll(() => browser.views.size).toBe(1);
  const [gateway] = browser.views.keys();

  await browser.load('https://gateway.example/card');
  await browser.popUp('https://card-bank.example/otp');
  await browser.close();
  await browser.popUp('https://gateway.example/terms');
  await browser.fail('https://localhost/transactionPgResponse', gateway);

  await expect(page.getByRole('log')).toHaveText('unpaid');
  expect(await phone.bank.received('/api/axisbbps/checkPGResponce')).toHaveLength(2);
  expect(browser.views.size).toBe(0); // the second pop-up has gone with the gateway
});

test("a collection's result page is read once it has loaded, and no other page", async ({ androidPhone }) => {
  const phone = await androidPhone('shop', { workshop: true });
  const browser = playInAppBrowser(phone);
  const page = await phone.start();
  await openFlow(page, 'Collections: by card gateway');
  const form = page.locator('page-payment-gateway');
  await form.getByLabel('Enter Amount').fill('150');
  await button(form, 'Pay').click();
  await expect.poll(() => browser.views.size).toBe(1);
  const [gateway] = browser.views.keys();
  const result = `${BANK.origin}/gateway/CallBackResponse`;

  await browser.arrive(result);
  await browser.popUp('https://card-bank.example/offer');
  await browser.finish('<p>Paid</p>', gateway);
  await expect.poll(() => browser.scripted).toEqual([result]);

  await browser.fail('https://gateway.example/failure', gateway);
  await expect(form.getByLabel('Enter Amount')).toHaveValue('');
  expect(browser.views.size).toBe(0);
});
