import type { Page } from '@playwright/test';
import { expect } from './test.ts';

/** Turns the three wheels of the date dialog to a day such as "21 July 1992". */
export async function chooseDay(page: Page, day: string): Promise<void> {
  const dialog = page.getByRole('dialog', { name: 'Date' });
  const [date = '', month = '', year = ''] = day.split(' ');
  // The year first: the months and days on offer depend on it.
  const wheels = Object.entries({ year, month, day: date });
  // A wheel takes the entry on which it comes to rest, which on a busy machine is not always the one that was touched.
  await expect(async () => {
    for (const [wheel, text] of wheels) {
      await dialog.locator(`.${wheel}-column`).getByText(text, { exact: true }).click();
      await page.waitForTimeout(300);
    }
    for (const [wheel, text] of wheels)
      await expect(dialog.locator(`.${wheel}-column .option-active`)).toHaveText(text, { timeout: 500 });
  }).toPass();
  await dialog.getByRole('button', { name: 'Ok' }).click();
}
