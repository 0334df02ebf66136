/*
 * Opens two information flows as the same customer: the branches with their map, and the chat. The
 * branch test narrows the list by a search and goes on to the map with that search still in force,
 * while the map's background is cut off. The chat test answers one option with a date and returns
 * to the menu.
 */
import { openFlow } from '../support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from '../support/test.ts';

test('the branches are searched and shown on a map, also without its tiles', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  // Set before the map opens, so that its tile requests fail from the start. Pins and addresses
  // then have to appear without the background, and the test does not depend on the tile server.
  await page.route('https://tile.openstreetmap.org/**', (tile) => tile.abort());
  await openFlow(page, 'Bank information: Contact Us');
  await page.getByRole('button', { name: 'View Branches' }).click();
  const branches = page.locator('branch-list .card');
  await expect(branches).toHaveCount(8);
  await page.getByRole('searchbox', { name: 'Search Branch' }).fill('atlantis');
  await expect(page.locator('branch-list')).toContainText('No Record Available');
  await page.getByRole('searchbox', { name: 'Search Branch' }).fill('pune');
  await expect(branches).toHaveCount(4);
  await expectAccessible(page);
  await screenshot(page, 'contact');

  await page.getByRole('button', { name: 'View On Map' }).click();
  await atRest(page);
  const map = page.locator('branch-map');
  await map.getByRole('button', { name: 'Laxmi Road' }).click();
  await expect(map.getByText('12 Laxmi Road, Pune')).toBeInViewport();
  await expectAccessible(page);
  await screenshot(page, 'map');
  // Choosing a branch leaves its pin alone on the map. All Branches brings back 4, the number
  // found for pune, and not the 8 of the full list.
  await expect(map.locator('.branch-pin')).toHaveCount(1);
  await page.getByRole('button', { name: 'All Branches' }).click();
  await expect(map.locator('.branch-pin')).toHaveCount(4);
  await expect(map.getByRole('button', { name: 'Deccan Gymkhana' })).toBeInViewport();
});

test('the chat answers an option, takes a date and goes back to its menu', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  await openFlow(page, 'Chat');
  const chat = page.locator('page-chat-app');
  await chat.getByRole('button', { name: 'Account Statement' }).click();
  await chat.getByRole('button', { name: 'Choose From Date' }).click();
  // Without exact, 7 would also match 17 and 27.
  await chat.getByRole('button', { name: '7', exact: true }).click();
  await chat.getByRole('button', { name: 'Proceed' }).click();
  await expect(chat.getByRole('textbox', { name: 'From Date' })).toHaveValue(/^07\/\w{3}\/\d{4}$/);
  await expectAccessible(page);
  await screenshot(page, 'chat');
  await chat.getByRole('button', { name: 'Back to Menu' }).click();
  await expect(chat.getByRole('button', { name: 'Complaints' })).toBeInViewport();
});
