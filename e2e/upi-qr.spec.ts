/*
 * Logs a user in, opens the page with the payment code and has pictures of it decoded, so the
 * tests judge what a scanner reads and not the markup. A shop that has a code compares screen with
 * PDF, while a customer without one goes through the application and a refusal first. Both start
 * from openMyQr, which returns the locator that the later steps search in.
 */
import type { Page } from '@playwright/test';
import { download, pdfPicture, pdfText, scanQr } from './support/documents.ts';
import { plainMessages } from './support/pictures.ts';
import { logIn } from './support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';

async function openMyQr(page: Page) {
  await logIn(page);
  await page.getByRole('button', { name: 'My QR' }).click();
  return page.locator('page-merchant-qr');
}

test('a shop shows its code and prints it, and a scanner reads the same from screen and paper', async ({ phone }) => {
  const { page } = await phone('shop');
  const qr = await openMyQr(page);
  await expect(qr).toContainText('Pay To - Shanti Stores');
  await expectAccessible(page);
  await screenshot(page, 'my-qr');
  const text = 'upi://pay?pa=9800000112@solvane&pn=Shanti Stores&tr=9800000112@solvane&am=0&cu=INR&mc=5411';
  expect(await scanQr(await page.screenshot())).toBe(text);

  const { name, bytes } = await download(page, qr.getByRole('button', { name: 'Download' }));
  expect(name).toBe('Shanti_Stores.pdf');
  expect(await pdfText(bytes)).toBe(
    'Solvane Co-operative Bank Shanti Stores 9800000112@solvane Scan and pay with any UPI app',
  );
  expect(await scanQr(await pdfPicture(bytes))).toBe(text);
});

test('a customer applies for a code, reads a refusal, and gets one for another category', async ({ phone }) => {
  const { page } = await phone('asha');
  const told = plainMessages(page);
  const qr = await openMyQr(page);
  // Waits until the modal has left the page, because the next call would otherwise find its row or
  // button behind a closing modal.
  const choose = async (field: RegExp, row: RegExp) => {
    await qr.getByRole('button', { name: field }).click();
    await page.locator('ion-modal').getByRole('button', { name: row }).first().click();
    await page.locator('ion-modal').waitFor({ state: 'detached' });
  };

  await choose(/From Account/, /Asha/i);
  await choose(/MCC Code/, /5944/);
  await screenshot(page, 'application');
  await qr.getByRole('button', { name: 'Generate QR' }).click();
  // The list fills while the page runs, so it is polled. This refusal takes index 0, which is why
  // the success message is read from told[1].
  await expect.poll(() => told).toEqual(['A QR code is not issued for this category of business.']);

  await choose(/MCC Code/, /Bakeries/);
  await qr.getByRole('button', { name: 'Generate QR' }).click();
  await expect(qr).toContainText('asha.kulkarni1@solvane');
  expect(told[1]).toBe('Your QR code is ready.');
  await atRest(page);
  // mc=5462 shows that the second choice went into the code and not the refused 5944.
  expect(await scanQr(await page.screenshot())).toMatch(/^upi:\/\/pay\?pa=asha\.kulkarni1@solvane&.*mc=5462/);
});
