import { scanQr } from '../support/documents.ts';
import { openFlow } from '../support/steps.ts';
import { expect, test } from './test.ts';

test("a merchant's code goes to the share sheet as a screenshot", async ({ androidPhone }) => {
  const phone = await androidPhone('shop', { workshop: true });
  const page = await phone.start();
  phone.java['Screenshot.take'] = async () => ({ base64: (await page.screenshot()).toString('base64') });
  await openFlow(page, 'Fixed QR');
  await page.getByRole('button', { name: 'Share' }).click();

  const file = 'file:///CACHE/QR.png';
  await expect
    .poll(() => phone.called('Share.share'), { timeout: 20_000 })
    .toMatchObject([{ files: [file], title: 'Kavu Merchant Payment System' }]);
  expect(await scanQr(phone.files.get(file)!)).toContain('pa=9800000112@solvane');
});
