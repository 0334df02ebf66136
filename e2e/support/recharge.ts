/*
 * Takes a prepaid recharge from the mobile number to the ways of paying; `typeNumber` comes first,
 * and `choosePlan` carries on from the form that it leaves.
 */
import type { Locator, Page } from '@playwright/test';
import { select } from './steps.ts';

/** From a number that has been looked up to the ways of paying, with the plan for ₹199.00 of Bharat Mobile. */
export async function choosePlan(
  page: Page,
  way: string,
  inBrowser?: (plans: Locator) => Promise<void>,
): Promise<Locator> {
  const form = page.locator('page-prepaid');
  // The circle's option must be in the field before `select` opens it to look for that entry.
  await form.locator('ion-select-option', { hasText: 'Maharashtra' }).waitFor({ state: 'attached' });
  await select(form, 'Circle', 'Maharashtra');
  await form.getByRole('button', { name: 'View Plans' }).click();
  const plans = page.locator('page-browse-plan-modal');
  // The optional step runs while the plans are still open, before one is taken.
  await inBrowser?.(plans);
  await plans.locator('page-ex-accordion', { hasText: '₹199.00' }).getByRole('button', { name: 'Select' }).click();
  await plans.waitFor({ state: 'detached' });
  await form.getByRole('button', { name: 'PROCEED' }).click();
  await form.getByRole('radio', { name: way }).click();
  return form;
}

export async function typeNumber(page: Page, number: string): Promise<void> {
  await page.locator('page-prepaid').getByLabel('Mobile Number').fill(number);
  await page.getByRole('button', { name: 'PROCEED' }).click();
}
