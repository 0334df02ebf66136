import { photograph, plainMessages } from '../support/pictures.ts';
import { logIn, openFlow, readMessage } from '../support/steps.ts';
import { atRest } from '../support/test.ts';
import { refuse } from './java.ts';
import { expect, test } from './test.ts';

test('the document scanner gives a picture and keeps no file; calling it off is no failure', async ({
  androidPhone,
}) => {
  const phone = await androidPhone('asha');
  const scanned = { status: 'success', scannedImages: [(await photograph()).toString('base64')] };
  const answers = [() => ({ status: 'cancel' }), () => refuse('Document scanner is not ready.'), () => scanned];
  phone.java['DocumentScanner.scanDocument'] = () => {
    phone.files.set('file:///CACHE/mlkit_docscan_ui_client/1.jpg', Buffer.from('page'));
    return answers.shift()!();
  };
  const page = await phone.start();
  const messages = plainMessages(page);
  await logIn(page);
  await atRest(page);
  for (const name of ['KYC Update', 'Click To Update KYC']) await page.getByRole('button', { name }).click();

  await expect(async () => {
    if (answers.length) await page.getByRole('button', { name: 'Upload Pancard' }).click();
    await expect(page.getByAltText('PAN card')).toHaveAttribute('src', /^data:image\/jpeg/, { timeout: 300 });
  }).toPass();
  expect(messages).toEqual(['Error:Document scanner is not ready.']);
  expect(phone.called('DocumentScanner.scanDocument')[0]).toMatchObject({ responseType: 'base64' });
  expect([...phone.files.keys()]).toEqual([]);
});

test("the gallery's picture is read and stays on the phone; a refused camera says why", async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  const uri = '/Pictures/card.jpg';
  const webPath = `https://localhost/_capacitor_file_${uri}`;
  const answers = [
    () => refuse("Couldn't take photo because the process was canceled.", 'OS-PLUG-CAMR-0006'),
    () => refuse('You need to provide access to your camera.', 'OS-PLUG-CAMR-0003'),
  ];
  phone.java['Camera.takePhoto'] = () => answers.shift()!();
  phone.java['Camera.chooseFromGallery'] = () => ({ results: [{ type: 0, saved: false, uri, webPath }] });
  const page = await phone.start();
  const body = await photograph();
  phone.files.set(`file://${uri}`, body);
  await page.route(webPath, (route) => route.fulfill({ body, contentType: 'image/jpeg' }));
  await openFlow(page, 'Account opening');

  await expect(async () => {
    if (answers.length) await page.getByRole('button', { name: 'Camera' }).click();
    await expect(page.locator('ion-alert')).toBeVisible({ timeout: 300 });
  }).toPass();
  await readMessage(page, 'You need to provide access to your camera.');
  await page.getByRole('button', { name: 'Gallary' }).click();
  await expect(page.getByAltText('PAN Card')).toHaveAttribute('src', /^data:image\/jpeg/);
  await expect(page.getByText('Could not Scan photo')).toBeAttached();
  expect([...phone.files.keys()]).toEqual([`file://${uri}`]);
});
