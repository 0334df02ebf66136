import type { Page } from '@playwright/test';
import { expect, expectAccessible, screenshot, test } from './support/test.ts';

const welcome = (page: Page) => page.getByRole('heading', { name: 'Welcome to Mobile Banking' });
const login = (page: Page) => page.getByText('Login with your 6 digit PIN');

test('a phone that the bank has never seen is welcomed', async ({ phone }) => {
  const { page } = await phone('new');
  await expect(welcome(page)).toBeInViewport();
  await expectAccessible(page);
  await screenshot(page, 'welcome');
  await page.getByRole('button', { name: 'Next' }).tap();
  await expect(welcome(page)).not.toBeInViewport();
});

test('a registered phone asks for the PIN', async ({ phone }) => {
  const { page } = await phone('asha');
  await expect(page.getByRole('heading', { name: 'Hi, Asha' })).toBeVisible();
  await expect(login(page)).toBeVisible();
});

test('a phone without network says so, and goes on once there is one', async ({ phone, context }) => {
  const { page, bank } = await phone('asha', { network: 'off' });
  const refresh = page.getByRole('button', { name: 'Refresh' });
  await expect(refresh).toBeVisible();
  await screenshot(page, 'no-network');
  await refresh.tap();
  await expect(refresh).toBeVisible();
  expect(await bank.received('/auth/local/CheckDeviceNew')).toEqual([]);

  await context.setOffline(true);
  await context.setOffline(false);
  await refresh.tap();
  await expect(login(page)).toBeVisible();
});

test('a phone whose location is off asks to turn it on', async ({ phone }) => {
  const { page } = await phone('asha', { location: 'off' });
  const turnOn = page.getByRole('button', { name: 'Turn on' });
  await expectAccessible(page);

  page.once('dialog', (question) => question.dismiss());
  await turnOn.tap();
  await expect(turnOn).toBeVisible();

  page.once('dialog', (question) => question.accept());
  await turnOn.tap();
  await expect(login(page)).toBeVisible();
});
