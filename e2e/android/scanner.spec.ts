import { plainMessages } from '../support/pictures.ts';
import { logIn } from '../support/steps.ts';
import { atRest } from '../support/test.ts';
import { nothing, refuse } from './java.ts';
import { expect, expectClearOfBars, test } from './test.ts';

test('the code scanner is installed when it is missing; calling it off is no failure', async ({ androidPhone }) => {
  const phone = await androidPhone('asha');
  const code = (rawValue: string) => () => ({ barcodes: [{ rawValue, format: 'QR_CODE', valueType: 'TEXT' }] });
  const answers = [() => refuse('scan canceled.'), code('Table 4'), code('upi://pay?pa=ganesh@deccan')];
  let available = false;
  phone.java['BarcodeScanner.isGoogleBarcodeScannerModuleAvailable'] = () => ({ available });
  phone.java['BarcodeScanner.installGoogleBarcodeScannerModule'] = nothing;
  phone.java['BarcodeScanner.scan'] = () => answers.shift()!();
  const page = await phone.start();
  const messages = plainMessages(page);
  await logIn(page);
  await atRest(page);
  await page.getByRole('button', { name: 'Fund Transfer' }).click();
  await page.locator('page-sub-menu').getByRole('button', { name: 'Scan & Pay' }).click();
  const scan = page.locator('page-CompositeUpi').getByRole('button', { name: 'Scan & Pay' });

  await scan.click();
  await expect.poll(() => phone.called('BarcodeScanner.installGoogleBarcodeScannerModule')).toHaveLength(1);
  expect(phone.called('BarcodeScanner.scan')).toEqual([]);
  available = true;
  await phone.emit('googleBarcodeScannerModuleInstallProgress', { state: 4 });
  await expect.poll(() => answers).toHaveLength(2);

  await expect(async () => {
    if (answers.length) await scan.click();
    await expect(page.getByLabel('Enter VPA')).toHaveValue('ganesh@deccan', { timeout: 300 });
  }).toPass();
  expect(messages).toEqual(['Invalid QR Code']);
  await expectClearOfBars(page);
});
