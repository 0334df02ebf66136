import type { Page } from '@playwright/test';

/** Turns the three wheels of the date dialog to a day such as "21 July 1992". */
export async function chooseDay(page: Page, day: string): Promise<void> {
  const dialog = page.getByRole('dialog', { name: 'Date' });
  const [date, month, year] = day.split(' ');
  // The year first: the months and days on offer depend on it.
  for (const [wheel, text] of Object.entries({ year, month, day: date })) {
    await dialog.locator(`.${wheel}-column`).getByText(String(text), { exact: true }).click();
    await page.waitForTimeout(300); // a wheel takes the day on which it comes to rest
  }
  await dialog.getByRole('button', { name: 'Ok' }).click();
}
