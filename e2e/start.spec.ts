import { expect, expectAccessible, screenshot, test } from './support/test.ts';

test('a phone that the bank has never seen is welcomed', async ({ phone }) => {
  const { page } = await phone('new');
  await expect(page.getByRole('heading', { name: 'Welcome to Mobile Banking' })).toBeInViewport();
  await expectAccessible(page);
  await screenshot(page, 'welcome');
});
