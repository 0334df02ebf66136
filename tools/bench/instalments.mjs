import { median, report } from './figures.mjs';
import { logIn } from './phone.mjs';

export default async function instalments() {
  report('Sorting and scrolling 360 instalments: any frame', median(await longestFrames()), 50);
}

/**
 * Milliseconds of the longest frame while the instalments of a 30-year loan are sorted and scrolled, in three passes:
 * in a single one it may be the garbage collector's.
 */
async function longestFrames() {
  const page = await logIn('asha');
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
  const longest = [];
  for (let pass = 0; pass < 3; pass++) longest.push(await page.locator('emi-table').evaluate(sortAndScroll));
  await page.context().close();
  return longest;
}

async function sortAndScroll(/** @type {Element} */ table) {
  const heads = table.querySelectorAll('button');
  table.scrollTop = 0;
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
}
