import { download, pdfPicture, scanQr } from '../support/documents.ts';
import { openFlow, readMessage, select } from '../support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from '../support/test.ts';

test('a code for one amount needs the charges of that amount, and is shared as a picture', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  await openFlow(page, 'QR for one amount');
  const form = page.locator('page-QR');
  const charge = async (amount: string) => {
    await form.getByLabel('Enter Amount').fill(amount);
    await page.keyboard.press('Enter');
  };
  await form.getByLabel('Enter Bill Number').fill('B17');
  await charge('100');
  await expect(form).toContainText(/1\.50.*0\.27.*1\.77.*Credited Amount\s*₹98\.23/);
  await expectAccessible(page);
  await screenshot(page, 'charges');

  await charge('94');
  await readMessage(page, 'Service unavailable');
  await form.getByRole('button', { name: 'Process' }).click();
  await readMessage(page, 'Service unavailable');
  expect(await bank.received('/api/quandimore/tranreq')).toEqual([]);

  await charge('100');
  await expect(form).toContainText('₹98.23');
  await form.getByRole('button', { name: 'Process' }).click();
  await expect(form.getByRole('img', { name: 'QR code' })).toBeVisible();
  await screenshot(page, 'code');
  const text = await scanQr(await page.screenshot());
  expect(text).toMatch(/^upi:\/\/pay\?pa=9800000112@solvane&pn=Shanti Stores&tr=QR\d+&am=100\.00&cu=INR&mc=T\d+$/);

  const { bytes } = await download(page, form.getByRole('button', { name: 'Share' }));
  expect(await scanQr(bytes)).toBe(text);
  await expect(page.locator('qrshare')).toHaveCount(0);
});

test('a collect request is pending for a minute, and then paid into the wallet', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  await openFlow(page, 'UPI collection');
  await page.getByRole('button', { name: 'Request', exact: true }).click();
  const form = page.locator('page-UPITRAN');
  const payer = form.getByPlaceholder('Enter VPA');
  await payer.pressSequentially('shree.ganesh.traders@okhdfcbank');
  await expect(payer).toHaveValue('shree.ganesh.traders@okhdfcbank');
  await payer.fill('KAV');
  await form.getByRole('button', { name: 'kavita.more@solvane-Kavita More' }).click();
  await form.getByLabel('Enter Amount').fill('100');
  await form.getByLabel('Enter Bill Number').fill('B18');
  await expect(form).toContainText('₹98.23');
  await expectAccessible(page);
  await form.getByRole('button', { name: 'Process' }).dblclick();

  const result = page.locator('page-TRANVIEW');
  await expect(result).toContainText(/kavita\.more@solvane.*Pending\s*Request sent to the payer.*₹100\.00/);
  await expect(result.locator('status-mark')).toHaveClass(/waiting/);
  await screenshot(page, 'requested');
  expect(await bank.received('/api/quandimore/tranreq')).toHaveLength(1);
  await page.goBack();
  await expect(form.getByPlaceholder('Enter VPA')).toHaveValue('');
  await atRest(page);
  await page.goBack();

  await page.getByRole('button', { name: 'Status', exact: true }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  const entry = page.getByRole('button', { name: /kavita\.more@solvane PENDING.*₹100\.00/ });
  await expect(entry.locator('status-mark')).toHaveClass(/waiting/);
  await expectAccessible(page);
  await entry.click();
  await screenshot(page, 'pending');

  const wallet = async () => Object.entries(await bank.balances()).find(([name]) => name.startsWith('Wallet'))?.[1];
  expect(await wallet()).toBe(12_480_50);
  await bank.wait(1);
  await page.getByRole('button', { name: 'Check Status' }).click();
  await expect(page.locator('page-STATUSVIEW').last()).toContainText(/SUCCESS\s*Transaction successful/);
  expect(await wallet()).toBe(12_480_50 + 98_23);
});

test('the code of a second address is saved as a PDF, and the page keeps the choice', async ({ phone }) => {
  const { page } = await phone('shop', { workshop: true });
  await openFlow(page, 'Fixed QR');
  const fixed = page.locator('page-fixed-qr');
  await select(fixed, '', 'shanti.stores@solvane');
  await screenshot(page, 'second-address');

  const { name, bytes } = await download(page, fixed.getByRole('button', { name: 'Download' }));
  expect(name).toMatch(/^QR_\d{10}\.pdf$/);
  const text = 'upi://pay?pa=shanti.stores@solvane&pn=Shanti Stores&tr=shantistores&am=0&cu=INR&mc=5451';
  expect(await scanQr(await pdfPicture(bytes))).toBe(text);
  await expect(page.locator('qrshare')).toHaveCount(0);
  await expect(fixed.locator('.plate')).toContainText('shanti.stores@solvane');
});
