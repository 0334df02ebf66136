/*
 * Checks that the dashboard fetches the scripts of its tiles' pages before anyone taps them, and
 * that a tap still works when such a fetch has failed. A script is recognised by the component
 * selector in its text, not by its file name. The waits and routes are set up before the login,
 * because the fetching may begin as soon as the dashboard stands.
 */
import type { Page } from '@playwright/test';
import { logIn, tap } from './support/steps.ts';
import { expect, fetchNoMore, test } from './support/test.ts';

/** The addresses that the page asks for from now on. */
function requestsOf(page: Page): string[] {
  const addresses: string[] = [];
  page.on('request', (request) => addresses.push(request.url()));
  return addresses;
}

/** Whether this script defines the page with that element. */
const defines = (script: string, element: string) => new RegExp(`selectors: ?\\[\\[.${element}.\\]`, 'i').test(script);

/**
 * Listens from the moment of the call, so a response that came earlier is not found. A body that
 * cannot be read counts as an empty script and does not end the wait.
 */
function fetched(page: Page, element: string) {
  return page.waitForResponse(
    async (response) => response.url().endsWith('.js') && defines(await response.text().catch(() => ''), element),
    { timeout: 100_000 },
  );
}

test("the dashboard gets its tiles' pages ready unseen, also under a finger", async ({ phone }) => {
  const { page } = await phone('asha');
  const lastTile = fetched(page, 'page-complaint');
  await logIn(page);
  await page.getByRole('heading', { name: 'Accounts' }).hover();
  await page.mouse.down();
  const addresses = requestsOf(page);
  await lastTile;
  expect(addresses.filter((address) => address.includes('MB/'))).toEqual([]);
  await expect(page.locator('field-sample')).toHaveCount(0);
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
      // Only the first script that defines the page is aborted. After that the flag lets the same
      // script through, so the tap can fetch it.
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
