/*
 * Follows a new profile photo from the picture chooser to the bank and back into the pages beneath
 * the profile. The picture that the bank received is the reference: the side menu and the
 * dashboard must show exactly that data.
 */
import { chooseSample } from './support/pictures.ts';
import { logIn, readMessage } from './support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';

test('Asha changes her photo in her profile, and the side menu and the dashboard show it', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  await logIn(page);
  await atRest(page);
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Profile' }).click();
  const profile = page.locator('page-bank-profile');
  await expect(profile).toContainText('A********K');
  await expect(profile).not.toContainText('9800000101');
  await expectAccessible(page);
  await screenshot(page, 'bank-profile');

  await profile.getByRole('button', { name: 'Change Photo' }).click();
  await chooseSample(page, "Asha's photo");
  await readMessage(page, 'Your Profile Picture Updated Successfully');
  const [upload] = await bank.received('/api/quandimore/UpdateDocument');
  // Base64 of a JPEG begins with /9j/, so the content is checked as well as the declared type.
  expect(upload!.body.Document).toMatch(/^data:image\/jpeg;base64,\/9j\//);

  // The order is that of the history: one step back uncovers the menu, a second one the dashboard.
  for (const beneath of ['side-menu-frame', 'page-bank-account-details']) {
    await atRest(page);
    await page.goBack();
    await expect(page.locator(`${beneath} .person img`)).toBeVisible();
    await expect(page.locator(`${beneath} .person img`)).toHaveAttribute('src', upload!.body.Document);
  }
});
