/**
 * Measures how fast the application is, with the processor slowed four times, and compares its start with that of an
 * empty application on the same framework, built and measured in the same run.
 */
import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { chromium } from '@playwright/test';
import { Hono } from 'hono';
import sharp from 'sharp';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { busTimes } from './bench/bus.mjs';
import { findChromium } from './chromium.mjs';
import { root, run, start } from './run.mjs';

const ROUNDS = 15;
const SLOWED = 4;
const LIMIT_START = 1.2; // times the empty application
const LIMIT_SIZE = 160_000; // bytes of scripts and styles before the first screen

const port = 20000 + (process.pid % 20000);
process.env['PORT'] = String(port);
await import('./start.mjs');
const application = `http://localhost:${port}/`;
const empty = await openEmpty(port + 1);

const browser = await chromium.launch({ executablePath: findChromium() });
let failed = false;

/** Prints a figure beside its limit. */
function report(/** @type {string} */ what, /** @type {number} */ value, /** @type {number} */ limit, unit = 'ms') {
  const holds = value <= limit;
  failed ||= !holds;
  const figures = `${value.toFixed(unit === 'times' ? 2 : 0)} ${unit}`.padStart(12);
  console.log(`${holds ? 'ok    ' : 'SLOW  '} ${what.padEnd(48)} ${figures}   (at most ${limit} ${unit})`);
}

/** Builds the empty application and serves it as ours is served. */
async function openEmpty(/** @type {number} */ at) {
  const project = join(root, 'tools/bench/empty');
  const { ok, output } = await run('ng', ['build'], { cwd: project });
  if (!ok) throw new Error(output);
  const folder = join(root, 'dist/empty/browser');
  for (const name of readdirSync(folder).filter((file) => /\.(js|css|html)$/.test(file)))
    writeFileSync(join(folder, `${name}.br`), brotliCompressSync(readFileSync(join(folder, name))));
  const server = new Hono();
  server.use('*', serveStatic({ root: folder, precompressed: true }));
  serve({ fetch: server.fetch, port: at });
  return `http://localhost:${at}/`;
}

const middle = (/** @type {number[]} */ values) => values.sort((a, b) => a - b)[values.length >> 1] ?? NaN;

/** A phone with nothing in its cache. */
async function open(/** @type {string} */ address) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    geolocation: { latitude: 18.52, longitude: 73.86 },
    permissions: ['geolocation'],
  });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.goto(address, { waitUntil: 'commit' });
  return { page, devtools };
}

/**
 * Milliseconds from the request for the page until it has answered a tap. The tap is repeated in every frame from the
 * moment at which there is something to tap on.
 */
async function startOf(/** @type {string} */ address, /** @type {string} */ button, /** @type {string} */ answer) {
  const { page } = await open(address);
  const taken = await page.evaluate(
    ({ button, answer }) =>
      new Promise((done) => {
        const look = () => {
          if (document.querySelector(answer)) return done(performance.now());
          /** @type {HTMLElement | null} */ (document.querySelector(button))?.click();
          requestAnimationFrame(look);
        };
        look();
      }),
    { button, answer },
  );
  const sent = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => /\.(js|css)$/.test(name))
      .reduce((sum, entry) => sum + /** @type {PerformanceResourceTiming} */ (entry).transferSize, 0),
  );
  await page.context().close();
  return { taken: Number(taken), sent };
}

/** Ours and the empty one take turns, so that a busy machine slows both. */
async function compareStarts(/** @type {string} */ name, /** @type {Parameters<typeof startOf>} */ ours) {
  const starts = [];
  const emptyStarts = [];
  for (let round = 0; round < ROUNDS; round++) {
    starts.push(await startOf(...ours));
    emptyStarts.push(await startOf(empty, 'ion-button', 'output[data-taps]'));
  }
  const time = middle(starts.map(({ taken }) => taken));
  const emptyTime = middle(emptyStarts.map(({ taken }) => taken));
  console.log(`${name}: ${time.toFixed(0)} ms, the empty application ${emptyTime.toFixed(0)} ms`);
  report(`${name}, beside the empty application`, time / emptyTime, LIMIT_START, 'times');
  report(`${name}, scripts and styles as sent`, middle(starts.map(({ sent }) => sent)), LIMIT_SIZE, 'bytes');
}

/**
 * Milliseconds from a tap to the first frame that shows what it opens, less the time that the server took.
 * `tap` and `shown` are selectors; the last element that fits is tapped.
 */
async function opening(/** @type {import('@playwright/test').Page} */ page, tap = '', shown = '') {
  return page.evaluate(
    ({ tap, shown }) =>
      new Promise((done) => {
        const start = performance.now();
        /** @type {HTMLElement | undefined} */ ([...document.querySelectorAll(tap)].at(-1))?.click();
        const look = () => {
          const there = /** @type {HTMLElement | undefined} */ ([...document.querySelectorAll(shown)].at(-1));
          if (!there?.offsetHeight) return requestAnimationFrame(look);
          const asked = performance
            .getEntriesByType('resource')
            .filter(({ name, startTime }) => name.includes('MB/') && startTime > start)
            .map(({ duration }) => duration);
          setTimeout(() => done(performance.now() - start - Math.max(0, ...asked)));
        };
        requestAnimationFrame(look);
      }),
    { tap, shown },
  );
}

/** Back to the page beneath, once what is on top has loaded: before that, Back only closes the loading layer. */
async function back(/** @type {import('@playwright/test').Page} */ page) {
  const pages = () => page.evaluate(() => document.querySelector('ion-nav')?.children.length ?? 0);
  await page.waitForTimeout(600); // the transition
  await page.waitForFunction(() => !document.querySelector('.loading-layer'));
  const before = await pages();
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  while ((await pages()) === before) await page.waitForTimeout(20);
}

async function logIn(/** @type {string} */ phone) {
  const { page, devtools } = await open(`${application}?phone=${phone}`);
  const key = page.locator('pin-keypad button');
  for (const digit of '11223') await key.getByText(digit, { exact: true }).tap();
  await page.waitForTimeout(1500); // the idle phone fetches what comes next
  const untilCard = await opening(page, 'pin-keypad button:nth-child(3)', 'account-card');
  return { page, devtools, untilCard };
}

await compareStarts('Welcome slides', [
  `${application}?phone=new-bench`,
  'button.next',
  '.dots i:nth-child(2).current',
]);
await compareStarts('PIN keypad', [`${application}?phone=asha-bench`, 'pin-keypad button', 'pin-dots .filled']);

const { page, devtools, untilCard } = await logIn('asha-bench');
report('From the last digit to the account card', untilCard, 300);

/** What is opened from the dashboard: the tap and what then shows. */
const PAGES = /** @type {const} */ ([
  ['Settings', '.person button', 'page-banksidemenu ion-content'],
  ['Account statement', '.ways button:first-child', 'accountStatementsDetails ion-content'],
  ['Account details', '.ways button:last-child', 'page-new-account-details ion-content'],
]);
await page.waitForTimeout(3000);
for (const [name, tap, shown] of PAGES) {
  const times = [];
  for (let round = 0; round < 5; round++) {
    times.push(await opening(page, tap, shown));
    await back(page);
  }
  report(`From a tap to the next page: ${name}`, middle(times), 100);
}

async function memory() {
  await devtools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devtools.send('Runtime.getHeapUsage');
  return usedSize;
}
const before = await memory();
for (let round = 0; round < 50; round++) {
  const [, tap, shown] = PAGES[round % PAGES.length] ?? PAGES[0];
  await opening(page, tap, shown);
  await back(page);
}
report('Memory left behind by 50 pages', ((await memory()) - before) / 1024, 1024, 'kB');
await page.context().close();

/** Milliseconds within which 95 of 100 frames are shown while a screen's 1,000 rows run under the finger. */
async function framesOf(/** @type {import('@playwright/test').Page} */ page, screen = '', row = '') {
  await page.locator(`${screen} ${row}`).nth(999).waitFor({ state: 'attached', timeout: 120_000 });
  await page.waitForTimeout(1000);
  const times = await page.evaluate(async (screen) => {
    const content = /** @type {HTMLIonContentElement} */ (
      [...document.querySelectorAll(`${screen} ion-content`)].at(-1)
    );
    const scroller = await content.getScrollElement();
    const times = [];
    let last = performance.now();
    for (let frame = 0; frame < 240; frame++) {
      scroller.scrollTop += 60;
      await new Promise(requestAnimationFrame);
      times.push(performance.now() - last);
      last = performance.now();
    }
    return times;
  }, screen);
  await page.context().close();
  return times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? NaN;
}

async function scrolling() {
  const { page } = await logIn('rich-bench');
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
report('Scrolling through 1,000 entries: 95 of 100 frames', await scrolling(), 34);

/** Milliseconds from the choice of a photograph of 12 megapixels until it stands, small enough, in the KYC form. */
async function compressing() {
  const noise = /** @type {const} */ ({ type: 'gaussian', mean: 150, sigma: 12 });
  const photo = sharp({ create: { width: 4000, height: 3000, channels: 3, background: '#888', noise } });
  const buffer = await photo.jpeg({ quality: 90 }).toBuffer();
  const { page } = await logIn('asha-bench');
  for (const name of ['KYC Update', 'Click To Update KYC', 'Upload Pancard'])
    await page.getByRole('button', { name }).click();
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('A file of your own').click()]);
  await page.evaluate(() => {
    document.addEventListener('change', () => performance.mark('chosen'), { capture: true });
    document
      .querySelector('#identityProof img')
      ?.addEventListener('load', () => performance.measure('fitted', 'chosen'));
  });
  await chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer });
  const taken = await page.waitForFunction(() => performance.getEntriesByName('fitted')[0]?.duration);
  const time = Number(await taken.jsonValue());
  await page.context().close();
  return time;
}
report('A photograph of 12 megapixels made small enough', await compressing(), 2000);

/** Milliseconds of the longest frame while the instalments of a 30-year loan are sorted and scrolled. */
async function instalments() {
  const { page } = await logIn('asha-bench');
  await page.getByRole('button', { name: 'Enquiry' }).click();
  await page.locator('page-enquiry ion-segment-button').last().click();
  await page.getByRole('button', { name: 'Loan Scheme' }).click();
  await page.locator('pick-list .rows button').first().click();
  await page.locator('pick-list').waitFor({ state: 'detached' });
  await page.getByPlaceholder('Enter Amount').last().fill('2500000');
  await page.getByPlaceholder('Enter Month').last().fill('360');
  await page.getByRole('button', { name: 'Go', exact: true }).click();
  await page.locator('emi-table').scrollIntoViewIfNeeded();
  await page.waitForTimeout(1000);
  const longest = await page.locator('emi-table').evaluate(async (table) => {
    const heads = table.querySelectorAll('button');
    let longest = 0;
    let last = performance.now();
    for (let frame = 0; frame < 300; frame++) {
      if (frame % 60) table.scrollTop += 120;
      else heads[frame / 60]?.click();
      await new Promise(requestAnimationFrame);
      longest = Math.max(longest, performance.now() - last);
      last = performance.now();
    }
    return longest;
  });
  await page.context().close();
  return longest;
}
report('Sorting and scrolling 360 instalments: any frame', await instalments(), 50);

/** Runs in the page. Milliseconds from the last reply to the first frame that shows billers. */
async function sinceBillersArrived() {
  while (!document.querySelector('biller-picker .rows > button')) await new Promise(requestAnimationFrame);
  await new Promise((drawn) => setTimeout(drawn));
  const reply = performance.getEntriesByType('resource').findLast(({ name }) => name.includes('MB/'));
  return performance.now() - (reply ? reply.startTime + reply.duration : NaN);
}

/** Only the workshop leads to some areas. It is built optimised here, as the application is shipped. */
async function startWorkshop() {
  const built = await run('ng', 'build -c development --optimization --output-path dist/workshop'.split(' '));
  if (!built.ok) throw new Error(built.output);
  const bank = start('node', ['bank/main.ts'], { env: { WORKSHOP: '1', PORT: String(port + 2) } });
  process.on('exit', () => bank.kill());
  await new Promise((ready, fail) => {
    bank.stdout?.on('data', (text) => String(text).includes('http://') && ready(text));
    bank.on('close', () => fail(new Error('The workshop did not start.')));
  });
}
await startWorkshop();
const workshop = `http://localhost:${port + 2}`;

for (const [what, times, limit] of await busTimes(open, workshop)) report(what, middle(times), limit);

/** Logs in to the workshop and taps these buttons. */
async function inWorkshop(/** @type {string} */ phone, /** @type {string[]} */ buttons) {
  const { page } = await open(`${workshop}/?phone=${phone}&workshop`);
  for (const digit of '112233') await page.locator('pin-keypad button').getByText(digit, { exact: true }).tap();
  for (const name of buttons) await page.getByRole('button', { name }).click();
  return page;
}

async function billers() {
  const page = await inWorkshop('asha-bench', ['Pay a bill: Dore', 'Education Fees']);
  const opens = [];
  const lists = [];
  const keys = [];
  for (const letter of 'aeiou') {
    await page.locator('biller-picker .rows > button').first().click();
    await page.locator('biller-picker').waitFor({ state: 'detached' });
    await page.getByRole('button', { name: 'Provider Name' }).evaluate((button) => (button.id = 'provider'));
    await page.waitForTimeout(1000);
    await page.evaluate(() => performance.clearResourceTimings());
    opens.push(await opening(page, '#provider', 'biller-picker ion-content'));
    lists.push(await page.evaluate(sinceBillersArrived));
    await page.waitForTimeout(600);
    const search = page.getByLabel('Search Provider');
    keys.push(
      await search.evaluate(async (/** @type {HTMLInputElement} */ field, letter) => {
        const begun = performance.now();
        field.value = letter;
        field.dispatchEvent(new Event('input', { bubbles: true }));
        await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
        return performance.now() - begun;
      }, letter),
    );
  }
  await page.context().close();
  report('2,000 billers: from a tap to the picker', middle(opens), 100);
  report('2,000 billers: from their arrival to the list', middle(lists), 100);
  report('2,000 billers: from a key to what is found', middle(keys), 100);
}
await billers();

async function collections() {
  const page = await inWorkshop('checker-bench', ['Collections: reports and transfer']);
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
report('Scrolling 1,000 collections: 95 of 100 frames', await collections(), 34);

/** The heaviest first page of each area: the buttons that lead to it, its element, and the phone if it needs the workshop. */
const AREAS = /** @type {[buttons: string[], element: string, phone?: string][]} */ ([
  [['Fund Transfer', 'Scan & Pay'], 'page-compositeupi'],
  [['Loan Application'], 'page-loanapplication'],
  [['Cards', 'Card PIN'], 'page-green-pin'],
  [['Standing Instruction'], 'page-stdexecution'],
  [['My QR'], 'page-merchant-qr'],
  [['KYC Update'], 'page-ckyc-page'],
  [['Complaints'], 'page-complaint'],
  [['Electricity Bill'], 'electricbillpayment'],
  [['Client profile'], 'page-tab', 'asha'],
  [['Mobile recharge'], 'page-prepaid', 'asha'],
  [['Collections: reports and transfer', 'Statement'], 'page-statement', 'shop'],
  [['Bus tickets'], 'page-home-screen', 'asha'],
  [['Credit report'], 'page-check-cibil', 'asha'],
]);
for (const [buttons, element, phone] of AREAS) {
  const page = phone ? await inWorkshop(`${phone}-bench`, []) : (await logIn('asha-bench')).page;
  const button = (name = '') => page.getByRole('button', { name, exact: true });
  await button(buttons[0]).waitFor();
  const times = [];
  for (let round = 0; round < 5; round++) {
    for (const name of buttons.slice(0, -1)) await button(name).click();
    await button(buttons.at(-1)).evaluate((last) => (last.id = 'leading'));
    await page.waitForTimeout(700);
    times.push(await opening(page, '#leading', `${element} ion-content`));
    do {
      await page.waitForTimeout(700);
      await page.evaluate(() => {
        document.querySelector('#leading')?.removeAttribute('id');
        document.dispatchEvent(new Event('backbutton'));
      });
      await page.waitForTimeout(700);
    } while (!(await button(buttons[0]).isVisible()));
  }
  report(`Tap to page: ${buttons.at(-1)} (first time ${times[0]?.toFixed(0)} ms)`, middle(times), 100);
  await page.context().close();
}

await browser.close();
process.exit(failed ? 1 : 0);
