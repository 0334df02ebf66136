/*
 * Types an OTP with corrections in between and reads the boxes back as one string, with an
 * underscore for an empty box.
 */
import { expect, test } from '../support/test.ts';

test('a digit of the OTP is corrected without harm to the one before it', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: 'debit' });
  await expect(page.getByRole('log')).toContainText('logged in');
  await page.getByRole('button', { name: 'Pay', exact: true }).click();
  const boxes = page.locator('digit-boxes input');
  const shown = () => boxes.evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value || '_').join(''));
  await expect(boxes.first()).toBeFocused();
  // Backspace empties the third box and stays there, so the 9 replaces the 3 and the 2 survives.
  for (const key of ['1', '2', '3', 'Backspace', '9', '4', '5', '6']) await page.keyboard.press(key);
  expect(await shown()).toBe('129456');
  // The 6 and the 5 go, and the 7 lands in the fifth box.
  for (const key of ['Backspace', 'Backspace', '7']) await page.keyboard.press(key);
  expect(await shown()).toBe('12947_');
});
