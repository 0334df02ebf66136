import { median, reportTime } from './figures.mjs';
import { besidePlainForm, logIn } from './phone.mjs';

export default async function instalments() {
  reportTime('Sorting and scrolling 360 instalments: any frame', await besidePlainForm(1, longestFrame), 50);
}

/**
 * Milliseconds of work in the longest frame while the instalments of a 30-year loan are sorted and scrolled. The median of
 * three passes: in a single one it may be the garbage collector's.
 */
async function longestFrame() {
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
  return median(longest);
}

async function sortAndScroll(/** @type {Element} */ table) {
  const heads = table.querySelectorAll('button');
  table.scrollTop = 0;
  const times = [];
  for (let frame = 0; frame < 300; frame++) {
    const begun = await new Promise(requestAnimationFrame);
    if (frame % 60) table.scrollTop += 120;
    else heads[frame / 60]?.click();
    await new Promise((drawn) => setTimeout(drawn));
    times.push(performance.now() - begun);
  }
  return Math.max(...times);
}
