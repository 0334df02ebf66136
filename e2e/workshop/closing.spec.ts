import { LOGIN_PIN, typeOtp, typePin } from '../support/steps.ts';
import { expect, expectAccessible, screenshot, test } from '../support/test.ts';

// No control leads to this page, so the workshop opens it.
test('a client closes his account once, and nobody is logged in any more', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'CloseAccountPage' });
  page.on('dialog', (question) => question.accept());
  await typePin(page, LOGIN_PIN);
  const close = page.getByRole('button', { name: 'Close Account' });
  await expect(page.getByText('₹0.00')).toBeVisible();
  await expectAccessible(page);
  await screenshot(page, 'closing');
  await close.dblclick();

  // While the bank is at it, nothing else can be done, and nobody gets away from it.
  await bank.fault('/api/quandimore/ClientClose', 'late', { ms: 2000 });
  await typeOtp(page, bank);
  await expect(page.getByRole('dialog')).toBeHidden();
  await close.press('Enter');
  await page.goBack();
  await expect(close).toBeVisible();

  await page.waitForURL(/closed\.html/);
  expect(await bank.received('/auth/local/GetOTP')).toHaveLength(1);
  expect(await bank.received('/api/quandimore/ClientClose')).toHaveLength(1);
  await page.getByText('Open again').click();
  await expect(page.getByText('Welcome to Mobile Banking')).toBeVisible();
});
