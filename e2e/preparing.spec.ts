import type { Page } from '@playwright/test';
import { logIn, tap } from './support/steps.ts';
import { expect, fetchNoMore, test } from './support/test.ts';

/** The addresses that the page asks for from now on. */
function requestsOf(page: Page): string[] {
  const addresses: string[] = [];
  page.on('request', (request) => addresses.push(request.url()));
  return addresses;
}
const isScript = (address: string) => address.endsWith('.js');

/** Whether this script defines the page with that element. */
const defines = (script: string, element: string) => new RegExp(`selectors: ?\\[\\[.${element}.\\]`, 'i').test(script);

function fetched(page: Page, element: string) {
  return page.waitForResponse(
    async (response) => isScript(response.url()) && defines(await response.text().catch(() => ''), element),
    { timeout: 100_000 },
  );
}

/**
 * Keeps the first tile's page back, so that the others still have to come however slow or fast this machine is. Resolves
 * once the dashboard has asked for it, with what lets it through.
 */
function holdFirstTile(page: Page): Promise<() => Promise<void>> {
  return new Promise((isAskedFor) => {
    void page.route('**/*.js', async (route) => {
      const response = await route.fetch();
      if (defines(await response.text(), 'page-newaccountlistshow'))
        await new Promise<void>((letGo) =>
          isAskedFor(() => {
            letGo();
            return page.unrouteAll({ behavior: 'wait' });
          }),
        );
      await route.fulfill({ response });
    });
  });
}

/** Fails if the dashboard gets anything more ready in the next seconds. */
async function expectRest(page: Page, lastTile: Promise<unknown>): Promise<void> {
  let ready = false;
  void lastTile.then(() => (ready = true));
  await page.waitForTimeout(1500); // a step that was under way ends
  const addresses = requestsOf(page);
  await page.waitForTimeout(1500);
  expect([addresses.filter(isScript), ready]).toEqual([[], false]);
}

test("the dashboard gets its tiles' pages ready unseen, and rests while it is touched", async ({ phone }) => {
  const { page } = await phone('asha');
  const lastTile = fetched(page, 'page-complaint');
  const held = holdFirstTile(page);
  await logIn(page);
  const letGo = await held;
  await page.getByRole('heading', { name: 'Accounts' }).hover();
  await page.mouse.down();
  await letGo();
  await expectRest(page, lastTile);

  const addresses = requestsOf(page);
  await page.mouse.up();
  await lastTile;
  expect(addresses.filter((address) => address.includes('MB/'))).toEqual([]);
  await expect(page.locator('field-sample')).toHaveCount(0);
});

test('a finger that has scrolled and rests is still a touch', async ({ phone, context }) => {
  const { page } = await phone('asha');
  const screen = await context.newCDPSession(page);
  const lastTile = fetched(page, 'page-complaint');
  const held = holdFirstTile(page);
  await logIn(page);
  const letGo = await held;
  await page.getByRole('heading', { name: 'Accounts' }).hover();
  await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 200, y: 650 }] });
  for (const y of [600, 550, 500])
    await screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: 200, y }] });
  await letGo();
  await expectRest(page, lastTile);

  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await lastTile;
});

test('the loan application stands whole when no more files can be fetched', async ({ phone }) => {
  const { page } = await phone('asha');
  const last = fetched(page, 'page-complaint');
  await logIn(page);
  await last;
  await fetchNoMore(page);
  await tap(page, 'Loan Application');
  await expect(page.getByRole('heading', { name: 'WITNESS DETAILS' })).toBeVisible();
});

test('a page that could not be fetched ahead is fetched at the tap', async ({ phone }) => {
  const { page } = await phone('asha');
  const lost = new Promise<void>((resolve) => {
    let once = true;
    void page.route('**/*.js', async (route) => {
      const response = await route.fetch();
      if (!once || !defines(await response.text(), 'page-stdexecution')) return route.fulfill({ response });
      once = false;
      await route.abort();
      resolve();
    });
  });
  await logIn(page);
  await lost;
  await tap(page, 'Standing Instruction');
  await expect(page.locator('page-stdexecution')).toBeVisible();
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
