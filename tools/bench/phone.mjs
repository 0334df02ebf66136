// The slow phone on which everything is measured, and the steps that the subjects share.
import { chromium } from '@playwright/test';
import { findChromium } from '../chromium.mjs';
import { median } from './figures.mjs';
import { application, empty, workshop } from './servers.mjs';

/** @typedef {import('@playwright/test').Page} Page */

const SLOWED = 4;

const browser = await chromium.launch({ executablePath: findChromium() });

export const closeBrowser = () => browser.close();

/** A phone with nothing in its cache. */
export async function open(/** @type {string} */ address) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    geolocation: { latitude: 18.52, longitude: 73.86 },
    permissions: ['geolocation'],
  });
  const page = await context.newPage();
  await page.addInitScript(() => performance.setResourceTimingBufferSize(5000)); // prepared pages would fill it
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.goto(address, { waitUntil: 'commit' });
  return page;
}

/** The button in front that shows this text, or has it as its name. */
export const button = (/** @type {Page} */ page, /** @type {string} */ name) =>
  page
    .getByRole('button', { name, exact: true })
    .or(page.getByRole('button').filter({ has: page.getByText(name, { exact: true }) }))
    .last();

export async function press(/** @type {Page} */ page, /** @type {string[]} */ names) {
  for (const name of names) await button(page, name).click();
}

export async function typePin(/** @type {Page} */ page, /** @type {string} */ digits) {
  await page.locator('pin-keypad').waitFor();
  await page.keyboard.type(digits, { delay: 100 });
}

/** The login with all digits but the last, which is a 3. */
export async function beforeLastDigit(/** @type {string} */ phone) {
  const page = await open(`${await application()}/?phone=${phone}-bench`);
  await typePin(page, '11223');
  await page.waitForTimeout(1500); // the idle phone fetches what comes next
  return page;
}

export async function logIn(/** @type {string} */ phone) {
  const page = await open(`${await application()}/?phone=${phone}-bench`);
  await typePin(page, '112233');
  await page.locator('account-card').first().waitFor();
  return page;
}

/** Logs in to the workshop and taps these buttons. */
export async function inWorkshop(/** @type {string} */ phone, /** @type {string[]} */ buttons) {
  const page = await open(`${await workshop()}/?phone=${phone}-bench&workshop`);
  await typePin(page, '112233');
  await page.locator('page-flows-bench summary').waitFor();
  await press(page, buttons);
  return page;
}

/**
 * Milliseconds from a tap to the first frame that shows what it opens, less the time that the server took.
 * @param {import('@playwright/test').Locator} control
 * @param {string} shown a selector
 * @param {object} [when]
 * @param {number} [when.at] when to tap, by the page's clock; a tap that a busy phone takes later counts from then
 * @param {string} [when.after] counts from the reply to this operation in place of the tap
 */
export function opening(control, shown, { at, after } = {}) {
  return control.evaluate(
    async (/** @type {HTMLElement} */ control, { shown, at, after }) => {
      const tapped = at ?? performance.now();
      if (at) await new Promise((due) => setTimeout(due, at - performance.now()));
      for (const type of ['pointerdown', 'pointerup'])
        control.dispatchEvent(new globalThis.PointerEvent(type, { bubbles: true }));
      control.click();
      const isThere = () => /** @type {HTMLElement} */ ([...document.querySelectorAll(shown)].at(-1))?.offsetHeight;
      do await new Promise(requestAnimationFrame);
      while (!isThere());
      const requests = performance.getEntriesByType('resource').filter(({ name }) => name.includes('MB/'));
      const reply = after ? requests.findLast(({ name }) => name.endsWith(after)) : { startTime: tapped, duration: 0 };
      const start = reply ? reply.startTime + reply.duration : NaN;
      const asked = requests.filter(({ startTime }) => startTime > start).map(({ duration }) => duration);
      await new Promise((drawn) => setTimeout(drawn));
      return performance.now() - start - Math.max(0, ...asked);
    },
    { shown, at, after },
  );
}

/** Milliseconds that the empty application takes to open a form: what the machine can do at this moment. */
export async function plainForm() {
  const page = await open(await empty());
  await page.locator('#form').waitFor();
  await page.waitForTimeout(1000);
  const time = await opening(page.locator('#form'), 'page-form ion-content');
  await page.context().close();
  return time;
}

/**
 * The median of several measurements, and that of the plain form. They take turns, so that a busy moment of the machine
 * slows both.
 */
export async function besidePlainForm(
  /** @type {number} */ rounds,
  /** @type {(round: number) => Promise<number>} */ measure,
) {
  const [times, plainTimes] = /** @type {[number[], number[]]} */ ([[], []]);
  for (let round = 0; round < rounds; round++) {
    plainTimes.push(await plainForm());
    times.push(await measure(round));
  }
  while (plainTimes.length < 3) plainTimes.push(await plainForm());
  return [median(times), median(plainTimes)];
}
