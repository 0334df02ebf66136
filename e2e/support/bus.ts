import type { Locator, Page } from '@playwright/test';
import { atRest, expect } from './test.ts';

export async function chooseCity(page: Page, end: 'From' | 'To', name: string): Promise<void> {
  await page
    .locator('page-home-screen')
    .getByRole('button', { name: new RegExp(`^${end}`) })
    .click();
  const picker = page.locator('page-select-city-screen');
  await picker.getByRole('searchbox').fill(name);
  await picker.getByRole('button', { name: new RegExp(`^${name} `) }).click();
  await expect(picker).toBeHidden();
}

/** From the bus search to the trips from Pune to Mumbai of the day after tomorrow. */
export async function searchTrips(page: Page): Promise<Locator> {
  await chooseCity(page, 'From', 'Pune');
  await chooseCity(page, 'To', 'Mumbai');
  await page.locator('page-home-screen .chips button').last().click();
  await page.getByRole('button', { name: 'SEARCH', exact: true }).click();
  const trips = page.locator('page-all-city-list');
  await expect(trips.locator('trip-card').first()).toBeVisible();
  return trips;
}

/** On the seat map: these seats, and the first boarding and dropping point. */
export async function chooseSeats(page: Page, ...seats: string[]): Promise<void> {
  for (const seat of seats) await page.getByRole('button', { name: new RegExp(` ${seat}, available`) }).click();
  await page.getByRole('button', { name: 'Book Now' }).click();
  for (const name of ['Boarding Point', 'Dropping Point'])
    await page.getByRole('radiogroup', { name }).getByRole('radio').first().click();
}

/** Presses the phone's back key once the page stands still. */
export async function pressBack(page: Page): Promise<void> {
  await atRest(page);
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
}

/** Fills the passenger form, and goes on to the summary. */
export async function enterPassengers(page: Page, names: string[], mobile = '9800000101'): Promise<Locator> {
  const form = page.locator('page-passenger-details');
  for (const [at, name] of names.entries()) {
    await form.getByRole('textbox', { name: 'Full Name' }).nth(at).fill(name);
    await form.getByRole('textbox', { name: 'Age', exact: true }).nth(at).fill('34');
  }
  const contact = { Contact: mobile, Email: 'asha@mail.in', 'Aadhaar Number': '123412341234', Address: 'Pune' };
  for (const [name, text] of Object.entries(contact)) await form.getByRole('textbox', { name }).fill(text);
  await form.getByRole('button', { name: 'CONTINUE' }).click();
  const summary = page.locator('page-payment-mode-selection');
  await expect(summary).toContainText('Available Balance₹');
  return summary;
}
