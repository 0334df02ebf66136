import { logIn } from '../support/steps.ts';
import { playInAppBrowser } from './in-app-browser.ts';
import { expect, test } from './test.ts';

test("a card's PIN is set in a fresh in-app browser, which closes on success", async ({ androidPhone }) => {
  const phone = await androidPhone('asha');
  const browser = playInAppBrowser(phone);
  const page = await phone.start();
  page.on('dialog', (question) => question.accept());
  await logIn(page);
  for (const name of ['Cards', 'Card PIN', 'Card Number XXXX 4821', 'RE-SET PIN', 'Set'])
    await page.getByRole('button', { name, exact: true }).click();

  await expect.poll(() => phone.called('InAppBrowser.clearCache')).toHaveLength(1);
  expect(phone.called('InAppBrowser.clearAllCookies')).toHaveLength(1);
  const [{ url }] = phone.called('InAppBrowser.openWebView');
  const handOff = await (await fetch(String(url))).text();
  expect(handOff).toMatch(/method="post" action="https?:[^"]*\/card-switch\/pin".*name="token" value="[^"]+"/);

  await browser.load('https://switch.example/pin');
  await expect(page.locator('page-gp-set-pin')).toBeVisible();
  expect(phone.called('InAppBrowser.close')).toEqual([]);
  await browser.load('https://switch.example/done?result=PinSetSuccess');
  await expect(page.locator('page-gp-set-pin')).toHaveCount(0);
  expect(phone.called('InAppBrowser.close')).toHaveLength(1);
});
