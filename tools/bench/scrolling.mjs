import { reportTime } from './figures.mjs';
import { besidePlainForm, inWorkshop, logIn } from './phone.mjs';

/** @typedef {import('@playwright/test').Page} Page */

export default async function scrolling() {
  reportTime('Scrolling through 1,000 entries: 95 of 100 frames', await besidePlainForm(1, statement), 34);
  reportTime('Scrolling 1,000 collections: 95 of 100 frames', await besidePlainForm(1, collections), 34);
}

/**
 * Milliseconds of work that 95 of 100 frames stay within while a screen's 1,000 rows run under the finger. The time from
 * frame to frame would hardly tell a quick machine from a slow one: the screen's own pace is in it.
 */
async function framesOf(/** @type {Page} */ page, screen = '', row = '') {
  await page.locator(`${screen} ${row}`).nth(999).waitFor({ state: 'attached', timeout: 120_000 });
  await page.waitForTimeout(1000);
  const times = await page.evaluate(async (screen) => {
    const content = /** @type {HTMLIonContentElement} */ (
      [...document.querySelectorAll(`${screen} ion-content`)].at(-1)
    );
    const scroller = await content.getScrollElement();
    const times = [];
    for (let frame = 0; frame < 240; frame++) {
      const begun = await new Promise(requestAnimationFrame);
      scroller.scrollTop += 60;
      await new Promise((drawn) => setTimeout(drawn));
      times.push(performance.now() - begun);
    }
    return times;
  }, screen);
  await page.context().close();
  return times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? NaN;
}

async function statement() {
  const page = await logIn('rich');
  await page.locator('.ways button').first().click();
  await page.locator('ion-segment-button').last().click();
  const calendar = page.getByRole('dialog', { name: 'SET DATE' });
  for (const field of [0, 1]) {
    await page.locator('field-button button').nth(field).click();
    if (field === 0) await calendar.getByRole('button', { name: '1', exact: true }).last().click();
    await calendar.getByRole('button', { name: 'Proceed' }).click();
    await calendar.waitFor({ state: 'hidden' });
  }
  await page.getByRole('button', { name: 'Get Statement' }).click();
  return framesOf(page, 'allTransactions', '.entry');
}

async function collections() {
  const page = await inWorkshop('checker', ['Collections: reports and transfer']);
  // Not all of the month's collections were paid, so the received ones are repeated until they are a thousand.
  await page.route('**/GetStatement', async (route) => {
    const reply = await (await route.fetch()).json();
    const data = Array.from({ length: 1000 }, (_, at) => reply.data[at % reply.data.length]);
    await route.fulfill({ json: { ...reply, data } });
  });
  await page.getByRole('button', { name: 'Statement', exact: true }).click();
  await page.locator('page-statement').getByRole('button', { name: 'Close' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Ok' }).click();
  return framesOf(page, 'page-statement', 'statement-rows > button');
}
