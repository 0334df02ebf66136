import type { Page } from '@playwright/test';

/** The gateway's own page, while it is open. */
export const gatewayPage = (page: Page) => page.frameLocator('.payment-browser iframe');

/** Pays with the test card; a number that ends in 91 is declined. The application closes the gateway 3 s later. */
export async function payAtGateway(page: Page, card?: string): Promise<void> {
  if (card) await gatewayPage(page).getByLabel('Card number').fill(card);
  await gatewayPage(page).getByRole('button', { name: 'Pay' }).click();
  await gatewayPage(page).getByText('Reference Number').waitFor();
}

/** Taps the close button of the bar above the gateway. */
export async function closeGateway(page: Page): Promise<void> {
  await page.locator('.payment-browser').getByRole('button', { name: 'Close' }).click();
}
