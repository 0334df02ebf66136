/*
 * Checks what the list of workshop flows shows at first, and that choosing a flow made for another
 * customer switches to that customer's phone.
 */
import { LOGIN_PIN, openFlow, typePin } from '../support/steps.ts';
import { expect, expectAccessible, test } from '../support/test.ts';

test('whole flows come first, and a line loads the phone that it needs', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await typePin(page, LOGIN_PIN);
  await expect(page.locator('page-flows-bench .rows button').first()).toContainText('Pay a bill');
  await expect(page.getByText('Bills, YES: complaint', { exact: true })).toBeHidden();
  await expectAccessible(page);

  await page.reload();
  await openFlow(page, 'Bills, YES: complaint');
  // The address must have changed before the PIN is typed, or it would go to the page being left.
  await page.waitForURL((url) => url.searchParams.get('phone') === bank.phone.replace('asha', 'shop'));
  await typePin(page, LOGIN_PIN);
  await expect(page.locator('page-bbpsregcomplaints')).toBeVisible();
});
