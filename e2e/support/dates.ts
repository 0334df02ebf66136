import type { Locator, Page } from '@playwright/test';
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

/** Opens the calendar of the field with this label and chooses a day in it; without one, the day that it offers. */
export async function pickDay(form: Locator, label: string, day?: Date): Promise<void> {
  await form.getByRole('button', { name: label }).click();
  const dialog = form.page().getByRole('dialog', { name: 'Date' });
  if (day) {
    const cell = dialog.locator(
      `[data-year="${day.getFullYear()}"][data-month="${day.getMonth() + 1}"][data-day="${day.getDate()}"]`,
    );
    const leaf = dialog.getByRole('button', { name: day > new Date() ? 'Next month' : 'Previous month' });
    await expect(async () => {
      if (!(await cell.count())) await leaf.click();
      await cell.first().dispatchEvent('click', {}, { timeout: 1000 });
    }).toPass();
  }
  await dialog.getByRole('button', { name: 'Ok', exact: true }).click();
  await dialog.waitFor({ state: 'detached' });
}
