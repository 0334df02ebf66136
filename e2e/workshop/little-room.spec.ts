import { LOGIN_PIN, logIn, openFlow, typePin } from '../support/steps.ts';
import { atRest, enlargeText, expect, test } from '../support/test.ts';

test.use({ isMobile: true }); // only a phone's browser enlarges text

test('all three wheels of a birth date can be read on a small phone with text at 200 %', async ({ phone }) => {
  const params = JSON.stringify({ wheels: true, value: '21/Sep/1992' });
  const { page } = await phone('asha', { workshop: 'open', page: 'DatePickerPage', with: params });
  await typePin(page, LOGIN_PIN);
  await page.setViewportSize({ width: 320, height: 640 });
  await enlargeText(page);
  for (const wheel of ['day', 'month', 'year'])
    await expect(page.locator(`.${wheel}-column .option-active`)).toBeInViewport({ ratio: 0.95 });
});

test('a tall footer makes way while the keyboard is open, and comes back', async ({ phone }) => {
  const { page } = await phone('asha');
  await logIn(page);
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await page.locator('page-sub-menu').getByRole('button', { name: 'NEFT', exact: true }).click();
  await page.getByRole('button', { name: 'Transfer to' }).click();
  await page.locator('page-DropdownSearchModel .rows button').first().click();
  const [amount, proceed] = [page.getByLabel('Enter Amount'), page.getByRole('button', { name: 'Proceed' })];
  await amount.click();
  await page.setViewportSize({ width: 360, height: 400 });
  await expect(proceed).not.toBeInViewport();
  await expect(amount).toBeInViewport({ ratio: 1 });
  await expect(amount).toBeFocused();
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(proceed).toBeInViewport({ ratio: 1 });
});

test('the fixed QR code is whole and free on a small phone, without scrolling', async ({ phone }) => {
  const { page } = await phone('shop', { workshop: true });
  await openFlow(page, 'Fixed QR');
  const code = page.locator('page-fixed-qr qr-code'); // with the white around it
  for (const [width, height, large] of [
    [390, 844, false],
    [360, 740, false],
    [360, 640, false],
    [320, 640, false],
    [360, 640, true],
  ] as const) {
    await page.setViewportSize({ width, height });
    if (large) await enlargeText(page);
    await atRest(page);
    await expect(code).toBeInViewport({ ratio: 1 });
    const [box, help] = [await code.boundingBox(), await page.getByRole('button', { name: 'Help' }).boundingBox()];
    expect(box!.y + box!.height, `${width} by ${height}`).toBeLessThanOrEqual(help!.y);
  }
});
