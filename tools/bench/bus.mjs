/*
 * Drives a bus booking from the cities to the seats and times three steps of it: typing a city,
 * sorting or filtering the trips, and tapping a seat. Replies are enlarged on their way to the
 * page, so the route has to stand before the bus screen is opened. The steps must keep their
 * order, since each screen is reached through the one before. Every timing comes from untilShown,
 * which acts inside the page and waits for a part of it to change.
 */
import { knowEveryInstall } from '../../e2e/support/known-install.ts';
import { reportTime } from './figures.mjs';
import { besidePlainForm, open, press, typePin } from './phone.mjs';
import { workshop } from './servers.mjs';

/** @typedef {import('@playwright/test').Page} Page */

export default async function bus() {
  const page = await open('about:blank');
  await knowEveryInstall(page.context(), await workshop());
  await page.goto(`${await workshop()}/?phone=asha-bench&android&workshop`);
  await page.route('**/getRedBusData', async (route) =>
    route.fulfill({ json: enlarged(await (await route.fetch()).json()) }),
  );
  const button = (/** @type {string | RegExp} */ name) => page.getByRole('button', { name, exact: true });
  await typePin(page, '112233');
  await press(page, ['Bus tickets']);

  for (const [end, city] of /** @type {const} */ ([
    [/Enter Source/, 'Pune'],
    [/Enter Destination/, 'Mumbai'],
  ])) {
    await button(end).click();
    await page.getByRole('searchbox').fill(city);
    await button(`${city} Maharashtra`).waitFor();
    if (city === 'Pune') {
      // Each text differs from the one before it, because untilShown ends only when the list
      // changes. The last is Pune again, so that the city is there for the click that follows.
      const typed = ['pur', 'pur 1', 'pur 2', 'nag', 'Pune'];
      const keys = await besidePlainForm(5, (at) => untilShown(page, 'search-box input', '.cities', typed[at]));
      reportTime('Bus: a key among 5,000 cities', keys, 100);
    }
    await button(`${city} Maharashtra`).click();
    await page.locator('page-select-city-screen').waitFor({ state: 'detached' });
  }

  await button('SEARCH').click();
  const toggles = ['Ascending', 'Descending', 'Short Time', 'Ascending', 'AC'];
  const sorts = await besidePlainForm(5, async (at) => {
    await button('Sort & Filter').click();
    await button(toggles[at] ?? '').click();
    const time = await untilShown(page, 'page-home-sort-popup ion-footer ion-button', '.trips');
    await page.locator('page-home-sort-popup').waitFor({ state: 'detached' });
    return time;
  });
  reportTime('Bus: sorting or filtering 200 trips', sorts, 200);

  await button('Nilvara Travels').first().click();
  await page.locator('seat-deck button').first().waitFor();
  const seats = await besidePlainForm(5, () => untilShown(page, 'seat-deck button:enabled', 'seat-deck'));
  reportTime('Bus: a tapped seat', seats, 100);
  await page.context().close();
}

/** The stand-in's reply with 5,000 cities or 200 trips. */
function enlarged(/** @type {{ cities?: object[], availableTrips?: object[] }} */ reply) {
  // Repeats the rows in turn until there are as many as asked for. With 3 rows, index 4 copies row
  // 1, with the id 94 and a 4 after its name, so that copies can be told apart; rows without a
  // name are repeated unchanged. An empty array would throw, as it has no row to copy.
  const filled = (/** @type {any[]} */ rows, /** @type {number} */ length) =>
    Array.from({ length }, (_, at) => {
      const row = rows[at % rows.length];
      return at < rows.length || !row.name ? row : { ...row, id: `9${at}`, name: `${row.name} ${at}` };
    });
  const { cities, availableTrips } = reply;
  return {
    ...reply,
    cities: cities && filled(cities, 5000),
    availableTrips: availableTrips && filled(availableTrips, 200),
  };
}

/** Milliseconds from a tap on `control`, or from typing into it, to the first frame in which `shown` has changed. */
async function untilShown(/** @type {Page} */ page, control = '', shown = '', typed = '') {
  await page.waitForTimeout(2000); // what came before has settled
  return page.evaluate(
    ({ control, shown, typed }) =>
      new Promise((done) => {
        const field = /** @type {HTMLInputElement} */ (document.querySelector(control));
        const changes = new globalThis.MutationObserver(() => {
          changes.disconnect();
          requestAnimationFrame(() => setTimeout(() => done(performance.now() - start)));
        });
        const everything = { subtree: true, childList: true, attributes: true, characterData: true };
        // Watching begins before the tap, so that a change which the page makes at once is not
        // missed. The observer's callback runs only after this code has finished, when start is
        // already set.
        changes.observe(/** @type {Element} */ (document.querySelector(shown)), everything);
        const start = performance.now();
        if (!typed) return field.click();
        field.value = typed;
        field.dispatchEvent(new Event('input', { bubbles: true }));
      }),
    { control, shown, typed },
  );
}
