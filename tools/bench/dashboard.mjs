import { median, report, reportRatio, reportTime } from './figures.mjs';
import { beforeLastDigit, besidePlainForm, button, logIn, opening, plainForm } from './phone.mjs';

/** @typedef {import('@playwright/test').Page} Page */

/** What the dashboard's header and account card open: the tap, and what then shows. */
const PAGES = /** @type {const} */ ([
  ['Settings', '.person button', 'page-banksidemenu ion-content'],
  ['Account statement', '.ways button:first-child', 'accountStatementsDetails ion-content'],
  ['Account details', '.ways button:last-child', 'page-new-account-details ion-content'],
]);

export default async function dashboard() {
  await arriving();
  const page = await logIn('asha');
  await page.waitForTimeout(5000);
  for (const [name, tap, shown] of PAGES) {
    const times = await besidePlainForm(5, () => thereAndBack(page, tap, shown));
    reportTime(`From a tap to the next page: ${name}`, times, 100);
  }

  const before = await memory(page);
  for (let round = 0; round < 50; round++) {
    const [, tap, shown] = PAGES[round % PAGES.length] ?? PAGES[0];
    await thereAndBack(page, tap, shown);
  }
  report('Memory left behind by 50 pages', ((await memory(page)) - before) / 1024, 1024, 'kB');
  await page.context().close();
}

/** The way to the account card, and a tap that comes while the dashboard prepares its pages. */
async function arriving() {
  const [cards, plainTimes, taps, unpreparedTaps] = /** @type {number[][]} */ ([[], [], [], []]);
  for (let round = 0; round < 14; round++) {
    plainTimes.push(await plainForm());
    const page = await beforeLastDigit('asha');
    const prepares = round % 2 === 0;
    if (!prepares) await page.evaluate(prepareNothing);
    cards.push(await opening(button(page, '3'), 'account-card'));
    const soon = await page.evaluate(() => performance.now() + 500);
    const tile = page.locator('menu-card button', { hasText: 'Standing Instruction' });
    (prepares ? taps : unpreparedTaps).push(await opening(tile, 'page-stdexecution ion-content', { at: soon }));
    await page.context().close();
  }
  reportTime('From the last digit to the account card', [median(cards), median(plainTimes)], 300);
  reportRatio('A tap half a second later, beside one with no preparing', median(taps), median(unpreparedTaps), 1);
}

/** Runs in the page. What waits for an idle phone waits for ever, from the first tile on. */
function prepareNothing() {
  const watch = new globalThis.MutationObserver(() => {
    if (!document.querySelector('menu-card')) return;
    watch.disconnect();
    globalThis.requestIdleCallback = () => 0;
  });
  watch.observe(document.body, { childList: true, subtree: true });
}

/** Opens a page and leaves it once it has loaded: before that, Back only closes the loading layer. */
async function thereAndBack(/** @type {Page} */ page, tap = '', shown = '') {
  const time = await opening(page.locator(tap).last(), shown);
  const pages = () => page.evaluate(() => document.querySelector('ion-nav')?.children.length ?? 0);
  await page.waitForTimeout(600); // the transition
  await page.waitForFunction(() => !document.querySelector('.loading-layer'));
  const before = await pages();
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  while ((await pages()) === before) await page.waitForTimeout(20);
  return time;
}

async function memory(/** @type {Page} */ page) {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devtools.send('Runtime.getHeapUsage');
  return usedSize;
}
