/*
 * Times the biller picker in two ways, once for each of five vowels: from the last reply to a list
 * on the screen, and from a typed letter to the next drawn frame. Each round begins with a plain
 * form, so that both medians are compared with what the machine could do meanwhile. The picker
 * that the first taps leave open must be closed by choosing a biller before it can be opened again
 * for measuring.
 */
import { median, reportTime } from './figures.mjs';
import { inWorkshop, opening, plainForm } from './phone.mjs';

export default async function billers() {
  const page = await inWorkshop('asha', ['Pay a bill: Dore', 'Education Fees']);
  const lists = [];
  const keys = [];
  const plainTimes = [];
  for (const letter of 'aeiou') {
    plainTimes.push(await plainForm());
    await page.locator('biller-picker .rows > button').first().click();
    await page.locator('biller-picker').waitFor({ state: 'detached' });
    await page.waitForTimeout(1000);
    // sinceBillersArrived takes the latest matching request, so the entries of earlier rounds must
    // go first. If it then finds none, it gives NaN.
    await page.evaluate(() => performance.clearResourceTimings());
    await opening(page.getByRole('button', { name: 'Provider Name' }), 'biller-picker ion-content');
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
  const plain = median(plainTimes);
  reportTime('2,000 billers: from their arrival to the list', [median(lists), plain], 100);
  reportTime('2,000 billers: from a key to what is found', [median(keys), plain], 100);
}

/** Runs in the page. Milliseconds from the last reply to the first frame that shows billers. */
async function sinceBillersArrived() {
  while (!document.querySelector('biller-picker .rows > button')) await new Promise(requestAnimationFrame);
  await new Promise((drawn) => setTimeout(drawn));
  const reply = performance.getEntriesByType('resource').findLast(({ name }) => name.includes('MB/'));
  return performance.now() - (reply ? reply.startTime + reply.duration : NaN);
}
